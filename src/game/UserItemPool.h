#pragma once
#include <map>

#include "Screen.h"

// One card for each general and one row for each troop, made once and lent to the list that shows it.
class UserItemPool {
public:
    Widget& addGeneralToPool(int gid);
    Widget& addTroopToPool(int key);

private:
    Ref<Widget> general = loadItem("DlgGeneralItem"), troop = loadItem("DlgExpeditionItem");
    std::map<int, Ref<Widget>> allGeneral, allTroop;
};
