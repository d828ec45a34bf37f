#include "wrap.h"

#include <algorithm>

#include "Text.h"
#include "letters.h"
#include "utf8.h"

namespace {
bool ideographic(char32_t code) {
    return (code >= 0x2E80 && code < 0xAC00) || (code >= 0xF900 && code < 0xFE00) ||
           (code >= 0xFE30 && code <= 0xFFFC) || (code >= 0x2600 && code < 0x2800) || code >= 0x1F000;
}

bool mayStart(char32_t code) {
    static constexpr std::u32string_view never =
        U",.!?:;)]}%'\"、。，．・：；？！ー」』】》〉）］｝〕…‥ゝゞ々ぁぃぅぇぉっゃゅょァィゥェォッャュョะาๆฯ꧂༻";
    return never.find(code) == never.npos;
}

bool mayEnd(char32_t code) {
    static constexpr std::u32string_view never = U"([{「『【《〈（［｛〔꧁༺$￥₩+-เแโใไ";
    return never.find(code) == never.npos;
}

bool hiragana(char32_t code) { return code >= 0x3041 && code < 0x30A0; }
bool katakana(char32_t code) { return code > 0x30A0 && code < 0x3100; }
bool kanji(char32_t code) { return (code >= 0x3400 && code < 0xA000) || code >= 0x20000; }

// In Japanese, kanji that follow each other are one word; Chinese may break between any two.
bool isJapanese(std::string_view text) {
    while (!text.empty())
        if (const auto code = utf8::code(utf8::take(text)); hiragana(code) || katakana(code)) return true;
    return false;
}

// A polite prefix belongs to the kanji after it, and not to the particle before it.
bool isPrefix(char32_t code) { return code == U'お' || code == U'ご'; }
bool isParticle(char32_t code) {
    return std::u32string_view(U"をのにはがでもとへや").find(code) != std::u32string_view::npos;
}

// A number and its unit of time, also where a text is nothing else: "1分" in a colour of its own. The units are the
// year, month, day, hour, minute and second of both scripts.
bool isTime(char32_t before, char32_t after) {
    if (before == U'分') return after == U'鐘' || after == U'钟';
    return before >= '0' && before <= '9' &&
           std::u32string_view(U"\u5E74\u6708\u65E5\u6642\u65F6\u5206\u79D2").find(after) != std::u32string_view::npos;
}

// Japanese words begin with a kanji or a katakana, mostly, and go on in kana.
bool inWord(char32_t before, char32_t after, char32_t next, bool japanese) {
    if (isTime(before, after)) return true;
    if (isPrefix(after) && isParticle(before) && kanji(next)) return false;
    if (katakana(after)) return katakana(before);
    if (kanji(after)) return japanese && (kanji(before) || isPrefix(before) || (before >= '0' && before <= '9'));
    return hiragana(after) && (hiragana(before) || katakana(before) || kanji(before));
}

bool mayBreak(char32_t before, char32_t after, char32_t next, bool japanese) {
    if (after == ' ' || !mayStart(after) || !mayEnd(before) || inWord(before, after, next, japanese)) return false;
    return before == ' ' || ideographic(before) || ideographic(after);
}

// Two parts of a text that follow each other.
std::string_view join(std::string_view one, std::string_view next) { return {one.data(), one.size() + next.size()}; }

// Joins each letter to those before it for as long as no line may break there.
template <class MayBreak>
std::vector<std::string_view> joined(std::string_view text, MayBreak&& mayBreak) {
    std::vector<std::string_view> all;
    char32_t before = 0;
    while (!text.empty()) {
        const auto letter = takeLetter(text);
        const auto code = codeOf(letter);
        if (all.empty() || mayBreak(before, code, text.empty() ? 0 : codeOf(text)))
            all.push_back(letter);
        else
            all.back() = join(all.back(), letter);
        before = code;
    }
    return all;
}

// Splits a text into words; in Japanese, a word may have several kanji.
std::vector<std::string_view> split(std::string_view text, bool japanese) {
    return joined(
        text, [&](char32_t before, char32_t after, char32_t next) { return mayBreak(before, after, next, japanese); });
}

// Fills the lines of one text.
class Lines {
public:
    Lines(const Column& column, bool japanese) : column(column), japanese(japanese) {}

    void put(std::string_view paragraph) {
        const auto before = all.size();
        begin(paragraph);
        if (column.width <= 0) {
            all.back() = paragraph;
            return;
        }
        for (const auto word : words(paragraph)) put(word, Cut::words);
        if (all.size() == before + 2) breakAtPause(all[before], all.back());
        if (all.size() > before + 1) keepCompany(all[all.size() - 2], all.back());
    }

    std::vector<std::string_view> all;

private:
    // What is wider than a line is split into smaller and smaller parts.
    enum class Cut { words, wordsOfNames, syllables, letters };

    void begin(std::string_view from) {
        all.push_back(from.substr(0, 0));
        used = 0;
    }

    void put(std::string_view part, Cut cut) {
        const float wide = column.measure(part);
        const float solid = part.ends_with(' ') ? column.measure(part.substr(0, part.size() - 1)) : wide;
        if (used > 0 && used + solid > column.width) begin(part);
        if (solid > column.width && cut != Cut::letters) {
            const auto smaller = Cut(int(cut) + 1);
            for (const auto piece : pieces(part, smaller)) put(piece, smaller);
            return;
        }
        all.back() = join(all.back(), part);
        used += wide;
    }

    std::vector<std::string_view> pieces(std::string_view part, Cut cut) const {
        if (cut == Cut::wordsOfNames) return split(part, japanese);
        if (cut == Cut::letters) return lettersOf(part);
        return joined(part,
                      [](char32_t before, char32_t after, char32_t) { return mayStart(after) && mayEnd(before); });
    }

    std::vector<std::string_view> words(std::string_view text) const {
        std::vector<std::string_view> whole;
        for (const auto word : split(text, japanese)) {
            const bool inName = std::ranges::any_of(column.names, [&](std::string_view name) {
                return word.data() > name.data() && word.data() < name.data() + name.size();
            });
            if (inName && !whole.empty())
                whole.back() = join(whole.back(), word);
            else
                whole.push_back(word);
        }
        return whole;
    }

    // A text hardly longer than a line is broken at a punctuation mark, if that makes two lines of similar length.
    void breakAtPause(std::string_view& first, std::string_view& second) const {
        static constexpr std::u32string_view pauses = U"，、。；：！？";
        size_t pause = 0, end = 0;
        for (const auto letter : lettersOf(first)) {
            end += letter.size();
            if (pauses.find(codeOf(letter)) != pauses.npos && end < first.size()) pause = end;
        }
        const auto rest = join(first.substr(pause), second);
        const float wide = column.measure(rest);
        if (wide > column.width || column.measure(first.substr(0, pause)) * 2 < wide) return;
        first = first.substr(0, pause);
        second = rest;
    }

    // The last letter of a word doesn't stand on a line alone.
    void keepCompany(std::string_view& line, std::string_view& last) const {
        constexpr size_t alone = 2;  // with the mark that ends the sentence
        const auto before = words(line);
        if (lettersOf(last).size() > alone || before.size() < 3) return;
        const auto together = join(before.back(), last);
        if (column.measure(together) > column.width) return;
        line.remove_suffix(before.back().size());
        last = together;
    }

    const Column& column;
    const bool japanese;
    float used = 0;
};

std::vector<std::string_view> wrap(std::string_view text, const Column& column, bool japanese) {
    Lines lines(column, japanese);
    for (size_t from = 0; from <= text.size();) {
        const auto end = std::min(text.find('\n', from), text.size());
        lines.put(text.substr(from, end - from));
        from = end + 1;
    }
    return lines.all;
}
}  // namespace

std::vector<std::string_view> Text::pieces(std::string_view text) { return split(text, isJapanese(text)); }

std::vector<std::string_view> wrap(std::string_view text, const Column& column) {
    const bool japanese = column.width > 0 && isJapanese(text);
    auto all = wrap(text, column, japanese);
    if (!japanese || all.size() < 2) return all;
    auto fewer = wrap(text, column, false);  // there may be no room for a line more
    return fewer.size() < all.size() ? fewer : all;
}
