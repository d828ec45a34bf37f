#pragma once
#include "Screen.h"

// A dialog over the view. An `onShow` of its own fills it at every opening and takes what the dialog is opened with. A
// tap on the shade around it closes it.
class Dlg : public Screen {
public:
    explicit Dlg(std::string layout, bool retain = true) : Screen(std::move(layout), retain) {}

    virtual void draw() {}  // what it shows of the store: at every opening, and after whatever the server has said
    virtual void onClose();
    virtual void onExit() { onClose(); }  // what a tap on the shade does
    virtual void clear() {}               // forgets what it keeps between openings

    virtual bool needBgClickClose() const { return true; }
    virtual bool showsCities() const { return false; }  // the map's cities stay visible behind it

    // Hides while another dialog is open. Give that one the returned function, which it runs once it has closed:
    //     the<SceneMain>().showDialog<DlgCorps>(gid, giveWay([this] { draw(); }));
    Act giveWay(Act back = {});

protected:
    void loadLayout() override;
    Widget& panel() const { return ui["view_panel"]; }

    Act closed;  // runs once, when the dialog has closed in whichever way
};
