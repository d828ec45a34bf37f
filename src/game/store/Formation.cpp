#include "Formation.h"

#include <algorithm>

#include "core/modules.h"
#include "game/store/config/ConfigData.h"

namespace {
std::vector<const CfgCombo*> combosOf(int gid) {
    const auto& data = the<ConfigData>().data;
    std::vector<const CfgCombo*> found;
    if (const auto* general = data.cfg_general.find(gid))
        for (const int id : {general->combo1, general->combo2, general->combo3})
            if (const auto* combo = data.cfg_combo.find(id)) found.push_back(combo);
    return found;
}

std::array<int, 3> membersOf(const CfgCombo& combo) { return {combo.general1, combo.general2, combo.general3}; }
}  // namespace

bool Formation::hasFighter(int column) const { return gids[size_t(column)] || gids[size_t(column) + columns]; }

bool Formation::isOpen(int place) const { return place < fighting || (hasSubstitutes && hasFighter(place - fighting)); }

bool Formation::stands(int gid) const { return std::ranges::find(gids, gid) != gids.end(); }

void Formation::put(int place, int gid) {
    gids[size_t(place)] = gid;
    settle();
}

void Formation::lineUp(const std::vector<int>& garrison) {
    gids = {};
    const auto count = std::min(garrison.size(), size_t(hasSubstitutes ? places : fighting));
    std::copy_n(garrison.begin(), count, gids.begin());
    settle();
}

Formation::Move Formation::move(int from, int to) {
    if (to < 0 || to >= places || (to >= fighting && !hasSubstitutes)) return Move::beside;
    auto moved = *this;
    std::swap(moved.gids[size_t(from)], moved.gids[size_t(to)]);
    if (to >= fighting && !moved.hasFighter(to - fighting)) return Move::alone;
    gids = moved.gids;
    settle();
    return Move::done;
}

void Formation::settle() {
    for (int place = fighting; place < places; ++place)
        if (!isOpen(place)) gids[size_t(place)] = 0;
}

std::vector<const CfgCombo*> Formation::combos() const {
    const auto fights = [this](int gid) {
        return gid <= 0 || std::find(gids.begin(), gids.begin() + fighting, gid) != gids.begin() + fighting;
    };
    std::vector<const CfgCombo*> active;
    for (int place = 0; place < fighting; ++place)
        for (const auto* combo : combosOf(gids[size_t(place)]))
            if (std::ranges::all_of(membersOf(*combo), fights) && std::ranges::find(active, combo) == active.end())
                active.push_back(combo);
    return active;
}

std::set<int> Formation::comboMates() const {
    std::set<int> mates;
    for (int place = 0; place < fighting; ++place)
        for (const auto* combo : combosOf(gids[size_t(place)]))
            for (const int gid : membersOf(*combo)) mates.insert(gid);
    return mates;
}
