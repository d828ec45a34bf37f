#include "DlgChat.h"

#include <algorithm>

#include "DlgChatSet.h"
#include "core/BtnClickActions.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/tabs.h"
#include "game/speech/offerPaste.h"
#include "game/store/ChatHistory.h"
#include "game/store/RoleState.h"

namespace {
constexpr float slideTime = .3f, away = -530;

// By channel.
const std::vector<Tab> tabs = {{"btn_world", "cv_infos_world", 1091, 1090},
                               {"btn_room", "cv_infos_room", 1093, 1092},
                               {"btn_system", "cv_infos_system", 1089, 1088},
                               {"btn_country", "cv_infos_country", 1338, 1337}};
constexpr const char* calls[] = {"Chat@areaChat", "Chat@roomChat", "", "Chat@countryChat"};
constexpr ChatChannel channels[] = {ChatChannel::world, ChatChannel::room, ChatChannel::system, ChatChannel::country};

Action slideTo(const Node& panel, float x) {
    return act::ease(act::sineIn, act::moveTo(slideTime, {x, panel.position().y}));
}
}  // namespace

void DlgChat::onCreate() {
    rows.create();
    drafts = {};
    drawLock();
    for (const auto channel : channels) on(tabs[size_t(channel)].button, [this, channel] { changButton(channel); });
    on("btn_close", [this] { onExit(); });
    on("btn_locks", [this] { lock(); });
    on("btn_send", [this] { sendChatMsg(); });
    on("btn_chatset", [this] { openSettings(); });
    offerPaste(*this, "tf_input");
    ui.field("tf_input").onEdit([this](TextField::Edit) { drawField(); });
    hear([this](const ChatLineAdded& added) {  // some lines come from the client itself, such as the time left
        if (added.channel == nowchannel) refreshChat(nowchannel);
    });
}

// ---- It slides in and out

void DlgChat::onShow() {
    leaving = false;
    tell(ChatLookedAt{});
    changButton(nowchannel);
    for (const auto channel : channels) {
        refreshChat(channel);
        ui.scroll(tabs[size_t(channel)].panel).jumpToBottom();
    }
    panel().setX(away);
    panel().run(slideTo(panel(), 0));
}

void DlgChat::onExit() {
    if (std::exchange(leaving, true)) return;
    cleanImgTranslate();
    panel().stopActions();
    panel().run(act::sequence(slideTo(panel(), away), act::call([this] { onClose(); })));
}

void DlgChat::onClose() {
    if (!view) return;
    cleanImgTranslate();
    panel().stopActions();
    if (nowchannel == ChatChannel::room) the<ChatHistory>().readRoom();
    Dlg::onClose();
}

// ---- The channels

// Lines that he has read in the room's channel aren't new when he leaves it.
void DlgChat::changButton(ChatChannel channel) {
    cleanImgTranslate();
    ui["img_paste"].hide();
    const auto before = std::exchange(nowchannel, channel);
    if (before == ChatChannel::room || channel == ChatChannel::room) the<ChatHistory>().readRoom();
    chooseTab(ui, tabs, tabs[size_t(channel)].button);
    const bool speaks = channel != ChatChannel::system;
    ui["pnl_chatIn"].setVisible(speaks);
    ui["Text_1"].setVisible(!speaks);
    ui.button("btn_send").setEnabled(speaks);
    draw();
}

void DlgChat::draw() {
    const bool hasCountry = the<RoleState>().country != 0;
    ui["btn_country"].setVisible(hasCountry);
    if (nowchannel == ChatChannel::country && !hasCountry) return changButton(ChatChannel::world);
    drafts.turnTo(ui.field("tf_input"), reader());
    drawField();
    drawRoomDot();
    refreshChat(nowchannel);
}

void DlgChat::refreshChat(ChatChannel channel) {
    rows.refresh(channel, ui.scroll(tabs[size_t(channel)].panel), !lockScreen);
    ui["lb_none"].setVisible(the<ChatHistory>().lines(nowchannel).empty());
}

void DlgChat::drawRoomDot() const {
    const bool waits = nowchannel != ChatChannel::room && the<ChatHistory>().hasRoomNews();
    BtnClickActions::showDot(Ui(ui["btn_room"])["img_tip"], waits);
}

void DlgChat::lock() {
    cleanImgTranslate();
    lockScreen = !lockScreen;
    drawLock();
}

void DlgChat::drawLock() const { setButtonPicture(ui.button("btn_locks"), lockScreen ? 1124 : 1123); }

// ---- Speaking

// What was typed for one country isn't kept for the next.
int64_t DlgChat::reader() const {
    return nowchannel == ChatChannel::country ? -the<RoleState>().country : int64_t(nowchannel);
}

// The field grows with the text, up to a few lines.
void DlgChat::drawField() const {
    constexpr float oneLine = 45, edges = 11, wrap = 272, font = 24;
    constexpr size_t mostLines = 4;
    auto& field = ui.field("tf_input");
    const auto lines = std::clamp<size_t>(Text::lines(field.text(), font, wrap).size(), 1, mostLines);
    auto& bar = ui["pnl_chatIn"];
    bar.setSize({bar.width(), std::max(oneLine, float(lines) * Text::lineHeight(font) + edges)});
    bar.layOut();
}

// The message is shown when the server sends it back, like all others. A refused one returns to the field.
void DlgChat::sendChatMsg() {
    cleanImgTranslate();
    ui["img_paste"].hide();
    auto& field = ui.field("tf_input");
    const auto write = [this, &field](const std::string& text) {
        field.setText(text);
        drawField();
    };
    const auto text = field.text();
    if (!speaking.allows(text)) return;
    if (nowchannel == ChatChannel::system) {
        showTextTip(TEXT("只能查看系統聊天"));
        return write("");
    }
    speaking.spoke();
    const auto refused = [=, this, &field, to = reader()] {
        drafts.giveBack(field, to, text);
        drawField();
    };
    claim({calls[size_t(nowchannel)], text}, {.refused = refused});
    write("");
}

void DlgChat::openSettings() const {
    ask({"Chat@getChatSetting"}, [this](const Json& setting) {
        ask({"Chat@getFrame"}, [setting](const Json& frames) {
            the<SceneMain>().showDialog<DlgChatSet>(from<std::vector<ChatFrame>>(frames),
                                                    from<ChatMessage::Sender::ChatSetting>(setting));
        });
    });
}
