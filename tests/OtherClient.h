#pragma once
#include "tests/Player.h"

// A second player with his own client, in a process of its own, on the same servers. It runs by the first client's
// clock, frame by frame. Destroying it is like a device that fails in the middle of everything.
//
//     addAccount(player, "趙雲", 5);
//     OtherClient friendly(player, "趙雲");
//     friendly.waitFor("btn_read").tap("btn_read");
class OtherClient {
public:
    OtherClient(Player& beside, const std::string& account);
    ~OtherClient();

    OtherClient& tap(const std::string& widget);
    OtherClient& type(const std::string& text);
    OtherClient& waitFor(const std::string& widget, float atMost = 10);
    OtherClient& waitUntil(const std::function<bool()>& holds, const std::string& what, float atMost = 10);
    bool sees(const std::string& widget);
    bool reaches(const std::string& widget);
    std::string read(const std::string& widget);
    OtherClient& capture(const std::string& pngFile);

    // What its process does, between the opening of the stage and its end.
    [[noreturn]] static void play(const std::string& gateway, const std::string& account);

private:
    std::string order(const std::string& what, const std::string& widget = "");

    Player& player;
    int process = 0, line = 0;
};

// Taps one widget after the other on either client, each as soon as it can be reached.
template <class Client>
Client& tapThrough(Client& client, std::initializer_list<const char*> widgets, float atMost = 20) {
    for (const std::string widget : widgets) {
        client.waitUntil([&] { return client.reaches(widget); }, widget, atMost);
        client.tap(widget);
    }
    return client;
}

// A lord of that office behind an account of his own. The player has to log in in between.
practice::Player& addAccount(Player& player, const std::string& account, int office);
