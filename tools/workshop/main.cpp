#include <iostream>
#include <set>

#include "Texts.h"
#include "sections.h"
#include "sources.h"
#include "unused.h"

// The font library keeps its list of fonts to the end.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }

// Builds the package that the client reads from the sources that designers edit.
int main(int count, char** words) try {
    if (count != 3) {
        std::cerr << "usage: workshop ASSETS PACKAGE\n       workshop ASSETS --untranslated|--unused\n";
        return 2;
    }
    const std::filesystem::path assets = words[1];
    readCatalogues(assets);
    Jobs all;
    const auto add = [&](Jobs some) { std::move(some.begin(), some.end(), std::back_inserter(all)); };
    add(sounds(assets));  // music takes longest: it starts first
    add(pictures(assets));
    add(animations(assets));
    add(tables(assets));
    add(layouts(assets, all));
    if (words[2] == std::string("--unused")) return listUnused(assets, all, std::cout) ? 0 : 1;
    add(texts(assets));
    add(fonts(lettersSoFar()));
    std::set<std::string> made;
    for (const auto& job : all) made.insert(job.file);
    checkFilesOfCode(assets / "../src", made);
    if (words[2] == std::string("--untranslated")) return listUntranslated(std::cout), 0;
    return carryOut(all, words[2]) ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
