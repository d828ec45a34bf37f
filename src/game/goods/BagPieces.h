#pragma once
#include "BagPage.h"
#include "game/store/records/EquipRecord.h"

// The equipment that no general wears.
class BagPieces : public BagPage {
public:
    using BagPage::BagPage;

    void create() override;
    void open() override;
    void draw() override;
    void use() override;  // strengthens the chosen piece

private:
    static std::vector<EquipRecord> pieces();

    void drawCell(const Ui& cell, const EquipRecord& piece);
    void drawChosen() const;
    const EquipRecord* piece() const;  // the chosen one, as it is now
    void sell() const;
    void unloadAll() const;

    int64_t chosen = 0;
};
