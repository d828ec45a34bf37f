#pragma once

// In `EMPEROR`, `WGEMPEROR` and `LYC`, the camp modes, cities belong to camps of up to three players.
struct GameMode {
    enum {
        CONTINE,  // the lobby
        NORMAL,
        EMPEROR,    // the emperor contest
        CHALLENGE,  // a friend's
        WGEMPEROR,  // the weekend's emperor battle
        LYC,        // the battle of Luoyang
    };
};
