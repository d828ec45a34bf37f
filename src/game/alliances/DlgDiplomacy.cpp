#include "DlgDiplomacy.h"

#include <algorithm>

#include "DlgDiplomacyMsg.h"
#include "DlgDiplomacySendMsg.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/tell.h"
#include "core/toast.h"
#include "game/endings/DlgGiveUp.h"
#include "game/endings/wayOut.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/latest.h"
#include "game/scene/stayInPlace.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Diplomacy.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/marches.h"
#include "game/store/records/nobody.h"
#include "game/store/words/roomTime.h"

namespace {
const char* const onlyOne = "注意:您只能有一個同盟,本局遊戲除非盟友滅亡否則無法改變盟友關係";

std::string nameOf(int64_t uid) {
    const auto* lord = the<Lords>().rolesInfo.find(uid);
    return lord ? lord->uname : "";
}

// The player's cities become free, except where a battle will decide.
void leaveCities() {
    std::vector<int> left;
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (city.uid == the<RoleState>().uinfo.uid && !city.battleId) left.push_back(cid);
    for (const int cid : left) the<Cities>().updateCityInfo({{"cid", cid}, {"uid", nobody}, {"camp", nobody}});
}
}  // namespace

void DlgDiplomacy::open(const Screen& room) {
    room.ask({"Alliance@getRoomAlliance"}, [&room](const Json& alliances) {
        the<Diplomacy>().initAlliances(alliances);
        room.ask({"Alliance@getMyHostiles"}, [](const Json& hostiles) {
            the<Diplomacy>().initHostiles(hostiles);
            the<SceneMain>().showDialogNow<DlgDiplomacy>();
        });
    });
}

void DlgDiplomacy::onCreate() {
    on("btn_surrender", [this] { askToSurrender(); });
    hear([this](const AllianceChanged&) { askForMessages(); });
    hear([this](const MarchChanged& news) {
        const bool isHostile = news.isNew && news.march.taruid == the<RoleState>().uinfo.uid;
        if (isHostile) ask({"Alliance@getMyHostiles"}, [](const Json& all) { the<Diplomacy>().initHostiles(all); });
    });
}

void DlgDiplomacy::onShow() {
    lords.clear();
    ui.scroll("scv_player").jumpToTop();
    askForMessages();
}

// ---- The list

namespace {
const Pacts& pacts() { return the<Diplomacy>().pacts; }

int hostilityOf(int64_t uid) {
    const auto& hostile = the<Diplomacy>().hostile;
    const auto known = hostile.find(uid);
    return known == hostile.end() ? 0 : known->second;
}

// How many cities each lord has. Free ones are left out, though `nobody` has a record like a lord.
std::map<int64_t, int> countCities() {
    std::map<int64_t, int> cities;
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (city.uid != nobody && the<Lords>().rolesInfo.find(city.uid)) ++cities[city.uid];
    return cities;
}

// The player, then those closest to him, then his enemies. Lords without a city are left out.
std::vector<int64_t> ranked(const std::map<int64_t, int>& cities) {
    std::vector<int64_t> lords;
    for (const auto& [uid, count] : cities) lords.push_back(uid);
    std::ranges::sort(lords, std::greater(), [](int64_t uid) {
        return std::tuple(uid == the<RoleState>().uinfo.uid, pacts().tieTo(uid), hostilityOf(uid), uid);
    });
    return lords;
}
}  // namespace

void DlgDiplomacy::draw() {
    const auto cities = countCities();
    stayInPlace(lords, ranked(cities));
    fillList(ui.scroll("scv_player"), "DlgDiplomacyItem.csb", int(lords.size()),
             [this, cities](const Ui& row, int index) {
                 const auto uid = lords[size_t(index)];
                 if (const auto* lord = the<Lords>().rolesInfo.find(uid)) drawLord(row, *lord, cities.at(uid));
             });
}

void DlgDiplomacy::drawLord(const Ui& row, const RoomRole& lord, int cities) {
    const auto* office = the<ConfigData>().data.cfg_office.find(lord.office);
    const bool own = lord.uid == the<RoleState>().uinfo.uid;
    row.image("img_back").setPicture(own ? "resources/frames/row_chosen.png" : "resources/frames/row.png");
    row.image("img_role").setPicture(lordFace(lord.force));
    row.label("Text_name").setText(lord.uname + "  Lv." + std::to_string(lord.level));
    row.label("Text_city").setText(TEXT("{1}座", cities));
    row.label("Text_office").setText(office ? office->name : "");
    row.label("Text_hostility").setText(std::to_string(hostilityOf(lord.uid)));
    row.on("Panel_role", [this, uid = lord.uid] {
        tell(ShowLord{*this, uid, TEXT("這是你自己喲，點其他玩家可查看資訊")});
    });
    row.on("btn_league", [this, uid = lord.uid] { act(uid); });
    drawTie(row, lord.uid);
}

// Where there is nothing to do, the partner's name stands in the button's place.
void DlgDiplomacy::drawTie(const Ui& row, int64_t uid) {
    const bool own = uid == the<RoleState>().uinfo.uid, ally = uid == pacts().ally();
    const int button = buttonFor(uid);
    row["btn_league"].setVisible(button);
    if (button) setButtonPicture(row.button("btn_league"), button);
    const auto partner = ally || button ? 0 : pacts().partnerOf(uid);
    row["Text_leagueTip"].setVisible(partner);
    row.label("Text_league").setText(partner ? nameOf(partner) : "");
    row["img_dis"].setVisible(ally);
    for (const auto* label : {"Text_hostilityTip", "Text_hostility"}) row[label].setVisible(!own && !ally);
}

// The number of the button's picture; 0: the lord's row has no button.
int DlgDiplomacy::buttonFor(int64_t uid) const {
    enum { none, proposes = 1041, withdraws, opensLetter, writes = 1427 };
    const auto ally = pacts().ally();
    if (uid == the<RoleState>().uinfo.uid) return ally && !the<Diplomacy>().messages.empty() ? opensLetter : none;
    if (ally) return uid == ally ? writes : none;
    switch (pacts().tieTo(uid)) {
        case Pacts::Tie::none:
            return proposes;
        case Pacts::Tie::asked:
            return withdraws;
        case Pacts::Tie::asks:
            return opensLetter;
        default:
            return none;
    }
}

void DlgDiplomacy::askForMessages() {
    if (!pacts().ally()) return;
    ask({"Support@getSupportMsg"},
        [](const Json& all) { the<Diplomacy>().messages = from<std::vector<SupportMessage>>(all); });
}

// ---- What the button does, by how things stand when it is pressed

void DlgDiplomacy::act(int64_t uid) {
    if (uid == the<RoleState>().uinfo.uid) return readMessages();
    switch (pacts().tieTo(uid)) {
        case Pacts::Tie::none:
            return askToPropose(uid);
        case Pacts::Tie::asked:
            return withdraw(uid);
        case Pacts::Tie::asks:
            return askToAnswer(uid);
        case Pacts::Tie::ally:
            return write(uid);
        case Pacts::Tie::elsewhere:
            break;
    }
}

void DlgDiplomacy::askToPropose(int64_t uid) {
    const auto yes = [this, uid] {
        const bool asksHimself = pacts().tieTo(uid) == Pacts::Tie::asks;  // by now
        asksHimself ? askToAnswer(uid) : propose(uid);
    };
    the<SceneMain>().showQuestion({.title = TEXT("同盟申請"),
                                   .rich = {{TEXT("確定向{1}發起同盟申請嗎?", nameOf(uid)), 28, palette("bronze")}},
                                   .yes = whileShown(yes),
                                   .tip = TEXT(onlyOne)});
}

// A new request takes the place of the last.
void DlgDiplomacy::propose(int64_t uid) {
    const auto counted = [uid](const Json& reply) {
        auto request = from<AllianceRecord>(reply);
        request.owner = the<RoleState>().uinfo.uid;
        request.other = uid;
        the<Diplomacy>().pacts.withdraw();
        the<Diplomacy>().updateAlliance(request);
    };
    const auto shown = [](const Json&) {
        the<Musicplay>().playEffect("beLeague");
        showTextTip(TEXT("申請同盟成功,請耐心對方等待回復"));
    };
    claim({"Alliance@applyAlly", uid}, {.counted = latest<AllianceRecord>(counted), .shown = shown});
}

void DlgDiplomacy::withdraw(int64_t uid) {
    const AllianceRecord over = {
        .id = pacts().requestTo(uid), .owner = the<RoleState>().uinfo.uid, .other = uid, .state = AllianceRecord::over};
    const auto counted = [over](const Json&) { the<Diplomacy>().updateAlliance(over); };
    const auto shown = [](const Json&) { showTextTip(TEXT("取消申請成功")); };
    claim({"Alliance@cancelAlly", over.id}, {.counted = latest<AllianceRecord>(counted), .shown = shown});
}

void DlgDiplomacy::askToAnswer(int64_t uid) {
    the<SceneMain>().showQuestion({.title = TEXT("同盟申請"),
                                   .rich = TEXT_RTE(TEXT("<1>{1}<2>想與您同盟,您接受嗎?"),
                                                    {palette("linen"), palette("bronze")}, 28, {nameOf(uid)}),
                                   .yes = whileShown([this, uid] { answer(uid, true); }),
                                   .no = whileShown([this, uid] { answer(uid, false); }),
                                   .tip = TEXT(onlyOne),
                                   .yesPicture = 1061,
                                   .noPicture = 1060});
}

// He may have withdrawn his request meanwhile.
void DlgDiplomacy::answer(int64_t uid, bool accept) {
    const auto id = pacts().requestFrom(uid);
    if (!id) return showTextTip(TEXT("對方申請已經取消"));
    const AllianceRecord outcome = {.id = id,
                                    .owner = uid,
                                    .other = the<RoleState>().uinfo.uid,
                                    .state = accept ? AllianceRecord::concluded : AllianceRecord::over};
    const auto take = [outcome, accept](const Json&) {
        the<Diplomacy>().updateAlliance(outcome);
        if (accept) the<Generals>().initAllianceGenerals();
        tell(AllianceChanged{});
    };
    const auto draw = [accept, uid](const Json&) {
        const auto words = accept ? TEXT("<1>您與<2>{1}<3>達成同盟關係") : TEXT("<1>您拒絕<2>{1}<3>同盟請求");
        showRichtextTip({TEXT_RTE(words, {palette("bronze"), palette("linen"), palette("bronze")}, 24, {nameOf(uid)})});
    };
    claim({accept ? "Alliance@acceptAlly" : "Alliance@rejectAlly", id}, {.counted = take, .shown = draw});
}

void DlgDiplomacy::readMessages() {
    ask({"Support@getSupportMsg"}, [](const Json& all) {
        the<Diplomacy>().messages = from<std::vector<SupportMessage>>(all);
        the<SceneMain>().showDialog<DlgDiplomacyMsg>();
    });
}

void DlgDiplomacy::write(int64_t uid) {
    ask({"Support@getSupport"}, [uid](const Json& quota) {
        the<SceneMain>().showDialog<DlgDiplomacySendMsg>(uid, from<SupportQuota>(quota).times);
    });
}

// ---- Giving up

// Not before the year 220, and not for a player who has all but won.
void DlgDiplomacy::askToSurrender() {
    constexpr int earliest = 220;
    const auto& user = the<RoleState>();
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const auto isOurs = [&user](int64_t uid) { return uid == user.uinfo.uid || user.isAlliance(uid); };
    if (now >= the<RoomState>().roomInfo.startTs && std::ranges::all_of(lords, isOurs)) {
        if (lords.size() == 2) return showTextTip(TEXT("您與您的盟友只要佔領二十座城池便可獲勝"));
        if (lords.size() == 1) return showTextTip(TEXT("您只要佔領十座城池便可獲勝"));
    }
    if (yearIn(the<RoomState>().roomInfo, now) < earliest) return showTextTip(TEXT("西元220年及以後才能投降"));
    the<SceneMain>().showDialog<DlgGiveUp>(whileShown([this] { surrender(); }));
}

// The server then tells the end of the match.
void DlgDiplomacy::surrender() {
    const auto refused = [this] { ifOut(whileShown([this] { goOn(*this); })); };
    claim({"Map@surrender"}, {.counted = [](const Json&) { leaveCities(); },
                              .shown = [this](const Json&) { onClose(); },
                              .refused = refused});
}
