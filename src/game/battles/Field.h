#pragma once
#include "Army.h"
#include "SidePanel.h"
#include "game/store/formulas/battleTime.h"

// The field of one battle: who stands where, and what flies over them. When it ends, all that goes on there ends too.
class Field {
public:
    Field(const Ui& ui, const BattleLog& log);
    ~Field();
    Field(const Field&) = delete;
    Field& operator=(const Field&) = delete;

    const BattleLog& log;
    BattleUnits units;  // as they stand now, those who wait too
    SidePanel attackers, defenders;

    // What is on it, from the back to the front.
    Node& marks() const { return ui.get<Node>("node_marks"); }
    Node& ground() const { return ui.get<Node>("node_army"); }
    Node& effects() const { return ui.get<Node>("node_effect"); }
    Node& bars() const { return ui.get<Node>("node_bars"); }
    Node& numbers() const { return ui.get<Node>("node_hurt"); }
    Node& cutIns() const { return ui.get<Node>("node_native"); }
    Node& triumph() const { return ui.get<Node>("node_triumph"); }  // above the panels

    // Called for each unit of the log, then whenever one takes a place.
    void addGeneralView(int id);
    void createCityInfo();
    void replace(const ReplacementRecord& move, bool seen);

    Army* army(int id) const;  // nullptr while it isn't on the field
    Army* standing(bool attacks, int slot) const;
    bool attacks(int id) const { return attacking.contains(id); }
    SidePanel& side(bool attacking) { return attacking ? attackers : defenders; }
    bool isDie(int soldiers, int die) const { return ::isDie(soldiers, die, log.updateType > 0); }

    // Whether only one side has soldiers left. If both have, the log doesn't tell the winner.
    bool isDecided() const { return defenders.soldiers() <= 0 || attackers.soldiers() <= 0; }
    bool attackersWon() const { return defenders.soldiers() <= 0 && attackers.soldiers() > 0; }
    void cheer(bool attackers) const;

    void changeDefender(int number, float nameAfter = 0);  // of `roleInfo.def`, from 1
    void showCombos(const std::optional<ComboInfo>& changed);
    void showRound(size_t number);

    void playAnimation(const std::string& name, Vec at, float scale = 1) const;
    void playSkill(int effect, Vec at, float scale, bool area) const;  // by its number in `cfg_skill`
    void showPlate(const std::string& text, Vec at) const;
    void hidePlate() const { ui["sp_skillname"].hide(); }
    void shakeScreen(float strength = 1) const;

private:
    void place(const BattleUnitRecord& unit, bool attacks);
    void keepNamesApart() const;
    std::string defenderName(int number) const;

    const Ui ui;
    std::set<int> attacking;
    std::map<int, Ref<Army>> armies;
};
