#pragma once

// How far the player is in the tutorial.
constexpr int tutorialOver = 16;  // the guide that ends it

bool isGuideRoom();   // it plays in the room where he is
bool knowsTheGame();  // he is through it, or holds an office: now he may turn to others
