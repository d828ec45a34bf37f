#include "BtnClickActions.h"

#include <cmath>

#include "UICommon.h"
#include "engine/Armature.h"
#include "engine/Clock.h"
#include "engine/Text.h"

namespace {
constexpr int promptTag = 9999;

Armature& animate(Widget& widget, const std::string& effect, Loop loop) {
    UICommon::addEffectFile(effect);
    auto& armature = widget.add(make<Armature>(effect));
    armature.play("Animation1", loop);
    armature.setPosition(widget.size().middle());
    return armature;
}

// The icon is copied now: when its turn comes, it may show the next reward.
void fly(const Widget& icon, int number, float wait) {
    static constexpr float side[] = {-50, -150, -255};
    const auto at = [on = icon.toParent()](float x, float y) { return on * Vec{x, y}; };
    const float x = side[number - 1];
    auto& copy = icon.parent()->add(cloneOf(icon), 1);
    copy.setTouchable(false);
    copy.setScale(1.1f);
    copy.setPosition(at(10, 50));
    copy.hide();
    copy.run(act::sequence(act::delay(wait), act::show(), act::moveTo(.2f, at(x, 185)), act::delay(.1f * float(number)),
                           act::together(act::moveTo(.2f, at(x, -120)), act::scaleTo(.2f, .3f)), act::removeSelf()));
}
}  // namespace

// All dots beat in step, so that nothing has to be redrawn in between.
void BtnClickActions::showDot(Widget& dot, bool waits) {
    dot.setVisible(waits);
    if (!waits || dot.childByTag(promptTag)) return;
    auto& beat = animate(dot, "prompt", Loop::asFile);
    beat.tag = promptTag;
    beat.goTo(int(std::fmod(Clock::steady() * 30, beat.frames())));
}

void BtnClickActions::arrowAnimation(Widget& widget) { animate(widget, "arrow", Loop::forever).setScale(1.17f); }

// Starts with the last icon that is shown.
void BtnClickActions::taskRewardActions(const std::array<Widget*, 3>& icons) {
    int shown = 0;
    for (const auto* icon : icons) shown += icon->visible();
    for (int number = shown; number >= 1; --number)
        fly(*icons[size_t(number - 1)], number, .2f * float(shown - number));
}

// The text with its line breaks: while it is typed, it would break elsewhere, or be wider.
static std::string withItsBreaks(const Label& words) {
    std::string text;
    for (const auto& line : Text::lines(words.text(), words.style().size, words.size().width, words.style().face))
        text += (text.empty() ? "" : "\n") + line;
    return text;
}

void BtnClickActions::viewContinueActions(Widget& bubble, Label& words) {
    bubble.stopActions();
    words.stopActions();
    bubble.setOpacity(0);
    bubble.run(act::fadeIn(.2f));
    const auto text = withItsBreaks(words);
    words.setAlign(Align::start, Align::start);  // the first line stays where it is when the next one begins
    words.setSize({words.width(), words.drawnSize().height});
    words.setText("");
    words.run(act::sequence(
        act::delay(.2f), act::repeat(utf8len(text), act::sequence(act::delay(.02f), act::call([&words, text] {
                                                                      words.setText(
                                                                          utf8sub(text, 1, utf8len(words.text()) + 1));
                                                                  })))));
}

void BtnClickActions::endAnimationCall(Armature& effect) {
    effect.onEnd([&effect](const std::string&) { effect.remove(); });
}
