#include "HaremPage.h"

#include "DlgCountryManage.h"
#include "core/UICommon.h"
#include "game/scene/faces.h"
#include "game/store/consorts.h"
#include "game/store/formulas/countries.h"

void HaremPage::create() {
    for (const auto* button : {"btn_eventYes", "btn_eventClose"})
        dialog.on(button, [this] { dialog.ui["pnl_event"].hide(); });
    draw();
}

void HaremPage::load() {
    dialog.ui["pnl_event"].hide();
    harem = {};
    draw();
    dialog.ask({"Country@getConcubines"}, [this](const Json& reply) {
        harem = from<Harem>(reply);
        draw();
    });
}

void HaremPage::draw() {
    dialog.ui.label("Text_feipin").setText(std::to_string(harem.info.size()));
    for (size_t i = 0; i < countries::mostConsorts; ++i) {
        const Ui room(dialog.ui["pnl_consort" + std::to_string(i + 1)]);
        const bool taken = i < harem.info.size();
        room["lb_none"].setVisible(!taken);
        room["pnl_lady"].setVisible(taken);
        drawRoom(room, taken ? harem.info[i] : Consort());
    }
}

void HaremPage::drawRoom(const Ui& room, const Consort& consort) {
    room.label("Text_name").setText(consortTitle(consort.uname));
    room.image("img_role").setPicture(lordFace(consort.force));
    room["pnl_play"].removeChildren();
    UICommon::createRichTextCenter(room["pnl_play"],
                                   TEXT_RTE(TEXT("<1>共召幸<2>{1}<1>次", consort.play), {{255, 233, 200}, gold}, 18));
    room.on("img_role", [this, uid = consort.uid] { dialog.showMember(uid); });
    room.on("btn_play", [this, uid = consort.uid] { summon(uid); });
    room.on("btn_depose", [this, uid = consort.uid] { depose(uid); });
    room.button("btn_play").setEnabled(harem.playnum < countries::mostSummons);
    room.button("btn_depose").setEnabled(!harem.dismiss);
}

// What she brings, the server sends by itself.
void HaremPage::summon(int64_t uid) {
    dialog.ask({"Country@playWithConcubines", uid}, [this, uid](const Json& reply) {
        const auto found = std::ranges::find(harem.info, uid, &Consort::uid);
        if (found == harem.info.end()) return;
        const auto& ui = dialog.ui;
        ui.label("Text_who").setText(formatN(consortTitle(found->uname)));
        ui.label("Text_event").setText(consortEvent(found->uname, int(toint(reply.value("eid", Json())))));
        ui["pnl_event"].show();
        ++harem.playnum;
        ++found->play;
        draw();
    });
}

void HaremPage::depose(int64_t uid) {
    dialog.ask({"Country@depose", uid}, [this, uid](const Json&) {
        std::erase_if(harem.info, [uid](const auto& consort) { return consort.uid == uid; });
        ++harem.dismiss;
        draw();
    });
}
