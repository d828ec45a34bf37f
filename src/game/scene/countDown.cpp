#include "countDown.h"

#include "core/Scheduler.h"
#include "core/TimeUtils.h"

void countDown(Label& label, int64_t end, Act over) {
    const auto write = [&label, end] {
        const auto left = the<TimeUtils>().secondsUntil(end);
        label.setText(TimeUtils::formatTime(double(left)));
        return left;
    };
    write();
    label.stopActions();
    scheduleNode(
        label,
        [&label, write, over = std::move(over)] {
            if (write()) return;
            const auto ended = over;
            label.stopActions();
            if (ended) ended();
        },
        1);
}
