#pragma once
#include <map>
#include <set>
#include <vector>

#include "core/modules.h"
#include "records/generals.h"

// The generals of the player, and of those who fight with him: his ally in a normal room, in the camp modes the other
// members of his camp.
class Generals {
public:
    GeneralTable generalsInfo;                       // the player's
    GeneralTable allianceGeneralsInfo;               // the ally's
    std::map<int64_t, GeneralTable> MyCampGenerals;  // the other members', by their uids

    void initMyGenerals(const Json& reply);
    void initAllianceGenerals();  // anew from the server; none without an ally
    void initMyCampGenerals(int64_t uid);
    void askForGeneralsAnew() { awaitedLords.clear(); }  // those that are missing, when they are needed again

    // The soldiers that a general takes along or brings back change his city's reserve, unless he has been in a battle.
    void updateGenerals(const Json& general, bool battle = false);
    void dismissOnCity(int64_t uid, const std::vector<int>& cities);  // the soldiers go back to the reserve

    GeneralTable* generalsOf(int64_t uid);  // nullptr if they aren't known

    // Those who stand in a city, by their places there.
    std::vector<GeneralRecord*> getGeneralsByUcid(int cid);
    std::vector<GeneralRecord*> getAllianceGeneralsByUcid(int cid);
    std::vector<GeneralRecord*> getCampGeneralsByUcid(int cid, int position);  // 0: of all members, one after the other

    std::vector<int> affiliation(int lord) const;  // the lieutenants of one of the player's

private:
    void askFor(int64_t uid);  // the ally's or a camp mate's
    void take(int64_t uid, const Json& reply);

    std::set<int64_t> awaitedLords;  // whose generals were asked for
};
extern template Generals& the();
