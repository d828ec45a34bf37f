#include "DlgSoundSet.h"

#include <algorithm>
#include <vector>

#include "DlgAccountManage.h"
#include "DlgLanguage.h"
#include "OutsideAccount.h"
#include "core/Musicplay.h"
#include "core/pictures.h"
#include "engine/Settings.h"
#include "game/goods/DlgCdkey.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/store/GiftCodes.h"
#include "game/store/news.h"

namespace {
auto& choices() { return the<Musicplay>().music_configure; }
}  // namespace

void DlgSoundSet::onCreate() {
    for (const char row : {'1', '2', '3', '4'}) {
        on(std::string("btn_up") + row, [this, row] { turn(row, true); });
        on(std::string("btn_down") + row, [this, row] { turn(row, false); });
    }
    on("btn_logout", GameLogOut);
    on("btn_ACmanage", [this] { manageAccount(); });
    on("btn_cdkey", [this] {
        onClose();
        the<SceneMain>().showDialog<DlgCdkey>();
    });
    on("btn_language",
       [this] { the<SceneMain>().showDialog<DlgLanguage>([this](const std::string& code) { changeLanguage(code); }); });
}

void DlgSoundSet::draw() {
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
    const bool codes = the<GiftCodes>().open && platform.platformName != "appstorecn_rtkc";
    const std::pair<const char*, bool> buttons[] = {{"btn_ACmanage", !mainland},
                                                    {"btn_language", !mainland || platform.isLocal()},
                                                    {"btn_cdkey", codes},
                                                    {"btn_logout", mainland}};
    const std::vector<float> places[] = {{}, {311}, {165, 470}, {120, 311, 500}};
    auto place = places[std::ranges::count(buttons, true, &std::pair<const char*, bool>::second)].begin();
    for (const auto& [name, shown] : buttons) {
        ui[name].setVisible(shown);
        if (shown) ui[name].setPosition({*place++, 57});
    }
}

void DlgSoundSet::manageAccount() {
    ask({"Home@getBind"}, [this](const Json& bound) {
        onClose();
        the<BoundAccounts>().channels = boundChannels(bound);
        the<SceneMain>().showDialog<DlgAccountManage>();
    });
}

void DlgSoundSet::turn(char row, bool wanted) {
    if (row == '1') setEffectAndMusic(choices().music == 1, wanted);
    if (row == '2') setEffectAndMusic(wanted, choices().effect == 1);
    if (row == '3') setPush(wanted);
    if (row == '4') setCloud(wanted);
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
    claim({"Role@setPush", int(on)}, [on](const Json&) {
        the<SceneMain>().game_push = on;
        Settings::set("GamePush", on);
    });
}

void DlgSoundSet::setCloud(bool on) {
    choices().cloud = on;
    Settings::set("cloud", on);
    tell(CloudsChosen{on});
    drawRows();
}

void DlgSoundSet::changeLanguage(const std::string& code) {
    the<SceneMain>().showQuestion(
        {.title = TEXT("語言"), .text = TEXT("更換語言將會重新登入遊戲,主公確定繼續？"), .yes = [code] {
             Settings::set("Language", code);
             tell(Restart{});
         }});
}
