#include "call.h"

namespace practice {
void refuse(const std::string& why) { throw Refusal(why); }

std::map<std::string, Call>& calls() {
    static std::map<std::string, Call> all;
    return all;
}

std::vector<Each>& eachSecond() {
    static std::vector<Each> all;
    return all;
}
}  // namespace practice
