#include "CorpsPage.h"

#include "DlgCorps.h"
#include "DlginfoGeneral.h"
#include "DlginfoGeneralLord.h"
#include "core/UICommon.h"
#include "core/numbered.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/corps.h"
#include "game/store/rewards.h"

namespace {
constexpr int mostPlaces = 2;
constexpr Color name = palette("wine"), words = palette("ink");

// 0 if the place is free.
int lieutenantAt(int lord, int place) {
    const auto all = the<Generals>().affiliation(lord);
    return place < std::ssize(all) ? all[size_t(place)] : 0;
}

void addLoan(RteList& text, const GeneralRecord& lieutenant) {
    const auto& data = the<ConfigData>().data;
    const auto lent = getLieutenantAttr(lieutenant);
    text.push_back({itemName(lieutenant.gid) + " ", 20, name});
    const std::pair<int, double> all[] = {{Attr_Name::YongWuZhi, lent.strength},
                                          {Attr_Name::TongYuZhi, lent.defence},
                                          {Attr_Name::ZhiMouZhi, lent.iq},
                                          {Attr_Name::WeiWangZhi, lent.command}};
    for (const auto& [id, value] : all)
        text.push_back({gainOf(data.cfg_attribute.find(id)->name, textForm(toint(value))) + " ", 20, words});
    text.push_back({"\n", 20});
}
}  // namespace

void CorpsPage::create() {
    dialog.on("btn_helpCorps", [this] {
        the<SceneMain>().showDialog<DlgItemTip>(
            dialog.ui["btn_helpCorps"], TEXT("軍團"),
            TEXT("副將會把自己的一部分屬性分給主將，星級越高分得越多，推薦的副將加成"
                 "更高。紫色武將可帶1名副將，橙色武將可帶2名。"));
    });
    dialog.on("btn_mainCorp", [this] {
        if (dialog.inCity()) return showTextTip(TEXT("當前狀態無法查看主將"));
        dialog.show(dialog.general().lord);
    });
    dialog.on("btn_lordGeneral", [this] { the<SceneMain>().showDialog<DlginfoGeneralLord>(dialog.general().gid); });
    for (int place = 0; place < mostPlaces; ++place) {
        dialog.on(numbered("btn_add", place + 1), [this] { add(); });
        dialog.on(numbered("btn_canel", place + 1), [this, place] { remove(place); });
        dialog.on(numbered("pnl_card", place + 1), [this, place] {
            if (!dialog.inCity()) dialog.show(lieutenantAt(dialog.general().gid, place));
        });
    }
}

void CorpsPage::draw() {
    const auto& ui = dialog.ui;
    const auto& general = dialog.general();
    const auto& data = the<ConfigData>().data;
    const bool open = the<Generals>().generalsInfo.size() >= corps::generalsNeeded;
    const int places = corps::places(general.gid, data);
    const auto* lord = open ? the<Generals>().generalsInfo.find(general.lord) : nullptr;
    const bool leads = open && places && !lord;

    std::string words;
    if (!open)
        words = TEXT("擁有60名武將後開放軍團");
    else if (lord)
        words = TEXT("該武將當前從屬於{1}軍團", itemName(lord->gid));
    else if (!places)
        words = TEXT("只有紫色武將和橙色武將才能統帥軍團");
    ui.label("Text_CorpsWarn").setText(words);
    ui["img_closed"].setVisible(!lord && !leads);
    ui["pnl_lord"].setVisible(lord);
    ui["pnl_LieutenantList"].setVisible(leads);
    ui["btn_mainCorp"].setVisible(lord);
    ui["btn_lordGeneral"].setVisible(open && !lord && places < mostPlaces);
    if (lord) drawGeneral(Ui(ui["pnl_lord"]), *lord);
    if (leads) drawLieutenants(places);
}

void CorpsPage::drawLieutenants(int places) {
    const auto& ui = dialog.ui;
    RteList loans;
    for (int place = 0; place < mostPlaces; ++place) {
        const int gid = lieutenantAt(dialog.general().gid, place);
        ui[numbered("pnl_lieutenant", place + 1)].setVisible(place < places);
        ui[numbered("btn_add", place + 1)].setVisible(!gid);
        ui[numbered("pnl_card", place + 1)].setVisible(gid);
        if (!gid) continue;
        const auto& lieutenant = *the<Generals>().generalsInfo.find(gid);
        drawGeneral(Ui(ui[numbered("pnl_card", place + 1)]), lieutenant);
        addLoan(loans, lieutenant);
    }
    UICommon::addrteToScv(ui.scroll("pnl_corpAttr"), loans);
}

void CorpsPage::add() { the<SceneMain>().showDialog<DlgCorps>(dialog.general().gid, dialog.giveWay()); }

void CorpsPage::remove(int place) {
    const int lord = dialog.general().gid, gid = lieutenantAt(lord, place);
    dialog.claim({"General@delFuJiang", lord, gid}, [gid](const Json&) {
        the<Generals>().updateGenerals({{"uid", the<RoleState>().uinfo.uid}, {"gid", gid}, {"lord", 0}});
    });
}
