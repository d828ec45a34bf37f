#pragma once
#include "core/records.h"

// What the server is asked for to fill the store. Each call, such as "Role@getItems", is known by its name alone.

std::string describe(const std::string& call);  // for the player who waits for it
void takeLoaded(const std::string& call, const Json& answer);

// Makes the call again, for what may have changed without a push.
void askAnew(const std::string& call);
void askForTasksAnew();  // and for the items, as the old merit is gone with the old tasks

// After a lost answer the server may know of something that this client doesn't: a payment, a reward, a choice or a
// march. Asks again for all that is otherwise loaded only at the start.
void makeUpForLostAnswers();
