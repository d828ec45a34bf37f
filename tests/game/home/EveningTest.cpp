#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "practice/rules/countries.h"
#include "practice/trade.h"
#include "tests/Guest.h"
#include "tests/OtherClient.h"

namespace {
constexpr auto onMap = "img_mapinfo";

// Two lords in the lobby, each with a device of his own. The first has an edict in his bag, and no other country than
// his would take the second.
struct Evening : Guest {
    Evening() {
        yun = &addAccount(*this, "趙雲", 5);
        for (auto& [id, realm] : practice::realmsOf(server().world)) realm.country.officeLimit = offices::emperor;
        me().the<practice::Belongings>().items = {};
        practice::grant(me(), {{Item::foundingEdict, 1}});
        reachLobby();
        other.emplace(*this, "趙雲").waitFor("btn_read", 30);
    }

    practice::Player* yun;
    std::optional<OtherClient> other;
};

template <class Client>
void say(Client& client, const std::string& words, const char* field) {
    tapThrough(client, {field}).type(words).tap("btn_send");
}

// Until only the lobby is left.
template <class Client>
void closeAll(Client& client) {
    const auto isClosed = [&client] {
        if (client.reaches("btn_close")) client.tap("btn_close");
        return client.reaches("btn_read");
    };
    client.waitUntil(isClosed, "the lobby");
}
}  // namespace

TEST(AnEvening, OfTwoFriendsWhoSeeAtOnceWhatTheOtherDoes) {
    Evening evening;
    Robot& an = evening;
    OtherClient& yun = *evening.other;

    // They find each other, and write.
    tapThrough(an, {"btn_friend", "btn_findFriend", "tfd_name"}).type("趙雲");
    tapThrough(an, {"btn_find", "scv_player/btn_add"});
    yun.waitFor("btn_friend/img_tip");
    tapThrough(yun, {"btn_friend", "btn_agree"});
    an.waitFor("scv_player/好友").tap("btn_close").waitFor("scv_list/好友");
    say(an, "今晚一起出征？", "text_send");
    yun.waitFor("今晚一起出征？");
    say(yun, "先建國吧！", "text_send");
    an.waitFor("先建國吧！");
    closeAll(an);
    closeAll(yun);

    // One founds a country, and tells the world. The other joins it, gets an office and thanks him before the country.
    tapThrough(an, {"btn_bag", "btn_use", "btn_found", "btn_yes", "txtF"}).type("蜀漢");
    tapThrough(an, {"btn_yes", "btn_cancel", "pnl_chat"});
    say(an, "蜀漢求賢！", "tf_input");
    yun.waitFor("蜀漢求賢！");
    tapThrough(yun, {"img_playerhead", "btn_country", "btn_apply"});
    tapThrough(yun, {"scv_list/btn_apply", "btn_yes"});
    closeAll(an);
    an.waitFor("img_playerhead/img_tip");
    tapThrough(an, {"img_playerhead", "btn_cmanage", "btn_ApplyList", "btn_pass", "btn_close"});
    tapThrough(an, {"pnl_add", "img_role"}).waitFor("btn_revoke");
    closeAll(an);
    closeAll(yun);
    tapThrough(yun, {"pnl_chat", "btn_country"});
    say(yun, "謝陛下！", "tf_input");
    an.waitFor("謝陛下！");
    closeAll(yun);

    // One challenges the other, and both read how it went.
    tapThrough(an, {"btn_friend", "scv_list/btn_add", "btn_challenge", "slot1/btn_General", "scv_list/pnl_node"});
    tapThrough(an, {"btn_expedition"}).waitFor("btn_challenging");
    evening.server().world.ahead += 600;
    yun.waitFor("btn_friend/img_tip").tap("btn_friend");
    for (const auto* next : {"btn_mail", "好友戰鬥戰報", "scv_list/img_back"})
        tapThrough(an, {next}), tapThrough(yun, {next});
    an.waitFor("btn_replay");
    yun.waitFor("btn_replay");
    closeAll(an);
    closeAll(yun);

    // They start a room together.
    tapThrough(yun, {"btn_read"});
    tapThrough(an, {"btn_read", "btn_team", "scv_list/btn_add"});
    yun.waitFor("您有新的一份組隊邀請未處理,是否請前往處理?");
    tapThrough(yun, {"btn_yes", "scv_list/btn_add", "btn_yes"}).waitFor(onMap, 30);
    an.waitFor(onMap, 30);
    tapThrough(an, {"btn_diplomacy"}).waitFor("同盟");
    tapThrough(yun, {"btn_diplomacy"}).waitFor("同盟");
}

// Neither has heard yet what the other does.
TEST(AnEvening, OfTwoWhoDoEverythingAtTheSameTime) {
    Evening evening;
    Robot& an = evening;
    OtherClient& yun = *evening.other;
    const auto both = [&](std::initializer_list<const char*> widgets) {
        for (const std::string widget : widgets) {
            an.waitUntil([&] { return an.reaches(widget) && yun.reaches(widget); }, widget + " on both devices");
            an.tap(widget);
            yun.tap(widget);
        }
    };
    evening.server().world.the<practice::Delivery>() = {.answersLate = .3, .pushesLate = .5};
    const auto meet = [&] {
        both({"btn_findFriend"});
        tapThrough(an, {"tfd_name"}).type("趙雲");
        tapThrough(yun, {"tfd_name"}).type("安");
        both({"btn_find", "scv_player/btn_add"});
        an.waitFor("scv_player/好友");
        yun.waitFor("scv_player/好友");
        both({"btn_close"});
    };

    both({"btn_friend"});
    meet();
    both({"btn_friend", "scv_list/btn_add", "btn_addFriend", "btn_addBlack", "btn_yes", "btn_black"});
    an.waitFor("scv_list/趙雲");
    yun.waitFor("scv_list/安");
    both({"scv_list/btn_add"});
    meet();

    both({"btn_close", "btn_read", "btn_team", "scv_list/btn_add"});
    evening.settle();
    both({"scv_list/btn_add", "btn_yes"});
    an.waitFor(onMap, 30);
    yun.waitFor(onMap, 30);
    EXPECT_EQ(evening.me().role().alliance, evening.yun->uid);
}

TEST(AnEvening, LosesNothingWhenADeviceFails) {
    Evening evening;
    Robot& an = evening;
    const auto& country = practice::found(evening.me(), "蜀漢").country;
    evening.as(*evening.yun).ask({"Friend@apply", evening.me().uid});
    evening.as(*evening.yun).ask({"Country@apply", country.id, "求收留"});
    evening.other.reset();

    an.waitFor("btn_friend/img_tip");
    tapThrough(an, {"btn_friend", "btn_agree"});
    say(an, "你在嗎？", "text_send");
    closeAll(an);
    tapThrough(an, {"img_playerhead", "btn_cmanage", "btn_ApplyList", "btn_pass"});
    closeAll(an);
    tapThrough(an, {"pnl_chat", "btn_country"});
    say(an, "歡迎趙雲！", "tf_input");
    closeAll(an);
    tapThrough(an, {"btn_read", "btn_team", "scv_list/btn_add"});

    const auto comeAgain = [&]() -> OtherClient& { return evening.other.emplace(evening, "趙雲"); };
    auto& yun = comeAgain().waitFor("btn_friend/img_tip", 30);
    tapThrough(yun, {"btn_friend"}).waitFor("你在嗎？");
    closeAll(yun);
    yun.waitFor("歡迎趙雲！").waitFor("btn_read/img_tip");
    tapThrough(yun, {"btn_read", "btn_team", "scv_list/btn_add", "btn_yes"}).waitFor("loading_bar");
    comeAgain().waitFor(onMap, 30);
    an.waitFor(onMap, 30);
}
