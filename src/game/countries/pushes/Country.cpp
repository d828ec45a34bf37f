#include "game/connection/push.h"
#include "game/store/ChatHistory.h"
#include "game/store/Countries.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"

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
    tell(NewReign{});
}

PUSH(Country, inherit, const Proclamation& news) {
    the<ChatHistory>().announce(TEXT(
        "皇帝臣{1}，敢用玄牡，昭告皇皇後帝：承乾秉戎，志在拯世。今一統天下、繼{2}國之帝位，自當創新朝盛世，不負天命。",
        news.king, news.country));
    tell(NewReign{});
}

PUSH(Country, destroy, const Proclamation& news) {
    the<ChatHistory>().announce(TEXT("皇天不仁，大事去矣。社稷傾覆，祭祀斷絕，泱泱{1}國，今亡矣！", news.country));
    the<Countries>().fall(news.country);
}

// ---- The player and the countries

// This push may come late, from the country before.
PUSH(Country, expel, const CountryDeparture& from) {
    auto& known = the<Countries>();
    if (known.belongs() && (!from.country || from.country == known.mine.country.id)) known.leave();
}
PUSH(Country, acceptApply, const MyCountry& joined) { the<Countries>().join(joined); }

PUSH(Country, refuseApply, const Json&) { the<Countries>().applied = {}; }

PUSH(Country, employ, const CountryInvitation& invitation) {
    the<Countries>().newInvitation = true;
    the<Countries>().invite(invitation);
    tell(CountryOffer{});
}

// ---- The player's country

PUSH(Country, apply, const CountryApplicant& applicant) {
    the<Countries>().newApplicant = the<RoleState>().countryPosition <= CountryMember::minister;
    the<Countries>().apply(applicant);
    tell(CountryApplication{});
}

PUSH(Country, cancelApply, const CountryApplicant& applicant) { the<Countries>().forgetApplicant(applicant.uid); }
PUSH(Country, acceptEmploy, const CountryMember& citizen) { the<Countries>().welcome(citizen); }
PUSH(Country, quit, const CountryDeparture& gone) { the<Countries>().depart(gone); }

// What else its officers decide, a dialog asks for when it opens.
static const PushHandler elsewhere({"Country@cancelEmploy", "Country@refuseEmploy", "Country@promote", "Country@revoke",
                                    "Country@demise"});
