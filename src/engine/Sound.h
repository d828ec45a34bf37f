#pragma once
#include <string>

// One music track at a time and any number of effects over it. A machine without sound runs silently.
class Sound {
public:
    static void playMusic(const std::string& file);  // loops, in place of the track before
    static void stopMusic();
    static const std::string& music();  // the track that plays, or empty
    static void preload(const std::string& file);

    static void playEffect(const std::string& file);
    static void preloadEffect(const std::string& file);
    static void unloadEffect(const std::string& file);  // also ends it; it comes back when it is played again
    static void stopEffects();

    static void close();
};
