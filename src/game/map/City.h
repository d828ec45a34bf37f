#pragma once
#include <optional>

#include "core/Ui.h"
#include "game/store/records/cities.h"
#include "tables/cities.h"

struct GeneralRecord;
struct RoomRole;

// A city's marker on the map. It shows what the store knows, and keeps nothing of it.
class City {
public:
    // What stands on the ground and the signs above lie on nodes of their own.
    City(const CfgCity& config, Node& node_city, Node& node_text);

    bool draw();          // whether it has changed hands since it was last drawn
    void drawSoldiers();  // who stands there, as far as the player may know
    void drawAffairs();   // whether something there has to be decided

    enum class Offer { none, attack, move };
    void offer(Offer offer);          // as the target of an army that is about to leave
    void setChosen(bool chosen);      // ringed; its menu tells who stands there
    void setShielded(bool shielded);  // nobody can attack it now

    std::vector<GeneralRecord*> generals() const;  // of the player's side, who stand there

    void showWithin(const Rect& seen, float scale);  // of the map; what lies outside needn't be drawn

    const CfgCity config_city;
    Vec place() const { return {float(config_city.x), float(config_city.y)}; }
    bool isAt(Vec point) const;  // whether a tap there means this city
    Color flagColor() const;
    std::string flagLetter() const;  // the first of its owner's name
    const RoomCityRecord& city_info() const;

private:
    struct Owner {
        std::string name;
        int color = 0, outward = 1;
    };
    Owner shownOwner() const;
    struct Garrison {
        int generals = 0;
        int64_t soldiers = 0;
        Headcount reserve, hurt;
    };
    std::optional<Garrison> garrison() const;  // none if the player doesn't know

    std::string pictureFor(int outward) const;
    static void play(Node& on, const std::string& animation, const std::string& movement);
    void drawBattle();
    void drawReserve(const Garrison& garrison);

    Ref<Node> parts[2];
    Ui ground, signs;
    std::pair<int64_t, int64_t> drawnOwner;
    bool chosen = false;
    Offer offered = Offer::none;
};
