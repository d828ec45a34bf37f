#pragma once
#include <map>
#include <set>

#include "Dlg.h"
#include "View.h"
#include "core/Initiative.h"
#include "core/Scheduler.h"
#include "core/alerts.h"

class DlgAlert;
class DlgAlertYesNo;

// The one scene: a view, any number of dialogs over it, the overlay that waits for answers, and the alerts above.
class SceneMain {
public:
    void create();

    // Replaces the current view: `showView<ViewLogin>(reason)`. The player waits for the calls that it makes while it
    // opens, even if a push has opened it.
    template <class Next, class... Args>
    Next& showView(Args&&... args) {
        const Initiative looksAtIt(Initiative::player);
        closeView();
        auto& next = the<Next>();
        next.removeLayout();  // it may show itself anew while it is being shown
        next.prepare();
        next.checkButtons();
        next.onShow(std::forward<Args>(args)...);
        attachView(next);
        return next;
    }
    template <class Wanted>
    bool shows() const {
        return current_view == &the<Wanted>();
    }
    View* current_view = nullptr;

    // Opens a dialog unless it is open: `showDialog<DlgLanguage>(chosen)`.
    template <class Wanted, class... Args>
    void showDialog(Args&&... args) {
        constexpr bool asksFirst = requires { Wanted::open; };
        static_assert(!asksFirst, "call the dialog's own `open`, which asks the server first");
        showDialogNow<Wanted>(std::forward<Args>(args)...);
    }
    // For the dialog's own `open`, once the server has answered.
    template <class Wanted, class... Args>
    void showDialogNow(Args&&... args) {
        auto& dialog = the<Wanted>();
        if (stateOf(dialog) != State::closed) return;
        const Initiative looksAtIt(Initiative::player);
        dialog.prepare();
        dialog.checkButtons();
        attachDialog(dialog, State::open);
        dialog.onShow(std::forward<Args>(args)...);
        if (findDialog<Wanted>()) static_cast<Dlg&>(dialog).draw();
        hideCitiesFor(dialog);
    }
    // A dialog of the tutorial lies above the others and doesn't count as open.
    template <class Wanted, class... Args>
    void showDialogGuide(Args&&... args) {
        const Initiative looksAtIt(Initiative::player);
        auto& dialog = the<Wanted>();
        dialog.prepare();
        attachDialog(dialog, State::guide);
        dialog.onShow(std::forward<Args>(args)...);
    }

    template <class Wanted>
    bool findDialog() const {
        return stateOf(the<Wanted>()) == State::open;
    }
    std::vector<Dlg*> openDialogs() const;
    void delDialog(Dlg& dialog);
    void drawDialogsSoon();  // with the next frame
    void closeDialogs();     // except for the tutorial's
    void closeAllDialogNotClear();
    void closeAllDialog();  // and forget what they keep, and the waiting

    // A message in the shared alert, a question in the shared yes/no alert; the next one takes its place.
    void showDialogAlert(const std::string& message, Act yes = {}, Act no = {}, const AlertTip& tip = {},
                         Color color = {});
    void showQuestion(const Question& question);
    bool isAsking() const;  // whether one waits for its answer
    void showDialogAlertYesNo(const std::string& message, Act yes = {}, Act no = {});

    // Blocks the screen while something is awaited, by its number.
    void showLoading(int id);
    void hideLoading(int id);  // the screen is free once nothing is awaited any more
    void hideLoading();        // at once
    void stopWaiting();        // for everything

    int game_push = 1;  // whether the player wants push notifications

    bool created() const { return scene_main != nullptr; }

private:
    enum class State { closed, open, guide };
    State stateOf(Dlg& dialog) const;
    void drawDialogs() const;
    void closeView();
    void attachView(View& view);
    void attachDialog(Dlg& dialog, State state);
    void hideCitiesFor(Dlg& dialog);
    void addBorder();
    template <class Alert>
    Alert& alert();

    Ref<Node> scene_main, layer_view, layer_dlg, layer_loading;
    Ref<Panel> layer_waiting, layout_waiting;
    std::map<Dlg*, State> current_dialogs;
    bool outdated = false;  // the open dialogs are about to be drawn anew
    std::set<int> loading;
    TimerHandle showLoadingSid = 0;
};
extern template SceneMain& the();

// The map's and the city's own things hide while a dialog covers them.
struct CitiesCovered {
    bool covered;
};
