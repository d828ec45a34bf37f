#include <filesystem>
#include <fstream>
#include <random>

#include "core/ByteArray2.h"
#include "engine/Files.h"
#include "game/network/FrameReader.h"
#include "game/network/GameSocket.h"
#include "game/network/MessageHandler.h"
#include "tests/Player.h"

// Whatever the line brings, the client goes on. A thorough search is run by hand:
//     NONSENSE=1000000 build/NAME/tests --gtest_filter='Nonsense.*'
// An input that ends the client stays in nonsense.bin; the folder beside this file keeps those that once did.
namespace {
const std::filesystem::path kept = "tests/game/network/nonsense";

std::string message(int32_t opcode, int32_t id, const std::string& text) {
    const auto body = ByteArray2().write(opcode).write(id).writeString<int32_t>(text).getBuf();
    return ByteArray2().writeString<int32_t>(body).getBuf();
}

std::vector<std::string> seeds() {
    std::vector<std::string> all = {
        message(1, 1, R"({"r":1,"d":{"uid":100001,"uname":"安","level":3,"money":"12"},"ts":1700000000})"),
        message(1, 1, R"({"r":0,"msg":"今日已達上限"})"),
        message(4, 0, R"({"r":1,"c":"Home@login","d":false})"),
        message(5, 0, "1700000000"),
        message(6, 0, "") + message(2, 0, "") + message(9, 0, ""),
    };
    for (const auto* push : {"Role@upInfo", "Map@newRole", "Map@upCity", "Map@expedition", "Map@upGeneral",
                             "Chat@roomChat", "Friend@friendChallenge", "Task@mainTask", "City@government"})
        all.push_back(
            message(4, 0, Json{{"r", 1}, {"c", push}, {"d", {{"uid", 1}, {"cid", 10001}, {"rid", 0}}}}.dump()));
    for (const auto& file : std::filesystem::directory_iterator(kept))
        all.push_back(Files::read(absolute(file.path())).value());
    return all;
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

private:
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
    const auto* wanted = std::getenv("NONSENSE");
    const int runs = wanted ? std::atoi(wanted) : 2000;
    const auto all = seeds();
    Player player;
    player.logIn();
    player.server().silence();
    onError([](const std::string&, const std::string&) {});  // a handler's errors end that handler alone

    int unused = 200;  // every message id is awaited by a call
    for (int run = 0; run < runs; ++run) {
        for (; unused > 0; --unused)
            the<GameSocket>().send(
                {"Role@getInfo"},
                [&](const Json& role) {
                    ++unused;
                    from<RoleRecord>(role);
                },
                [&] { ++unused; });
        Mangler mangler(run);
        const auto bytes = mangler.mangle(all[mangler.below(all.size())], all);
        if (wanted) std::ofstream("nonsense.bin", std::ios::binary) << bytes;
        receive(bytes, mangler);
        if (run % 100 == 0) player.frame();
    }

    the<GameSocket>().close2();
    player.frame();
    player.server().silence(false);
    EXPECT_TRUE(player.logIn().ask({"Role@getInfo"}).contains("uid"));
}
