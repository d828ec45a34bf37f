#pragma once
#include <memory>
#include <utility>
#include <vector>

// For a class that much of the game knows, with records in it that few need at a time: its header only names their
// types. When one changes, what uses it is compiled anew, and not all that knows the class.
//     class RoleState {
//         Held held;
//
//     public:
//         RoleRecord& uinfo;
//     };
//     RoleState::RoleState() : uinfo(held.make<RoleRecord>()) {}
class Held {
public:
    Held() = default;
    Held(const Held&) = delete;

    template <class Thing>
    Thing& make(Thing first = {}) {
        const auto thing = std::make_shared<Thing>(std::move(first));
        things.push_back(thing);
        return *thing;
    }

private:
    std::vector<std::shared_ptr<void>> things;
};
