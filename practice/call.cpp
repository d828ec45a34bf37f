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

Added::Added(const char* name, Call call) { calls()[name] = std::move(call); }
Added::Added(Each each) { eachSecond().push_back(each); }
}  // namespace practice
