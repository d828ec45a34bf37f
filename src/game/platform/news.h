#pragma once

struct AccountKnown {};  // somebody has logged in on the native side: `LoginInfo` tells who
struct AccountLeft {};   // all that belongs to the previous player ends
struct LoginNeeded {};   // back to the login view; true if it wasn't up

// The store has taken the money for a product. What it brings comes from the server.
struct Paid {
    int productId;  // 0 if it doesn't say which
};
struct PurchaseCredited {};  // what depends on purchases has to be looked up anew
