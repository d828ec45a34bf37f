#include "Delivery.h"

#include <algorithm>
#include <map>
#include <set>

#include "Belongings.h"
#include "RoomPurse.h"
#include "World.h"
#include "engine/Timers.h"
#include "game/store/records/lords.h"

namespace practice {
namespace {
struct Pushed {
    std::string text, handler;
    Json data;
};

// Pushes with what the caller can work out himself: who marches, and how many soldiers are left behind.
const std::map<std::string, std::set<std::string>> workedOut = {
    {"General@allot", {"Map@roleCity"}},        {"General@allotAll", {"Map@roleCity"}},
    {"General@dismiss", {"Map@roleCity"}},      {"General@autoDismiss", {"Map@roleCity"}},
    {"General@exchangePos", {"Map@upGeneral"}}, {"Map@expedition", {"Map@upGeneral"}},
    {"Map@transport", {"Map@roleCity"}},
};

bool isNews(const Pushed& push, const std::string& call, const Json& reply) {
    if (reply.at("r") != 1) return true;
    const auto& answer = reply.at("d");
    const bool told =
        answer == push.data || (answer.is_array() && std::ranges::find(answer, push.data) != answer.end());
    const auto known = workedOut.find(call);
    return !told && (known == workedOut.end() || !known->second.contains(push.handler));
}

// A message is its length and two more numbers, then the text's length and the text.
std::vector<Pushed> read(const std::string& caught) {
    constexpr size_t head = 16, number = 4;
    std::vector<Pushed> pushes;
    for (size_t at = 0; at < caught.size(); at += head + pushes.back().text.size()) {
        size_t length = 0;
        for (size_t i = at + head - number; i < at + head; ++i) length = length << 8 | uint8_t(caught[i]);
        const auto text = caught.substr(at + head, length);
        const auto push = parseJson(text);
        pushes.push_back({text, push.at("c"), push.at("d")});
    }
    return pushes;
}

// Reverses the kinds only: within a kind, an older record of the same thing must not come last.
void turnRound(std::vector<Pushed>& pushes) {
    std::map<std::string, size_t> first;
    for (size_t i = 0; i < pushes.size(); ++i) first.emplace(pushes[i].handler, i);
    std::ranges::stable_sort(pushes, std::greater(), [&](const Pushed& push) { return first.at(push.handler); });
}

void send(Line& line, int opcode, int id, const std::string& text, double late) {
    if (late <= 0) return line.send(opcode, id, text);
    Timers::once(float(late), [opcode, id, text, known = line.weak_from_this()] {
        if (const auto still = known.lock(); still && still->open()) still->send(opcode, id, text);
    });
}
}  // namespace

void post(Line& line, const std::string& push) {
    const auto& delivery = line.world.the<Delivery>();
    for (int i = 0; i <= delivery.twice; ++i) send(line, Line::Push, 0, push, delivery.pushesLate);
}

void answer(Line& line, int id, const Json& reply) {
    send(line, Line::Reply, id, reply.dump(), line.world.the<Delivery>().answersLate);
}

Json balances(const Line& line) {
    if (!line.player || !line.world.the<Delivery>().balances) return {};
    const auto& role = line.player->role();
    const auto& purse = line.player->the<RoomPurse>();
    return {{"role", {{"money", role.money}, {"ug", role.ug}}},
            {"purse", {{"coin", purse.coin}, {"food", purse.food}}},
            {"items", line.player->the<Belongings>().items}};
}

void tellBalances(const Line& line, const Json& before) {
    const auto now = balances(line);
    if (!now.is_object() || !before.is_object()) return;
    if (now.at("role") != before.at("role")) line.player->push("Role@upInfo", now.at("role"));
    if (now.at("purse") != before.at("purse")) line.player->push("Role@output", now.at("purse"));
    for (const auto& stack : now.at("items"))
        if (std::ranges::find(before.at("items"), stack) == before.at("items").end())
            line.player->push("Role@upItem", stack);
}

void postAll(Line& line, const std::string& caught, const std::string& call, const Json& reply) {
    const auto& delivery = line.world.the<Delivery>();
    const bool asTheyCome = !delivery.sparing && !delivery.backwards && !delivery.twice && !delivery.pushesLate;
    if (asTheyCome) return line.sendBytes(caught);
    auto pushes = read(caught);
    if (delivery.sparing) std::erase_if(pushes, [&](const Pushed& push) { return !isNews(push, call, reply); });
    if (delivery.backwards) turnRound(pushes);
    for (const auto& push : pushes) post(line, push.text);
}
}  // namespace practice
