#pragma once
#include <string>

namespace practice {
class Player;

// A player has said something, and one of the lords whom the server plays answers after a moment. They also speak of
// what happens in their room.
void answerInRoom(Player& speaker, const std::string& words);
void answerInLobby(Player& speaker, const std::string& words);
void answerInCountry(Player& speaker, const std::string& words);
void answerAlone(Player& speaker, Player& other, const std::string& words);
void welcomeAlly(Player& rival, Player& ally);
}  // namespace practice
