#include "practice/call.h"

namespace practice {
namespace {
// What customer service has written to a player.
struct Service {
    int newLog = 0;  // unread
    RECORD(newLog)
};
}  // namespace

CALL(CS, getService, Player& me) { return me.the<Service>(); }

CALL(CS, read, Player& me) {
    me.the<Service>().newLog = 0;
    return {};
}
}  // namespace practice
