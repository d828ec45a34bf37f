#pragma once
#include <functional>
#include <string>

#include "core/records.h"
#include "core/tell.h"

// Handles a push of the game server. "Role@upInfo" is, in Role.cpp:
//
//     PUSH(Role, upInfo, const RoleRecord& changed) { ... }
//
// What the push brings is read into the argument's type. A name that C++ keeps for itself has a _ behind it.
//
// A handler changes what the client knows, and tells the screens with a record of its own: `tell(changed)`.
#define PUSH(module, name, ...)                                                                            \
    static void name(__VA_ARGS__);                                                                         \
    static const PushHandler module##_##name(#module "@" #name, static_cast<void (*)(__VA_ARGS__)>(name)); \
    static void name(__VA_ARGS__)

// Runs the handler of that name; one that doesn't exist is an error.
void handlePush(const std::string& name, const Json& data);

class PushHandler {
public:
    template <class Data>
    PushHandler(const char* name, void (*handler)(Data)) {
        add(name, [handler](const Json& data) { handler(from<std::decay_t<Data>>(data)); });
    }
    // Pushes that change nothing here: the screens concerned ask the server.
    PushHandler(std::initializer_list<const char*> names) {
        for (const auto* name : names) add(name, [](const Json&) {});
    }

private:
    static void add(std::string name, std::function<void(const Json&)> handler);
};
