#pragma once
#include <string>

class TextField;

// A name or a code, without the blanks that keyboards set behind a word and that come along with what is pasted.
std::string typedWord(const TextField& field);

// Whether a typed name or message holds signs that the server refuses. The player reads which.
bool holdsRefusedSigns(const std::string& text);
