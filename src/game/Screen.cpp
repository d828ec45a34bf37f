#include "Screen.h"

#include "RetainPool.h"
#include "core/Config.h"
#include "core/listeners.h"
#include "core/strings.h"
#include "engine/Layout.h"

Ref<Node> Screen::loadCsbView(const std::string& file) {
    auto root = Layout::load("resources/layout/" + file);
    root->setSize(the<Config>().GAME_SCREEN_SIZE);
    root->layOut();
    return root;
}

void Screen::loadLayout(const std::string& file, bool retain) {
    view = loadCsbView(file);
    ui = Ui(*view);
    needRetain = retain;
    if (retain) the<RetainPool>().addRetainView(*this);
}

void Screen::removeLayout() {
    if (view) std::exchange(view, nullptr)->remove();
}

void Screen::addChildBtnClickListener(Node& node) {
    for (const auto& child : node.children())
        if (auto* button = dynamic_cast<Widget*>(child.get()); button && contains(button->name(), "btn_"))
            addBtnClickEventListener(*button, [this, button] { onBtnClick(*button); });
}

Ref<Widget> loadItem(const std::string& name) {
    return std::dynamic_pointer_cast<Widget>(Layout::load("resources/layout/" + name + ".csb"));
}
