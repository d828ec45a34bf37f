#include "DlgPlayerInfo.h"

#include "DlgFriends.h"
#include "befriend.h"
#include "core/Config.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/codex/DlgListFriendGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/officePicture.h"
#include "game/store/Friends.h"
#include "game/store/config/ConfigData.h"
#include "game/store/tutorial.h"

namespace {
std::string languageName(const std::string& code) {
    const auto* row = the<ConfigData>().getLanguageByLang(code);
    const auto name = row ? toJson(*row).value(the<Config>().LANGUAGE, Json()) : Json();
    return name.is_string() && !name.text().empty() ? std::string(name.text()) : code;
}
}  // namespace

void DlgPlayerInfo::onCreate() {
    on("btn_check", [this] { generals ? showGenerals() : askGenerals([this] { showGenerals(); }); });
    on("btn_addF", [this] { addFriend(); });
    on("btn_addBlack", [this] { addBlack(); });
}

void DlgPlayerInfo::onShow(int64_t lordUid, const LordCard& card, Act then) {
    closed = std::move(then);
    uid = lordUid;
    lord = card;
    generals.reset();
    ui.label("lb_name").setText(lord.uname);
    ui.label("lb_lv").setText("Lv." + std::to_string(lord.level));
    ui.image("img_role").setPicture(lordPicture(lord.force));
    ui.image("img_back").setPicture(lordLand(lord.force));
    ui.image("img_office").setPicture(officePicture(lord.office));
    ui.label("lb_country").setText(lord.country.name.empty() ? TEXT("無") : lord.country.name);
    ui.label("lb_lang").setText(languageName(lord.lang));
    ui.label("lb_join").setText(std::to_string(lord.gameTimes));
    ui.label("lb_success").setText(std::to_string(lord.winTimes));
    ui.label("lb_general").setText("");
    askGenerals();
}

void DlgPlayerInfo::askGenerals(Act next) {
    ask({"General@check", uid}, [this, next = std::move(next)](const Json& reply) {
        generals = from<std::vector<GeneralRecord>>(reply);
        ui.label("lb_general").setText(std::to_string(generals->size()));
        if (next) next();
    });
}

void DlgPlayerInfo::showGenerals() { the<SceneMain>().showDialog<DlgListFriendGeneral>(*generals, giveWay()); }

// ---- What becomes of him

FriendRecord DlgPlayerInfo::record() const { return {.taruid = uid, .uname = lord.uname, .force = lord.force}; }

void DlgPlayerInfo::addFriend() {
    if (!knowsTheGame()) return showTextTip(TEXT("完成新手試煉後才可添加好友，請趕緊攻克所有城池吧"), palette("red"));
    const bool isListed = the<SceneMain>().findDialog<DlgFriends>() && the<Friends>().RecentList.contains(uid);
    befriend(*this, record(), [isListed, uid = uid](int) {
        if (isListed) the<DlgFriends>().channelToList(DlgFriends::recent, uid);
    });
}

void DlgPlayerInfo::addBlack() {
    const auto bar = [this] {
        const auto counted = [who = record()](const Json&) {
            the<Friends>().delayBlack(who, true);
            showTextTip(TEXT("拉入黑名單成功"));
        };
        claim({"Friend@black", uid}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("黑名單"), .text = TEXT("確定將{1}拉入到黑名單?", lord.uname), .yes = whileShown(bar)});
}
