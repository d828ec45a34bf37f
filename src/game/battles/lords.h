#pragma once
#include "Field.h"

struct CfgGeneral;

// The lords of the two sides. Both are shown before the battle, the winner after it.

// Their silks hang before a field that isn't ready yet; then they are torn apart.
void hangSilks(Node& on);
constexpr float openingTime = 1.4f;  // until the field can be seen
void showOpening(const Field& field);

// The scale across at which a general's portrait looks at the enemy: an attacker's to the right.
float facing(const CfgGeneral& general, bool attacks);

// The winner comes to where the enemy stood, and his soldiers cheer.
void showWinner(Field& field);
