#include "GameSocket.h"

#include <algorithm>

#include "MessageHandler.h"
#include "ProtocolOpCode.h"
#include "core/ByteArray2.h"
#include "core/Scheduler.h"
#include "core/cclog.h"
#include "core/tell.h"
#include "core/text.h"
#include "engine/guard.h"
#include "news.h"

template GameSocket& the();

struct SocketError {
    int code;
    const char* text;
};

namespace {
constexpr int messageIds = 200;
constexpr float connectSeconds = 10, answerSeconds = 10, loginSeconds = 20;

const std::map<Tcp::Loss, SocketError> errors = {
    {Tcp::Loss::failed, {0, "伺服器停機或網路不通暢"}},
    {Tcp::Loss::ended, {1, "伺服器主動斷開連接"}},
    {Tcp::Loss::timedOut, {50, "伺服器回應超時"}},
};
const SocketError wrongLength = {3, "非法的網路包長度"};

// On the next frame, as the caller may still be busy after `send`.
void nextFrame(Act act) {
    if (act) GameScheduler::performWithDelayGlobal(std::move(act), 0);
}
}  // namespace

void GameSocket::connect(const std::string& host, const std::string& toPort, Act whenConnected, Act whenFailed) {
    if (connected && host == ip && toPort == port) return whenConnected();
    close2();
    Bekickout = false;
    ip = host;
    port = toPort;
    onConnectedCallback = std::move(whenConnected);
    onConnectFailedCallback = std::move(whenFailed);
    tell(Awaited{Awaited::connecting});
    connectCheck = the<Scheduler>().performWithDelayGlobal([this] { onConnectFailed(); }, connectSeconds);

    Tcp::Listeners listeners;
    listeners.connected = [this](const std::string& error) { error.empty() ? onConnected() : onConnectFailed(); };
    listeners.received = [this](std::string_view bytes) { onReceived(bytes); };
    listeners.lost = [this](Tcp::Loss loss, const std::string& error) { onError(errors.at(loss), error); };
    line = std::make_unique<Tcp>(ip, port, std::move(listeners));
}

void GameSocket::onConnected() {
    the<Scheduler>().unscheduleGlobal(connectCheck);
    connected = true;
    guarded(std::exchange(onConnectedCallback, {}));
    tell(Arrived{Awaited::connecting});
}

void GameSocket::onConnectFailed() {
    const auto failed = std::exchange(onConnectFailedCallback, {});
    close2();
    tell(Notice{TEXT("伺服器連接失敗!")});
    if (failed) failed();
}

void GameSocket::send(const Json& request, Answered answered, Act failed) {
    const std::string& name = request.at(0).text();
    if (!connected) {
        cclog("not connected: " + name);
        return nextFrame(std::move(failed));
    }
    auto text = request.dump();
    if (text.size() > longestCall) throw std::length_error("too long a call: " + name);
    const float patience = name == "Home@login" ? loginSeconds : answerSeconds;
    waiting.push_back({std::move(text), {std::move(answered), std::move(failed), Initiative::now(), patience}});
    sendWaiting();
}

// An answer names its call by one of 200 numbers. While all of them are awaited, further calls wait here.
void GameSocket::sendWaiting() {
    while (!waiting.empty() && (callbackInfo.size() < messageIds || forgetLost())) {
        do msgId = msgId % messageIds + 1;
        while (callbackInfo.contains(msgId));
        auto& call = waiting.front();
        if (call.callback.of == Initiative::player) tell(Awaited{msgId});
        sendFrame(OPCODE_REQ_NEED_CALLBACK, msgId, call.text);
        call.callback.sentAfter = messages;
        callbackInfo[msgId] = std::move(call.callback);
        watch(msgId);
        waiting.pop_front();
    }
}

// A late answer counts until its number is needed. Frees the number of the oldest lost call; false if there is none.
bool GameSocket::forgetLost() {
    const auto isLost = [](const auto& entry) { return !entry.second.watch; };
    auto lost = std::find_if(callbackInfo.upper_bound(msgId), callbackInfo.end(), isLost);
    if (lost == callbackInfo.end()) lost = std::ranges::find_if(callbackInfo, isLost);
    if (lost == callbackInfo.end()) return false;
    callbackInfo.erase(lost);
    return true;
}

void GameSocket::sendHeart() {
    if (connected) sendFrame(OPCODE_HEAT_BEAT_SERVER, 0, Json{OPCODE_HEAT_BEAT_CLIENT}.dump());
}

void GameSocket::sendFrame(int32_t opcode, int32_t id, const std::string& text) {
    ByteArray2 frame;
    frame.write(int32_t(10 + text.size())).write(opcode).write(id).writeString<uint16_t>(text);
    line->send(frame.getBuf());
}

void GameSocket::onReceived(std::string_view bytes) try {
    arrived.add(bytes);
    the<Scheduler>().unscheduleGlobal(silence);
    while (const auto message = arrived.next()) {
        tell(Arrived{Arrived::message});
        sentAfter = ++messages;
        guarded([&] { the<MessageHandler>().onMessageReceived(*message); });
        sentAfter = messages;
    }
} catch (const std::length_error& error) {
    onError(wrongLength, error.what());
}

std::optional<GameSocket::CallbackRecord> GameSocket::takeCallback(int id) {
    auto found = callbackInfo.extract(id);
    if (!found) return std::nullopt;
    the<Scheduler>().unscheduleGlobal(found.mapped().watch);
    sentAfter = found.mapped().sentAfter;
    sendWaiting();
    return std::move(found.mapped());
}

// What the system says about it is for the log; it tells a player nothing.
void GameSocket::onError(const SocketError& error, const std::string& message) {
    logLine("line lost (" + std::to_string(error.code) + "): " + message);
    close(TEXT(error.text));
}

void GameSocket::close(const std::string& reason) {
    close2();
    tell(LineLost{reason});
}

// Pending calls won't be answered any more: they fail, except for those that the player no longer waits for.
void GameSocket::close2() {
    line.reset();
    arrived = {};
    connected = false;
    onConnectedCallback = onConnectFailedCallback = {};
    the<Scheduler>().unscheduleGlobal(connectCheck);
    the<Scheduler>().unscheduleGlobal(silence);
    tell(Arrived{Awaited::connecting});
    for (auto& [id, callback] : std::exchange(callbackInfo, {})) {
        const bool isWatched = callback.watch;
        the<Scheduler>().unscheduleGlobal(callback.watch);
        tell(Arrived{id});
        if (isWatched) nextFrame(std::move(callback.failed));
    }
    for (auto& call : std::exchange(waiting, {})) nextFrame(std::move(call.callback.failed));
}

// Starts the timeout of a call. Only its own answer ends it, not a heartbeat or a push. The player is asked again after
// each timeout until he has chosen: another question may have replaced this one.
void GameSocket::watch(int id) {
    auto& call = callbackInfo.at(id);
    const auto overdue = [this, id, of = call.of] { of == Initiative::player ? askAboutTimeout() : expectNoMore(id); };
    call.watch = the<Scheduler>().scheduleGlobal(overdue, call.patience);
}

void GameSocket::expectNoMore(int id) {
    auto& call = callbackInfo.at(id);
    const Initiative as(call.of);
    the<Scheduler>().unscheduleGlobal(call.watch);
    const auto failed = std::exchange(call.failed, {});
    sendWaiting();
    if (failed) failed();
}

void GameSocket::askAboutTimeout() {
    Question question{.title = TEXT("網路逾時"), .text = TEXT("網路連接逾時，請重新登入")};
    question.yesPicture = 1066;  // to log in again
    question.noPicture = 1069;   // to wait on
    question.closeMeansNo = true;
    question.yes = [this] { close(TEXT("網路連接逾時")); };
    question.no = [this] { waitOn(); };
    tell(question);
}

// Nothing waits for the late answers any more, but they still count. Calls that the game has made by itself keep their
// own timeouts.
void GameSocket::waitOn() {
    if (!connected) return;
    float patience = answerSeconds;
    for (auto& [id, call] : callbackInfo) {
        if (!call.watch || call.of != Initiative::player) continue;
        patience = std::max(patience, call.patience);
        the<Scheduler>().unscheduleGlobal(call.watch);
    }
    sendWaiting();
    the<Scheduler>().unscheduleGlobal(silence);
    silence = the<Scheduler>().performWithDelayGlobal([this] { askAboutTimeout(); }, patience);
    tell(WaitedOn{});
}
