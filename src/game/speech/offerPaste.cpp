#include "offerPaste.h"

#include "core/listeners.h"
#include "game/platform/Platform.h"

void offerPaste(const Screen& screen, const std::string& field) {
    longPress(screen.ui[field], [&screen] { screen.ui["img_paste"].show(); });
    screen.on("Text_paste", [&screen, field] {
        the<Platform>().getClipText(screen.whileShown([&screen, field](const std::string& text) {
            screen.ui.field(field).insert(text);
            screen.ui["img_paste"].hide();
        }));
    });
}
