#pragma once
#include <deque>
#include <map>
#include <memory>

#include "FrameReader.h"
#include "core/Initiative.h"
#include "core/alerts.h"
#include "core/modules.h"
#include "core/records.h"
#include "engine/Tcp.h"
#include "engine/Timers.h"

struct SocketError;

// The one client of the game server. A call is its name and its arguments:
//     the<GameSocket>().send({"Shop@buy", goods.id, count}, [this](const Json& bought) { ... });
class GameSocket {
public:
    using Answered = std::function<void(const Json& data)>;

    // Leaves the server it is connected to, unless it is the same one.
    void connect(const std::string& host, const std::string& toPort, Act onConnected, Act onFailed = {});
    bool hasConnected() const { return connected; }

    static constexpr size_t longestCall = 0xffff;  // in bytes; a longer one is an error

    // `failed` runs if the server refuses, after the player has read why, and if the connection is lost. A screen that
    // waits for an answer uses it to go on. Calls that the game makes by itself neither make the player wait nor ask
    // him about a timeout: they fail after ten seconds, and a later answer still counts.
    void send(const Json& request, Answered answered = {}, Act failed = {});

    void close(const std::string& reason);  // the player is told, and goes on from the login view
    void close2();                          // the player isn't told
    void onBeKickedOut(bool kicked = true) { Bekickout = kicked; }
    bool wasKickedOut() const { return Bekickout; }  // until the player has answered, or has another line

    // A push may be newer than the answer that is being handled, unless it came before the call was sent. Outside an
    // answer all pushes count as older.
    int64_t heard() const { return messages; }
    bool wasToldSinceTheCall(int64_t message) const { return message > sentAfter; }
    bool answers() const { return sentAfter < messages; }  // an answer is being taken over

    void askAboutTimeout();

    // For the handler of the messages.
    struct CallbackRecord {
        Answered answered;
        Act failed;
        Initiative::Of of = Initiative::now();
        float patience = 0;  // seconds until the player is asked whether to wait on
        TimerHandle watch = 0;
        int64_t sentAfter = 0;  // how many messages had arrived when it was sent
    };
    std::optional<CallbackRecord> takeCallback(int id);
    void sendHeart();

private:
    void onConnected();
    void onConnectFailed();
    void onReceived(std::string_view bytes);
    void onError(const SocketError& error, const std::string& message);

    void watch(int id);
    void expectNoMore(int id);
    void waitOn();
    void sendWaiting();
    bool forgetLost();
    void sendFrame(int32_t opcode, int32_t id, const std::string& text);

    std::string ip, port;
    std::unique_ptr<Tcp> line;
    FrameReader arrived;
    bool connected = false;
    bool Bekickout = false;  // the role plays elsewhere; how the next close is told depends on it
    Act onConnectedCallback, onConnectFailedCallback;

    struct Call {
        std::string text;
        CallbackRecord callback;
    };
    std::deque<Call> waiting;                    // for a message id to come free
    std::map<int, CallbackRecord> callbackInfo;  // by message id
    int msgId = 0;                               // the last one given out

    int64_t messages = 0;   // that have arrived
    int64_t sentAfter = 0;  // the call whose answer is being taken over

    TimerHandle connectCheck = 0, silence = 0;
};
extern template GameSocket& the();
