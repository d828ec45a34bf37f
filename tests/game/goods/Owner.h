#pragma once
#include "game/goods/DlgBag.h"
#include "game/store/Bag.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/rules/chests.h"
#include "practice/tables.h"
#include "practice/trade.h"
#include "tests/Guest.h"

// A lord who can strengthen anything, with the bag open.
struct Owner : Guest {
    explicit Owner(const Awards& goods = {}, const std::vector<int>& chests = {}) {
        me().role().level = 60;
        practice::grant(me(), goods);
        for (const int kind : chests) practice::giveChest(me(), kind);
        enterLobby();
        tap("btn_bag").waitFor("scv_bag").frame();
    }

    int64_t amount(int itemid) { return the<Bag>().getItemById(itemid).amount; }
    // The items in the grid, in its order; equipment with its levels.
    std::vector<std::string> grid(const std::string& list) { return grid(list, the<DlgBag>().ui); }
    std::vector<std::string> grid(const std::string& list, const Ui& ui) {
        std::map<int, std::string> cells;
        for (const auto& child : ui.scroll(list).content().children())
            if (const Ui cell(*child); child->visible() && cell.has("img_goods"))
                if (const auto picture = cell.image("img_goods").picture(); !picture.empty())
                    cells[child->order()] = picture + " " + cell.label("Text_count").text();
        std::vector<std::string> shown;
        for (const auto& [order, cell] : cells) shown.push_back(cell);
        return shown;
    }
    Owner& confirm() {
        waitFor("btn_yes").tap("btn_yes");
        settle();
        return *this;
    }
};
