#pragma once

// What `logEvent` tells the store's analytics, by the names it counts them under.
namespace CfgLogEvent {
constexpr auto EVENT_REGIST = "regist";
constexpr auto EVENT_LOGIN = "login";
constexpr auto EVENT_GUIDE_FINISHED = "guide_finish";
constexpr auto EVENT_LEVEL = "level";  // with the new level
}  // namespace CfgLogEvent
