#include "Orchestra.h"

#include <cmath>
#include <sstream>
#include <stdexcept>

#include "Air.h"
#include "Blown.h"
#include "Plucked.h"
#include "Struck.h"
#include "core/strings.h"
#include "namedLines.h"

namespace {
// What a line says of an instrument. Each word is asked for once, so that a misspelt one is left over.
class Traits {
public:
    explicit Traits(std::istream& words) {
        for (std::string word; words >> word;) values[word.substr(0, word.find('='))] = word.substr(word.find('=') + 1);
    }
    std::string text(const std::string& name) {
        const auto value = values.extract(name);
        if (value.empty()) throw std::runtime_error("it lacks " + name);
        return value.mapped();
    }
    double operator()(const std::string& name) { return std::stod(text(name)); }
    double operator()(const std::string& name, double usual) { return values.contains(name) ? (*this)(name) : usual; }
    void refuseRest() const {
        if (!values.empty()) throw std::runtime_error("it knows no " + values.begin()->first);
    }

private:
    std::map<std::string, std::string> values;
};

// Beaten metal rings at so many pitches that only the lowest are told apart: the others are a `crowd`.
std::vector<Struck::Partial> partialsOf(const std::string& text, double crowd) {
    std::vector<Struck::Partial> partials;
    Noise chance(3);
    for (double one = 0; one < crowd; ++one) {
        const double pitch = 1.6 * std::pow(12, (one + .5 * chance()) / crowd);
        partials.push_back({pitch, 0, 3 / std::sqrt(crowd) * std::pow(pitch, -.3)});
    }
    for (const auto& partial : split(text, ",")) {
        const auto numbers = splitToInt(partial, ':');
        partials.push_back({numbers.at(0), numbers.at(1), numbers.at(2)});
    }
    for (auto& partial : partials)
        if (partial.ring == 0)
            partial.ring = 1.2 * partials[static_cast<size_t>(crowd)].ring / std::sqrt(partial.pitch);
    return partials;
}

Instrument make(const std::string& kind, Traits& its) {
    if (kind == "plucked")
        return Plucked{its("ring"), its("gleam"), its("touch"), its("nail"), its("body"), its("box"), its("press", 0)};
    if (kind == "struck")
        return Struck{its("soft"),
                      its("drop", 0),
                      its("knock"),
                      its("grit"),
                      its("hiss", .07),
                      its("bloom", 0),
                      partialsOf(its.text("partials"), its("crowd", 0))};
    if (kind == "blown")
        return Blown{its("attack"),  its("breath"),  its("vibrato"),  its("slide", .045),
                     its("buzz", 0), its("body", 0), its("box", 200), splitToInt(its.text("overtones"))};
    if (kind == "air") return Air{its("width"), its("peak"), its("grains", 0), its("linger", .33)};
    throw std::runtime_error("no kind " + kind);
}

Instrument instrumentOf(const std::string& line) {
    std::istringstream words(line);
    std::string kind;
    words >> kind;
    Traits traits(words);
    auto instrument = make(kind, traits);
    traits.refuseRest();
    return instrument;
}
}  // namespace

Orchestra orchestraOf(const std::string& instruments) {
    Orchestra orchestra;
    for (const auto& [name, line] : namedLines(instruments)) {
        try {
            orchestra[name] = instrumentOf(line);
        } catch (const std::exception& error) {
            throw std::runtime_error("instrument " + name + ": " + error.what());
        }
    }
    return orchestra;
}
