#pragma once

// Whether the server takes gift codes for now.
struct GiftCodes {
    bool open = false;
};
