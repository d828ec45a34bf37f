#include "DlgChatSet.h"

#include <algorithm>

#include "DlgChat.h"
#include "core/TimeUtils.h"
#include "core/listeners.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/bubbles.h"
#include "game/store/Memberships.h"
#include "game/store/RoleState.h"
#include "game/store/chatFlags.h"

namespace {
std::string buttonOf(size_t number) { return "btn_choose" + std::to_string(number + 1); }

// Two of the bubbles belong to a membership.
bool mayWear(int frame) {
    constexpr int ordinary = 1, supreme = 2, ofOrdinary = 2, ofSupreme = 5;
    const int cards = the<Memberships>().userIsVip();
    return (frame != ofOrdinary || cards & ordinary) && (frame != ofSupreme || cards & supreme);
}
}  // namespace

void DlgChatSet::onCreate() {
    for (size_t number = 0; number < btnStatus.size(); ++number) on(buttonOf(number), [this, number] { turn(number); });
    on("btn_cancel", [this] { onClose(); });
    on("btn_det", [this] { confirm(); });
}

void DlgChatSet::onShow(const std::vector<ChatFrame>& frames, const ChatSetting& setting) {
    const auto kept = from<std::vector<int>>(chatFlags());
    if (kept.size() == btnStatus.size()) std::ranges::copy(kept, btnStatus.begin());
    btnStatus[office] = setting.showOffice == 1;
    btnStatus[country] = setting.showOffice == 2;
    frame = vip = setting.frame;
    drawFrames(frames);
}

// ---- The switches

// One title at most is worn.
void DlgChatSet::turn(size_t number) {
    btnStatus[number] = !btnStatus[number];
    if (number == office) btnStatus[country] = 0;
    if (number == country) btnStatus[office] = 0;
    draw();
}

void DlgChatSet::draw() {
    for (size_t number = 0; number < btnStatus.size(); ++number) {
        const bool needsCountry = number == country || number == countryChannel;
        const bool works = !needsCountry || the<RoleState>().country;
        auto& button = ui.button(buttonOf(number));
        setButtonPicture(button, tickBox(works && btnStatus[number]));
        button.setEnabled(works);
    }
}

// ---- The bubbles

void DlgChatSet::drawFrames(const std::vector<ChatFrame>& frames) {
    constexpr float apart = 190;
    auto& list = ui.scroll("scv_chatback");
    for (const auto& [number, item] : std::exchange(shown, {})) item->remove();
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const auto pattern = loadItem("DlgChatSetItem.csb");
    for (const auto& owned : frames)
        if (owned.ets < 0 || owned.ets > now) shown[owned.frame] = nullptr;
    float x = 0;
    for (auto& [number, item] : shown) {
        auto& bubble = list.add(cloneOf(*pattern));
        item = bubble.shared_from_this();
        bubble.setPosition({x, 0});
        x += apart;
        const Ui ui(bubble);
        ui.image("img_vip").setPicture(bubblePicture(number));
        addClickEventListener(ui["img_vip"], [this, number = number] { choose(number); });
    }
    list.setInner({x, list.height()});
    choose(vip);
    const auto worn = shown.find(vip);
    const float beyond = worn == shown.end() ? 0 : worn->second->position().x + apart - list.width();
    list.setOffset({-std::max(beyond, 0.f), 0});
}

void DlgChatSet::choose(int wanted) {
    if (wanted != frame && !mayWear(wanted)) return showTextTip(TEXT("您還不是會員暫時無法選擇該氣泡"));
    vip = wanted;
    const auto chosen = shown.find(vip);
    auto& mark = ui["img_select"];
    mark.setVisible(chosen != shown.end());
    if (chosen != shown.end()) mark.setX(chosen->second->position().x + 146);
}

// ----

void DlgChatSet::confirm() {
    auto& user = the<RoleState>();
    if (!user.country) {
        btnStatus[country] = 0;
        btnStatus[countryChannel] = 1;  // it shows as soon as he has one
    }
    std::string flags;
    for (const int on : btnStatus) flags += (flags.empty() ? "" : ",") + std::to_string(on);
    keepChatFlags(flags);
    user.setChatSet(flags);

    the<DlgChat>().cleanImgTranslate();
    const int title = btnStatus[office] ? 1 : btnStatus[country] ? 2 : 0;
    claim({"Chat@setShowOffice", title}, [title](const Json&) { the<RoleState>().uinfo.showOffice = title; });
    if (vip != frame) claim({"Chat@setFrame", vip});
    onClose();
}
