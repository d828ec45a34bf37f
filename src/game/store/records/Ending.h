#pragma once

// How a match ends for a lord, in the camp modes for his camp: the `state` of a `RoomRole`.
struct Ending {
    enum State { playing, lost, won, wonWithAlly, timeOver, surrendered };
};
