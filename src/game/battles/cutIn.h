#pragma once

class Turn;

// The general steps in from his side of the screen, and his skill's name is thrown over the field.
void showCutIn(const Turn& turn);
