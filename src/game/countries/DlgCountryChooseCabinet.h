#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"

// People to pick one from: for the cabinet, for the throne, or to become a citizen.
class DlgCountryChooseCabinet : public Dlg {
public:
    DlgCountryChooseCabinet() : Dlg("DlgCountryChooseCabinet.csb") {}
    void promote();     // a citizen
    void passThrone();  // to a member of the cabinet, by a king who leaves
    void naturalize();  // a friend

    struct Candidate {
        int64_t uid = 0;
        std::string uname;
        int force = 1;
    };
    using People = std::function<std::vector<Candidate>()>;  // asked again whenever it is drawn
    using Choose = std::function<void(const Candidate& chosen)>;

    void onShow(const std::string& tip, const People& people, const Choose& choose);
    void draw() override;

private:
    People candidates;
    Choose chosen;
    bool inviting = false;
};
