#pragma once
#include "game/scene/Screen.h"

// A page of the activities' dialog, which shows one at a time:
//     void DlgActivity5::onCreate() {
//         if (build("DlgActivity5.csb")) on("btn_fetch", [this] { fetch(); });
//     }
//     static const ActivityPage<DlgActivity5> page(5);
class ActivityBase : public Screen {
public:
    virtual void onCreate() = 0;
    virtual void onShow() = 0;  // fills it from `activity`, whenever it is shown

    Ref<Json> activity;  // what the server has told of it; what a page changes there, the dialog sees too

protected:
    // Builds the layout unless the last one was kept; true when it is new and its widgets can be set up.
    bool build(const std::string& file);
};

// Shows the page of an activity, as large as the area, in place of the one before. One that has no page changes
// nothing; the answer tells.
bool showActivity(Panel& area, const Ref<Json>& activity);

using FindPage = ActivityBase& (*)();
std::map<int, FindPage>& activityPages();

template <class Page>
struct ActivityPage {
    explicit ActivityPage(int id) {
        activityPages()[id] = []() -> ActivityBase& { return the<Page>(); };
    }
};
