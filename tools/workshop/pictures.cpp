#include <SDL_image.h>

#include <algorithm>
#include <memory>

#include "Texts.h"
#include "core/strings.h"
#include "core/values.h"
#include "pictures/Entry.h"
#include "pictures/Template.h"
#include "sections.h"
#include "svg.h"

namespace fs = std::filesystem;

namespace {
using Look = std::shared_ptr<const Template>;

std::map<std::string, Look> readTemplates(const fs::path& folder) {
    std::map<std::string, Look> looks;
    for (const auto& file : fs::directory_iterator(folder))
        if (file.path().stem() != "shared") looks[file.path().stem()] = std::make_shared<Template>(file);
    return looks;
}

// All that the template needs to know to draw one member of the entry's family.
Values valuesOf(const Entry& entry, const Values& member, const std::string& state, const Template& look) {
    Values values;
    if (!state.empty()) values["state"] = state;
    for (const auto& [name, value] : entry.values)
        values[name != "text" ? name : look.takes("caption") ? "caption" : "motif"] = filled(value, member);
    look.complete(values);
    const auto size = split(entry.size, "x");
    if (size.size() != 2 || tonum(size[0]) < 1 || tonum(size[1]) < 1)
        throw std::runtime_error("no size: " + entry.size);
    values["w"] = size[0];
    values["h"] = size[1];
    return values;
}

void saveJpeg(const fs::path& png, const fs::path& to) {
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture(IMG_Load(png.c_str()), SDL_FreeSurface);
    if (!picture || IMG_SaveJPG(picture.get(), to.c_str(), 88) != 0) throw std::runtime_error(IMG_GetError());
}

Job drawing(const std::string& file, const Look& look, const Values& values) {
    return {file, look->recipe(values), [look, values](const fs::path& to) {
                if (to.extension() == ".png") return drawSvg(look->svg(values), to);
                const fs::path png = to.string() + ".png";
                drawSvg(look->svg(values), png);
                saveJpeg(png, to);
                fs::remove(png);
            }};
}

// One for all languages, and one more for each in which the caption reads differently.
void draw(Jobs& jobs, const std::string& path, const Look& look, Values values) {
    jobs.push_back(drawing("res/" + path, look, values));
    if (!look->takes("caption")) return;
    const auto caption = values["caption"];
    for (const auto& language : languages) {
        values["caption"] = translate(language, caption);
        if (values["caption"] != caption) jobs.push_back(drawing("res/" + language + "/res/" + path, look, values));
    }
}
}  // namespace

Jobs pictures(const fs::path& assets) {
    const auto looks = readTemplates(assets / "pictures/templates");
    auto entries = readEntries(assets / "pictures");
    // Single pictures first: they stand in for a family's member of the same name.
    std::ranges::stable_partition(entries, [](const Entry& entry) { return entry.family.empty(); });

    Jobs jobs;
    std::map<std::string, const Entry*> drawnBy;
    for (const auto& entry : entries) try {
            const auto look = looks.find(entry.look);
            if (look == looks.end()) throw std::runtime_error("no template " + entry.look);
            for (const auto& member : membersOf(entry, assets / "tables")) {
                const fs::path path = filled(entry.path, member);
                for (const auto& [ending, state] : entry.states) {
                    const auto name = path.parent_path() / (path.stem().string() + ending + path.extension().string());
                    const auto [before, isNew] = drawnBy.emplace(name, &entry);
                    if (isNew) {
                        draw(jobs, name, look->second, valuesOf(entry, member, state, *look->second));
                    } else if (entry.family.empty() || (before->second != &entry && !before->second->family.empty())) {
                        throw std::runtime_error(name.string() + " is drawn at " + before->second->place + " too");
                    }
                }
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(entry.place + ": " + error.what());
        }
    return jobs;
}
