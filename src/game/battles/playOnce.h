#pragma once
#include "engine/Armature.h"

// An animation that goes when it has ended.
inline Armature& playOnce(Node& on, const std::string& name, const std::string& movement, Vec at = {},
                          float scale = 1) {
    auto& played = on.add(make<Armature>(name));
    played.onEnd([&played](const std::string&) { played.remove(); });
    played.setPosition(at);
    played.setScale(scale);
    played.play(movement, Loop::once);
    return played;
}
