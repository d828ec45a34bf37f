#pragma once
#include <cstdint>

// When the server last told of something, in a push or an answer. The answer to an earlier call may lack it:
//     changed.came();                                     // with the message that is being taken over
//     if (changed.isNewerThanAnswer()) return askAnew();  // in the answer that lists it
// It belongs to a screen or a module: a restart counts the messages anew.
class LatestNews {
public:
    void came();
    bool isNewerThanAnswer() const;

private:
    int64_t message = 0;
};
