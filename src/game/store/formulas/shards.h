#pragma once
#include "game/store/records/itemClass.h"

// Pieces of which so many make something whole.
namespace shards {
struct Recipe {
    int shard, pieces, whole;
};
constexpr Recipe recipes[] = {{Item::invitationShard, 100, Item::invitation}, {Item::orangeShard, 50, Item::orangeBox}};

constexpr const Recipe* recipeOf(int shard) {
    for (const auto& recipe : recipes)
        if (recipe.shard == shard) return &recipe;
    return nullptr;
}
}  // namespace shards
