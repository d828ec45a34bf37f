#pragma once
#include "Gateway.h"
#include "Line.h"
#include "World.h"

namespace practice {
// Everything a client talks to: the game servers and the HTTP gateway, on this machine alone. They live on the loop
// and the clock of the program that makes them, so a test can step them.
class Server {
public:
    // The world is kept in the file. The game servers' ports follow the gateway's; 0 takes free ones.
    explicit Server(std::string file, int port = 0);
    ~Server();

    void advance();                              // what time has brought; a few times a second
    void restart();                              // everybody is thrown out, and only the file is left
    RoleRecord& role();                          // of the player who came last
    Json ask(Player& player, const Json& call);  // as if they called, wherever they are; null if it is refused
    int calls(const std::string& name) const;    // how often it came
    const std::map<std::string, int>& calls() const { return counts; }  // all that came

    // What can go wrong; a call is named as in "Role@setPush".
    void refuseOnce(const std::string& call, const std::string& why = "伺服器繁忙");
    void garbleOnce(const std::string& call);                // the answer is no JSON
    void loseOnce(const std::string& call);                  // there is no answer
    void answerFirst(bool on) { answersFirst = on; }         // and push only then what the call has changed
    void silence(bool on = true) { silent = on; }            // nothing is answered until it is over
    void send(int opcode, int id, const std::string& text);  // to everybody, whatever it is
    void sendBytes(const std::string& bytes);                // the same, not even a message
    void drop();                                             // every line
    void maintain(int seconds);                              // and nobody gets in before they have passed

    World world;
    Gateway gateway;

private:
    enum class Harm { Refuse, Garble, Lose };
    struct Fault {
        Harm harm;
        std::string why;
    };

    void open();
    void letIn(std::shared_ptr<Wire> wire, int sid);
    void serve(Line& line, const Line::Message& message);
    Json answer(Line& line, const Json& request);
    void eachLine(const std::function<void(Line&)>& act);
    void askWhoIsThere();
    void save();

    std::string file;
    std::vector<int> ports;  // of the game servers
    std::vector<std::unique_ptr<Door>> doors;
    std::vector<std::weak_ptr<Line>> lines;
    std::map<std::string, Fault> faults;
    std::map<std::string, int> counts;
    bool silent = false, answersFirst = false, changed = false;
    int64_t lastSecond = 0;
};
}  // namespace practice
