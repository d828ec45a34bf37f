#pragma once
// The modules of the current run. Each is made when it is first asked for; a restart ends them all,
// last made first, and the next run starts with none.
//
// What nearly every file asks for is compiled once: `extern template RoleState& the();` in its header, and the same
// without `extern` in its source.
class Run {
public:
    static void restart();

private:
    template <class Module>
    friend Module& the();
    static void add(void* module, void (*end)(void* module));

    static inline unsigned number = 1;
};

template <class Module>
Module& the() {
    static Module* made = nullptr;
    static unsigned run = 0;
    if (run != Run::number) {
        made = new Module();
        run = Run::number;
        Run::add(made, [](void* module) { delete static_cast<Module*>(module); });
    }
    return *made;
}
