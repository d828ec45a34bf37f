#include "DlgCountryChooseCabinet.h"

#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/store/Countries.h"
#include "game/store/Friends.h"
#include "game/store/formulas/countries.h"

namespace {
using Candidate = DlgCountryChooseCabinet::Candidate;

auto membersAt(int position, int lowestOffice = 0) {
    return [=] {
        std::vector<Candidate> found;
        for (const auto& member : the<Countries>().membersAt(position))
            if (member.office >= lowestOffice) found.push_back({member.uid, member.uname, member.force});
        return found;
    };
}

std::vector<Candidate> friends() {
    std::vector<Candidate> found;
    for (const auto& [uid, pair] : the<Friends>().FriendList) found.push_back({uid, pair.uname, pair.force});
    return found;
}
}  // namespace

void DlgCountryChooseCabinet::onShow(const std::string& tip, const People& people, const Choose& choose) {
    candidates = people;
    chosen = choose;
    ui.label("Text_tip").setText(tip);
    ui.scroll("scv_player").jumpToTop();
}

// Nobody can be invited into a country that is full.
void DlgCountryChooseCabinet::draw() {
    if (!the<Countries>().belongs()) return onClose();
    const bool full = inviting && countries::isFull(the<Countries>().mine.country);
    const auto people = candidates();
    ui["lb_none"].setVisible(people.empty());
    fillList(ui.scroll("scv_player"), "DlgEmperorSelectItem.csb", int(people.size()),
             [this, full, people](const Ui& cell, int index) {
                 const auto& candidate = people[size_t(index)];
                 cell.image("img_role").setPicture(lordFace(candidate.force, full));
                 cell.label("Text_name").setText(candidate.uname);
                 cell.on("img_role", [this, full, candidate] {
                     if (!full) chosen(candidate);
                 });
             });
}

void DlgCountryChooseCabinet::promote() {
    inviting = false;
    const auto appoint = [this](const Candidate& citizen) {
        claim({"Country@promote", citizen.uid},
              {.counted = [uid = citizen.uid](const Json&) { the<Countries>().appoint(uid, CountryMember::minister); },
               .shown = [this](const Json&) { onClose(); }});
    };
    the<SceneMain>().showDialog<DlgCountryChooseCabinet>(
        TEXT("您可在您的國民中任命內閣成員"), membersAt(CountryMember::citizen, countries::lowestMinister), appoint);
}

void DlgCountryChooseCabinet::passThrone() {
    inviting = false;
    const auto leave = [this](const Candidate& heir) {
        claim({"Country@quit", heir.uid}, [name = heir.uname](const Json&) { the<Countries>().leave(name); });
    };
    the<SceneMain>().showDialog<DlgCountryChooseCabinet>(TEXT("離國前，請您傳位給下一任王"),
                                                         membersAt(CountryMember::minister), leave);
}

void DlgCountryChooseCabinet::naturalize() {
    inviting = true;
    const auto invite = [this](const Candidate& known) {
        the<SceneMain>().showDialogAlertYesNo(
            TEXT("確定歸化此人為國民？"), whileShown([this, uid = known.uid] {
                claim({"Country@employ", uid}, [](const Json&) { showTextTip(TEXT("已發送歸化資訊")); });
            }));
    };
    the<SceneMain>().showDialog<DlgCountryChooseCabinet>("", friends, invite);
}
