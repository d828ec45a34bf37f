#include "DlgSoundSet.h"

#include "DlgLanguage.h"
#include "core/Musicplay.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "engine/Settings.h"
#include "game/Platform.h"
#include "game/SceneMain.h"
#include "game/dialog/account/DlgAccountManage.h"
#include "game/network/GameSocket.h"
#include "game/start.h"

namespace {
auto& choices() { return the<Musicplay>().music_configure; }
}  // namespace

void DlgSoundSet::onCreate() {
    if (!build("DlgSoundSet.csb")) return;
    for (const auto* row : {"pnl_effect", "pnl_music", "pnl_push", "pnl_cloud"}) addChildBtnClickListener(ui[row]);
}

void DlgSoundSet::onShow() {
    drawRows();
    arrangeButtons();
}

void DlgSoundSet::drawRows() {
    const auto draw = [this](char row, bool on) {
        setButtonPicture(ui.button(std::string("btn_up") + row), on ? 1111 : 1110);
        setButtonPicture(ui.button(std::string("btn_down") + row), on ? 1110 : 1111);
    };
    draw('1', choices().effect == 1);
    draw('2', choices().music == 1);
    draw('3', the<SceneMain>().game_push == 1);
    draw('4', choices().cloud == 1);
}

// The mainland's stores have accounts of their own and one language; elsewhere the player finds both here.
void DlgSoundSet::arrangeButtons() {
    const auto& platform = the<Platform>();
    const bool mainland = platform.isChineseMainland();
    const bool codes = cdkeyOpen > 0 && platform.platformName != "appstorecn_rtkc";
    const auto put = [this](const char* name, bool shown, float x) {
        ui[name].setVisible(shown);
        ui[name].setPosition({x, 57});
    };
    put("btn_logout", mainland, codes ? 470 : 311);
    put("btn_ACmanage", !mainland, codes ? 120 : 165);
    put("btn_language", !mainland, codes ? 311 : 470);
    put("btn_cdkey", codes, mainland ? 165 : 500);
}

void DlgSoundSet::onBtnClick(Widget& button) {
    const auto& name = button.name();
    if (name == "btn_close") return onClose();
    if (name == "btn_logout") return GameLogOut();
    if (name == "btn_ACmanage") return manageAccount();
    if (name == "btn_cdkey") return showTextTip(TEXT("敬請期待"));  // gift codes are still to come
    if (name == "btn_language")
        return the<SceneMain>().showDialog<DlgLanguage>([this](const std::string& code) { changeLanguage(code); });
    if (contains(name, "btn_up")) return turn(name.back(), true);
    if (contains(name, "btn_down")) return turn(name.back(), false);
}

void DlgSoundSet::manageAccount() {
    onClose();
    the<GameSocket>().send({"Home@getBind"},
                           [](const Json& bound) { the<SceneMain>().showDialog<DlgAccountManage>(bound); });
}

void DlgSoundSet::turn(char row, bool on) {
    if (row == '1') setEffectAndMusic(choices().music == 1, on);
    if (row == '2') setEffectAndMusic(on, choices().effect == 1);
    if (row == '3') setPush(on);
    if (row == '4') setCloud(on);
}

void DlgSoundSet::setEffectAndMusic(bool music, bool effect) {
    const bool musicChanges = music != (choices().music == 1);
    if (!musicChanges && effect == (choices().effect == 1)) return;
    choices().music = music;
    choices().effect = effect;
    if (musicChanges) music ? the<Musicplay>().playMusic("bg2") : the<Musicplay>().stopAllGameMusic();
    Settings::set("music", music);
    Settings::set("effect", effect);
    drawRows();
}

// The choice counts once the server has taken it, so that a refused one can be tried again.
void DlgSoundSet::setPush(bool on) {
    if (on == (the<SceneMain>().game_push == 1)) return;
    the<GameSocket>().send({"Role@setPush", int(on)}, [this, on](const Json&) {
        the<SceneMain>().game_push = on;
        Settings::set("GamePush", on);
        drawRows();
    });
}

void DlgSoundSet::setCloud(bool on) {
    choices().cloud = on;
    Settings::set("cloud", on);
    if (auto* map = the<SceneMain>().layer_area_map) map->showClouds(on);
    drawRows();
}

void DlgSoundSet::changeLanguage(const std::string& code) {
    the<SceneMain>().showQuestion(
        {.title = TEXT("語言"), .text = TEXT("更換語言將會重新登入遊戲,主公確定繼續？"), .yes = [code] {
             Settings::set("Language", code);
             startNewGame();
         }});
}
