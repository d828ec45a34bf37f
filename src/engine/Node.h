#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Actions.h"
#include "geometry.h"

class Canvas;
struct Placement;

template <class T>
using Ref = std::shared_ptr<T>;

template <class T, class... Args>
Ref<T> make(Args&&... args) {
    return std::make_shared<T>(std::forward<Args>(args)...);
}

// An element of the scene. Its children move, turn, fade and hide with it. A parent owns its children; any other `Ref`
// keeps a node alive, too.
class Node : public std::enable_shared_from_this<Node> {
public:
    Node() = default;
    virtual ~Node();
    virtual Ref<Node> clone() const { return Ref<Node>(new Node(*this)); }  // with all that is on it

    Vec position() const { return look.place; }
    void setPosition(Vec position);
    void setX(float x) { setPosition({x, look.place.y}); }
    void setY(float y) { setPosition({look.place.x, y}); }
    void moveBy(Vec by) { setPosition(look.place + by); }

    // The point of the node that stands at its position: 0,0 is its bottom left, 1,1 its top right corner.
    Vec anchor() const { return look.pivot; }
    void setAnchor(Vec anchor);
    Size size() const { return look.extent; }
    virtual void setSize(Size size);
    float width() const { return look.extent.width; }
    float height() const { return look.extent.height; }

    Vec scale() const { return look.stretch; }
    void setScale(Vec scale);  // a negative part mirrors
    void setScale(float scale) { setScale({scale, scale}); }
    float rotation() const { return look.turn; }
    void setRotation(float degrees);  // clockwise

    // Colour and opacity also apply to all children.
    Color color() const { return look.tint; }
    void setColor(Color color);
    int opacity() const { return look.fade; }
    void setOpacity(int opacity);  // 0 to 255

    bool visible() const { return look.shown; }
    void setVisible(bool visible);
    void show() { setVisible(true); }
    void hide() { setVisible(false); }

    // Siblings are drawn by rising order, those of one order as they were added; below 0 is behind the parent.
    int order() const { return look.layer; }
    void setOrder(int order);
    static bool addedBefore(const Ref<Node>& one, const Ref<Node>& other) { return one->arrival < other->arrival; }

    const std::string& name() const { return look.name; }
    void setName(std::string name) { look.name = std::move(name); }
    int tag = 0;

    template <class T>
    T& add(Ref<T> child, int order = 0) {
        T& added = *child;
        attach(std::move(child), order);
        return added;
    }
    Node* parent() const { return above; }
    const std::vector<Ref<Node>>& children() const { return below; }
    Node* child(const std::string& name) const;
    Node* childByTag(int tag) const;
    Node* find(const std::string& name);  // the node itself or the first of that name on it, at any depth

    void remove();  // also ends its actions and those of its children
    void detach();  // pauses these actions until it is added again
    virtual void removeChildren();
    bool onStage() const;
    bool shows() const;  // neither it nor any of its parents is hidden

    Transform toParent() const;
    Transform toScene() const;
    Vec toScene(Vec own) const { return toScene() * own; }
    Vec fromScene(Vec point) const { return toScene().inverse() * point; }
    // How place and size follow from the parent's, as the layout says; `layOut` applies it to all children.
    void setPlacement(std::shared_ptr<const Placement> next) { look.placement = std::move(next); }
    void layOut();

    // What is really drawn, such as the text of a label in a wider box.
    virtual Size drawnSize() const { return look.extent; }
    Rect box() const { return {0, 0, look.extent.width, look.extent.height}; }

    ActionHandle run(Action action);
    void stop(ActionHandle handle);
    void stopActions();
    bool acting() const { return !actions.empty(); }
    bool halted() const { return actions.halted(); }  // for a running action: whether it was stopped

    void visit(Canvas& canvas, const Transform& parent, Color through) const;

    // Plays the animations of the node and its children so many times faster than the rest of the scene.
    void setPace(float times) { look.pace = times; }

    // Advances all nodes on the stage that have something running.
    static void advanceAll(float elapsed);

    // Whether anything looks different since the last frame was drawn.
    static bool changed;

    // A node that is drawn in another size than its own while it appears.
    struct Settling {
        const Node* node = nullptr;
        float size = 1;
    };
    static Settling settling;

protected:
    Node(const Node& other);
    Node& operator=(const Node&) = delete;

    virtual void draw(Canvas&, const Transform&, Color) const {}
    virtual void drawChildren(Canvas& canvas, const Transform& own, Color color) const;
    virtual void advance(float elapsed);  // called while `moves`
    virtual bool moves() const { return !actions.empty(); }
    void startMoving();
    virtual void attach(Ref<Node> child, int order);
    virtual void childrenChanged() {}  // one was added, removed, hidden or shown
    virtual void endActions();

    template <class Value>
    void change(Value& value, Value next) {
        if (value == next) return;
        const bool before = changed || shows();
        value = next;
        changed = before || shows();
    }

private:
    // The state that a clone copies.
    struct Look {
        Vec place, pivot, stretch{1, 1};
        Size extent;
        float turn = 0, pace = 1;
        Color tint;
        uint8_t fade = 255;
        bool shown = true;
        int layer = 0;
        std::string name;
        std::shared_ptr<const Placement> placement;
    };

    Ref<Node> release();
    float paceOnStage() const;  // 0 elsewhere

    Look look;
    bool listed = false;  // whether `advanceAll` calls it
    Node* above = nullptr;
    std::vector<Ref<Node>> below;
    unsigned arrival = 0;         // on its parent, counted over all nodes
    mutable bool broken = false;  // an error ended its drawing
    Actions actions;

    friend class Stage;
    static const Node* scene;
};

// Lets a class be cloned: `class Image : public Cloned<Image, Widget>`.
template <class Self, class Base>
class Cloned : public Base {
public:
    using Base::Base;
    Ref<Node> clone() const override { return Ref<Node>(new Self(static_cast<const Self&>(*this))); }
};

// A copy of a template for one more row of a list.
template <class T>
Ref<T> cloneOf(const T& node) {
    return std::static_pointer_cast<T>(node.clone());
}
