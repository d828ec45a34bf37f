#pragma once

struct AccountKnown {};  // somebody has logged in on the native side: `LoginInfo` tells who
struct AccountLeft {};   // nothing of the player who was here goes on
struct LoginNeeded {};   // back to the login view; true if it wasn't up

// The store has taken the money for a product. What it brings comes from the server.
struct Paid {
    int productId;  // 0 if it doesn't say which
};
struct PurchaseCredited {};  // what depends on purchases has to be looked up anew
