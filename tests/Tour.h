#pragma once
#include <optional>
#include <set>

#include "Appearance.h"
#include "Player.h"

// Taps every button of a place that opens something, a "door", and then the doors in what it has opened. At each stop
// all kinds of events happen; afterwards, and after each tap that changes something, the open dialogs have to show what
// freshly opened ones would. A difference fails the test at once, so that an interrupted tour has reported it.
//
// With GAME_PICTURES=folder it only leaves a picture of each stop there: all screens, in any GAME_LANGUAGE and size. A
// screen has the same name in each of them.
class Tour {
public:
    // What may happen at each stop, and what that is.
    using Events = std::vector<std::pair<std::string, std::function<void(unsigned seed)>>>;

    // Which doors, by the names of their buttons, and how many others lie before them.
    using Wanted = std::function<bool(const std::string& button, size_t before)>;

    // `start` leads to the place, from wherever the player is by then.
    Tour(Player& player, std::string place, std::function<void()> start, Wanted wanted, Events events);

    void take(size_t share = 0, size_t of = 1);  // through each `of`th one of the place's own doors
    std::set<std::string> met;                   // dialogs

private:
    struct Step {
        std::string path, row;  // what lies on what, and the first words of a list's row; without a path any door there
        size_t number;          // of those with the same path, or in the row
        bool operator==(const Step&) const = default;
    };
    using Way = std::vector<Step>;
    struct Stop {
        Way way;
        bool lasts;  // who goes there again finds the same
    };

    void visit(const Stop& stop);
    void waitForEvents(const Way& way);
    void press(const Way& way, const Step& step);
    bool go(const Way& way);
    bool tap(const Step& step);
    void closeAll();
    void rest();
    static void pass(float seconds, float frame);
    void fillFields();
    bool takePicture() const;  // whether it is the first one of this screen

    struct Door {
        Step step;
        Vec middle;
    };
    std::vector<Door> doors(const std::string& name = "") const;
    std::vector<Step> doorsOn(const Way& way) const;  // that are wanted
    std::string shape() const;
    static std::string keyOf(const Step& step);
    static std::string nameOf(const Step& step);
    std::string nameOf(const Way& way) const;
    using Differences = std::map<std::string, std::string>;
    static void report(const Differences& found, const std::string& after);
    Differences compare(const Appearance& open, const Way& way);
    bool agrees(const Appearance& open, const Way& way);  // at first sight
    static std::vector<Step> rowsIn(const Differences& found);

    Player& player;
    const std::string place;
    const std::function<void()> start;
    const Wanted wanted;
    const Events events;
    std::optional<Way> here;  // where he has just come, and done nothing yet
    std::vector<Stop> ahead;
    std::set<std::string> seen, tried;
    unsigned round = 0;
};
