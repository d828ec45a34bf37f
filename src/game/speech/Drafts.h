#pragma once
#include <map>
#include <string>

#include "engine/TextField.h"

// The unsent texts of one field, one for each channel or friend that it writes to, so that nobody gets what was meant
// for another.
class Drafts {
public:
    void turnTo(TextField& field, int64_t reader);                              // shows what is half written to him
    void giveBack(TextField& field, int64_t reader, const std::string& words);  // the server hasn't taken them

private:
    int64_t reader = 0;
    std::map<int64_t, std::string> others;
};
