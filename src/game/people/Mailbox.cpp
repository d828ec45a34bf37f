#include "Mailbox.h"

#include <algorithm>

#include "DlgFriendChallenge.h"
#include "DlgFriends.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/reports/DlgBattleShare.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/wishes.h"
#include "game/store/Friends.h"
#include "game/store/formulas/prices.h"
#include "game/store/records/GameMode.h"
#include "game/store/records/countries.h"
#include "letterRuns.h"

void Mailbox::create() {
    mails.clear();
    mid = 0;
    dialog.on("btn_get", [this] { take(); });
    dialog.on("btn_delete_AllMail", [this] { clearAll(); });
    dialog.on("btn_playback", [this] {
        if (const auto* mail = find(mid))
            dialog.watch({.id = mail->log, .mode = GameMode::CHALLENGE, .sid = mail->sid});
    });
    dialog.on("btn_share", [this] {
        const auto* mail = find(mid);
        if (mail) the<SceneMain>().showDialog<DlgBattleShare>(mail->log, int(GameMode::CHALLENGE), mail->sid);
    });
    dialog.on("btn_escape", [this] { escape(); });
    dialog.on("btn_fp_cancel", [this] { dialog.ui["pnl_pftp"].hide(); });
    dialog.on("btn_fp_ok", [this] {
        dialog.claim({"Country@concubineRun"}, {}, [this](const Json&) {
            dialog.ui["pnl_pftp"].hide();
            dialog.ui["btn_escape"].hide();
            dialog.ui["btn_get"].show();
        });
    });
}

MailRecord* Mailbox::find(int64_t wanted) {
    const auto found = std::ranges::find(mails, wanted, &MailRecord::mid);
    return found == mails.end() ? nullptr : &*found;
}

bool Mailbox::hasUnread() const { return std::ranges::count(mails, 0, &MailRecord::receviceTs); }

// What has been read and taken here, an answer that was on its way may not know yet.
void Mailbox::ServerMailList() {
    dialog.ask({"Mail@receive"}, [this, news = the<Friends>().lettersTold](const Json& reply) {
        told = news;
        auto listed = from<std::vector<MailRecord>>(reply);
        for (auto& mail : listed)
            if (const auto* known = find(mail.mid)) mail = *known;
        mails = std::move(listed);
        if (dialog.shownChannel() == DlgFriends::mail) refresh();
        dialog.drawTabs();
        fetchNew();  // one may have come while this answer was on its way
    });
}

void Mailbox::fetchNew() {
    if (told != the<Friends>().lettersTold) ServerMailList();
}

// ---- The list

void Mailbox::refresh() {
    if (find(mid))
        drawList();
    else
        choose(mails.empty() ? 0 : mails.front().mid);
}

// The first row leads to the reports of challenges.
void Mailbox::drawList() {
    const auto draw = [this](const Ui& row, int i) {
        if (i) return drawRow(row, mails[size_t(i - 1)]);
        row.label("Text_name").setText(TEXT("好友戰鬥戰報"));
        row.label("text_state").setText("");
        row.image("img_role").setPicture(iconPicture(1111));
        row.image("pnl_node").setPicture("resources/panel/border_077.png");
        row["img_tip"].setVisible(the<Friends>().hasChallenge);
        row.on("pnl_node", [this] { openChallenges(); });
    };
    dialog.ui["lb_none"].hide();
    fillList(dialog.ui.scroll("scv_list"), "DlgFriendsMail.csb", int(mails.size()) + 1, draw);
}

void Mailbox::openChallenges() {
    dialog.ask({"Challenge@getChallengelog"}, [this](const Json& reports) {
        the<Friends>().hasChallenge = false;
        refresh();
        dialog.drawTabs();
        the<SceneMain>().showDialog<DlgFriendChallenge>(from<std::vector<ChallengeReport>>(reports));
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
    row.on("pnl_node", [this, wanted = mail.mid] { choose(wanted); });
}

// Whoever sees a letter has read it.
void Mailbox::choose(int64_t wanted) {
    mid = wanted;
    if (auto* mail = find(mid); mail && !mail->receviceTs) {
        mail->receviceTs = 1;
        dialog.claim({"Mail@read", Json::array({mid})}, {});
    }
    drawMail();
    drawList();
    dialog.drawTabs();
}

// ---- The chosen one

void Mailbox::drawMail() {
    const auto& ui = dialog.ui;
    const auto* mail = find(mid);
    ui["lb_noMail"].setVisible(!mail);
    for (const auto* part : {"img_line", "scv_tip", "btn_get", "btn_delete_AllMail"})
        ui[part].setVisible(mail != nullptr);
    for (const auto* part : {"btn_playback", "btn_share"}) ui[part].setVisible(mail && mail->log);
    ui["btn_escape"].hide();
    ui.label("lb_name").setText(mail ? TEXT("親愛的{1}", mail->ruiser.uname) : "");
    if (!mail) return drawGifts({});
    UICommon::addrteToScv(ui.scroll("scv_tip"), letterRuns(mail->content));
    drawGifts(*mail);
    drawTaking(*mail);
    if (mail->type == MailRecord::consort) askAboutConsort(*mail);
}

void Mailbox::drawGifts(const MailRecord& mail) {
    const auto gifts = mail.gifts();
    fillList(dialog.ui.scroll("scv_item"), "DlgFriendsGift.csb", int(gifts.size()),
             [gifts, taken = mail.fetchTs > 0](const Ui& cell, int i) {
                 drawItem(cell["img_item"], gifts[size_t(i)].itemid, gifts[size_t(i)].amount);
                 cell["img_taken"].setVisible(taken);
             });
}

void Mailbox::drawTaking(const MailRecord& mail) {
    auto& button = dialog.ui.button("btn_get");
    if (mail.holdsGifts())
        button.setPictures("resources/btns/btn_088_1.png", "resources/btns/btn_088_2.png");
    else
        setButtonPicture(button, 1189);
}

// As long as she is one, she can run away.
void Mailbox::askAboutConsort(const MailRecord& mail) {
    dialog.ui["btn_get"].hide();
    const auto show = [this, asked = mail.mid](bool lives) {
        if (mid != asked) return;
        dialog.ui["btn_escape"].setVisible(lives);
        dialog.ui["btn_get"].setVisible(!lives);
    };
    const auto counted = [show, her = mail.ruiser.uid](const Json& reply) {
        show(std::ranges::count(from<Harem>(reply).info, her, &Consort::uid));
    };
    dialog.ask({"Country@getConcubines"}, counted, [show] { show(false); });
}

void Mailbox::escape() {
    constexpr Color sand{216, 169, 117}, pale{243, 229, 192};
    auto& place = dialog.ui["pnl_txt"];
    place.removeChildren();
    const auto words =
        TEXT("<1>是否花費<2>{1}銀兩<1>，買通太監，請其祝您逃跑，現任皇帝無法再封您為妃，而您的國籍會變成無。",
             prices::escape);
    UICommon::createRichText(place, TEXT_RTE(words, {sand, pale, sand}, 22));
    dialog.ui["pnl_pftp"].show();
}

// ---- What becomes of them

void Mailbox::take() {
    const auto* mail = find(mid);
    if (!mail) return showTextTip(TEXT("請選擇正確的郵件"));
    const auto draw = [this](const Json&) {
        refresh();
        drawMail();
    };
    if (!mail->holdsGifts()) {
        const auto counted = [this, gone = mid](const Json&) { forget(gone); };
        return dialog.claim({"Mail@remove", Json::array({mid})}, counted, draw);
    }
    const auto counted = [this, taken = mid](const Json& gifts) {
        if (!gifts.is_array()) return forget(taken);
        if (auto* known = find(taken)) known->fetchTs = 100;
        addItemArry(from<Rewards>(gifts));
    };
    dialog.claim({"Mail@achieve", mid}, counted, draw);
}

void Mailbox::forget(int64_t gone) {
    std::erase_if(mails, [gone](const MailRecord& mail) { return mail.mid == gone; });
}

void Mailbox::clearAll() {
    const auto clear = [this] {
        const auto counted = [this](const Json&) {
            std::erase_if(mails, [](const MailRecord& mail) { return !mail.holdsGifts(); });
        };
        dialog.claim({"Mail@clear", mid}, counted, [this](const Json&) { refresh(); });
    };
    the<SceneMain>().showQuestion({.title = TEXT("確認清空所有郵件"),
                                   .text = TEXT("將為您保留未領取物品的郵件"),
                                   .yes = dialog.whileShown(clear)});
}
