#include <fstream>
#include <random>

#include "core/ByteArray2.h"
#include "core/strings.h"
#include "game/connection/FrameReader.h"
#include "game/connection/GameSocket.h"
#include "game/connection/MessageHandler.h"
#include "game/store/records/lords.h"
#include "tests/Player.h"

// Whatever the line brings, the client goes on. A thorough search is run by hand:
//     NONSENSE=1000000 build/NAME/tests --gtest_filter='Nonsense.*'
// The number of an input that ends the client stays in nonsense.run; `NONSENSE_FROM=NUMBER NONSENSE=1` tries it alone
// and leaves it in nonsense.bin. It belongs among the seeds then.
namespace {
std::string message(int32_t opcode, int32_t id, const std::string& text) {
    const auto body = ByteArray2().write(opcode).write(id).writeString<int32_t>(text).getBuf();
    return ByteArray2().writeString<int32_t>(body).getBuf();
}

std::vector<std::string> seeds() {
    return {
        message(1, 1, R"({"r":1,"d":{"uid":100001,"uname":"安","level":3,"money":"12"},"ts":1700000000})"),
        message(1, 1, R"({"r":0,"msg":"今日已達上限"})"),
        message(4, 0, R"({"r":1,"c":"Home@login","d":false})"),
        message(5, 0, "1700000000"),
        message(6, 0, "") + message(2, 0, "") + message(9, 0, ""),
    };
}

int number(const char* name, int otherwise) {
    const auto* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

class Mangler {
public:
    explicit Mangler(unsigned seed) : random(seed) {}
    size_t below(size_t end) { return end ? random() % end : 0; }

    std::string mangle(std::string bytes, const std::vector<std::string>& others) {
        for (auto times = below(5); times > 0; --times) {
            const auto at = below(bytes.size()), length = below(std::min<size_t>(bytes.size() - at, 24) + 1);
            switch (below(6)) {
                case 0:
                    bytes[at] = char(random());
                    break;
                case 1:
                    bytes.erase(at, length);
                    break;
                case 2:
                    bytes.insert(at, bytes.substr(below(bytes.size()), length));
                    break;
                case 3:
                    bytes.replace(at, length, odd[below(std::size(odd))]);
                    break;
                case 4:
                    bytes += others[below(others.size())];
                    break;
                default:
                    bytes[std::min<size_t>(3, at)] = char(random());
            }
            if (bytes.empty()) return bytes;
        }
        return bytes;
    }

    // A push that exists, with data of the right names and the wrong kinds.
    std::string push() { return message(4, 0, Json{{"r", 1}, {"c", any(pushes)}, {"d", data(3)}}.dump()); }

private:
    const std::string& any(const std::vector<std::string>& list) { return list[below(list.size())]; }

    Json data(int depth) {
        auto list = Json::array();
        auto record = Json::object();
        for (auto left = depth ? below(6) : 0; left > 0; --left) {
            list.push_back(data(depth - 1));
            record[any(names)] = data(depth - 1);
        }
        const Json all[] = {record, record, list,  list,      nullptr,    true, 0,   1,
                            10001,  -1,     1e300, INT64_MIN, UINT64_MAX, "",   "7", "a,b;c"};
        return all[below(std::size(all))];
    }

    static inline const auto pushes = split(
        "Map@newRole Map@newCamp Map@upCitys Map@roleCitys Map@expeditions Map@updateTeam Map@delTeam Map@upGeneral "
        "Map@upBGenerals Map@upWare Map@dismissOnCity Map@upPowers Map@detect Map@AllianceDetect Map@outDetect "
        "Map@battleEnd Task@mainTask Task@resetDailyTask Task@speedOfficeTask Friend@friendChallenge AreaAct@finish "
        "Chest@killChestBox Award@turnTreasure WeekendGame@matchOver Role@upInfo Role@output Role@upItem Role@itemUse "
        "Role@refreshVip Role@friend Role@delFriend Role@mail Country@create Country@expel Chat@areaChat Chat@roomChat "
        "Chat@friendChat Chat@system City@government Alliance@applyAlly Alliance@change Achievement@completeStory",
        " ");
    static inline const auto names = split(
        "uid rid cid tarcid taruid id gid itemid taskid camp pos level uname role city general generals reserve "
        "hurtArmy power ware state ets endTs server address sid winner auid duid list owner other text fuser msg",
        " ");
    static inline const std::string odd[] = {
        "null", "[]", "{}",   "\"\"",    "-1", "1e999", "\xff\xff\xff\xff", "9999999999999999999",
        "true", "@",  "\xe5", "[[[[[[[["};
    std::mt19937 random;
};

void receive(const std::string& bytes, Mangler& mangler) {
    FrameReader reader;
    for (size_t at = 0; at < bytes.size();) {
        const auto piece = 1 + mangler.below(bytes.size());
        reader.add(std::string_view(bytes).substr(at, piece));
        at += piece;
        try {
            while (const auto whole = reader.next()) guarded([&] { the<MessageHandler>().onMessageReceived(*whole); });
        } catch (const std::length_error&) {
            return;
        }
    }
}
}  // namespace

TEST(Nonsense, NeverEndsTheClient) {
    const int first = number("NONSENSE_FROM", 0), runs = number("NONSENSE", 2000);
    std::ofstream latest(std::getenv("NONSENSE") ? "nonsense.run" : "/dev/null");
    const auto all = seeds();
    Player player;
    player.logIn();
    player.server().silence();
    onError([](const std::string&, const std::string&) {});  // a handler's errors end that handler alone

    int unused = 200;  // every message id is awaited by a call
    for (int run = first; run < first + runs; ++run) {
        latest.seekp(0);
        latest << run << std::flush;
        for (; unused > 0; --unused)
            the<GameSocket>().send(
                {"Role@getInfo"},
                [&](const Json& role) {
                    ++unused;
                    from<RoleRecord>(role);
                },
                [&] { ++unused; });
        Mangler mangler(run);
        const auto bytes = run % 2 ? mangler.push() : mangler.mangle(all[mangler.below(all.size())], all);
        if (runs == 1) std::ofstream("nonsense.bin", std::ios::binary) << bytes;
        receive(bytes, mangler);
        if (run % 100 == 0) player.frame();
    }

    the<GameSocket>().close2();
    player.frame();
    player.server().silence(false);
    EXPECT_TRUE(player.logIn().ask({"Role@getInfo"}).contains("uid"));
}
