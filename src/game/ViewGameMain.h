#pragma once
#include "MainView.h"

// A match that the player has joined.
class ViewGameMain : public MainView {
public:
    void onCreate() override;
    void onShow(int /*platformChange*/) {}
    void onBtnClick(Widget& button) override;
};
