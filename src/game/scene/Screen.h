#pragma once
#include "core/Ui.h"
#include "core/alerts.h"
#include "core/modules.h"
#include "core/records.h"
#include "core/tell.h"

// What views, dialogs, layers and activity pages share: a layout with named widgets, buttons that answer, and calls to
// the server.
//
//     DlgShop::DlgShop() : Dlg("DlgShop.csb") {}
//
//     void DlgShop::onCreate() {
//         on("btn_buy", [this] { ask({"Shop@buy", chosen}, [this](const Json& bought) { draw(bought); }); });
//         hear([this](const PlayerChanged&) { drawPurse(); });
//     }
class Screen {
public:
    // Its layout is this file in "resources/layout/". A retained one outlives the screen's closing.
    explicit Screen(std::string layout = "", bool retain = false) : needRetain(retain), layout(std::move(layout)) {}
    virtual ~Screen();

    Ref<Node> view;  // the root of its layout while it has one
    Ui ui;

    void prepare();       // builds the layout, unless the last one was kept
    void removeLayout();  // its actions end; the next opening builds it anew

    // The screen is open until `end`. Answers to its calls are dropped once it has closed.
    void begin();
    void end() { opening.reset(); }

    // What a tap on a widget does; its sound follows.
    void on(const std::string& widget, Act tapped) const { ui.on(widget, std::move(tapped)); }
    // For developers: an error if the layout has a button that does nothing. Players' builds don't check.
    void checkButtons() const;

    // Calls the server. The answer is dropped if the screen has closed by then, or was opened anew. While it is
    // awaited, further taps don't repeat the call, unless the player has chosen to wait on.
    using Answered = std::function<void(const Json& reply)>;
    void ask(const Json& call, Answered next = {}, Act refused = {}) const;

    // The same for what changes the player's belongings or choices. It isn't made again either if the screen has closed
    // meanwhile and is opened anew.
    //     claim({"Shop@buy", id}, {.counted = take, .shown = [this](const Json&) { onClose(); }});
    struct Claim {
        Answered counted;  // takes over what the server has done, whatever is on the screen by then
        Answered shown;    // draws it, if this screen still is there
        Act refused;       // takes back what the screen has shown already
        int64_t wish = 0;  // tells a new wish from a repeated tap, where both make the same call
    };
    void claim(const Json& call, Claim claim) const;
    void claim(const Json& call) const { claim(call, Claim()); }
    void claim(const Json& call, Answered counted) const { claim(call, {.counted = std::move(counted)}); }

    // For anything else that is awaited: it does nothing, and gives nothing, if the screen has closed by then, or was
    // opened anew.
    template <class Function>
    auto whileShown(Function function) const {
        return [function = std::move(function), opened = std::weak_ptr(opening)](const auto&... values) {
            using Result = decltype(function(values...));
            return opened.expired() ? Result() : function(values...);
        };
    }

    // News that concerns it, while it is on the stage.
    template <class Function>
    void hear(Function function) const {
        ::hear(*view, std::move(function));
    }

protected:
    virtual void loadLayout();  // as large as the game area, with what all screens of its kind have
    virtual void onCreate() {}  // sets up the widgets of a new layout

    const bool needRetain;

private:
    const std::string layout;
    std::shared_ptr<const int> opening;  // its number
};

// A template for the rows of a list, by its layout's name: clone it with `cloneOf`.
Ref<Widget> loadItem(const std::string& file);
