#include "HaremPage.h"

#include "DlgCountryManage.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/scene/faces.h"
#include "game/store/Countries.h"
#include "game/store/formulas/countries.h"
#include "game/store/words/consorts.h"

void HaremPage::create() {
    for (const auto* button : {"btn_eventYes", "btn_eventClose"})
        dialog.on(button, [this] { dialog.ui["pnl_event"].hide(); });
    draw();
}

void HaremPage::load() const {
    dialog.ui["pnl_event"].hide();
    dialog.ask({"Country@getConcubines"}, [](const Json& reply) { the<Countries>().initHarem(reply); });
}

void HaremPage::draw() const {
    const auto& consorts = the<Countries>().harem.info;
    dialog.ui.label("Text_feipin").setText(std::to_string(consorts.size()));
    for (size_t i = 0; i < countries::mostConsorts; ++i) {
        const Ui room(dialog.ui["pnl_consort" + std::to_string(i + 1)]);
        const bool taken = i < consorts.size();
        room["lb_none"].setVisible(!taken);
        room["pnl_lady"].setVisible(taken);
        drawRoom(room, taken ? consorts[i] : Consort());
    }
}

void HaremPage::drawRoom(const Ui& room, const Consort& consort) const {
    const auto& harem = the<Countries>().harem;
    room.label("Text_name").setText(consortTitle(consort.uname));
    room.image("img_role").setPicture(lordFace(consort.force));
    room["pnl_play"].removeChildren();
    UICommon::createRichTextCenter(room["pnl_play"], TEXT_RTE(TEXT("<1>共召幸<2>{1}<1>次", consort.play),
                                                              {palette("linen"), palette("gold")}, 18));
    room.on("img_role", [this, uid = consort.uid] { dialog.showMember(uid); });
    room.on("btn_play", [this, uid = consort.uid] { summon(uid); });
    room.on("btn_depose", [this, uid = consort.uid] { depose(uid); });
    room.button("btn_play").setEnabled(harem.playnum < countries::mostSummons);
    room.button("btn_depose").setEnabled(!harem.dismiss);
}

// The server sends what she brings in a push.
void HaremPage::summon(int64_t uid) const {
    const auto counted = [uid](const Json&) {
        auto& harem = the<Countries>().harem;
        ++harem.playnum;
        for (auto& consort : harem.info) consort.play += consort.uid == uid;
    };
    const auto shown = [this, uid](const Json& reply) {
        const auto& consorts = the<Countries>().harem.info;
        const auto found = std::ranges::find(consorts, uid, &Consort::uid);
        if (found == consorts.end()) return;
        const auto& ui = dialog.ui;
        ui.label("Text_who").setText(formatN(consortTitle(found->uname)));
        ui.label("Text_event").setText(consortEvent(found->uname, int(toint(reply.value("eid", Json())))));
        ui["pnl_event"].show();
    };
    dialog.claim({"Country@playWithConcubines", uid}, {.counted = counted, .shown = shown});
}

void HaremPage::depose(int64_t uid) const {
    dialog.claim({"Country@depose", uid}, [uid](const Json&) {
        the<Countries>().forgetConsort(uid);
        ++the<Countries>().harem.dismiss;
    });
}
