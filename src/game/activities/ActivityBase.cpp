#include "ActivityBase.h"

bool ActivityBase::build(const std::string& file) {
    if (view) return false;
    loadLayout(file, true);
    return true;
}

std::map<int, FindPage>& activityPages() {
    static std::map<int, FindPage> all;
    return all;
}

bool showActivity(Panel& area, const Ref<Json>& activity) {
    const auto found = activityPages().find(int(toint(activity->value("id", Json()))));
    if (found == activityPages().end()) return false;
    auto& page = found->second();
    page.onCreate();
    page.checkButtons();
    page.activity = activity;
    while (!area.children().empty()) area.children().back()->detach();  // it goes on where it stood when it comes back
    area.add(page.view);
    page.view->setSize(area.size());
    page.view->layOut();
    page.onShow();
    return true;
}
