#include "push.h"

#include <stdexcept>
#include <unordered_map>

#include "core/Initiative.h"
#include "news.h"

namespace {
auto& handlers() {
    static std::unordered_map<std::string, std::function<void(const Json&)>> all;
    return all;
}
}  // namespace

void PushHandler::add(std::string name, std::function<void(const Json&)> handler) {
    if (name.ends_with('_')) name.pop_back();
    handlers()[name] = std::move(handler);
}

void handlePush(const std::string& name, const Json& data) {
    const auto found = handlers().find(name);
    if (found == handlers().end()) throw std::runtime_error("push with func:" + name + " not exist!");
    const Initiative byItself(Initiative::game);
    found->second(data);
    tell(ServerHasSpoken{});
}
