#pragma once
#include "Pointer.h"
#include "game/scene/Dlg.h"

// Takes a newcomer by the hand: it lies over everything, and somebody speaks, or all but the one thing to touch is
// closed. A guide goes step by step; some lead into the next one. `in_guide` holds as long as it is open.
//     the<SceneMain>().showDialogGuide<DlgGuide>(guide);
class DlgGuide : public Dlg {
public:
    enum Arms { none, strategists, own };  // who has chosen the generals' arms, which guide 17 speaks of

    DlgGuide() : Dlg("DlgGuide.csb", false) {}
    void onCreate() override;
    void onShow(int guide, Arms arms = none);
    void onClose() override;
    bool needBgClickClose() const override { return false; }

private:
    void loadLayout() override { Screen::loadLayout(); }  // it has no shade
    void start(int guide);
    void goTo(size_t step);
    void next() { goTo(current + 1); }
    void tapped();
    void skip();
    bool leadsToNext();
    void leaveDialogs();
    bool liesOverDialog() const;
    void placeSkip();
    void finish();

    const CfgGuide& step() const { return steps[current]; }
    bool speaks(size_t step) const { return step < steps.size() && steps[step].alert_visible > 0; }
    void speak();
    void slideIn();
    std::string words() const;

    bool pointsAtWidget() const;
    bool isWayOut() const;
    std::optional<Hole> hole() const;
    void follow();
    void open(const Hole& hole);
    void close(const std::array<Rect, 4>& walls);

    Pointer pointer;
    std::vector<CfgGuide> steps;
    size_t current = 0;
    int guide = 0;
    Arms arms = none;
    bool fading = false;   // the words go, then the next step comes
    bool touched = false;  // the player has touched what he is to: what is done then ends the step, and no other
    double lost = 0;       // when that was last seen
    double begun = 0;      // when somebody began to speak
};
