#pragma once
#include <map>

#include "Pacts.h"
#include "core/modules.h"
#include "game/connection/LatestNews.h"
#include "records/alliances.h"

// How the player stands with the other lords of his room.
struct Diplomacy {
    Pacts pacts;
    std::map<int64_t, int> hostile;        // how often each was against him, as the server counts
    std::vector<SupportMessage> messages;  // of his ally
    LatestNews changed;                    // a pact or an offer

    void initHostiles(const Json& reply);   // "Alliance@getMyHostiles"
    void initAlliances(const Json& reply);  // "Alliance@getRoomAlliance"
    void askForAlliances();
    void forgetAlliances();

    void updateAlliance(const AllianceRecord& news);
    void partFromAlly();
    bool in_alliance() const { return pacts.isAsked(); }  // somebody offers the player an alliance
};
