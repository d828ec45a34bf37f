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
    const bool wasHere = isAt(bubble);
    close();
    if (wasHere) return;

    const bool onlyCopies = the<Platform>().isChineseMainland();
    const auto shown = cloneOf(screen.ui["img_translate"]);
    menu = shown;
    shown->setName("menu");
    shown->setSize({onlyCopies ? 72.f : 146.f, shown->height()});
    shown->layOut();
    for (const auto* part : {"Text_tran", "Text_shu"}) shown->find(part)->setVisible(!onlyCopies);

    bubble.ui["pnl_node"].add(shown, 1);
    shown->show();
    draw(bubble);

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

bool BubbleMenu::isAt(Bubble& bubble) const {
    const auto open = menu.lock();
    return open && bubble.find("menu") == open.get();
}

// Beside the words if there is room, else over their upper right corner.
void BubbleMenu::draw(Bubble& bubble) const {
    if (!isAt(bubble)) return;
    auto& open = *menu.lock();
    Ui(open).label("Text_tran").setText(bubble.isTranslated() ? TEXT("原文") : TEXT("翻譯"));
    const auto& words = bubble.ui["img_msgback"];
    const float right = words.position().x + std::max(words.scale().x, 0.f) * words.width();  // one's own are mirrored
    const bool fitsBeside = right + open.width() <= bubble.width();
    open.setAnchor(fitsBeside ? Vec{0, 1} : Vec{1, .5});
    open.setPosition({fitsBeside ? right : std::max(right, open.width()), words.height()});
}

void BubbleMenu::translate(Bubble& bubble) {
    if (bubble.hasTranslation()) {
        show(bubble, !bubble.isTranslated());
        return draw(bubble);
    }
    const std::weak_ptr<Node> kept = bubble.weak_from_this();
    screen.ask({"Chat@translate", bubble.said.msg, the<Config>().LANGUAGE}, [this, kept, &bubble](const Json& reply) {
        if (kept.expired()) return;  // too many others have spoken since
        const auto answer = from<Translated>(reply);
        if (answer.translate.empty()) return;
        bubble.setTranslation(answer.translate, answer.source);
        show(bubble, true);
        draw(bubble);
    });
}
