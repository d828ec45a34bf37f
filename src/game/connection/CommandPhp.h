#pragma once
#include <functional>
#include <string>

#include "core/records.h"

// Asks a page of the HTTP gateway, or a game server's own address. The callback gets what the page tells; until then
// a failure is shown, and the question asked again when the player has read it.
// If the page has only a message for the player, `refused` runs once it was read; also if it tells nothing known.
void sendRequest(const std::string& url, const Json& params, std::function<void(const Json& data)> callback = {},
                 std::function<void()> refused = {});
