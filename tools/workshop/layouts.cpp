#include <set>

#include "Texts.h"
#include "layouts/Expansion.h"
#include "sections.h"

namespace fs = std::filesystem;

namespace {
Job written(const std::string& file, const std::string& text) {
    return {file, text, [text](const fs::path& to) { write(to, text); }};
}
}  // namespace

// A language has a file of its own only where it differs from the common one.
Jobs layouts(const fs::path& assets, const Jobs& others) {
    std::set<std::string> made;
    for (const auto& job : others) made.insert(job.file);
    const auto exists = [&](const std::string& file) {
        return made.contains("res/" + (file.find('/') != file.npos ? file : "sheet/" + file));
    };

    Jobs jobs;
    std::map<std::string, std::string> common;
    for (const auto& language : languages) {
        Expansion expansion(assets / "layouts/pieces", language, exists);
        std::set<std::string> names;
        for (const auto& source : fs::recursive_directory_iterator(assets / "layouts")) {
            if (source.path().extension() != ".xml" || source.path().parent_path().filename() == "pieces") continue;
            const auto name = source.path().stem().string();
            if (!names.insert(name).second) throw std::runtime_error("a second layout " + source.path().string());
            const auto widgets = expansion.of(source.path());
            if (const auto first = common.emplace(name, widgets); !first.second && first.first->second == widgets)
                continue;
            const auto folder = language == languages[0] ? "res/" : "res/" + language + "/res/";
            jobs.push_back(written(folder + "resources/layout/" + name + ".csb", widgets));
        }
    }
    return jobs;
}
