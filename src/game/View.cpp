#include "View.h"

void View::onClose() { removeLayout(); }
