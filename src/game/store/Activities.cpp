#include "Activities.h"

#include "OfPlayer.h"
#include "core/now.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"

static const OfPlayer<Activities> ofPlayer;

void Activities::take(const Json& reply) {
    if (the<GameSocket>().wasToldSinceTheCall(changed))
        return the<GameSocket>().send({"Award@getActivityInfo"},
                                      [](const Json& list) { the<Activities>().take(list); });
    asOf = now();
    all.clear();
    for (auto& activity : from<std::vector<Activity>>(reply))
        all.push_back(std::make_shared<Activity>(std::move(activity)));
}

std::shared_ptr<Activity> Activities::find(int id) const {
    for (const auto& activity : all)
        if (activity->id == id) return activity;
    return nullptr;
}

void Activities::change(int id, const std::function<void(Activity&)>& by) {
    outdate();
    if (const auto activity = find(id)) by(*activity);
}

void Activities::outdate() { changed = the<GameSocket>().heard(); }
