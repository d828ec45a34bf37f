#include "Marches.h"

#include <set>

#include "engine/Canvas.h"
#include "game/store/UserData.h"
#include "tables/cities.h"

namespace {
constexpr float step = 17, besideRoad = 6.5f;
constexpr float citiesTake = 80;  // of the way between them, at both ends together

// Points up.
class Arrowheads : public Node {
public:
    Arrowheads(const std::string& picture, int count) : head(Picture::load(picture)), count(count) {
        setSize({head.size().width, step * float(count)});
        setAnchor({.5f, .5f});
    }

private:
    void draw(Canvas& canvas, const Transform& own, Color color) const override {
        if (!canvas.shows(own.bounds(box()))) return;
        for (int i = 0; i < count; ++i)
            canvas.draw(head, own, {0, step * float(i), head.size().width, head.size().height}, color);
    }

    Picture head;
    int count;
};

// Those who attack are red, those who move between the player's own cities yellow; others aren't shown.
std::string arrowhead(std::pair<int, int> way) {
    const auto& user = the<UserData>();
    const auto* target = user.citysInfo.find(way.second);
    std::string picture;
    for (const auto& [id, march] : user.roomTeams) {
        if (march.cid != way.first || march.tarcid != way.second || march.state == MarchRecord::fighting) continue;
        const auto* lord = user.getRoleInfo(march.uid);
        if (!lord || !target) continue;
        if (lord->camp != target->camp && !march.totalNum) return "red.png";
        if (lord->camp == target->camp && user.isMyCityTeam(lord->camp)) picture = "yellow.png";
    }
    return picture;
}
}  // namespace

void Marches::create(Node& node) {
    node_atkflg = &node;
    rows.clear();
    std::set<Way> ways;
    for (const auto& [id, march] : the<UserData>().roomTeams) ways.emplace(march.cid, march.tarcid);
    for (const auto& [cid, tarcid] : ways) draw(cid, tarcid);
}

void Marches::draw(int cid, int tarcid) {
    const bool both = !arrowhead({cid, tarcid}).empty() && !arrowhead({tarcid, cid}).empty();
    drawWay({cid, tarcid}, both);
    drawWay({tarcid, cid}, both);
}

void Marches::drawAround(int cid) {
    std::set<Way> ways;
    for (const auto& [id, march] : the<UserData>().roomTeams)
        if (march.cid == cid || march.tarcid == cid) ways.emplace(march.cid, march.tarcid);
    for (const auto& [from, to] : ways) draw(from, to);
}

// Who comes the other way keeps to the other side.
void Marches::drawWay(Way way, bool both) {
    if (const auto former = rows.extract(way)) former.mapped()->remove();
    const auto& user = the<UserData>();
    const auto *from = user.getCfgCityInfoByCid(way.first), *to = user.getCfgCityInfoByCid(way.second);
    const auto picture = arrowhead(way);
    if (!from || !to || picture.empty()) return;

    const Vec start{float(from->x), float(from->y)}, end{float(to->x), float(to->y)}, along = end - start;
    const float length = along.length();
    const int count = int(std::lround((length - citiesTake) / step));
    if (count <= 0) return;
    const Vec left{-along.y / length, along.x / length};
    auto& row = node_atkflg->add(rows[way] = make<Arrowheads>(picture, count));
    row.setPosition((start + end) * .5f + left * (both ? besideRoad : 0));
    row.setRotation(std::atan2(along.x, along.y) * 57.29578f);
}
