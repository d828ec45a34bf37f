#pragma once

// Tells the analytics service who logs in or registers.
namespace Reyun {
void setLoginWithAccountID();
void setRegisterWithAccountID();
}  // namespace Reyun
