#pragma once
#include "core/text.h"
#include "formulas/GeneralAttrTable.h"

// What screens show of a general's strength and of what adds to it. Nothing is kept: it is counted anew each time.

// Of the player's, the ally's and the camp mates' generals. What others wear isn't known.
GeneralAttrTable getGeneralAllAttr(const GeneralRecord& general);
GeneralAttrTable getLieutenantAttr(const GeneralRecord& lieutenant);  // what he lends his lord

int mostSoldiers(const GeneralRecord& general);  // that he can lead

int qualityOf(int gid);  // 1 to 4, 0 for nobody

std::map<int, double> getEquipAttr(const EquipRecord& piece);
std::string amountOf(int attribute, double amount);                           // "12", or "8%" of .08
std::string gainOf(const std::string& attribute, const std::string& amount);  // "全部傷害+8%"

// For a toast, what changes with another piece in the slot; either may be missing.
RteList compareEquipAttr(const EquipRecord* piece, const EquipRecord* before);

std::string ComboGeneral(const CfgCombo& combo);  // "劉備、關羽、張飛"
std::string ComboAttr(const CfgCombo& combo);     // "全部傷害+8%"
std::string getComboDes(const CfgCombo& combo);
