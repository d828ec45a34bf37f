#pragma once
#include "game/scene/Screen.h"
#include "game/store/formulas/tiers.h"
#include "game/store/records/ActivityId.h"
#include "game/store/rewards.h"

// A page of the activities' dialog, which shows one at a time:
//     void DlgActivity5::onCreate() {
//         if (build("DlgActivity5.csb")) on("btn_get", [this] { fetch(tiers().front()); });
//     }
//     static const ActivityPage<DlgActivity5> page(ActivityId::rankingPrizes);
// What an activity brings, and whether it can be fetched now, its tiers tell (`store/formulas/tiers.h`). A page that
// lists them is a `TierPage`.
class ActivityBase : public Screen {
public:
    virtual void onCreate() = 0;
    virtual void onShow();    // whenever its turn comes
    virtual void draw() = 0;  // fills it from `activity`, whenever the dialog is drawn

    Ref<Activity> activity;  // the store's, as it is now

protected:
    // Builds the layout unless the last one was kept; true when it is new and its widgets can be set up.
    bool build(const std::string& file);

    std::vector<Tier> tiers() const;
    // Has the server pay it out. What that brings counts in any case.
    void fetch(const Tier& tier, const Json& call = {});              // most are fetched by the same call
    virtual Rewards paid(const Tier& tier, const Json& reply) const;  // what the server has paid
    virtual void thank(const Rewards& rewards) const;                 // takes it over and tells the player

    void startAtNext(int perLine = 1) const;            // where each day has a tier, the next one may lie far down
    void drawPeriod(const std::string& label) const;    // from when to when it is on
    void drawTimeLeft(const std::string& label) const;  // then the dialog closes
    void drawTimeLeft(const std::string& label, int64_t end) const;  // then it is said to be over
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
void clearPage(Panel& area);  // the page goes on where it stood when it comes back

using FindPage = ActivityBase& (*)();
std::map<int, FindPage>& activityPages();

template <class Page>
struct ActivityPage {
    explicit ActivityPage(int id) {
        activityPages()[id] = []() -> ActivityBase& { return the<Page>(); };
    }
};
