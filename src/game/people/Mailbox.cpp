#include "Mailbox.h"

#include "DlgFriendChallenge.h"
#include "DlgFriends.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/reports/DlgBattleShare.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/wishes.h"
#include "game/store/Challenges.h"
#include "game/store/Countries.h"
#include "game/store/Letters.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/prices.h"
#include "game/store/records/GameMode.h"
#include "game/store/rewards.h"
#include "letterRuns.h"

void Mailbox::create() {
    mid = shown = 0;
    dialog.on("btn_get", [this] { take(); });
    dialog.on("btn_delete_AllMail", [this] { clearAll(); });
    dialog.on("btn_playback", [this] {
        if (const auto* mail = the<Letters>().find(mid))
            dialog.watch({.id = mail->log, .mode = GameMode::CHALLENGE, .sid = mail->sid});
    });
    dialog.on("btn_share", [this] {
        const auto* mail = the<Letters>().find(mid);
        if (mail) the<SceneMain>().showDialog<DlgBattleShare>(mail->log, int(GameMode::CHALLENGE), mail->sid);
    });
    dialog.on("btn_escape", [this] { escape(); });
    dialog.on("btn_fp_cancel", [this] { closeQuestion(); });
    dialog.on("btn_fp_ok", [this] {
        const auto counted = [](const Json&) { the<Countries>().forgetConsort(the<RoleState>().uinfo.uid); };
        dialog.claim({"Country@concubineRun"}, {.counted = counted, .shown = [this](const Json&) { closeQuestion(); }});
    });
}

// A letter counts as read once it is shown. The first one opens in place of one that has gone, and is in sight then.
void Mailbox::follow() {
    const auto& letters = the<Letters>();
    if (letters.find(mid)) return;
    choose(letters.all.empty() ? 0 : letters.all.front().mid);
    drawList();  // as it scrolls, it draws rows, and these may still be another tab's
    dialog.ui.scroll("scv_list").jumpToTop();
}

void Mailbox::choose(int64_t wanted) {
    mid = wanted;
    const auto* mail = the<Letters>().find(mid);
    if (!mail) return;
    if (!mail->receviceTs) {
        the<Letters>().read(mid);
        dialog.claim({"Mail@read", Json::array({mid})});
    }
    if (mail->type == MailRecord::consort)
        dialog.ask({"Country@getConcubines"}, [](const Json& harem) { the<Countries>().initHarem(harem); });
}

void Mailbox::draw() {
    drawList();
    drawMail();
}

// ---- The list

// The first row leads to the reports of challenges.
void Mailbox::drawList() {
    const auto& all = the<Letters>().all;
    const auto draw = [this, letters = all](const Ui& row, int i) {
        if (i) return drawRow(row, letters[size_t(i - 1)]);
        row.label("Text_name").setText(TEXT("好友戰鬥戰報"));
        row["Text_name"].setY(row["pnl_node"].position().y);  // there is no date below it
        row.label("text_state").setText("");
        row.image("img_role").setPicture(iconPicture(1111));
        row.image("pnl_node").setPicture("resources/panel/border_077.png");
        row["img_tip"].setVisible(the<Challenges>().hasChallenge);
        row.on("pnl_node", [this] { openChallenges(); });
    };
    dialog.ui["lb_none"].hide();
    fillList(dialog.ui.scroll("scv_list"), "DlgFriendsMail.csb", int(all.size()) + 1, draw);
}

void Mailbox::openChallenges() {
    dialog.ask({"Challenge@getChallengelog"}, [](const Json& reports) {
        the<Challenges>().lookAt(reports);
        the<SceneMain>().showDialog<DlgFriendChallenge>();
    });
}

void Mailbox::drawRow(const Ui& row, const MailRecord& mail) {
    constexpr int fought = 1111, plain = 216, withGifts = 211;
    row.label("Text_name").setText(mail.title);
    row.label("text_state").setText(TimeUtils::getTimeDateCHN(mail.sendTs));
    row.image("img_role").setPicture(iconPicture(mail.log ? fought : mail.gifts().empty() ? plain : withGifts));
    row.image("pnl_node")
        .setPicture(mail.mid == mid ? "resources/panel/border_076.png" : "resources/panel/border_077.png");
    row["img_tip"].setVisible(!mail.receviceTs);
    row.on("pnl_node", [this, wanted = mail.mid] {
        choose(wanted);
        dialog.draw();
    });
}

// ---- The chosen one

void Mailbox::drawMail() {
    const auto& ui = dialog.ui;
    const auto* mail = the<Letters>().find(mid);
    ui["lb_noMail"].setVisible(!mail);
    for (const auto* part : {"img_line", "scv_tip", "btn_delete_AllMail"}) ui[part].setVisible(mail);
    for (const auto* part : {"btn_playback", "btn_share"}) ui[part].setVisible(mail && mail->log);
    ui.label("lb_name").setText(mail ? TEXT("親愛的{1}", mail->ruiser.uname) : "");
    if (mail && std::exchange(shown, mid) != mid)
        UICommon::addrteToScv(ui.scroll("scv_tip"), letterRuns(mail->content));
    drawGifts(mail ? *mail : MailRecord());
    drawButtons(mail ? *mail : MailRecord());
}

// A newer server may know goods that this client has no picture of: they are taken unseen.
void Mailbox::drawGifts(const MailRecord& mail) {
    auto gifts = mail.gifts();
    std::erase_if(gifts, [](const Award& gift) { return itemName(gift.itemid).empty(); });
    fillList(dialog.ui.scroll("scv_item"), "DlgFriendsGift.csb", int(gifts.size()),
             [gifts, taken = mail.fetchTs > 0](const Ui& cell, int i) {
                 drawItem(cell["img_item"], gifts[size_t(i)].itemid, gifts[size_t(i)].amount);
                 cell["img_taken"].setVisible(taken);
             });
}

// As long as she is a consort, she can run away.
void Mailbox::drawButtons(const MailRecord& mail) {
    const bool escapes = mail.type == MailRecord::consort && the<Countries>().isConsort(mail.ruiser.uid);
    auto& button = dialog.ui.button("btn_get");
    dialog.ui["btn_escape"].setVisible(escapes);
    button.setVisible(mail.mid && !escapes);
    if (mail.holdsGifts())
        button.setPictures("resources/btns/btn_088_1.png", "resources/btns/btn_088_2.png");
    else
        setButtonPicture(button, 1189);
}

void Mailbox::escape() {
    auto& place = dialog.ui["pnl_txt"];
    place.removeChildren();
    const auto words =
        TEXT("<1>是否花費<2>{1}銀兩<1>，買通太監，請其祝您逃跑，現任皇帝無法再封您為妃，而您的國籍會變成無。",
             prices::escape);
    UICommon::createRichText(place, TEXT_RTE(words, {palette("bronze"), palette("linen"), palette("bronze")}, 22));
    dialog.ui["pnl_pftp"].show();
}

void Mailbox::closeQuestion() const { dialog.ui["pnl_pftp"].hide(); }

// ---- What becomes of them

void Mailbox::take() {
    const auto* mail = the<Letters>().find(mid);
    if (!mail) return showTextTip(TEXT("請選擇正確的郵件"));
    const auto remove = [mid = mid](const Json&) { the<Letters>().remove(mid); };
    if (!mail->holdsGifts()) return dialog.claim({"Mail@remove", Json::array({mid})}, remove);
    dialog.claim({"Mail@achieve", mid}, [mid = mid, remove](const Json& gifts) {
        if (!gifts.is_array()) return remove(gifts);
        the<Letters>().take(mid);
        addItemArry(from<Rewards>(gifts));
    });
}

void Mailbox::clearAll() {
    const auto clear = [this] { dialog.claim({"Mail@clear", mid}, [](const Json&) { the<Letters>().clear(); }); };
    the<SceneMain>().showQuestion({.title = TEXT("確認清空所有郵件"),
                                   .text = TEXT("將為您保留未領取物品的郵件"),
                                   .yes = dialog.whileShown(clear)});
}
