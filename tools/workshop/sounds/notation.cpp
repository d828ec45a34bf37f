#include "notation.h"

#include <cmath>
#include <map>
#include <stdexcept>

namespace {
constexpr double grace = .07, strum = .016;  // seconds
constexpr double tremor = 12;                // strokes a second

class Reader {
public:
    Reader(const std::string& text, const Signature& signature) : text(text), signature(signature) {}

    Line read() {
        while (at < text.size()) sign();
        endBar();
        line.length = place * signature.unit;
        return line;
    }

private:
    void sign() {
        if (take(' ')) return;
        if (take('|'))
            endBar();
        else if (take('!'))
            mark();
        else if (take('('))
            slurred = true;
        else if (take(')'))
            slurred = joined = false;
        else if (take('-'))
            joined = true;
        else if (take('{'))
            while (!take('}')) graces.push_back(pitch());
        else if (take('['))
            chord();
        else if (take('z'))
            rest();
        else
            note();
    }

    void rest() {
        joined = false;
        place += length();
    }

    void note() {
        const double hz = pitch(), units = length();
        if (joined && !line.notes.empty()) {
            auto& before = line.notes.back();
            before.pitches.push_back({hz, place * signature.unit - before.start});
            before.length += units * signature.unit;
        } else {
            add(hz, units, 0);
        }
        joined = slurred;
        trembling = false;
        place += units;
    }

    void chord() {
        std::vector<double> all;
        while (!take(']')) all.push_back(pitch());
        const double units = length(), alone = strength;
        strength /= std::pow(all.size(), .4);  // a hand shares its force among the strings
        for (size_t k = 0; k < all.size(); ++k) add(all[k], units, strum * static_cast<double>(k));
        strength = alone;
        trembling = false;
        place += units;
    }

    void add(double hz, double units, double late) {
        graces.push_back(hz);
        const double weight = signature.bar > 0 && place == bar ? 1.12 : 1;  // the first of a bar leads
        const double time = units * signature.unit, strokes = trembling ? std::max(1.0, std::round(time * tremor)) : 1;
        Note note{{}, place * signature.unit + late, time / strokes, strength * weight, 0};
        for (const double pitch : graces)
            note.pitches.push_back({pitch, grace * static_cast<double>(note.pitches.size())});
        graces.clear();
        for (double stroke = 0; stroke < strokes; ++stroke, note.start += note.length) line.notes.push_back(note);
    }

    double pitch() {
        static const std::map<char, int> semitones = {{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5},
                                                      {'G', 7}, {'A', 9}, {'B', 11}};
        const int accidental = take('^') ? 1 : take('_') ? -1 : take('=') ? 0 : 2;
        const char sign = at < text.size() ? text[at] : ' ', letter = static_cast<char>(std::toupper(sign));
        const auto found = semitones.find(letter);
        if (found == semitones.end()) fail("this is no note");
        ++at;
        int height = found->second + (accidental == 2 ? keyShift(letter) : accidental) + (sign == letter ? 0 : 12);
        while (take(',')) height -= 12;
        while (take('\'')) height += 12;
        return 261.6256 * std::exp2(height / 12.0);
    }

    int keyShift(char letter) const {
        const auto rank = static_cast<int>(std::string("FCGDAEB").find(letter));  // sharps come in this order
        return rank < signature.sharps ? 1 : 6 - rank < -signature.sharps ? -1 : 0;
    }

    double length() {
        const double above = number(1);
        return take('/') ? above / number(2) : above;
    }

    int number(int usual) {
        int value = 0;
        for (; at < text.size() && std::isdigit(text[at]); ++at) value = value * 10 + text[at] - '0';
        return value ? value : usual;
    }

    void mark() {
        static const std::map<std::string, double> marks = {{"pp", .15}, {"p", .25}, {"mp", .4},
                                                            {"mf", .6},  {"f", .8},  {"ff", 1}};
        const auto end = std::min(text.find('!', at), text.size());
        const auto name = text.substr(at, end - at);
        if (const auto mark = marks.find(name); mark != marks.end())
            strength = mark->second;
        else if (name == "///")
            trembling = true;
        else
            fail("this is no mark");
        at = end + 1;
    }

    void endBar() {
        const double full = place - bar;
        if (signature.bar > 0 && full > 0 && std::abs(full - signature.bar) > 1e-6)
            fail("a bar of " + std::to_string(full) + " units ends");
        bar = place;
    }

    bool take(char wanted) {
        const bool there = at < text.size() && text[at] == wanted;
        at += there;
        return there;
    }

    [[noreturn]] void fail(const std::string& what) const {
        throw std::runtime_error(what + " before \"" + text.substr(at) + "\" in \"" + text + "\"");
    }

    const std::string& text;
    const Signature& signature;
    Line line;
    size_t at = 0;
    double place = 0, bar = 0;  // units
    double strength = .6;
    bool slurred = false, joined = false, trembling = false;
    std::vector<double> graces;  // wait for their note
};
}  // namespace

Line lineOf(const std::string& abc, const Signature& signature) { return Reader(abc, signature).read(); }
