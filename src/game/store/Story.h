#pragma once
#include <optional>

#include "core/modules.h"
#include "records/stories.h"

// How far the player is in the story, as the server has told it last.
struct Story {
    std::optional<StoryTaskRecord> task;  // the one that he is at; behind the last there is none
    std::vector<StoryTaskRecord> known;   // those that he has come to

    void take(const Json& reply) {  // of "Achievement@getNewStory"
        task = reply.is_object() && !reply.empty() ? std::optional(from<StoryTaskRecord>(reply)) : std::nullopt;
    }
};
