#pragma once
#include <cstdint>

// When the server last told of something, by itself or in an answer. An answer that was on its way by then may not know
// of it:
//     changed.came();                                     // with the message that is being taken over
//     if (changed.isNewerThanAnswer()) return askAnew();  // in the answer that lists it
class LatestNews {
public:
    void came();
    bool isNewerThanAnswer() const;

private:
    int64_t message = 0;
};
