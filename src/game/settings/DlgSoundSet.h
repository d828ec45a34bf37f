#pragma once
#include "game/scene/Dlg.h"

// The settings: sounds, notifications, clouds over the map, and the ways to the account and the language.
class DlgSoundSet : public Dlg {
public:
    DlgSoundSet() : Dlg("DlgSoundSet.csb") {}
    void onCreate() override;
    void onShow() {}
    void draw() override;

private:
    void drawRows();
    void arrangeButtons();
    void manageAccount();
    void turn(char row, bool wanted);
    void setEffectAndMusic(bool music, bool effect);
    void setPush(bool on);
    void setCloud(bool on);
    void changeLanguage(const std::string& code);
};
