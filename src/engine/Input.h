#pragma once
#include <functional>
#include <string>

// Passes touch, mouse and keyboard events on to the scene.
class Input {
public:
    static void read();  // all that has happened since the last frame
    // A key was let go: "Escape", "AC Back" and the like.
    static void onKey(std::function<void(const std::string& name)> listener);
};
