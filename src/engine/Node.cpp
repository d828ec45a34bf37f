#include "Node.h"

#include <algorithm>
#include <utility>

#include "Canvas.h"
#include "Placement.h"
#include "Timers.h"

bool Node::changed = true;
Node::Settling Node::settling;
const Node* Node::scene = nullptr;

namespace {
std::vector<std::weak_ptr<Node>> moving;
unsigned lastArrival = 0;

// Reported on the next frame: the error handler may change the scene, which is being drawn now.
void reportSoon(std::exception_ptr error) {
    Timers::once(0, [=] { std::rethrow_exception(error); });
}
}  // namespace

Node::Node(const Node& other) : enable_shared_from_this(), tag(other.tag), look(other.look) {
    for (const auto& child : other.below) Node::attach(child->clone(), child->order());
}

Node::~Node() {
    for (const auto& child : below) child->above = nullptr;
}

void Node::setPosition(Vec position) { change(look.place, position); }
void Node::setAnchor(Vec anchor) { change(look.pivot, anchor); }
void Node::setSize(Size size) { change(look.extent, size); }
void Node::setScale(Vec scale) { change(look.stretch, scale); }
void Node::setRotation(float degrees) { change(look.turn, degrees); }
void Node::setColor(Color color) { change(look.tint, color); }
void Node::setOpacity(int opacity) { change(look.fade, uint8_t(std::clamp(opacity, 0, 255))); }

void Node::setVisible(bool visible) {
    if (look.shown == visible) return;
    change(look.shown, visible);
    if (above) above->childrenChanged();
}

void Node::setOrder(int order) {
    if (look.layer == order) return;
    look.layer = order;
    if (!above) return;
    std::ranges::sort(above->below, {},
                      [](const Ref<Node>& node) { return std::pair(node->look.layer, node->arrival); });
    changed = true;
    above->childrenChanged();
}

void Node::attach(Ref<Node> child, int order) {
    if (child->above) child->release();
    child->above = this;
    child->look.layer = order;
    child->arrival = ++lastArrival;
    if (child->moves()) child->startMoving();
    const auto behind = std::upper_bound(below.begin(), below.end(), order, [](int order, const Ref<Node>& sibling) {
        return order < sibling->look.layer;
    });
    below.insert(behind, std::move(child));
    changed = true;
    childrenChanged();
}

Ref<Node> Node::release() {
    auto self = shared_from_this();
    auto* from = std::exchange(above, nullptr);
    std::erase(from->below, self);
    changed = true;
    from->childrenChanged();
    return self;
}

void Node::detach() {
    if (above) release();
}

void Node::remove() {
    const auto self = above ? release() : nullptr;
    endActions();
}

void Node::removeChildren() {
    while (!below.empty()) below.back()->remove();
}

Node* Node::child(const std::string& name) const {
    for (const auto& child : below)
        if (child->look.name == name) return child.get();
    return nullptr;
}

Node* Node::childByTag(int tag) const {
    for (const auto& child : below)
        if (child->tag == tag) return child.get();
    return nullptr;
}

Node* Node::find(const std::string& name) {
    if (look.name == name) return this;
    for (const auto& child : below)
        if (auto* found = child->find(name)) return found;
    return nullptr;
}

bool Node::onStage() const {
    const auto* top = this;
    while (top->above) top = top->above;
    return top == scene;
}

float Node::paceOnStage() const {
    const auto* top = this;
    float times = look.pace;
    for (; top->above; times *= top->look.pace) top = top->above;
    return top == scene ? times : 0;
}

void Node::layOut() {
    for (const auto& child : below) {
        if (const auto* own = child->look.placement.get()) {
            if (own->stretches) child->setSize({own->width.of(look.extent.width), own->height.of(look.extent.height)});
            if (own->moves) child->setPosition({own->x.of(look.extent.width), own->y.of(look.extent.height)});
        }
        child->layOut();
    }
}

bool Node::shows() const {
    for (const auto* node = this; node; node = node->above)
        if (!node->look.shown || node->look.fade == 0) return false;
    return true;
}

Transform Node::toParent() const {
    const auto own = Transform::placed(look.place, look.turn, look.stretch);
    const Vec corner = own * Vec{-look.pivot.x * look.extent.width, -look.pivot.y * look.extent.height};
    return {own.a, own.b, own.c, own.d, corner.x, corner.y};
}

Transform Node::toScene() const { return above ? above->toScene() * toParent() : toParent(); }

void Node::visit(Canvas& canvas, const Transform& parent, Color through) const {
    if (!look.shown || look.fade == 0) return;
    Transform own = parent * toParent();
    if (this == settling.node)
        own = own * Transform::placed(look.extent.middle() * (1 - settling.size), 0, {settling.size, settling.size});
    Color color = through * look.tint;
    color.a = uint8_t(color.a * look.fade / 255);
    for (const auto& child : below) {
        if (child->look.layer >= 0) break;
        child->visit(canvas, own, color);
    }
    try {
        draw(canvas, own, color);
        broken = false;
    } catch (const std::exception&) {  // reported once: it may fail in every frame, or only while the card is full
        if (!std::exchange(broken, true)) reportSoon(std::current_exception());
    }
    drawChildren(canvas, own, color);
}

void Node::drawChildren(Canvas& canvas, const Transform& own, Color color) const {
    for (const auto& child : below)
        if (child->look.layer >= 0) child->visit(canvas, own, color);
}

ActionHandle Node::run(Action action) {
    startMoving();
    return actions.run(std::move(action));
}

void Node::stop(ActionHandle handle) { actions.stop(handle); }
void Node::stopActions() { actions.stopAll(); }

void Node::endActions() {
    stopActions();
    for (const auto& child : below) child->endActions();
}

void Node::advance(float elapsed) { actions.advance(*this, elapsed); }

void Node::startMoving() {
    if (listed) return;
    listed = true;
    moving.push_back(weak_from_this());
}

void Node::advanceAll(float elapsed) {
    bool someEnded = false;
    for (size_t i = 0, count = moving.size(); i < count; ++i) {
        const auto node = moving[i].lock();
        if (node) {
            if (const float times = node->paceOnStage(); times > 0) node->advance(elapsed * times);
            if (node->moves()) continue;
            node->listed = false;
            moving[i].reset();
        }
        someEnded = true;
    }
    if (someEnded) std::erase_if(moving, [](const std::weak_ptr<Node>& node) { return node.expired(); });
}
