#pragma once
#include <string>

#include "modules.h"

// Plays the sounds of the game as far as the player wants to hear them.
class Musicplay {
public:
    // The player's choices: 1 is on.
    struct {
        int music = 1, effect = 1, cloud = 1;
    } music_configure;
    void initMusic();  // reads them

    void playMusic(const std::string& name);
    void stopAllGameMusic();
    void preloadMusic();

    // The click of a button is its name; an event of the game has a key of its own.
    void playEffect(const std::string& key = "");
    void playSkillEffect(int sound);
    void playGuideEffect(const std::string& voice);
    void stopGuideEffect();
};
extern template Musicplay& the();
