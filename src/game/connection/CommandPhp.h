#pragma once
#include <functional>
#include <string>

#include "core/records.h"

// Asks a page of the HTTP gateway, or a game server's own address. The callback gets what the page tells; until then
// a failure is shown, and the question asked again when the player has read it.
// If the page has only a message for the player, `refused` runs once it was read; also if it tells nothing known.
void sendRequest(const std::string& url, const Json& params, std::function<void(const Json& data)> callback = {},
                 std::function<void()> refused = {});

// The same for what the player can do without: it is asked once, and a failure is a refusal that nobody reads.
void askOnce(const std::string& url, const Json& params, std::function<void(const Json& data)> callback,
             std::function<void()> refused);

// Tells the gateway something that the player has nothing to do with: he neither waits for it nor hears if it fails.
void sendQuietly(const std::string& url, const Json& params);
