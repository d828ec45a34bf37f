#include "ViewSelectInfluence.h"

#include <random>

#include "ViewLoadData.h"
#include "ViewLogin.h"
#include "core/Config.h"
#include "core/toast.h"
#include "game/connection/news.h"
#include "game/platform/CfgLogEvent.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/Platform.h"
#include "game/platform/Reyun.h"
#include "game/platform/loginServer.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/typedText.h"
#include "game/store/RoleState.h"
#include "game/store/config/Database.h"
#include "game/store/records/GameMode.h"

namespace {
constexpr float entrance = .8f;  // seconds

struct NamePart {
    std::string name;
    RECORD(name)
};

// If there are none, no name is proposed.
std::vector<std::vector<std::string>> readNames() {
    const std::string script = the<Config>().LANGUAGE == "zh_cn" ? "cn" : "tw";
    std::vector<std::vector<std::string>> names;
    for (const std::string part : {"first", "middle", "last"}) {
        auto& parts = names.emplace_back();
        for (const auto& row : the<Database>().ask<NamePart>("select name from cfg_autoname_" + part + "_" + script))
            parts.push_back(row.name);
    }
    return names;
}

// Why a name can't be taken; empty if it can.
std::string faultOf(const std::string& name) {
    if (name.empty()) return TEXT("請輸入名字");
    if (name.find_first_of("@\\/?!&<>^$'%\",| ") != std::string::npos)
        return TEXT("不能包含@\\/?!&<>^$'%\",|空格等特殊字元");
    if (the<Platform>().isChineseMainland() && cantSetName(name)) return TEXT("包含非法字符,請您重新輸入");
    return "";
}

// These languages have names of another form.
bool proposesNames() {
    const auto& language = the<Config>().LANGUAGE;
    return language != "ja_jp" && language != "ko_kr";
}
}  // namespace

void ViewSelectInfluence::onCreate() {
    for (const int number : {1, 2, 3, 4}) on("btn_select" + std::to_string(number), [this, number] { choose(number); });
    on("btn_rank", [this] { proposeName(); });
    on("btn_go", [this] { create(); });
    ui.field("text_name").setPlaceholder(TEXT("請輸入名字"), {174, 164, 147});
    ui.field("text_name").onEdit([this](TextField::Edit) { drawFlag(); });
    hear([this](const WaitedOn&) { unsure = true; });
}

void ViewSelectInfluence::onShow() {
    unsure = false;
    if (names.empty()) names = readNames();
    auto& panel = ui["pnl_force"];
    const auto place = panel.position();
    panel.moveBy({panel.width() - place.x + view->width(), 0});
    panel.run(act::moveTo(entrance, place));
    choose(1);
    ui["btn_rank"].setVisible(proposesNames());
    if (proposesNames()) proposeName();
    drawFlag();
}

void ViewSelectInfluence::choose(int number) {
    force = number;
    ui["img_select"].setPosition(ui["btn_select" + std::to_string(force)].position());
    auto& hero = ui.image("img_hero");
    hero.setPicture(lordPicture(force));
    hero.stopActions();
    hero.setOpacity(0);
    hero.run(act::fadeIn(entrance / 2));
    showLand();
}

// The new land appears over the last one, or the screen would go dark in between.
void ViewSelectInfluence::showLand() {
    auto &ground = ui.image("img_bg"), &last = ui.image("img_last");
    last.setPicture(ground.picture());
    last.show();
    ground.setPicture(lordLand(force));
    ground.stopActions();
    ground.setOpacity(0);
    ground.run(act::sequence(act::fadeIn(entrance), act::call([&last] { last.hide(); })));
}

void ViewSelectInfluence::proposeName() {
    static std::minstd_rand random{std::random_device()()};
    std::string name;
    for (const auto& parts : names)
        if (!parts.empty()) name += TEXT(parts[random() % parts.size()]);
    ui.field("text_name").setText(name);
    drawFlag();
}

void ViewSelectInfluence::drawFlag() { ui.label("lb_flag").setText(utf8sub(typedWord(ui.field("text_name")), 1, 1)); }

// ---- The new role, and the way into its first room

// If the role exists already, an earlier answer was lost and the player chose to wait on. If it was the answer to this
// call, the role has taken the name itself: the next login finds it.
void ViewSelectInfluence::create() {
    if (the<RoleState>().uinfo.uid) return findRoom();
    const auto name = typedWord(ui.field("text_name"));
    if (const auto fault = faultOf(name); !fault.empty()) return showTextTip(fault);
    ask(
        {"Role@create", name, 0, force}, [this](const Json& reply) { onCreated(reply); },
        [this] {
            if (unsure) the<SceneMain>().showView<ViewLoadData>(the<LoginInfo>());
        });
}

void ViewSelectInfluence::onCreated(const Json& reply) {
    the<RoleState>().uinfo = from<ServerAssignment>(reply).role;
    the<Platform>().doSubmitGameCreateInfo();
    findRoom();
}

void ViewSelectInfluence::findRoom() {
    askOnTheWay({"Home@selectServer", GameMode::NORMAL}, [this](const Json& place) {
        loginServer(from<ServerAssignment>(place), whileShown([this] { enter(); }),
                    whileShown([] { returnToLogin(TEXT("伺服器連接失敗!")); }));
    });
}

void ViewSelectInfluence::enter() {
    const auto& role = the<RoleState>().uinfo;
    the<Platform>().logEvent(CfgLogEvent::EVENT_REGIST);
    the<Platform>().logEvent(CfgLogEvent::EVENT_LEVEL, std::to_string(role.level));
    Reyun::setRegisterWithAccountID();
    const auto load = [](const Json& = {}) { the<SceneMain>().showView<ViewLoadData>(); };
    if (role.rid) return load();
    askOnTheWay({"Room@select", 1}, load);
}

// The role exists by now: if the way ends here, the next login finds it.
void ViewSelectInfluence::askOnTheWay(const Json& call, std::function<void(const Json&)> next) {
    ask(call, std::move(next), [] { returnToLogin(TEXT("無法進入遊戲，請重新登入")); });
}
