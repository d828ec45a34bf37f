#pragma once
#include "core/Ui.h"

// Fills the layout `Demo.xml` beside this with what no layout holds: rich text, the rows of a list, and each kind of
// action.
void fillDemo(const Ui& ui);
