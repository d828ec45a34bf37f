#pragma once
#include "core/UICommon.h"

// Marks a name that can be tapped, as long as it is now.
inline void underline(Label& name) {
    name.removeChildren();
    UICommon::setTextNode(name, name.style().color);
}
