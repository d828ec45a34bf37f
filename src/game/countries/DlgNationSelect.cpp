#include "DlgNationSelect.h"

#include "DlgNationFound.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Countries.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "proclaim.h"

bool DlgNationSelect::isOwed() {
    return the<RoleState>().uinfo.office == offices::emperor && !the<Countries>().mine.country.inheritTs;
}

void DlgNationSelect::settle(const Json& reply, Act next) {
    the<Countries>().initMine(reply);
    if (!isOwed()) return next ? next() : void();
    auto& scene = the<SceneMain>();
    if (next && scene.findDialog<DlgNationSelect>()) the<DlgNationSelect>().onClose();  // below the contest's result
    scene.showDialog<DlgNationSelect>(false, next);
}

void DlgNationSelect::openWithEdict(Dlg& bag) {
    bag.ask({"Country@getMyCountry"}, [&bag](const Json& reply) {
        bag.onClose();
        the<Countries>().initMine(reply);
        the<SceneMain>().showDialog<DlgNationSelect>(true, Act());
    });
}

void DlgNationSelect::onCreate() {
    on("btn_develop", [this] { develop(); });
    on("btn_found", [] { the<SceneMain>().showDialog<DlgNationFound>(DlgNationFound::founding); });
    on("btn_tip", [] { the<SceneMain>().showDialog<DlgHelp>("DlgNationSelect"); });
}

void DlgNationSelect::onShow(bool withEdict, Act next) {
    edicts = withEdict ? the<Bag>().getItemById(Item::foundingEdict).amount : 0;
    closed = std::move(next);
}

// Nothing is left to choose, and he has read the edict that says so.
bool DlgNationSelect::isOver() const {
    const bool canChoose = edicts ? the<Bag>().getItemById(Item::foundingEdict).amount >= edicts : isOwed();
    return !canChoose && !the<SceneMain>().findDialog<DlgEmperorScroll>();
}

// His country may fall while he thinks about it.
void DlgNationSelect::draw() {
    if (isOver()) return endChoice();
    ui.button("btn_develop").setEnabled(the<Countries>().belongs());
    ui.button("btn_found").setEnabled(the<Countries>().mine.member.position != CountryMember::ruler);
}

void DlgNationSelect::develop() {
    enum { withItem = 2 };
    if (!edicts) return the<SceneMain>().showDialog<DlgNationFound>(DlgNationFound::inheriting);
    claim({"Country@inherit", withItem}, {.counted = [](const Json&) { addItem(Item::foundingEdict, -1); },
                                          .shown = [this](const Json&) { onClose(); }});
}

void DlgNationSelect::lookAgain() const {
    ask({"Country@getMyCountry"}, [](const Json& mine) { the<Countries>().initMine(mine); });
}
