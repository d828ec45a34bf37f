#pragma once
#include "core/Ui.h"
#include "game/store/records/countries.h"

class DlgCountryManage;

// The emperor's consorts, each in her room.
class HaremPage {
public:
    explicit HaremPage(DlgCountryManage& dialog) : dialog(dialog) {}

    void create();
    void load() const;
    void draw() const;

private:
    void drawRoom(const Ui& room, const Consort& consort) const;
    void summon(int64_t uid) const;
    void depose(int64_t uid) const;

    DlgCountryManage& dialog;
};
