#include "Activities.h"

#include "core/TimeUtils.h"
#include "core/tell.h"

void Activities::take(const Json& reply) {
    asOf = the<TimeUtils>().getUnixTimeStamp();
    all.clear();
    for (auto& activity : from<std::vector<Activity>>(reply))
        all.push_back(std::make_shared<Activity>(std::move(activity)));
    tell(ActivitiesTold{});
}

std::shared_ptr<Activity> Activities::find(int id) const {
    for (const auto& activity : all)
        if (activity->id == id) return activity;
    return nullptr;
}
