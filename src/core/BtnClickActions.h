#pragma once
#include <array>

#include "Ui.h"

class Armature;

// Animations that several screens give their widgets.
namespace BtnClickActions {

void showDot(Widget& dot, bool waits);  // a red one, that beats
void arrowAnimation(Widget& widget);    // points at something to be improved

void taskRewardActions(const std::array<Widget*, 3>& icons);  // the rewards fly to the bag
void viewContinueActions(Widget& bubble, Label& words);       // the bubble appears and the words are typed
void endAnimationCall(Armature& effect);                      // removes the effect once it has played

}  // namespace BtnClickActions
