#include "experience.h"

#include "core/palette.h"
#include "core/text.h"
#include "game/store/Memberships.h"
#include "game/store/records/rooms.h"

namespace {
constexpr Color gained{47, 122, 42}, missed = palette("dust"), done{176, 84, 24}, locked = palette("brick");
constexpr Color dull = palette("sand");  // the card of what wasn't achieved

struct Gain {
    std::string text;
    Color color;
};

Gain plus(int amount) { return {"+" + std::to_string(amount), gained}; }
Gain none() { return {TEXT("未達成"), missed}; }

// Members get a tenth more, those of the better card two.
Gain withBonus(int amount) {
    const int bonus = amount / 10 * the<Memberships>().userIsVip();
    return bonus ? Gain{std::to_string(amount) + "+" + std::to_string(bonus), gained} : plus(amount);
}

Gain ofTask(int amount) {
    enum { notYet = -2, failed, claimed };
    if (amount == notYet) return {TEXT("官職達到縣長開放"), locked};
    if (amount == failed) return none();
    if (amount == claimed) return {TEXT("已領取"), done};
    return plus(amount);
}
}  // namespace

Experience experienceOf(const RoomRole& end) {
    const auto awards = split(end.award, ";");
    return awards.empty() ? Experience() : from<Experience>(awards.front());
}

void drawExperience(const Ui& ui, const Experience& all) {
    constexpr int alone = 200;
    constexpr float large = 30, small = 18;
    if (all.itemid != Experience::item) return;
    const bool full = all.learned == 0;
    const auto draw = [&](const char* name, bool achieved, const Gain& gain) {
        auto& label = ui.label(name);
        label.setFontSize(large);
        label.setText(full && achieved ? TEXT("已滿級") : gain.text);
        if (label.oneLineSize().width > label.width()) label.setFontSize(small);
        label.setTextColor(full && achieved ? done : gain.color);
        label.parent()->setColor(achieved ? palette("white") : dull);
    };
    const bool one = all.one > 0 || all.united == alone;
    draw("Text_warExp", all.war > 0, all.war > 0 ? plus(all.war) : none());
    draw("Text_taskExp", all.task > 0, ofTask(all.task));
    draw("Text_uniteExp", all.united > 0, all.united > 0 ? withBonus(50) : none());
    draw("Text_oneExp", one, one ? withBonus(150) : none());
}
