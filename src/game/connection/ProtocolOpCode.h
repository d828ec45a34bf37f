#pragma once
#include <cstdint>

// The kinds of messages, both ways: the first number in each.
enum ProtocolOpCode : int32_t {
    OPCODE_REQ_NEED_CALLBACK = 1,  // a call, and the answer to it
    OPCODE_REQ_NO_CALLBACK = 2,
    OPCODE_ACK_NEED_CALLBACK = 3,
    OPCODE_ACK_NO_CALLBACK = 4,   // a push
    OPCODE_HEAT_BEAT_CLIENT = 5,  // the server's time
    OPCODE_HEAT_BEAT_SERVER = 6,  // the server asks whether somebody is there
};
