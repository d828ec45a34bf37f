#pragma once
#include <memory>

#include "core/modules.h"
#include "records/activities.h"

// What is on, as the server has told it last. The activities' dialog, its pages and the red dots share these records:
// what one of them writes down the others know.
class Activities {
public:
    void take(const Json& reply);  // of "Award@getActivityInfo"
    std::shared_ptr<Activity> find(int id) const;

    std::vector<std::shared_ptr<Activity>> all;
    int64_t asOf = 0;  // when it was told
};

struct ActivitiesTold {};  // there are new records
