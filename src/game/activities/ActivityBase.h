#pragma once
#include "game/scene/Screen.h"
#include "game/store/formulas/tiers.h"
#include "game/store/records/ActivityId.h"
#include "game/store/rewards.h"

// A page of the activities' dialog, which shows one at a time:
//     DlgActivity5() : ActivityBase("DlgActivity5.csb") {}
//     void onCreate() override { on("btn_get", [this] { fetch(tiers().front()); }); }
//     static const ActivityPage<DlgActivity5> page(ActivityId::rankingPrizes);
// The activity's tiers say what it brings, and whether that can be fetched now (`store/formulas/tiers.h`). A page that
// lists them is a `TierPage`.
class ActivityBase : public Screen {
public:
    explicit ActivityBase(std::string layout) : Screen(std::move(layout), true) {}
    virtual void onShow();    // whenever the page is chosen
    virtual void draw() = 0;  // fills it from `activity`, whenever the dialog is drawn

    Ref<Activity> activity;  // the store's, as it is now

protected:
    void loadLayout() override;

    std::vector<Tier> tiers() const;
    // Asks the server to pay it out. The reward counts even if the page has closed.
    void fetch(const Tier& tier, const Json& call = {});              // most are fetched by the same call
    virtual Rewards paid(const Tier& tier, const Json& reply) const;  // what the server has paid
    virtual void thank(const Rewards& rewards) const;                 // takes it over and tells the player

    void startAtNext(int perLine = 1) const;            // scrolls there: where each day has a tier, it may be far down
    void drawPeriod(const std::string& label) const;    // from when to when it is on
    void drawTimeLeft(const std::string& label) const;  // then the dialog closes
    void drawTimeLeft(const std::string& label, int64_t end) const;  // then it says that it is over
    static void topUp();                                             // leads on to where gold is bought
};

// A reward in its cell, the layouts' piece "goods", or on a picture of its own. A tap tells what it is.
void drawAward(Widget& cell, const Award& award);
void drawAward(Image& picture, Label& amount, const Award& award);

// The large button whose picture tells how it stands.
void drawFetchButton(Button& button, Tier::State state);

// Shows the page of an activity, as large as the area, in place of the one before. If it is there already, it is drawn
// anew and stays where it is scrolled to. An activity that has no page changes nothing; the answer tells.
bool showActivity(Panel& area, const Ref<Activity>& activity);
void clearPage(Panel& area);  // the page keeps its state for the next time

using FindPage = ActivityBase& (*)();
std::map<int, FindPage>& activityPages();

template <class Page>
struct ActivityPage {
    explicit ActivityPage(int id) {
        activityPages()[id] = []() -> ActivityBase& { return the<Page>(); };
    }
};
