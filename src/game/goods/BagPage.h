#pragma once
#include "game/scene/Dlg.h"

// One of the bag's tabs: what lies in its grid, and what the panel beside it tells of the chosen one.
class BagPage {
public:
    explicit BagPage(const Dlg& bag) : bag(bag), ui(bag.ui) {}
    virtual ~BagPage() = default;

    virtual void create() {}  // its own buttons
    virtual void open() = 0;  // from the top, with the first one chosen; `draw` follows
    virtual void draw() = 0;
    virtual void use() = 0;  // the large button under the panel

protected:
    static constexpr Color cream{197, 162, 117};

    void clearOffers() const;  // what can be done with the last one
    void clearPanel() const;   // nothing is chosen: an empty cell
    void describe(const std::string& name, const std::string& count, const RteList& text) const;
    struct UsePictures {
        std::string normal, pressed, disabled;
    };
    void offerUse(const UsePictures& look, float x, bool enabled = true) const;
    void drawPrice(const std::string& caption, int currency, int64_t price) const;

    const Dlg& bag;
    const Ui& ui;
};
