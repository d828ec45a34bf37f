#include "push.h"

#include <stdexcept>
#include <unordered_map>

#include "game/SceneMain.h"

namespace {
struct Handler {
    std::function<void(const Json&)> change = [](const Json&) {};
    void (MainView::*dot)() = nullptr;
};

auto& handlers() {
    static std::unordered_map<std::string, Handler> all;
    return all;
}
}  // namespace

PushHandler::PushHandler(std::initializer_list<const char*> names, void (MainView::*dot)()) {
    for (const auto* name : names) handlers()[name].dot = dot;
}

void PushHandler::add(std::string name, std::function<void(const Json&)> handler) {
    if (name.ends_with('_')) name.pop_back();
    handlers()[name].change = std::move(handler);
}

void handlePush(const std::string& name, const Json& data) {
    const auto found = handlers().find(name);
    if (found == handlers().end()) throw std::runtime_error("push with func:" + name + " not exist!");
    const auto& [change, dot] = found->second;
    change(data);
    auto& scene = the<SceneMain>();
    if (!scene.onPush(name, data) && dot) (scene.getRequireFile().*dot)();
}
