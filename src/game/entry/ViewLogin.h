#pragma once
#include "game/scene/View.h"

// Where a player chooses a server and logs in, and where every lost connection ends. Outside the mainland's stores
// there is nothing to choose: the game is entered at once.
class ViewLogin : public View {
public:
    ViewLogin() : View("ViewLogin.csb") {}
    void onCreate() override;
    void onShow();
    void reset();  // ends all that belongs to the previous player

    void onLoginSuccess();
    void onLoginRefused();  // the account or its session isn't valid any more
    void doLoginAccount();  // goes on into the game

private:
    void showButtons();
    void showAccount();
    void onGetServerlist();
    void choose(int sid);
    void startLogin();
    void changeAccount();
    void showNews();

    bool isfirstLogin = true;  // the platform's login opens by itself once
    bool waits = false;        // somebody has logged in before this view was there
};

// For a way into the game that has failed: the player reads why, and starts again from the login view.
void returnToLogin(const std::string& why);
