#pragma once
#include <string>
#include <string_view>
#include <vector>

// All texts are UTF-8; positions and lengths count characters, from 1.

std::string_view trimmed(std::string_view text);  // without the blanks around it
std::vector<std::string> split(std::string_view text, std::string_view delimiter);
std::vector<double> splitToInt(std::string_view text, char delimiter = ',');  // leaves out what is no number

int utf8len(std::string_view text);
std::string utf8sub(std::string_view text, int begin, int finish = 1 << 30);

// One character a line, for names on narrow labels; colour tags stay with the character after them.
std::string formatN(std::string_view text);

std::vector<int> utfEmoji(std::string_view text);  // the positions of its emoji
bool cantSetName(std::string_view name);           // whether it holds emoji other than the two stars
bool contains(std::string_view text, std::string_view part);
