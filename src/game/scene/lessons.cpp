#include "lessons.h"

#include "Screen.h"

void hideWhileTaught(const Screen& screen, const std::vector<std::string>& widgets) {
    const auto show = [&screen, widgets](bool shown) {
        for (const auto& widget : widgets) screen.ui[widget].setVisible(shown);
    };
    screen.hear([show](const Lesson& lesson) { show(!lesson.speaks); });
    screen.hear([show](const LessonsOver&) { show(true); });
}
