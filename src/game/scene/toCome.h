#pragma once
#include "core/text.h"
#include "core/toast.h"

// What a button does whose screen is still to come.
inline void toCome() { showTextTip(TEXT("敬請期待")); }
