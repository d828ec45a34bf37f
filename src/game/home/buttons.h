#pragma once

class MainView;

// Gives the buttons of a main view what they open: the same in the lobby as in a room.
void wireButtons(MainView& view);
