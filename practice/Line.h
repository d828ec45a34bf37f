#pragma once
#include <functional>

#include "core/records.h"

namespace practice {
class Player;
class Wire;
class World;

// One client's connection to one game server. A message on it is its length, then its bytes.
class Line : public std::enable_shared_from_this<Line> {
public:
    // The kinds of messages.
    enum Opcode { Request = 1, Reply = 1, Push = 4, Time = 5, Heartbeat = 6 };

    struct Message {
        int opcode = 0, id = 0;
        std::string text;
    };
    using Listener = std::function<void(Line&, const Message&)>;

    Line(std::shared_ptr<Wire> wire, World& world, int sid) : world(world), sid(sid), wire(std::move(wire)) {}

    void listen(Listener listener);
    bool open() const;

    void send(int opcode, int id, const std::string& text);
    void push(const std::string& handler, const Json& data);
    void sendBytes(const std::string& bytes);  // as they are
    void hangUp();                             // once everything has been sent
    void drop();                               // now

    World& world;
    const int sid;                  // of the game server
    Player* player = nullptr;       // from the login on
    bool heard = true;              // since the last heartbeat
    std::string* caught = nullptr;  // if set, all messages go there instead of to the client

private:
    void leave();

    std::shared_ptr<Wire> wire;
};
}  // namespace practice
