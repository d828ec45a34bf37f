#include <algorithm>

#include "Texts.h"
#include "core/strings.h"
#include "core/values.h"
#include "pictures/Entry.h"
#include "pictures/Shared.h"
#include "pictures/Template.h"
#include "sections.h"
#include "svg.h"

namespace fs = std::filesystem;

namespace {
// Screens are drawn 750 units high; this suits one of 1,080 lines. Soft pictures and very large ones need less.
constexpr double usualSharpness = 1.44;

class Gallery {
public:
    explicit Gallery(const fs::path& assets) : tables(assets / "tables"), shared(assets / "pictures/shared.svg") {
        for (const auto& file : fs::directory_iterator(assets / "pictures/templates"))
            templates.emplace(file.path().stem(), file);
    }

    void add(const Entry& entry) {
        const auto look = templates.find(entry.look);
        if (look == templates.end()) throw std::runtime_error("no template " + entry.look);
        for (const auto& member : membersOf(entry, tables)) {
            const fs::path path = filled(entry.path, member);
            if (path.extension() != ".png" && path.extension() != ".jpg")
                throw std::runtime_error("neither a .png nor a .jpg: " + path.string());
            for (const auto& [ending, state] : entry.states) {
                const auto name = path.parent_path() / (path.stem().string() + ending + path.extension().string());
                if (claim(name, entry)) draw(name, look->second, valuesOf(entry, member, state, look->second));
            }
        }
    }

    Jobs jobs;

private:
    // A family leaves out what a single picture draws; its members may share pictures.
    bool claim(const std::string& name, const Entry& entry) {
        const auto [before, isNew] = drawnBy.emplace(name, &entry);
        const auto& other = *before->second;
        if (!isNew && &other != &entry && (entry.family.empty() || !other.family.empty()))
            throw std::runtime_error(name + " is drawn at " + other.place + " too");
        return isNew;
    }

    static Values valuesOf(const Entry& entry, const Values& member, const std::string& state, const Template& look) {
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

    // One for all languages, and one more for each in which the caption reads differently.
    void draw(const std::string& name, const Template& look, Values values) {
        addJob("res/" + name, look, values);
        if (!look.takes("caption")) return;
        const auto caption = values["caption"];
        for (const auto& language : languages) {
            values["caption"] = translate(language, caption);
            if (values["caption"] != caption) addJob("res/" + language + "/res/" + name, look, values);
        }
    }

    void addJob(const std::string& file, const Template& look, const Values& values) {
        const auto drawing = look.drawn(values);
        auto svg = "<svg xmlns='http://www.w3.org/2000/svg' width='" + values.at("w") + "' height='" + values.at("h") +
                   "'>" + shared.usedBy(drawing) + drawing + "</svg>";
        const auto sharpness = look.takes("sharpness") ? tonum(values.at("sharpness")) : usualSharpness;
        auto recipe = packing + textForm(sharpness) + svg;
        jobs.push_back({file, std::move(recipe),
                        [svg = std::move(svg), sharpness](const fs::path& to) { drawSvg(svg, to, sharpness); }});
    }

    fs::path tables;
    Shared shared;
    std::map<std::string, Template> templates;
    std::map<std::string, const Entry*> drawnBy;
};
}  // namespace

Jobs pictures(const fs::path& assets) {
    auto entries = readEntries(assets / "pictures");
    std::ranges::stable_partition(entries, [](const Entry& entry) { return entry.family.empty(); });

    Gallery gallery(assets);
    for (const auto& entry : entries) try {
            gallery.add(entry);
        } catch (const std::exception& error) {
            throw std::runtime_error(entry.place + ": " + error.what());
        }
    return std::move(gallery.jobs);
}
