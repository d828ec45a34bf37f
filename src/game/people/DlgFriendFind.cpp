#include "DlgFriendFind.h"

#include "DlgFriends.h"
#include "befriend.h"
#include "core/toast.h"
#include "drawPerson.h"
#include "game/scene/fillList.h"
#include "game/scene/typedText.h"
#include "game/store/Friends.h"

void DlgFriendFind::onCreate() {
    on("btn_find", [this] { find(); });
}

void DlgFriendFind::onShow() {
    ui.field("tfd_name").setText("");
    found.clear();
}

void DlgFriendFind::find() {
    const auto name = typedWord(ui.field("tfd_name"));
    if (name.empty()) return;
    ask({"Friend@searchFriend", name}, [this](const Json& reply) {
        const auto players = from<std::vector<Found>>(reply);
        if (players.empty()) return showTextTip(TEXT("您輸入的名字不存在"));
        found = players;
        draw();
        ui.scroll("scv_player").jumpToTop();
    });
}

void DlgFriendFind::draw() {
    fillList(ui.scroll("scv_player"), "DlgFriendsItem.csb", int(found.size()), [this](const Ui& row, int i) {
        constexpr int chat = 1425, befriend = 1356;
        const auto& player = found[size_t(i)];
        const bool isFriend = the<Friends>().isFriend(player.uid);
        drawAcquaintance(row, {.taruid = player.uid, .uname = player.uname, .force = player.force}, isFriend,
                         isFriend ? chat : befriend);
        row.on("btn_add", [this, player] { choose(player); });
    });
}

void DlgFriendFind::choose(const Found& player) {
    if (the<Friends>().isFriend(player.uid)) {
        onClose();
        return the<DlgFriends>().channelToList(DlgFriends::friends, player.uid);
    }
    befriend(*this, {.taruid = player.uid, .uname = player.uname, .force = player.force}, [](int state) {
        if (state == FriendRecord::friends) the<DlgFriends>().channelToList(DlgFriends::recent);
    });
}
