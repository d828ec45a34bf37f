#include "Activities.h"

#include "OfPlayer.h"
#include "core/now.h"
#include "game/connection/GameSocket.h"

static const OfPlayer<Activities> ofPlayer;

namespace {
void askAnew() {
    the<GameSocket>().send({"Award@getActivityInfo"}, [](const Json& list) { the<Activities>().take(list); });
}
}  // namespace

void Activities::take(const Json& reply) {
    if (changed.isNewerThanAnswer()) return askAnew();
    listed.came();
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
    if (listed.isNewerThanAnswer()) askAnew();
}

void Activities::outdate() { changed.came(); }
