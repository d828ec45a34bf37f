#pragma once
#include <string>

// An answer never came, and what it would have told has changed all the same: the player has paid, fetched, chosen or
// sent out something that isn't known here. Asks for all that otherwise only the loading brings.
void makeUpForLostAnswers();

// Asks only for one kind of what the player has, by its call: "Role@getItems".
void askAnew(const std::string& call);
