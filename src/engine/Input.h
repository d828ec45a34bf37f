#pragma once
#include <functional>
#include <string>

// What fingers, mouse and keys do to the stage.
class Input {
public:
    static void read();  // all that has happened since the last frame
    // A key was let go: "Escape", "AC Back" and the like.
    static void onKey(std::function<void(const std::string& name)> listener);
};
