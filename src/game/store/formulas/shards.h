#pragma once

// Pieces of which so many make something whole.
namespace shards {
struct Recipe {
    int shard, pieces, whole;
};
constexpr Recipe recipes[] = {{309, 100, 304}, {310, 50, 307}};

constexpr const Recipe* recipeOf(int shard) {
    for (const auto& recipe : recipes)
        if (recipe.shard == shard) return &recipe;
    return nullptr;
}
}  // namespace shards
