#include "Choice.h"

void Choice::start(int choice) {
    latest = agreed = choice;
    asking = false;
}

void Choice::follow(int choice) {
    if (!asking) latest = agreed = choice;
}

void Choice::choose(const Screen& screen, const std::string& call, int choice, const Act& draw, const Kept& whenKept) {
    latest = choice;
    ask(screen, call, draw, whenKept);
    draw();
}

void Choice::ask(const Screen& screen, const std::string& call, const Act& draw, const Kept& whenKept) {
    if (asking || latest == agreed) return;
    asking = true;
    const int wanted = latest;
    const auto keep = [wanted, whenKept](const Json&) {
        if (whenKept) whenKept(wanted);
    };
    const auto goOn = [=, this, &screen](int now) {
        if (!std::exchange(asking, false)) latest = now;  // an answer so late that he has gone on without it
        agreed = now;
        ask(screen, call, draw, whenKept);
    };
    const auto takeBack = [=, this] {
        if (latest == wanted) {
            latest = agreed;
            draw();
        }
        goOn(agreed);
    };
    screen.claim({call, wanted},
                 {.counted = keep, .shown = [goOn, wanted](const Json&) { goOn(wanted); }, .refused = takeBack});
}
