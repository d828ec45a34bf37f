#include "countries.h"

#include <algorithm>

namespace countries {
int mostGiven(const std::vector<TagCount>& tally) {
    const auto most = std::ranges::max_element(tally, {}, &TagCount::count);
    return most == tally.end() || most->count <= 0 ? 0 : most->tag;
}

std::string shortName(const std::string& uname) { return utf8len(uname) > 2 ? utf8sub(uname, 2, 3) : uname; }

bool hasRefusedSigns(const std::string& text) { return text.find_first_of("@\\/?!&<>^$'%\",|") != text.npos; }

void count(CountryRecord& country, int position, int by) {
    const auto add = [by](int& there) { there = fit<int>(std::max(double(there) + by, 0.)); };
    if (position == CountryMember::citizen) add(country.people);
    if (position == CountryMember::minister) add(country.cabinet);
}

// A king is followed by one of his cabinet.
void leave(CountryRecord& country, const CountryDeparture& gone) {
    if (gone.position != CountryMember::ruler) return count(country, gone.position, -1);
    if (country.type != CountryRecord::kingdom) return;
    count(country, CountryMember::minister, -1);
    country.uname = gone.uname;
}
}  // namespace countries
