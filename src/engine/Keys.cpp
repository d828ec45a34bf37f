#include "Keys.h"

#include <SDL2/SDL.h>

#include <algorithm>

#include "Clipboard.h"
#include "Stage.h"
#include "TextField.h"
#include "Timers.h"
#include "Touches.h"

namespace {
bool reachable(Widget& widget) {
    const auto hit = Touches::under(Stage::scene(), widget.toScene(widget.size().middle()));
    return std::ranges::any_of(hit, [&](const auto& one) { return one.get() == &widget; });
}

template <class Kind>
void collect(Node& node, std::vector<Kind*>& all) {
    if (!node.visible()) return;
    if (auto* found = dynamic_cast<Kind*>(&node); found && found->touchable() && reachable(*found))
        all.push_back(found);
    for (const auto& child : node.children()) collect(*child, all);
}

template <class Kind>
std::vector<Kind*> reachables() {
    std::vector<Kind*> all;
    collect(Stage::scene(), all);
    return all;
}

void goToNextField(bool back) {
    auto fields = reachables<TextField>();
    if (fields.empty()) return;
    std::ranges::sort(fields, {}, [](const TextField* field) {  // in reading order
        const Vec at = field->toScene(Vec{});
        return std::pair(-at.y, at.x);
    });
    if (back) std::ranges::reverse(fields);
    auto next = std::ranges::find(fields, TextField::focus);
    if (next != fields.end()) ++next;
    (next == fields.end() ? fields.front() : *next)->startTyping();
}

void clickByKey(const std::string& name) {
    for (auto* widget : reachables<Widget>())
        if (widget->key() == name) return widget->click();
}

// After a line is sent, the field gets the focus back for the next one, once the input method has finished with it. If
// a message has come up over the field meanwhile, the line isn't sent, and doesn't answer the message.
void confirm(TextField* field) {
    constexpr float lettingGo = .1f;
    const bool covered = field && !reachable(*field);
    TextField::stopTyping();
    if (covered) return;
    if (!field || field->text().empty()) return clickByKey("Return");
    const std::weak_ptr<Node> kept = field->weak_from_this();
    clickByKey("Return");
    Timers::once(lettingGo, [field, kept] {
        if (kept.expired() || TextField::focus || !field->text().empty()) return;
        if (field->onStage() && field->shows()) field->startTyping();
    });
}

// A phone reports the line breaks and tabs of a pasted text as keys, too, just before the text, which comes in pieces.
// A break alone is the Enter key itself.
bool belongsToText() {
    std::vector<SDL_Event> pieces(size_t(SDL_PeepEvents(nullptr, 0, SDL_PEEKEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT)));
    SDL_PeepEvents(pieces.data(), int(pieces.size()), SDL_PEEKEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT);
    std::string text;
    for (const auto& piece : pieces) text += piece.text.text;
    return text.size() > 1 && text.find_first_of("\n\t") != std::string::npos;
}
}  // namespace

void Keys::pressed(int key, int modifiers, bool repeated) {
    auto* field = TextField::focus;
    if (key == SDLK_BACKSPACE && field) field->removeLast();
    if (key == SDLK_v && field && (modifiers & (KMOD_CTRL | KMOD_GUI))) field->insert(Clipboard::text());
    if ((key == SDLK_TAB || key == SDLK_RETURN) && belongsToText()) return;
    if (key == SDLK_TAB) goToNextField(modifiers & KMOD_SHIFT);
    if ((key == SDLK_RETURN || key == SDLK_KP_ENTER) && !repeated) confirm(field);
}
