#include "Dlg.h"

#include <utility>

#include "SceneMain.h"
#include "core/Config.h"
#include "core/Musicplay.h"

void Dlg::loadLayout() {
    Screen::loadLayout();
    auto& shade = ui["panel"];
    shade.setAnchor({.5, .5});
    shade.setPosition(the<Config>().GAME_SCREEN_SIZE.middle());
    shade.setTouchable(true);
    if (needBgClickClose())
        shade.onClick([this] {
            onExit();
            the<Musicplay>().playEffect();
        });
    panel().setTouchable(true);  // taps on the dialog don't reach the shade
    if (ui.has("btn_close")) on("btn_close", [this] { onClose(); });
}

void Dlg::onClose() {
    if (!view) return;
    the<SceneMain>().delDialog(*this);
    end();
    if (needRetain)
        view->detach();
    else
        removeLayout();
    if (const auto next = std::exchange(closed, nullptr)) next();
}

Act Dlg::giveWay(Act back) {
    view->hide();
    return whileShown([this, back = std::move(back)] {
        view->show();
        if (back) back();
    });
}
