#pragma once
#include "core/Ui.h"
#include "game/store/records/countries.h"

class DlgCountryManage;

// The emperor's consorts, each in her room.
class HaremPage {
public:
    explicit HaremPage(DlgCountryManage& dialog) : dialog(dialog) {}

    void create();
    void load();

private:
    void draw();
    void drawRoom(const Ui& room, const Consort& consort);
    void summon(int64_t uid);
    void depose(int64_t uid);

    DlgCountryManage& dialog;
    Harem harem;
};
