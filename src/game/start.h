#pragma once

// Starts the game in the open window: sizes, language, the scene, the first view.
void startGame();

// Ends every module of this run, with all that could still reach it.
void endGame();

// Begins anew in the same window on the next frame, as after a patch or another choice of language.
void startNewGame();
