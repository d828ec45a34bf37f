#pragma once
#include "Hole.h"
#include "core/Ui.h"

// Shows what is to be touched, by halos round it and an arrow at its corner. They are the layout's <pointer/>.
class Pointer {
public:
    void create(const Ui& layout);
    void show(const Hole& hole) const;
    void hide() const;

private:
    Ui ui;
};
