#include "Tune.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <ranges>
#include <sstream>
#include <stdexcept>

#include "Wave.h"
#include "core/strings.h"

namespace {
double fraction(const std::string& text) {
    const auto slash = text.find('/');
    return std::stod(text) / (slash == std::string::npos ? 1 : std::stod(text.substr(slash + 1)));
}

// "D" has two sharps, "Dm" one flat, "Ddor" none.
int sharpsOf(const std::string& key) {
    const auto tonic = static_cast<int>(std::string("FCGDAEB").find(key.at(0))) - 1;
    const auto mode = key.substr(std::min<size_t>(key.size(), key.find_first_not_of("#b", 1)));
    const int shift = key.find('#') == 1 ? 7 : key.find('b') == 1 ? -7 : 0;
    return tonic + shift - (mode == "m" ? 3 : mode == "dor" ? 2 : 0);
}

class Score {
public:
    explicit Score(const std::string& abc) {
        std::istringstream lines(abc);
        for (std::string line; std::getline(lines, line);) {
            line = line.substr(0, line.find_first_of("%\r"));
            if (line.starts_with("[V:"))
                parts[part][line.substr(3, line.find(']') - 3)] += line.substr(line.find(']') + 1);
            else if (line.starts_with("V:"))
                addVoice(line.substr(2));
            else if (line.starts_with("P:") && fields.contains('K'))
                part = line.at(2);
            else if (line.size() > 1 && line[1] == ':')
                fields[line[0]] = line.substr(2);
        }
    }

    Tune play() {
        const double beat = fraction(field('Q')), minute = std::stod(field('Q').substr(field('Q').find('=') + 1));
        const double unit = fraction(field('L'));
        const Signature signature{60 / minute * unit / beat, fraction(field('M')) / unit, sharpsOf(field('K'))};
        for (const char name : field('P')) {
            if (!parts.contains(name)) throw std::runtime_error(std::string("no part ") + name);
            add(parts[name], signature);
        }
        for (auto& [name, voice] : voices) tune.voices.push_back(voice);
        return tune;
    }

private:
    const std::string& field(char name) const {
        const auto found = fields.find(name);
        if (found == fields.end()) throw std::runtime_error(std::string("the score lacks ") + name + ":");
        return found->second;
    }

    void addVoice(const std::string& text) {
        std::istringstream words(text);
        std::string name;
        words >> name;
        auto& voice = voices[name];
        for (std::string word; words >> word;) {
            const auto value = word.substr(word.find('=') + 1);
            if (word.starts_with("name=")) voice.instrument = value;
            if (word.starts_with("level=")) voice.level = std::stod(value);
            if (word.starts_with("side=")) voice.side = std::stod(value);
        }
    }

    void add(const std::map<std::string, std::string>& part, const Signature& signature) {
        std::map<std::string, Line> lines;
        double length = 0;
        for (const auto& [name, abc] : part) {
            if (!voices.contains(name)) throw std::runtime_error("no voice " + name);
            lines[name] = lineOf(abc, signature);
            length = std::max(length, lines[name].length);
        }
        for (const auto& [name, line] : lines) {
            const double rounds = length / line.length;
            if (std::abs(rounds - std::round(rounds)) > 1e-6) throw std::runtime_error("too few bars for " + name);
            for (int round = 0; round < std::round(rounds); ++round)
                for (auto note : line.notes) {
                    note.start += tune.length + round * line.length;
                    voices[name].notes.push_back(std::move(note));
                }
        }
        tune.length += length;
    }

    std::map<char, std::string> fields;
    std::map<char, std::map<std::string, std::string>> parts;  // each part's notes by their voice
    std::map<std::string, Tune::Voice> voices;
    char part = 0;
    Tune tune;
};

// Players aren't machines: no two notes are alike, none is quite on time, and what climbs gets louder.
void humanise(Tune& tune) {
    unsigned seed = 0;
    for (auto& voice : tune.voices)
        for (auto& note : voice.notes) {
            Noise chance(note.seed = ++seed);
            note.start = std::max(0.0, note.start + .006 * chance());
            const double climb = std::log2(note.pitches[0].hz / voice.notes[0].pitches[0].hz);
            note.strength *= (1 + .08 * chance()) * std::exp2(.2 * std::clamp(climb, -1.0, 1.0));
        }
}

// A string that is plucked again stops its last tone.
void shareStrings(Tune& tune) {
    for (auto& voice : tune.voices) {
        std::map<double, double> plucked;  // when each string is next, seen from the end
        for (auto& note : std::views::reverse(voice.notes)) {
            const double hz = note.pitches[0].hz;
            if (plucked.contains(hz) && plucked[hz] > note.start) note.free = plucked[hz] - note.start;
            plucked[hz] = note.start;
        }
    }
}
}  // namespace

Tune effectOf(const std::string& line) {
    Tune tune;
    for (const auto& part : split(line, ";")) {
        std::istringstream words(part);
        std::string instrument, notes;
        std::getline(words >> instrument, notes);
        const auto read = lineOf(notes, {.05});
        const double side = .3 * (1 - static_cast<double>(tune.voices.size() % 3));  // each from a place of its own
        tune.voices.push_back({instrument, 0, tune.voices.empty() ? 0 : side, read.notes});
        tune.length = std::max(tune.length, read.length);
    }
    humanise(tune);
    shareStrings(tune);
    return tune;
}

Tune scoreOf(const std::string& abc) {
    auto tune = Score(abc).play();
    humanise(tune);
    shareStrings(tune);
    return tune;
}
