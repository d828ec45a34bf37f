#include "Orchestra.h"

#include <sstream>
#include <stdexcept>

#include "Air.h"
#include "Blown.h"
#include "Plucked.h"
#include "Struck.h"
#include "core/strings.h"

namespace {
// What a line says of an instrument. Each word must be asked for once, so that a misspelt one is found.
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
    void refuseRest() const {
        if (!values.empty()) throw std::runtime_error("it knows no " + values.begin()->first);
    }

private:
    std::map<std::string, std::string> values;
};

std::vector<Struck::Partial> partialsOf(const std::string& text) {
    std::vector<Struck::Partial> partials;
    for (const auto& partial : split(text, ",")) {
        const auto numbers = splitToInt(partial, ':');
        partials.push_back({numbers.at(0), numbers.at(1), numbers.at(2)});
    }
    return partials;
}

const std::map<std::string, std::function<Instrument(Traits&)>> kinds = {
    {"plucked",
     [](Traits& its) {
         return Plucked{its("ring"), its("gleam"), its("touch"), its("nail"), its("body")};
     }},
    {"struck",
     [](Traits& its) {
         return Struck{its("soft"), its("drop"), its("knock"),
                       its("grit"), its("hiss"), partialsOf(its.text("partials"))};
     }},
    {"blown",
     [](Traits& its) {
         return Blown{its("attack"), its("breath"), its("vibrato"), splitToInt(its.text("overtones"))};
     }},
    {"air",
     [](Traits& its) {
         return Air{its("width"), its("peak"), its("grains")};
     }},
};

Instrument instrumentOf(std::istream& words) {
    std::string kind;
    words >> kind;
    if (!kinds.contains(kind)) throw std::runtime_error("no kind " + kind);
    Traits traits(words);
    auto instrument = kinds.at(kind)(traits);
    traits.refuseRest();
    return instrument;
}
}  // namespace

Orchestra orchestraOf(const std::string& instruments) {
    Orchestra orchestra;
    std::istringstream lines(instruments);
    for (std::string line, name; std::getline(lines, line);) {
        std::istringstream words(line);
        if (!(words >> name) || name[0] == '#') continue;
        try {
            orchestra[name] = instrumentOf(words);
        } catch (const std::exception& error) {
            throw std::runtime_error("instrument " + name + ": " + error.what());
        }
    }
    return orchestra;
}
