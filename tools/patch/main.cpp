#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "practice/pack.h"

// Packs a folder that holds "res/..." into a patch for the update service, signed with the key in PATCH_SECRET.
int main(int count, char** words) try {
    if (count != 4) {
        std::cerr << "usage: PATCH_SECRET=hexadecimal patch FOLDER VERSION OUT\n";
        return 2;
    }
    Patch patch{std::atoi(words[2]), {}};
    for (const auto& entry : std::filesystem::recursive_directory_iterator(words[1])) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path(), std::ios::binary);
        if (!file) throw std::runtime_error("can't read " + entry.path().string());
        patch.files.push_back({std::filesystem::relative(entry.path(), words[1]).generic_string(),
                               {std::istreambuf_iterator<char>(file), {}}});
    }
    const auto* secret = std::getenv("PATCH_SECRET");
    std::ofstream out(words[3], std::ios::binary);
    out << practice::pack(patch, secret ? secret : "");
    out.close();
    if (!out) throw std::runtime_error(std::string("can't write ") + words[3]);
    std::cout << patch.files.size() << " files\n";
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
