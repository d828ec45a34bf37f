#include "BubbleMenu.h"

#include "core/Config.h"
#include "core/listeners.h"
#include "core/text.h"
#include "core/toast.h"
#include "game/platform/Platform.h"
#include "game/scene/fitWidth.h"
#include "game/scene/stackLines.h"

namespace {
struct Translated {
    std::string translate, source;
    RECORD(translate, source)
};

// A translation may be longer than what was said.
void show(Bubble& bubble, bool translated) {
    bubble.showTranslation(translated);
    for (auto* node = bubble.parent(); node; node = node->parent())
        if (auto* list = dynamic_cast<ScrollView*>(node)) return stackLines(*list);
}
}  // namespace

void BubbleMenu::close() {
    if (const auto open = menu.lock()) open->remove();
    menu.reset();
}

void BubbleMenu::setTranslate(Bubble& bubble) {
    const auto open = menu.lock();
    const bool isHere = open && bubble.find("menu") == open.get();
    close();
    if (isHere) return;

    const bool onlyCopies = the<Platform>().isChineseMainland();
    const auto shown = cloneOf(screen.ui["img_translate"]);
    menu = shown;
    shown->setName("menu");
    shown->setSize({onlyCopies ? 72.f : 146.f, shown->height()});
    shown->layOut();
    for (const auto* part : {"Text_tran", "Text_shu"}) shown->find(part)->setVisible(!onlyCopies);

    const auto& words = bubble.ui["img_msgback"];
    shown->setAnchor({1, .5});
    const float right = words.position().x + std::max(words.scale().x, 0.f) * words.width();  // one's own are mirrored
    shown->setPosition({std::max(right, shown->width()), words.height()});
    bubble.ui["pnl_node"].add(shown, 1);
    shown->show();
    drawChoice(bubble);

    const Ui ui(*shown);
    fitWidth(ui.label("Text_copy"), 56);
    addClickEventListener(ui["Text_tran"], [this, &bubble] { translate(bubble); });
    addClickEventListener(ui["Text_copy"], [this, words = bubble.said.msg] {
        if (words.empty()) return;
        the<Platform>().setClipText(words, screen.whileShown([this] {
            close();
            showTextTip(TEXT("複製成功"));
        }));
    });
}

void BubbleMenu::drawChoice(const Bubble& bubble) const {
    if (const auto open = menu.lock())
        if (auto* choice = dynamic_cast<Label*>(open->find("Text_tran")))
            choice->setText(bubble.isTranslated() ? TEXT("原文") : TEXT("翻譯"));
}

void BubbleMenu::translate(Bubble& bubble) {
    if (bubble.hasTranslation()) {
        show(bubble, !bubble.isTranslated());
        return drawChoice(bubble);
    }
    const std::weak_ptr<Node> kept = bubble.weak_from_this();
    screen.ask({"Chat@translate", bubble.said.msg, the<Config>().LANGUAGE}, [this, kept, &bubble](const Json& reply) {
        if (kept.expired()) return;  // too many others have spoken since
        const auto answer = from<Translated>(reply);
        bubble.setTranslation(answer.translate, answer.source);
        show(bubble, true);
        drawChoice(bubble);
    });
}
