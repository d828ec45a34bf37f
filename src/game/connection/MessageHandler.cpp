#include "MessageHandler.h"

#include "GameSocket.h"
#include "ProtocolOpCode.h"
#include "core/ByteArray2.h"
#include "core/TimeUtils.h"
#include "core/alerts.h"
#include "core/tell.h"
#include "core/toast.h"
#include "engine/guard.h"
#include "news.h"
#include "push.h"

namespace {
// Null if it isn't there, or if the text it was read from was no JSON.
const Json& in(const Json& envelope, const char* name) {
    static const Json nothing;
    const auto* found = envelope.find(name);
    return found ? *found : nothing;
}

void setClock(const Json& serverTime) {
    if (const auto time = from<int64_t>(serverTime); time > 0) the<TimeUtils>().syncServerTime(time);
}

// These faults read the same in every language.
void report(const std::string& fault, std::string_view what) { tell(Notice{fault + std::string(what)}); }

void handle(std::string_view text) {
    const auto push = parseJson(text);
    if (in(push, "r") != 1) return report("incorrect server push msg: ", text);
    handlePush(from<std::string>(in(push, "c")), in(push, "d"));
}
}  // namespace

void MessageHandler::onMessageReceived(std::string_view bytes) {
    ByteArray2 message(bytes);
    const auto opcode = message.read<int32_t>();
    const int id = message.read<int32_t>().value_or(0);
    const auto text = message.readString<int32_t>().value_or("");
    switch (opcode.value_or(0)) {
        case OPCODE_REQ_NEED_CALLBACK:
            return onReply(id, text);
        case OPCODE_ACK_NO_CALLBACK:
            return onPush(text);
        case OPCODE_HEAT_BEAT_CLIENT:
            return setClock(text);
        case OPCODE_HEAT_BEAT_SERVER:
            return the<GameSocket>().sendHeart();
        case OPCODE_REQ_NO_CALLBACK:
        case OPCODE_ACK_NEED_CALLBACK:
            return;
        default:
            report("undefined opcode of server message：", opcode ? std::to_string(*opcode) : "nil");
    }
}

void MessageHandler::onReply(int id, std::string_view text) {
    tell(Arrived{id});
    const auto call = the<GameSocket>().takeCallback(id);
    if (!call) return report("can't find msg callback, msgid=", std::to_string(id));

    const Initiative as(call->of);
    const auto reply = parseJson(text);
    const bool succeeded = in(reply, "r") == 1;
    if (reply.is_object() && !succeeded) {
        const auto why = from<std::string>(in(reply, "msg"));
        showTextTip(TEXT(why.empty() ? "未知網路錯誤" : why));
    }
    if (succeeded && call->answered) call->answered(in(reply, "d"));
    if (!succeeded && call->failed) call->failed();
    setClock(in(reply, "ts"));  // last, so that the answer is handled with the clock of its call
    tell(ServerHasSpoken{});
}

void MessageHandler::onPush(std::string_view text) {
    constexpr size_t mostKept = 100;
    pushes.push_back({.text = std::string(text)});
    pushes.back().news.came();
    if (pushes.size() > mostKept) pushes.pop_front();
    handle(text);
}

void MessageHandler::repeatPushes() {
    for (const auto& push : pushes)
        if (push.news.isNewerThanAnswer()) guarded([&push] { handle(push.text); });
}
