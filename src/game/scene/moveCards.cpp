#include "moveCards.h"

#include <algorithm>
#include <set>

#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/modules.h"
#include "engine/ScrollView.h"

namespace {
constexpr int above = 1000;  // all that lies beside the cards

ScrollView* listAround(const Node& card) {
    for (auto* node = card.parent(); node; node = node->parent())
        if (auto* list = dynamic_cast<ScrollView*>(node)) return list;
    return nullptr;
}

// A row of the list that nobody needs is hidden. A card whose copy is in the air only can't be seen.
bool isHidden(const Node& card) {
    for (const auto* node = &card; node; node = node->parent())
        if (!node->visible()) return true;
    return false;
}

Vec middleOf(const Node& node) { return node.toScene(node.size().middle()); }

// A copy of a card that flies over the list, while the card's own widget may be drawn anew or scroll away.
class Flying {
public:
    explicit Flying(Widget& card) {
        auto* list = listAround(card);
        auto& ground = list ? *list->parent() : *card.parent();
        copy = cloneOf(card);
        copy->setTouchable(false);
        copy->setOpacity(255);
        copy->setAnchor({.5, .5});
        size = card.toScene().a / ground.toScene().a;
        copy->setScale(size);
        copy->setPosition(ground.fromScene(middleOf(card)));
        ground.add(copy, above);
    }

    void lift(std::function<void()> eachFrame) {
        copy->run(act::scaleTo(.1f, size * 1.1f));
        copy->run(act::forever(act::follow(1, [=](float) { eachFrame(); })));
    }
    void moveBy(Vec from, Vec to) {
        const auto& ground = *copy->parent();
        copy->moveBy(ground.fromScene(to) - ground.fromScene(from));
    }
    Vec middle() const { return middleOf(*copy); }
    void land() { copy->remove(); }

    // The timer runs on when the screen closes under it.
    void glideTo(Vec scene, std::function<void()> landed) {
        if (!copy->parent()) return landed();
        const Vec to = copy->parent()->fromScene(scene);
        const float seconds = std::clamp((to - copy->position()).length() / 900, .1f, .4f);
        copy->stopActions();
        copy->run(act::together(act::ease(act::sineInOut, act::moveTo(seconds, to)), act::scaleTo(seconds, size)));
        the<Scheduler>().performWithDelayGlobal(
            [copy = copy, landed = std::move(landed)] {
                copy->remove();
                landed();
            },
            seconds);
    }

private:
    Ref<Widget> copy;
    float size = 1;
};

class Places : public std::enable_shared_from_this<Places> {
public:
    explicit Places(CardMoves moves) : moves(std::move(moves)) {}
    ~Places() {
        if (held) held->land();
    }

    void put(Widget& card, int place) {
        std::erase_if(cards, [&](const auto& known) { return known.widget.expired(); });
        const auto known = std::ranges::find(cards, &card, [](const auto& one) { return one.widget.lock().get(); });
        if (known != cards.end()) {
            known->place = place;
        } else {
            cards.push_back({std::static_pointer_cast<Widget>(card.shared_from_this()), place});
            listenTo(card);
        }
        card.setOpacity(inTheAir.contains(place) ? 0 : 255);
    }

private:
    struct Card {
        std::weak_ptr<Widget> widget;
        int place;
    };

    void listenTo(Widget& card) {
        card.setTouchable(true);
        card.setSwallows(false);
        card.onTouch([&card, all = weak_from_this()](Touch phase, const Finger& touched) {
            if (const auto places = all.lock()) places->touch(card, phase, touched);
        });
    }

    // While a card is held, other fingers only scroll.
    void touch(Widget& card, Touch phase, const Finger& touched) {
        if (phase == Touch::began && !held) return press(card, touched);
        if (finger != &card || touched.id != fingerId) return;
        if (phase == Touch::moved) return held ? held->moveBy(touched.last, touched.point) : stay(touched);
        the<Scheduler>().unscheduleGlobal(hold);
        card.setSwallows(false);
        finger = nullptr;
        if (held) return phase == Touch::ended ? drop() : letGo();
        if (phase != Touch::ended || !still || touched.scrolls || !moves.at(from) || !moves.tapped) return;
        moves.tapped(from);
        the<Musicplay>().playEffect();
    }

    void press(Widget& card, const Finger& touched) {
        the<Scheduler>().unscheduleGlobal(hold);
        finger = &card;
        fingerId = touched.id;
        from = placeOf(card);
        who = moves.at(from);
        still = !inTheAir.contains(from);
        if (!who || !still) return;
        if (moves.hold <= 0) return lift(card);
        hold = the<Scheduler>().performWithDelayGlobal(
            [all = weak_from_this(), widget = card.weak_from_this()] {
                const auto places = all.lock();
                const auto held = std::static_pointer_cast<Widget>(widget.lock());
                if (places && held && held->onStage()) places->lift(*held);
            },
            moves.hold);
    }

    // A finger that moves early wants to scroll.
    void stay(const Finger& touched) {
        if (isTap(touched.point - touched.start)) return;
        still = false;
        the<Scheduler>().unscheduleGlobal(hold);
    }

    void lift(Widget& card) {
        if (placeOf(card) != from || moves.at(from) != who) return;
        still = false;
        card.setSwallows(true);  // takes the touch from the list
        held.emplace(card);
        hide(from);
        if (moves.lifted) moves.lifted(true);
        auto* list = listAround(card);
        held->lift([this, list] {
            if (moves.at(from) != who) return letGo();
            if (list) scroll(*list);
        });
    }

    void scroll(ScrollView& list) {
        constexpr float border = 60, pace = 10;
        const Vec at = list.fromScene(held->middle());
        const auto pull = [](float place, float length) {
            return place < border ? pace : place > length - border ? -pace : 0.f;
        };
        const bool across = list.direction() == ScrollView::Direction::horizontal;
        list.setOffset(list.offset() + (across ? Vec{pull(at.x, list.width()), 0} : Vec{0, pull(at.y, list.height())}));
    }

    void drop() {
        auto card = putDown();
        const int to = nearest(card.middle());
        auto* other = widgetAt(to);
        std::optional<Flying> back;
        if (other && to != from && moves.at(to)) back.emplace(*other);
        const bool swapped = to != from && moves.at(from) == who && moves.swap(from, to);
        show(from);
        if (back) swapped ? fly(*back, from) : back->land();
        if (swapped || moves.at(from) == who)
            fly(card, swapped ? to : from);
        else
            card.land();
    }

    // The card goes back to where it was, unless another one is there by now.
    void letGo() {
        auto card = putDown();
        show(from);
        moves.at(from) == who ? fly(card, from) : card.land();
    }

    Flying putDown() {
        auto card = *held;
        held.reset();
        if (moves.lifted) moves.lifted(false);
        return card;
    }

    void fly(Flying& card, int place) {
        const auto* target = widgetAt(place);
        if (!target || !target->onStage()) return card.land();
        hide(place);
        card.glideTo(middleOf(*target), [all = weak_from_this(), place] {
            if (const auto places = all.lock()) places->show(place);
        });
    }

    void hide(int place) {
        inTheAir.insert(place);
        if (auto* card = widgetAt(place)) card->setOpacity(0);
    }
    void show(int place) {
        inTheAir.erase(place);
        if (auto* card = widgetAt(place)) card->setOpacity(255);
    }

    int placeOf(const Widget& card) const {
        const auto known = std::ranges::find(cards, &card, [](const auto& one) { return one.widget.lock().get(); });
        return known == cards.end() ? CardMoves::nowhere : known->place;
    }

    Widget* widgetAt(int place) const {
        for (const auto& card : cards)
            if (const auto widget = card.widget.lock(); widget && card.place == place && !isHidden(*widget))
                return widget.get();
        return nullptr;
    }

    int nearest(Vec point) const {
        int found = CardMoves::nowhere, last = found;
        float least = moves.reach;
        bool isBehind = false;  // whether the point lies behind or below the last card of a list
        for (const auto& card : cards) {
            const auto widget = card.widget.lock();
            if (!widget || !widget->onStage() || isHidden(*widget)) continue;
            const Vec own = widget->fromScene(point);
            if (card.place > last) {
                last = card.place;
                isBehind = listAround(*widget) && (own.y < 0 || (own.y < widget->height() && own.x > widget->width()));
            }
            const Vec inside{std::clamp(own.x, 0.f, widget->width()), std::clamp(own.y, 0.f, widget->height())};
            const float away = (own - inside).length();
            if (away > least || (away == least && found != CardMoves::nowhere)) continue;
            least = away;
            found = card.place;
        }
        return isBehind && found != CardMoves::nowhere ? last : found;
    }

    const CardMoves moves;
    std::vector<Card> cards;
    std::set<int> inTheAir;  // places whose card is on its way

    const Widget* finger = nullptr;  // the card that it touched, only to be compared
    int fingerId = 0;
    bool still = false;
    int from = 0, who = 0;
    std::optional<Flying> held;
    TimerHandle hold = 0;
};
}  // namespace

std::function<void(Widget&, int)> moveCards(CardMoves moves) {
    return [places = std::make_shared<Places>(std::move(moves))](Widget& card, int place) { places->put(card, place); };
}
