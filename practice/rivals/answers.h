#pragma once
#include <string>

namespace practice {
class Player;
class Room;

// A player has said something, and one of the lords whom the server plays answers after a moment.
void answerInRoom(Player& speaker, const std::string& words);
void answerInLobby(Player& speaker, const std::string& words);
void answerInCountry(Player& speaker, const std::string& words);
void answerAlone(Player& speaker, Player& other, const std::string& words);

Player* addressed(Room& room, const std::string& words);  // the lord who is named, or else any; nullptr: none is left
}  // namespace practice
