#pragma once
#include <functional>
#include <string>

#include "core/records.h"

// Handles a push of the game server. "Role@upInfo" is, in Role.cpp:
//
//     PUSH(Role, upInfo, const RoleRecord& changed) { ... }
//
// What the push brings is read into the argument's type.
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

private:
    static void add(const char* name, std::function<void(const Json&)> handler);
};
