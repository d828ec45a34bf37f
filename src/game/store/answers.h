#pragma once
#include "core/records.h"

// What the server is asked for to fill the store. Each call, such as "Role@getItems", is known by its name alone.

std::string describe(const std::string& call);  // for the player who waits for it
void takeLoaded(const std::string& call, const Json& answer);

// The same once more, for what may have changed without a word.
void askAnew(const std::string& call);
void askForTasksAnew();  // and for the merit of before, which is gone with them

// An answer never came, and what it would have told has changed all the same: the player has paid, fetched, chosen or
// sent out something that isn't known here. Asks for all that otherwise only the loading brings.
void makeUpForLostAnswers();
