#include "words.h"

#include <algorithm>
#include <map>

#include "engine/Files.h"
#include "tables/Connection.h"

namespace practice {
namespace {
using Lines = std::vector<std::string>;

// As the table names them, in the order of `Topic` and of `Character`.
constexpr const char* topics[] = {
    "idle",   "strong",  "weak",     "lobby",       "country",   "newcomer",    "conquered",  "lost",
    "held",   "fallen",  "allied",   "coming",      "challenge", "robbed",      "homeless",   "repelled",
    "grudge", "trophy",  "beaten",   "resigned",    "avenged",   "forsaken",    "refused",    "greeting",
    "praise", "to_pact", "to_fight", "to_greeting", "to_thanks", "to_question", "to_anything"};
constexpr const char* characters[] = {"fierce", "gambler", "refined", "careful"};

// The lines on a topic: those of one character, or the common ones.
const Lines& linesOn(Topic topic, const std::string& character = "") {
    static const auto all = [] {
        std::map<std::pair<std::string, std::string>, Lines> read;
        const Connection file(Files::shipped() + "res/db/k47.db");
        for (const auto& row : file.query("select occasion, character, line from cfg_rival_line"))
            read[{row["occasion"], row["character"]}].push_back(row["line"]);
        return read;
    }();
    static const Lines none;
    const auto found = all.find({topics[size_t(topic)], character});
    return found == all.end() ? none : found->second;
}

// A message with one of the words gets such an answer.
struct Answer {
    std::vector<const char*> words;
    Topic topic;
};
const Answer answers[] = {
    {{"結盟", "同盟", "联盟", "盟友", "동맹", "ally", "alliance"}, Topic::toPact},
    {{"打", "攻", "滅", "戰", "战", "攻め", "倒す", "공격", "싸", "attack", "fight"}, Topic::toFight},
    {{"你好", "大家好", "早", "哈囉", "嗨", "こんにちは", "おはよう", "よろしく", "안녕", "hello", "hi"},
     Topic::toGreeting},
    {{"謝", "谢", "感謝", "ありがとう", "감사", "고마", "thank"}, Topic::toThanks},
    {{"?", "？", "嗎", "吗", "呢"}, Topic::toQuestion},
    {{""}, Topic::toAnything},
};

std::string leastHeard(const Lines& lines, Dice& dice, const Said& before) {
    const auto newest = before.messages.rbegin(), end = before.messages.rend();
    std::map<std::ptrdiff_t, Lines> byAge;  // how many messages ago; what was never said is the oldest
    for (const auto& line : lines) byAge[std::ranges::find(newest, end, line, &Saying::msg) - newest].push_back(line);
    return byAge.empty() ? "" : dice.any(byAge.rbegin()->second);
}
}  // namespace

std::string wordsOn(Topic topic, Dice& dice, const Said& before) { return leastHeard(linesOn(topic), dice, before); }

// His own lines come before the common ones.
std::string newWordsOn(Topic topic, Character speaker, Dice& dice, const std::vector<std::string>& before) {
    for (auto lines : {linesOn(topic, characters[size_t(speaker)]), linesOn(topic)}) {
        std::erase_if(lines, [&before](const auto& line) { return std::ranges::count(before, line) > 0; });
        if (!lines.empty()) return dice.any(lines);
    }
    return {};
}

std::string answerTo(const std::string& words, Dice& dice, const Said& before) {
    for (const auto& [heard, topic] : answers)
        for (const auto* word : heard)
            if (words.find(word) != words.npos) return wordsOn(topic, dice, before);
    return {};
}
}  // namespace practice
