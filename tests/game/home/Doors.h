#pragma once
#include <set>

#include "engine/Sight.h"
#include "game/scene/SceneMain.h"
#include "tests/Player.h"

// Whatever the lobby or a room has to open. Behind each door something is shown or said, or the robot waits in vain.
class Doors {
public:
    explicit Doors(Player& player) : player(player) {}

    // By a tap, one after the other; and each is closed again.
    void openAll() {
        closeAll();
        const auto doors = all();
        EXPECT_GE(doors.size(), 15);
        for (const auto& door : doors) {
            if (!player.sees(door)) continue;  // an offer has ended
            player.tap(door).waitUntil(somethingIsOpen, "what " + door + " opens");
            player.settle();
            closeAll();
        }
    }

private:
    static std::set<std::string> all() {
        // These move what is on the screen, or lead away from it.
        static const std::set<std::string> others{"btn_manage", "btn_pull", "pnl_infoX",      "pnl_news",
                                                  "btn_read",   "btn_ask",  "btn_refreshTip", "btn_lobby"};
        std::set<std::string> names;
        for (const auto& one : look()) {
            const auto* widget = dynamic_cast<const Widget*>(one.node);
            if (!widget || !widget->touchable() || !widget->answers()) continue;
            const bool choosesOnMap = widget->parent()->name() == "node_emperor";
            if (!choosesOnMap && !others.contains(widget->name())) names.insert(widget->name());
        }
        return names;
    }

    // The foremost words aren't the view's own.
    static bool somethingIsOpen() {
        const auto* view = the<SceneMain>().current_view->view.get();
        for (const auto& one : look()) {
            const Node* on = one.node;
            while (on && on != view) on = on->parent();
            if (on) return false;
            if (!wordsOn(*one.node).empty()) return true;
        }
        return false;
    }

    void closeAll() {
        const auto closeNext = [this] {
            if (!somethingIsOpen()) return true;
            for (const auto* button : {"btn_close", "btn_cancel", "btn_no", "btn_yes", "btn_back"})
                if (player.reaches(button)) {
                    player.tap(button);
                    break;
                }
            return false;
        };
        player.waitUntil(closeNext, "the end of all that is open");
    }

    Player& player;
};
