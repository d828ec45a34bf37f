#include "unused.h"

#include <regex>
#include <set>

#include "Texts.h"
#include "sources.h"

namespace fs = std::filesystem;

namespace {
// What sources name pictures by: words, and numbers. Names are also put together while the game runs, so code counts on
// from a number: iconPicture(pictures + kind).
class Names {
public:
    void readAll(const fs::path& folder, const std::set<std::string>& kinds) {
        eachFile(folder, kinds, [this](const fs::path& file) { read(textOf(file)); });
    }

    void read(const std::string& text) {
        static const std::regex word("\\w+");
        for (std::sregex_iterator found(text.begin(), text.end(), word), end; found != end; ++found)
            words.insert(found->str());
    }

    bool have(const std::string& picture) const {
        if (words.contains(picture)) return true;
        const auto digits = picture.find_last_not_of("0123456789") + 1;
        if (digits < picture.size()) return countTo(std::stoi(picture.substr(digits)));
        const auto last = picture.rfind('_');
        return last != picture.npos && words.contains(picture.substr(last + 1)) && have(picture.substr(0, last));
    }

private:
    bool countTo(int number) const {
        constexpr int farthest = 12;
        for (int from = std::max(number - farthest, 0); from <= number; ++from)
            if (words.contains(std::to_string(from))) return true;
        return false;
    }

    std::set<std::string> words;
};

Names allNames(const fs::path& assets, const Jobs& jobs) {
    Names names;
    names.readAll(assets / "../src", {".h", ".cpp"});
    names.readAll(assets / "tables", {".csv"});
    names.readAll(assets / "animations", {".xml"});
    for (const auto& job : jobs)
        if (job.file.ends_with(".csb")) names.read(job.recipe);
    return names;
}

bool isPicture(const std::string& file) { return file.ends_with(".png") || file.ends_with(".jpg"); }

// A pressed button's picture goes with that of the button.
std::string withoutState(const std::string& picture) {
    return std::regex_replace(picture, std::regex("_0?[1-3]$"), "");
}
}  // namespace

bool listUnused(const fs::path& assets, const Jobs& all, std::ostream& to) {
    const auto names = allNames(assets, all);
    bool none = true;
    const auto tell = [&](const std::string& what) { to << what << '\n', none = false; };
    for (const auto& job : all)
        if (const auto picture = fs::path(job.file).stem().string();
            isPicture(job.file) && !names.have(picture) && !names.have(withoutState(picture)))
            tell("nothing shows " + job.file);
    for (const auto& text : idleTranslations(assets)) tell("nobody says " + text);
    return none;
}
