#include "Marches.h"

#include <algorithm>
#include <set>

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "engine/Canvas.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/marches.h"
#include "tables/cities.h"

namespace {
constexpr float step = 17, besideRoad = 6.5f;
constexpr float citiesTake = 80;  // of the way between them, at both ends together

using Way = std::pair<int, int>;

// Attacking armies are red, those between the player's own cities yellow; others aren't shown.
std::string arrowhead(const MarchRecord& march) {
    if (march.state == MarchRecord::fighting) return {};
    if (isAttack(march)) return "red.png";
    const auto* lord = the<Lords>().getRoleInfo(march.uid);
    const auto* target = the<Cities>().citysInfo.find(march.tarcid);
    return lord && target && lord->camp == target->camp && the<RoleState>().isMyCityTeam(lord->camp) ? "yellow.png"
                                                                                                     : "";
}

struct Journey {
    double start, end;
};

// The armies that go the same way. If one of them attacks, the whole row is red.
struct Row {
    std::string picture;
    std::vector<Journey> armies;
};
Row rowOn(Way way) {
    Row row;
    for (const auto& [id, march] : the<Roads>().roomTeams) {
        if (march.cid != way.first || march.tarcid != way.second) continue;
        const auto picture = arrowhead(march);
        if (picture.empty()) continue;
        if (row.picture != "red.png") row.picture = picture;
        row.armies.push_back({double(march.sts), double(march.ets)});
    }
    return row;
}

// Points up. Where an army is, its arrowhead is larger.
class Arrowheads : public Node {
public:
    Arrowheads(const Row& row, int count) : head(Picture::load(row.picture)), armies(row.armies), count(count) {
        setSize({head.size().width, step * float(count)});
        setAnchor({.5f, .5f});
    }

    void advanceTo(double now) {
        std::vector<int> reached;
        for (const auto& [start, end] : armies)
            if (end > start) reached.push_back(int(std::clamp((now - start) / (end - start), 0., 1.) * (count - 1)));
        change(places, reached);
    }

private:
    void draw(Canvas& canvas, const Transform& own, Color color) const override {
        if (!canvas.shows(own.bounds(box()))) return;
        const auto size = head.size();
        const auto pale = color * Color{255, 255, 255, 170};
        for (int i = 0; i < count; ++i) canvas.draw(head, own, {0, step * float(i), size.width, size.height}, pale);
        for (const int place : places) {
            const float middle = step * float(place) + size.height / 2;
            canvas.draw(head, own, {-size.width / 2, middle - size.height, size.width * 2, size.height * 2}, color);
        }
    }

    Picture head;
    std::vector<Journey> armies;
    std::vector<int> places;
    int count;
};
}  // namespace

void Marches::create(Node& node) {
    node_atkflg = &node;
    rows.clear();
    std::set<Way> ways;
    for (const auto& [id, march] : the<Roads>().roomTeams) ways.emplace(march.cid, march.tarcid);
    for (const auto& [cid, tarcid] : ways) draw(cid, tarcid);
}

void Marches::draw(int cid, int tarcid) {
    const bool both = !rowOn({cid, tarcid}).armies.empty() && !rowOn({tarcid, cid}).armies.empty();
    drawWay({cid, tarcid}, both);
    drawWay({tarcid, cid}, both);
}

void Marches::drawAround(int cid) {
    std::set<Way> ways;
    for (const auto& [id, march] : the<Roads>().roomTeams)
        if (march.cid == cid || march.tarcid == cid) ways.emplace(march.cid, march.tarcid);
    for (const auto& [from, to] : ways) draw(from, to);
}

// Armies that march both ways keep to the right.
void Marches::drawWay(Way way, bool both) {
    if (const auto former = rows.extract(way)) former.mapped()->remove();
    const auto& cities = the<Cities>();
    const auto *from = cities.getCfgCityInfoByCid(way.first), *to = cities.getCfgCityInfoByCid(way.second);
    const auto found = rowOn(way);
    if (!from || !to || found.armies.empty()) return;

    const Vec start{float(from->x), float(from->y)}, end{float(to->x), float(to->y)}, along = end - start;
    const float length = along.length();
    const int count = int(std::lround((length - citiesTake) / step));
    if (count <= 0) return;
    const Vec right{along.y / length, -along.x / length};
    const auto arrowheads = make<Arrowheads>(found, count);
    rows[way] = arrowheads;
    auto& row = node_atkflg->add(arrowheads);
    row.setPosition((start + end) * .5f + right * (both ? besideRoad : 0));
    row.setRotation(std::atan2(along.x, along.y) * 57.29578f);
    const auto advance = [&row] { row.advanceTo(double(the<TimeUtils>().getUnixTimeStamp())); };
    advance();
    scheduleNode(row, advance, 1);
}
