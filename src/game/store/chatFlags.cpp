#include "chatFlags.h"

#include "RoleState.h"
#include "engine/Settings.h"

namespace {
std::string key() { return "playerChatSet" + std::to_string(the<RoleState>().uinfo.uid); }
}  // namespace

std::string chatFlags() {
    const auto kept = Settings::text(key());
    return kept.empty() ? "1,0,1,1,1,1" : kept;
}

void keepChatFlags(const std::string& flags) { Settings::set(key(), flags); }
