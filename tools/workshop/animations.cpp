#include "Texts.h"
#include "animations/bake.h"
#include "engine/utf8.h"
#include "sections.h"
#include "svg.h"

namespace fs = std::filesystem;

namespace {
// An animation is a file that the client reads, and a picture beside it.
void addAnimation(Jobs& jobs, const fs::path& rigs, const std::string& folder, const Dress& dress) try {
    const auto& name = dress.at("name");
    const auto path = folder + "/" + dress.at("file");
    const auto versions = readRig(rigs / (dress.at("rig") + ".xml"), dress);
    const Sheet sheet(fs::path(path).filename().string() + ".png", versions);
    auto movements = nlohmann::json::array();
    for (const auto& version : versions)
        for (auto& movement : bake(version, sheet)) movements.push_back(std::move(movement));

    const auto text = nlohmann::json{{"animations", {{name, movements}}}}.dump();
    jobs.push_back({path + ".ExportJson", text, [text](const fs::path& to) { write(to, text); }});
    jobs.push_back({path + ".png", packing + sheet.svg, [svg = sheet.svg](const fs::path& to) { drawSvg(svg, to); }});
} catch (const std::exception& error) {
    throw std::runtime_error(folder + " " + dress.at("name") + ": " + error.what());
}

// A rig shows the letters of its caption one by one, $letter1 first. Where it reads differently, the language has an
// animation of its own.
void addCaptioned(Jobs& jobs, const fs::path& rigs, const std::string& folder, const Dress& dress) {
    const auto& caption = dress.at("caption");
    for (const auto& language : languages) {
        const auto text = translate(language, caption);
        const bool common = language == languages[0];
        if (!common && text == caption) continue;
        auto lettered = dress;
        int number = 0;
        for (const auto letter : utf8::characters(text)) lettered["letter" + std::to_string(++number)] = letter;
        addAnimation(jobs, rigs, common ? folder : "res/" + language + "/" + folder, lettered);
    }
}
}  // namespace

// Each list is named after a folder of the package. It names the animations there, and the values for each one's rig.
Jobs animations(const fs::path& assets) {
    Jobs jobs;
    const auto folder = assets / "animations";
    for (const auto& file : fs::directory_iterator(folder)) {
        if (file.path().extension() != ".xml") continue;
        const auto list = readDressed(file, {});
        for (const auto& entry : list.root()) {
            Dress dress;
            for (const auto& value : entry.attributes()) dress[value.name()] = value.value();
            dress.insert(list.dress.begin(), list.dress.end());
            const auto name = dress.at("name");
            dress.emplace("rig", name);
            dress.emplace("file", name + "/" + name);
            const auto add = dress.contains("caption") ? addCaptioned : addAnimation;
            add(jobs, folder / "rigs", "res/" + file.path().stem().string(), dress);
        }
    }
    return jobs;
}
