#pragma once

// What a keyboard does beside typing: to the next field, into the clipboard and back, and on by Enter.
class Keys {
public:
    static void pressed(int key, int modifiers, bool repeated);
};
