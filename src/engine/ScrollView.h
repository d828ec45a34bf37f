#pragma once
#include "Flick.h"
#include "Panel.h"

// A view on something larger that a finger scrolls. Its children are added to `content`.
class ScrollView : public Cloned<ScrollView, Panel> {
public:
    enum class Direction { vertical, horizontal, both };

    ScrollView();
    explicit ScrollView(Size size) : ScrollView() { setSize(size); }

    Node& content() const { return *children().front(); }
    Size inner() const { return content().size(); }
    void setInner(Size size);  // never smaller than the view; what was at the top stays there
    void setSize(Size size) override;
    Direction direction() const { return along; }
    void setDirection(Direction direction) { along = direction; }
    void setBounce(bool bounce) { bounces = bounce; }

    // Where the content stands: 0 shows its bottom or left end, below 0 what lies above or to the right.
    Vec offset() const { return content().position(); }
    void setOffset(Vec offset);
    void onScroll(std::function<void()> listener) { scrolled = std::move(listener); }

    void jumpToTop() { setOffset({offset().x, lowest().y}); }
    void jumpToBottom() { setOffset({offset().x, 0}); }
    void jumpToLeft() { setOffset({0, offset().y}); }
    void jumpToRight() { setOffset({lowest().x, offset().y}); }
    void jumpTo(float percent);                   // 0 is the top, or the left end
    void scrollTo(float percent, float seconds);  // the same, animated

    void removeChildren() override { content().removeChildren(); }
    void touch(Touch phase, Finger& finger) override;

protected:
    void attach(Ref<Node> child, int order) override;
    void advance(float elapsed) override;
    bool moves() const override { return held || coasting || Panel::moves(); }
    void endActions() override;
    virtual void contentChanged() {}

private:
    struct Content;
    Vec lowest() const { return {width() - inner().width, height() - inner().height}; }
    Vec inside(Vec offset) const;
    Vec at(float percent) const;
    void place(Vec offset);

    Direction along = Direction::vertical;
    bool bounces = true, coasting = false, held = false;
    bool dragged = false;  // until that finger lifts, not one that only rests on the list
    Flick flick;
    Listener<> scrolled;
};
