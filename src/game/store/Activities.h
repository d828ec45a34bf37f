#pragma once
#include <functional>
#include <memory>

#include "core/modules.h"
#include "game/connection/LatestNews.h"
#include "records/activities.h"

// What is on, as the server has told it last. The activities' dialog, its pages and the red dots share these records:
// what one of them writes down the others know.
class Activities {
public:
    void take(const Json& reply);  // of "Award@getActivityInfo"
    std::shared_ptr<Activity> find(int id) const;

    // Applies a change from a push, or from the answer to another call. A list that was asked for earlier may lack it,
    // and one that came before a late answer may have it already: so the list is asked for again.
    void change(int id, const std::function<void(Activity& activity)>& by);
    void outdate();

    std::vector<std::shared_ptr<Activity>> all;
    int64_t asOf = 0;  // when it was told

private:
    LatestNews changed, listed;
};
