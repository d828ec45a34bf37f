#pragma once
#include <functional>
#include <string>

#include "core/records.h"

// Asks a page of the HTTP gateway, or a game server's own address. The callback gets the page's data. A failure is
// shown, and the request is repeated once the player has read it. If the page has only a message for the player,
// `refused` runs once it was read; it also runs for an unknown answer.
void sendRequest(const std::string& url, const Json& params, std::function<void(const Json& data)> callback = {},
                 std::function<void()> refused = {});

// The same for what the player can do without: it is asked once, and a failure only runs `refused`.
void askOnce(const std::string& url, const Json& params, std::function<void(const Json& data)> callback,
             std::function<void()> refused);

// Tells the gateway something in the background: the player neither waits for it nor hears if it fails.
void sendQuietly(const std::string& url, const Json& params);
