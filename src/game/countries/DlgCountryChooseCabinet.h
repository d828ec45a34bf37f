#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"
#include "game/store/records/friends.h"

// People to pick one from: for the cabinet, for the throne, or to become a citizen.
class DlgCountryChooseCabinet : public Dlg {
public:
    void promote();     // a citizen
    void passThrone();  // to a member of the cabinet, by a king who leaves
    void naturalize(const std::vector<FriendRecord>& friends);

    struct Candidate {
        int64_t uid = 0;
        std::string uname;
        int force = 1;
    };
    using People = std::function<std::vector<Candidate>()>;  // asked again whenever somebody comes or goes
    using Choose = std::function<void(const Candidate& chosen)>;

    void onCreate() override;
    void onShow(const std::string& tip, const People& people, const Choose& choose);

private:
    void draw();

    People candidates;
    Choose chosen;
    bool inviting = false;
};
