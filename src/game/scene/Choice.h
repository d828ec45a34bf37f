#pragma once
#include "Screen.h"

// One of several that the server keeps, such as a skin. It shows at once, and stays if the server agrees. However fast
// the player changes his mind, the last choice counts.
//     worn.choose(*this, "Outward@setOutward", outward, [this] { draw(); });
class Choice {
public:
    using Kept = std::function<void(int choice)>;

    void start(int choice);   // as the dialog opens
    void follow(int choice);  // what the store says, unless the player has just chosen another
    int shown() const { return latest; }
    int kept() const { return agreed; }
    // `whenKept` runs whatever is on the screen by then.
    void choose(const Screen& screen, const std::string& call, int choice, const Act& draw, const Kept& whenKept = {});

private:
    void ask(const Screen& screen, const std::string& call, const Act& draw, const Kept& whenKept);

    int latest = 0, agreed = 0;
    bool asking = false;
};
