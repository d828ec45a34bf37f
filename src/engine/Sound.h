#pragma once
#include <string>

// One music track at a time and any number of effects over it. A machine without sound runs silently.
class Sound {
public:
    // Loops, once the track before has faded out; a track that is playing already just goes on. One that was left can
    // resume from there.
    static void playMusic(const std::string& file, bool fromWhereItWas = false);
    static void stopMusic();
    static void preload(const std::string& file);

    static void playEffect(const std::string& file, bool aloud = false);  // aloud: the music steps back meanwhile
    static void preloadEffect(const std::string& file);
    static void unloadEffect(const std::string& file);  // also ends it; it comes back when it is played again
    static void stopEffects();

    static void frame();  // begins what waits for its turn, and sets how loud the music is
    static void close();
};
