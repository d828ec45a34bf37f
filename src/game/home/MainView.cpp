#include "MainView.h"

#include "buttons.h"
#include "core/Config.h"
#include "core/Initiative.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "engine/pass.h"
#include "game/battles/LayerBattle.h"
#include "game/connection/news.h"
#include "game/countries/DlgNationSelect.h"
#include "game/people/DlgFriends.h"
#include "game/platform/Platform.h"
#include "game/recruiting/DlgCardDeal.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/scene/wishes.h"
#include "game/store/Activities.h"
#include "game/store/ChatHistory.h"
#include "game/store/Countries.h"
#include "game/store/Friends.h"
#include "game/store/GiftCodes.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/answers.h"
#include "game/store/formulas/growth.h"
#include "game/store/records/ActivityId.h"

namespace {
struct Payment {  // through another channel, which its platform hasn't counted yet
    std::string platform;
    int pay_fee = 0;
    RECORD(platform, pay_fee)
};

// Armies are quicker from the second in which New Year begins to the one in which it ends.
void keepNewYear() {
    const auto newYear = the<Activities>().find(ActivityId::newYear);
    the<RoomState>().HalfExpedition = newYear && newYear->isOn(the<TimeUtils>().getUnixTimeStamp());
}
}  // namespace

void MainView::loadLayout() {
    View::loadLayout();
    layers = ui;
    ui = Ui(layers["node_ui"]);
    wireButtons(*this);
    lord.create();
    dots.create();
    events.create();
    chat.create(*this);
    marquee.create(layers);
    hear([this](const WatchBattle& battle) { showBattle(battle); });
    hear([this](const NewDay&) {
        askActivities();
        events.refresh();
        askStarResets();
    });
    hear([this](const WaitedOn&) {
        makeUpForLostAnswers();
        const Initiative byItself(Initiative::game);
        askStarResets();
    });
    hear([](const CardsWon& won) {
        the<DlgCardDeal>().add(won.cards);
        return true;
    });
    const auto eachSecond = [this] {
        dots.eachSecond();
        events.eachSecond();
        keepNewYear();
    };
    scheduleNode(*view, eachSecond, 1);
}

void MainView::onClose() {
    the<LayerBattle>().stop();
    the<LayerBattle>().removeLayout();
    removeLayout();
}

void MainView::refresh() {
    askActivities();
    askServices();
    askStarResets();
    askCountry();
    dots.refresh();
    events.refresh();
    the<Friends>().fetchNews();
    the<ChatHistory>().addHistoryChat();
}

// ---- Battles

// Over a battle the news run below: above, it tells of its rounds and armies.
static void placeNews(const Ui& layers, bool battle) {
    constexpr float low = 42;
    layers["pnl_news"].setY(battle ? low - layers.get<Node>("node_news").position().y : 0);
}

void MainView::showBattle(const WatchBattle& battle) {
    the<SceneMain>().closeAllDialogNotClear();
    pass({.seconds = .25f});
    layers["pnl_world"].hide();
    layers["pnl_battle"].show();
    placeNews(layers, true);
    auto& field = the<LayerBattle>();
    if (!field.view) field.create(layers["pnl_battle"]);
    field.loadBattle(battle, [this, toFriends = battle.fromFriends] { leaveBattle(toFriends); });
}

// Only a player who closes the replay himself returns to where he opened it.
void MainView::leaveBattle(bool toFriends) {
    if (!layers["pnl_battle"].visible()) return;
    endBattle();
    if (toFriends) DlgFriends::open(*this);
}

void MainView::endBattle() {
    if (!layers["pnl_battle"].visible()) return;
    pass({.seconds = .25f});
    the<LayerBattle>().stop();
    the<Musicplay>().stopAllGameMusic();
    layers["pnl_battle"].hide();
    layers["pnl_world"].show();
    placeNews(layers, false);
    the<Musicplay>().playMusic("bg2");
}

// ---- What the server knows

// What is on has to be known even if the server doesn't count today's login.
void MainView::askActivities() {
    const auto askWhatIsOn = [this] {
        ask({"Award@getActivityInfo"}, [this](const Json& reply) {
            the<Activities>().take(reply);
            keepNewYear();
            dots.refreshActivities();
            activitiesKnown(reply);
        });
    };
    ask(
        {"Award@loginAct"}, [askWhatIsOn](const Json&) { askWhatIsOn(); }, askWhatIsOn);
}

void MainView::askAboutCodes() {
    rankOpened(false);
    ask({"Cdkey@checkCdkeyOpen", the<Config>().RES_VERSION}, [this](const Json& open) {
        the<GiftCodes>().open = toint(open) > 0;
        rankOpened(toint(open) > 0);
    });
}

void MainView::askServices() {
    askAboutCodes();
    ask({"Charge@getNotCount"}, [](const Json& payments) {
        for (const auto& payment : from<std::vector<Payment>>(payments))
            the<Platform>().logThirdPay(payment.platform, payment.pay_fee);
    });
}

void MainView::askStarResets() {
    if (the<RoleState>().uinfo.office < growth::officeForReset) return;
    ask({"General@getResetSoul"}, [](const Json& reply) { the<StarResets>() = from<StarResets>(reply); });
}

void MainView::askCountry() {
    the<Countries>() = {};
    the<RoleState>().updateCountryId(0);
    ask({"Country@getMyCountry"}, [](const Json& reply) { DlgNationSelect::settle(reply); });
}
