#pragma once
#include "core/Ui.h"
#include "core/modules.h"

// What views, dialogs, layers and activity pages share: a layout with named widgets and buttons that answer.
class Screen {
public:
    virtual ~Screen() = default;

    Ref<Node> view;  // the root of its layout while it has one
    Ui ui;

    // A click on a button, found by `button.name()`.
    virtual void onBtnClick(Widget&) {}

    void removeLayout();  // its actions end; the next opening builds it anew

protected:
    // Loads "resources/layout/" + file, as large as the game area. A retained layout outlives the screen's closing.
    void loadLayout(const std::string& file, bool retain);
    static Ref<Node> loadCsbView(const std::string& file);
    // The direct children of a node whose names contain "btn_" call `onBtnClick` and make their sound.
    void addChildBtnClickListener(Node& node);

    bool needRetain = false;
};

// A template for the rows of a list, by its layout's name without extension: clone it with `cloneOf`.
Ref<Widget> loadItem(const std::string& name);
