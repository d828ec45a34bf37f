#pragma once
#include <vector>

class Screen;

// The screens whose layouts are kept while they are closed. All dialogs are closed before it lets them go.
class RetainPool {
public:
    void addRetainView(Screen& owner) { view_retain.push_back(&owner); }
    void releaseRetainView();

private:
    std::vector<Screen*> view_retain;
};
