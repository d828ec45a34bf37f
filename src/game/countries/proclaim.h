#pragma once
#include "DlgEmperorScroll.h"

// A country has its emperor: the edict says so, where it can be read in columns, and the choice is over.
void proclaim(DlgEmperorScroll::Edict edict, const std::string& country);
void endChoice();  // closes all of its dialogs
