#include "listeners.h"

#include "Musicplay.h"
#include "Scheduler.h"
#include "engine/Button.h"
#include "modules.h"

namespace {
constexpr int lifted = 100;

// The widget that is being dragged; there is only one.
struct Lifted {
    std::weak_ptr<Widget> widget;
};

void putDown(Widget& widget) {
    widget.setScale(1);
    widget.setSwallows(false);
}

struct Dragging {
    explicit Dragging(Drag wanted) : drag(std::move(wanted)) {
        if (drag.raised) raised = drag.raised->weak_from_this();
    }

    Drag drag;
    std::weak_ptr<Node> raised;  // the list may have been redrawn without it
    TimerHandle hold = 0;
    bool up = false;

    void lift(Widget& widget) {
        up = true;
        widget.setSwallows(true);
        if (const auto node = raised.lock()) node->setOrder(lifted);
        auto& air = the<Lifted>().widget;
        if (const auto other = air.lock(); other && other.get() != &widget) putDown(*other);
        widget.setScale(1.1f);
        air = std::static_pointer_cast<Widget>(widget.shared_from_this());
    }

    void release(Widget& widget, const Finger& finger, bool cancelled) {
        the<Scheduler>().unscheduleGlobal(hold);
        putDown(widget);
        the<Lifted>().widget.reset();
        if (std::exchange(up, false)) {
            if (const auto node = raised.lock()) node->setOrder(0);
            if (drag.dropped && widget.onStage()) drag.dropped();
        } else if (!cancelled && drag.tapped && (drag.noDrag || isTap(finger.point - finger.start))) {
            drag.tapped();
        }
    }
};
}  // namespace

void addClickEventListener(Widget& widget, std::function<void()> function) {
    if (!dynamic_cast<Button*>(&widget)) widget.setTouchable(true);  // a button may be disabled
    widget.onClick([&widget, function = std::move(function)] {
        const auto name = widget.name();  // the click may destroy the widget
        function();
        the<Musicplay>().playEffect(name);
    });
}

void longPress(Widget& widget, std::function<void()> function, float seconds) {
    widget.setTouchable(true);
    widget.onTouch([=, hold = std::make_shared<TimerHandle>(0)](Touch phase, const Finger&) {
        if (phase == Touch::moved) return;
        the<Scheduler>().unscheduleGlobal(*hold);
        if (phase == Touch::began) *hold = the<Scheduler>().performWithDelayGlobal(function, seconds);
    });
}

void addDragListener(Widget& widget, Drag drag) {
    widget.setTouchable(true);
    widget.setSwallows(false);
    widget.onTouch([&widget, state = std::make_shared<Dragging>(std::move(drag))](Touch phase, const Finger& finger) {
        if (phase == Touch::ended || phase == Touch::cancelled)
            return state->release(widget, finger, phase == Touch::cancelled);
        if (state->drag.noDrag) return;
        if (phase == Touch::began) {
            const std::weak_ptr<Node> held = widget.weak_from_this();
            state->hold = the<Scheduler>().performWithDelayGlobal(
                [&widget, held, state] {
                    if (held.lock()) state->lift(widget);
                },
                state->drag.time);
        } else if (state->up) {
            const auto& parent = *widget.parent();
            widget.moveBy(parent.fromScene(finger.point) - parent.fromScene(finger.last));
        } else if (!isTap(finger.point - finger.start)) {
            the<Scheduler>().unscheduleGlobal(state->hold);
        }
    });
}
