#include "DlgPlayerChangeImg.h"

#include <algorithm>

#include "DlgSkinExchange.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/store/Looks.h"
#include "game/store/RoleState.h"
#include "game/store/records/itemClass.h"

namespace {
// The player's looks, and the first ones, which everybody has.
std::vector<FigureRecord> figuresOfPlayer() {
    constexpr int base = 4;
    std::vector<FigureRecord> figures;
    for (int figure = 1; figure <= base; ++figure) figures.push_back({.figure = figure});
    std::ranges::copy_if(the<Looks>().lords, std::back_inserter(figures),
                         [](const auto& one) { return one.figure > base; });
    return figures;
}
}  // namespace

void DlgPlayerChangeImg::open(const Screen& screen) {
    constexpr int needed = 10;  // the story's painter has to be found first
    if (the<RoleState>().uinfo.chapter < needed) return showTextTip(TEXT("暫未開放"));
    screen.ask({"MonarchFigure@getFigure"}, [](const Json& figures) {
        the<Looks>().lords = from<std::vector<FigureRecord>>(figures);
        the<SceneMain>().showDialogNow<DlgPlayerChangeImg>();
    });
}

void DlgPlayerChangeImg::onCreate() {
    on("btn_all", [this] {
        onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(Item::lordToken);
    });
}

void DlgPlayerChangeImg::onShow() {
    worn.start(the<RoleState>().uinfo.force);
    ui.scroll("scv_list").jumpToTop();
}

void DlgPlayerChangeImg::draw() {
    const auto figures = figuresOfPlayer();
    worn.follow(the<RoleState>().uinfo.force);
    ui.image("img_role").setPicture(lordPicture(worn.shown()));
    ui.image("img_back").setPicture(lordLand(worn.shown()));
    fillList(ui.scroll("scv_list"), "DlgPlayerChangeImgItem1.csb", int(figures.size()),
             [=, this](const Ui& item, int i) {
                 const auto& one = figures[size_t(i)];
                 item.image("img_role").setPicture(lordFace(one.figure));
                 item.image("btn_box").setPicture(buttonPicture(tickBox(one.figure == worn.shown())));
                 item["img_limited"].setVisible(one.ets > 0);
                 item.on("pnl_look", [this, figure = one.figure] { choose(figure); });
             });
}

void DlgPlayerChangeImg::choose(int figure) {
    const auto wear = [](int kept) { the<RoleState>().updateUserInfo({{"force", kept}}); };
    worn.choose(
        *this, "MonarchFigure@setFigure", figure, [this] { draw(); }, wear);
}
