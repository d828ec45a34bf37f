#include "Traveller.h"
#include "core/Config.h"
#include "game/generals/DlginfoGeneral.h"
#include "game/goods/DlgBag.h"
#include "game/goods/useItem.h"
#include "game/people/DlgFriendChallenge.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformLocal.h"
#include "game/reports/DlgWeekReport.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/store/Challenges.h"
#include "game/store/Countries.h"
#include "game/store/Generals.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/growth.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/questions.h"
#include "game/store/records/tavern.h"
#include "practice/rules/challenges.h"
#include "practice/rules/countries.h"

// What opens to those who own something, know somebody or come on the right day, and on other devices than this one.
namespace {
template <class... Buttons>
void pressInLobby(Traveller& lord, Buttons... buttons) {
    lord.beInLobby();
    lord.settle();
    press(lord, {buttons...});
}

// He hears of these when he comes there for the first time.
template <void (*prepare)(Traveller& lord)>
void before(Traveller& lord) {
    if (!the<SceneMain>().shows<ViewContinue>() && !the<SceneMain>().shows<ViewGameMain>()) prepare(lord);
}

// Then more may come.
bool looksAtSomething() { return !the<SceneMain>().openDialogs().empty(); }

std::string newName(Traveller& lord) { return "客" + std::to_string(lord.server().world.newId() % 10'000); }

// ---- Generals

void awaken(Traveller& lord) {
    for (auto& [gid, general] : lord.me().the<practice::Army>().generals)
        general.star = growth::mostStars, general.awaken = "7;7;7;7";
}
void setAwakening(Traveller& lord) {
    pressInLobby(lord, "btn_wujiang", "scv_general/pnl_node", "btn_advance", "btn_set_awaken");
}
void findLeaders(Traveller& lord) {
    pressInLobby(lord, "btn_wujiang", "scv_general/pnl_node", "btn_arm", "btn_allArm", "scv_arm/btn_general");
}

// Of one who leads nobody himself.
void findLords(Traveller& lord) {
    lord.beInLobby();
    for (const auto& [gid, kind] : the<ConfigData>().data.cfg_general)
        if (kind.quality < growth::purple && the<Generals>().generalsInfo.find(gid)) {
            the<SceneMain>().showDialog<DlginfoGeneral>(gid, Act(), [] { return std::vector<int>(); });
            break;
        }
    press(lord, {"btn_corps", "btn_lordGeneral"});
}

void readArms(Traveller& lord) { pressInLobby(lord, "btn_juxianguan", "btn_great", "scv_general/pnl_node", "btn_arm"); }
void readCorps(Traveller& lord) {
    pressInLobby(lord, "btn_juxianguan", "btn_great", "scv_general/pnl_node", "btn_corps");
}

// ---- Goods

template <int item>
void use(Traveller& lord) {
    pressInLobby(lord, "btn_bag");
    useItem(the<DlgBag>(), item);
    lord.frame();
}
void openPacks(Traveller& lord) {
    use<Item::tacticPack>(lord);
    press(lord, {"btn_max", "btn_yes"});
}

// The piece that the bag shows first, also once it is split.
void forge(Traveller& lord) {
    const auto worth = [](const auto& entry) {
        const auto& [id, piece] = entry;
        return std::tuple(practice::tables().cfg_equip.find(piece.equip)->quality, piece.equip, -id);
    };
    std::ranges::max_element(lord.me().the<practice::Army>().equips, {}, worth)->second.level = 1;
}
void strengthen(Traveller& lord) { pressInLobby(lord, "btn_bag", "btn_equip", "btn_use"); }
void split(Traveller& lord) { pressInLobby(lord, "btn_bag", "btn_equip", "btn_breakDown"); }

// ---- Himself

void beSentDown(Traveller& lord) { lord.me().role().level = 20, lord.me().role().exp = 12'000; }
void lookBack(Traveller& lord) { pressInLobby(lord, "img_playerhead", "btn_previous"); }

void findPainter(Traveller& lord) { lord.me().role().chapter = 10; }
void chooseLook(Traveller& lord) { pressInLobby(lord, "img_playerhead", "btn_myImg"); }

void readWeek(Traveller& lord) {
    lord.beInLobby();
    DlgWeekReport::open(the<ViewContinue>());
    lord.settle();
}

// ---- Others

void lineUp(Traveller& lord) { pressInLobby(lord, "btn_friend", "btn_friend", "scv_list/btn_add", "btn_challenge"); }
void beChallenged(Traveller& lord) {
    auto& reports = lord.me().the<practice::Challenges>().reports;
    if (!reports.empty() && !looksAtSomething()) return;
    const int64_t id = std::ssize(reports) + 1;
    reports.push_back(
        {.bid = id, .atkUid = lord.me().uid, .endTs = lord.now(), .defName = "對手" + std::to_string(id)});
    lord.me().push("Friend@friendChallenge", reports.back());
}
void readChallenges(Traveller& lord) {
    lord.beInLobby();
    the<Challenges>().lookAt(lord.ask({"Challenge@getChallengelog"}));
    the<SceneMain>().showDialog<DlgFriendChallenge>();
    lord.wait(1);
}
void readChallenge(Traveller& lord) {
    readChallenges(lord);
    press(lord, {"scv_list/img_back"});
}

void findFriend(Traveller& lord) {
    if (!looksAtSomething()) return;
    auto& other = lord.meet(newName(lord));
    other.role().office = lord.me().role().office;
    practice::askForFriendship(lord.me(), other);
    practice::askForFriendship(other, lord.me());
}
void inviteToRoom(Traveller& lord) { pressInLobby(lord, "btn_read", "btn_team"); }

// ---- Countries

void applyToCountry(Traveller& lord) {
    pressInLobby(lord, "img_playerhead", "btn_country");
    if (!the<Countries>().belongs()) press(lord, {"btn_apply", "scv_list/btn_apply"});
}

void rule(Traveller& lord) {
    if (!practice::realmOf(lord.me())) practice::found(lord.me(), "新國");
    if (!looksAtSomething()) return;
    auto& realm = practice::ownRealm(lord.me());
    auto& stranger = lord.meet(newName(lord));
    lord.as(stranger).ask({"Country@apply", realm.country.id, "求收留"});
}
void setLimits(Traveller& lord) { pressInLobby(lord, "img_playerhead", "btn_cmanage", "btn_ApplyList", "btn_set"); }

void winContest(Traveller& lord) { lord.me().role().office = offices::emperor; }
void found(Traveller& lord) {
    pressInLobby(lord, "img_playerhead", "btn_Nation");
    press(lord, {"btn_found"});  // it may have opened by itself
}
void nameCountry(Traveller& lord) {
    found(lord);
    press(lord, {"btn_yes"});
}

// ---- His account, outside the mainland

void goAbroad(Traveller&) { the<Platform>().platformName = "googleplay"; }
void openAccount(Traveller& lord) { pressInLobby(lord, "btn_set", "btn_ACmanage"); }
void bindAccount(Traveller& lord) { pressInLobby(lord, "btn_set", "btn_ACmanage", "btn_bind"); }
void chooseLanguage(Traveller& lord) { pressInLobby(lord, "btn_set", "btn_language"); }

void moveToOtherClient(Traveller& lord) {
    lord.beInLobby();
    the<ConfigData>().data.cfg_platform_change.find(DlgPlatformTrans::offered)->url = "";  // nothing to browse
    the<SceneMain>().showDialog<DlgPlatformTrans>(DlgPlatformTrans::offered);
}

// ---- Purchases

void goToJapan(Traveller&) { the<Config>().LANGUAGE = "ja_jp"; }
void declareAge(Traveller& lord) { pressInLobby(lord, "btn_add", "Text_2"); }

void findStore(Traveller&) { PlatformLocal::hasStore = true; }
void buyGold(Traveller& lord) { pressInLobby(lord, "btn_add", "item1/btn_fee"); }

void goToRoom(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    lord.settle();
}
void openGift(Traveller& lord) { press(lord, {"btn_chargegift"}); }

// ---- Questions

void answer(Traveller& lord) { press(lord, {"btn_guess"}); }
void endQuiz(Traveller& lord) {
    lord.me().the<QuizProgress>() = {7, 6, 6, 1};
    goToRoom(lord);
}

// ---- Some days

void wait(Traveller& lord, int64_t time) { lord.server().world.ahead += double(time - lord.now()); }

void awaitRecruiting(Traveller& lord) {
    constexpr int64_t every = 3 * Traveller::day;
    wait(lord, (lord.now() / every + 1) * every);
}
void recruitForGold(Traveller& lord) { pressInLobby(lord, "btn_limitRecruit"); }

// The second guests come on the next day.
void awaitGuests(Traveller& lord) {
    constexpr int64_t week = 7 * Traveller::day;
    wait(lord, (lord.now() / week + 1) * week + TavernGroup::stay - Traveller::day / 2);
}
void drinkInTavern(Traveller& lord) { pressInLobby(lord, "btn_tavern"); }

void awaitSaturday(Traveller& lord) {
    constexpr int64_t halfPastTen = 1'700'274'600;
    wait(lord, halfPastTen);
}
void findComrade(Traveller& lord) {
    before<awaitSaturday>(lord);
    findFriend(lord);
}
void openWeekend(Traveller& lord) { openActivity(lord, "週末活動"); }
void readWeekendRules(Traveller& lord) {
    openWeekend(lord);
    press(lord, {"btn_tip"});
}
void openWeekendShop(Traveller& lord) {
    openWeekend(lord);
    press(lord, {"btn_shop"});
}
void exchangePoints(Traveller& lord) {
    openWeekendShop(lord);
    press(lord, {"ScrollView/btn_buy"});
}
void inviteToTeam(Traveller& lord) {
    openWeekend(lord);
    press(lord, {"btn_join", "scv_player/btn_add"});
}

const Visit visits[] = {{"DlgGeneralAwakenSet", setAwakening, true, before<awaken>},
                        {"DlgArmRecommend", findLeaders},
                        {"DlginfoGeneralLord", findLords},
                        {"DlgInfoGeneralListArm", readArms},
                        {"DlgInfoGeneralListCorps", readCorps},

                        {"DlgBagBatche", use<Item::meritBox>},
                        {"DlgUseMoneyItem", use<Item::firstPack>},
                        {"DlgResetPortrait", use<Item::lookPill>},
                        {"DlgGains", openPacks},
                        {"DlgEquipStrength", strengthen},
                        {"DlgBreakDownEquip", split, true, before<forge>},

                        {"DlgPreviousLevel", lookBack, true, before<beSentDown>},
                        {"DlgPlayerChangeImg", chooseLook, true, before<findPainter>},
                        {"DlgWeekReport", readWeek},

                        {"DlgFriendArray", lineUp},
                        {"DlgFriendChallenge", readChallenges, true, beChallenged},
                        {"DlgFriendChallengeDetail", readChallenge, true, before<beChallenged>},
                        {"DlgFriendTeam", inviteToRoom, true, findFriend},

                        {"DlgCountryApplyMsg", applyToCountry},
                        {"DlgCountryApplySet", setLimits, true, rule},
                        {"DlgNationFound", found, true, before<winContest>},
                        {"DlgNationName", nameCountry, true, before<winContest>},

                        {"DlgAccountManage", openAccount, true, goAbroad},
                        {"DlgPlatformUsage", bindAccount, true, goAbroad},
                        {"DlgLanguage", chooseLanguage, true, goAbroad},
                        {"DlgPlatformTrans", moveToOtherClient},

                        {"DlgChargeinJp", declareAge, true, goToJapan},
                        {"DlgPracticeStore", buyGold, true, findStore},
                        {"DlgChargeGift", openGift, true, goToRoom},

                        {"DlgGuess", answer, true, goToRoom},
                        {"DlgGuessServer", answer, true, endQuiz},

                        {"DlgActivity10", recruitForGold, false, before<awaitRecruiting>},
                        {"DlgActivity28", drinkInTavern, true, before<awaitGuests>},
                        {"DlgActivityWeekendList", readWeekendRules, false, before<awaitSaturday>},
                        {"DlgActivityWeekendShop", openWeekendShop, false, before<awaitSaturday>},
                        {"DlgExchangeProps", exchangePoints, false, before<awaitSaturday>},
                        {"DlgFriendTeamWeekend", inviteToTeam, false, findComrade}};

struct LobbyVisitTours : testing::TestWithParam<Visit> {
    void TearDown() override { PlatformLocal::hasStore = false; }
};
}  // namespace

INSTANTIATE_TEST_SUITE_P(InLobby, LobbyVisitTours, testing::ValuesIn(visits), dialogOf);

TEST_P(LobbyVisitTours, FindNoOutdatedDialog) { tourTo(GetParam()); }
