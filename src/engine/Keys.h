#pragma once

// Keys that don't type: Tab goes to the next field, Enter confirms, and there are shortcuts for the clipboard.
class Keys {
public:
    static void pressed(int key, int modifiers, bool repeated);
};
