#pragma once
#include <string>

#include "core/records.h"

// What the login view knows of the account that is logging in.
struct LoginInfo {
    bool isAClogin = false;  // logged in through the platform's account; else the device is the account
    std::string account, session;
    int sid = 0;  // the chosen server; 0 for none

    Json request() const;  // "Home@login" with all its arguments
};
