#pragma once

// How far the player is in the tutorial.
constexpr int tutorialOver = 16;  // the guide that ends it

bool isGuideRoom();   // whether he is in the tutorial's room
bool knowsTheGame();  // he has finished it, or holds an office
