#include "game/connection/push.h"
#include "game/store/ChatHistory.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "game/store/records/countries.h"

namespace {
struct Proclamation {
    std::string king, country;
    RECORD(king, country)
};
}  // namespace

PUSH(Country, create, const Proclamation& news) {
    the<ChatHistory>().announce(
        TEXT("皇帝臣{1}，敢用玄牡，昭告皇皇後帝：承乾秉戎，志在拯世。今一統天下、自立為{2}"
             "國之皇，自當創盛世太平，不負天命。",
             news.king, news.country));
}

PUSH(Country, inherit, const Proclamation& news) {
    the<ChatHistory>().announce(TEXT(
        "皇帝臣{1}，敢用玄牡，昭告皇皇後帝：承乾秉戎，志在拯世。今一統天下、繼{2}國之帝位，自當創新朝盛世，不負天命。",
        news.king, news.country));
}

PUSH(Country, destroy, const Proclamation& news) {
    the<ChatHistory>().announce(TEXT("皇天不仁，大事去矣。社稷傾覆，祭祀斷絕，泱泱{1}國，今亡矣！", news.country));
}

PUSH(Country, expel, const Json&) { the<UserData>().updateCountryId(0); }

PUSH(Country, acceptApply, const MyCountry& joined) {
    the<UserData>().updateCountryId(joined.country.id, joined.member.position);
}

PUSH(Country, apply, const Json&) { tell(CountryApplication{}); }
PUSH(Country, employ, const Json&) { tell(CountryOffer{}); }

static const PushHandler elsewhere({"Country@quit", "Country@cancelApply", "Country@refuseApply",
                                    "Country@acceptEmploy", "Country@cancelEmploy", "Country@refuseEmploy",
                                    "Country@promote", "Country@revoke", "Country@demise"});
