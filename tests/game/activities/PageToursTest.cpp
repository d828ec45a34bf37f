#include "practice/rules/activities.h"

#include "game/store/records/ActivityId.h"
#include "tests/game/home/Traveller.h"

// The pages of the activities, each on a day on which it is listed.
namespace {
using Appointment = practice::Appointment;

bool standsInTheList(const Appointment& one) { return one.id != ActivityId::newYear; }

std::vector<Appointment> pages() {
    std::vector<Appointment> all;
    std::ranges::copy_if(practice::calendar, std::back_inserter(all), standsInTheList);
    return all;
}

void awaitDayOf(Traveller& lord, int activity) {
    const auto isOn = [&] {
        return std::ranges::any_of(practice::activitiesOf(lord.me()),
                                   [&](const auto* own) { return own->id == activity; });
    };
    constexpr int longest = 28;
    for (int days = 0; !isOn() && days < longest; ++days) lord.server().world.ahead += Traveller::day;
}

// The tabs are other pages. The wheel stays where it has stopped.
bool isDoor(const std::string& button, size_t before) {
    return !before && button != "btn_activity" && button != "btn_once";
}

struct PageTours : testing::TestWithParam<Appointment> {};
}  // namespace

INSTANTIATE_TEST_SUITE_P(Of, PageTours, testing::ValuesIn(pages()),
                         [](const auto& page) { return "Activity" + std::to_string(page.param.id); });

TEST_P(PageTours, FindNoOutdatedDialog) {
    const auto& page = GetParam();
    const bool days = page.id != ActivityId::calendar;  // each has a gift of its own there
    bool wasListed = false;
    Traveller lord;
    awaitDayOf(lord, page.id);
    Tour tour(
        lord, page.title, [&] { wasListed |= openActivity(lord, page.title); }, isDoor, lord.events(days));
    tour.take();
    EXPECT_TRUE(wasListed);
    noteWhatWasMet(tour.met);
}
