#pragma once

// Starts the game in the open window: sizes, language, the scene, the first view.
void startGame();

// Begins anew in the same window, as after a patch or another choice of language: every module of this run ends,
// with all that could still reach it, before the next one starts.
void startNewGame();
