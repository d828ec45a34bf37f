#include "RetainPool.h"

#include <utility>

#include "Screen.h"

void RetainPool::releaseRetainView() {
    for (auto* owner : std::exchange(view_retain, {})) owner->removeLayout();
}
