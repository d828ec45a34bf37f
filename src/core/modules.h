#pragma once
#include <memory>
#include <utility>
#include <vector>

// The modules of the current run. Each is made when it is first asked for; a restart ends them all,
// last made first, and the next run starts with none.
class Run {
public:
    template <class Module>
    static Module& module() {
        static Module* made = nullptr;
        static unsigned run = 0;
        if (run != number) {
            auto fresh = std::make_shared<Module>();
            made = fresh.get();
            run = number;
            modules.push_back(std::move(fresh));
        }
        return *made;
    }

    static void restart() {
        ++number;  // first, so that nothing that ends reaches what has ended before it
        for (auto ending = std::exchange(modules, {}); !ending.empty();) ending.pop_back();
    }

private:
    static inline unsigned number = 1;
    static inline std::vector<std::shared_ptr<void>> modules;
};

template <class Module>
Module& the() {
    return Run::module<Module>();
}
