#pragma once
#include "MainView.h"

// The lobby.
class ViewContinue : public MainView {
public:
    void onCreate() override { build("ViewContinue.csb"); }
    void onShow(int /*platformChange*/) {}
};
