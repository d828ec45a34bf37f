#pragma once
#include "LoginInfo.h"
#include "View.h"

// Where a player chooses a server and logs in, and where every lost connection ends.
class ViewLogin : public View {
public:
    void onCreate() override { build("ViewLogin.csb"); }
    void onShow() { reset(); }
    void reset();  // nothing of the player who was here before goes on

    void setIsAClogin(bool on) { login.isAClogin = on; }
    void onLoginSuccess(const std::string& account, const std::string& session, bool isAClogin);

    LoginInfo login;
};
