#pragma once
#include <string>

// One music track at a time and any number of effects over it. A machine without sound runs silently.
class Sound {
public:
    // Loops the track once the last one has faded out; if it is already playing, it just goes on. A track can resume
    // where it was left.
    static void playMusic(const std::string& file, bool fromWhereItWas = false);
    static void stopMusic();
    static void preload(const std::string& file);

    static void playEffect(const std::string& file, bool aloud = false);  // aloud: the music is lowered meanwhile
    static void preloadEffect(const std::string& file);
    static void unloadEffect(const std::string& file);  // also stops it; it is loaded again when it is next played
    static void stopEffects();

    static void frame();  // starts waiting music, and adjusts its volume
    static void close();
};
