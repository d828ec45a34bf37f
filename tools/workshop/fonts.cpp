#include <fstream>

#include "sections.h"

namespace {
Job copied(const std::string& file, const std::filesystem::path& font) {
    return {file, font.string(), [font](const auto& to) {
                std::filesystem::copy_file(font, to, std::filesystem::copy_options::overwrite_existing);
            }};
}

// The first face of a collection is the one that is drawn. Where each begins stands from the 13th byte on.
Job collection(const std::string& file, const std::filesystem::path& font, int face) {
    const auto make = [font, face](const auto& to) {
        auto bytes = textOf(font);
        bytes.replace(12, 4, bytes, size_t(12 + 4 * face), 4);
        std::ofstream(to, std::ios::binary) << bytes;
    };
    return {file, font.string() + " " + std::to_string(face), make};
}
}  // namespace

// The fonts come from the system's packages: letters of all four languages, calligraphy for each, and the emoji.
Jobs fonts() {
    const std::string fonts = "/usr/share/fonts/truetype/";
    constexpr int taiwan = 2;  // has the forms of characters that are usual there, as the captions in pictures
    return {copied("res/fonts/text.ttc", fonts + "wqy/wqy-microhei.ttc"),
            copied("res/fonts/emoji.ttf", fonts + "noto/NotoColorEmoji.ttf"),
            collection("res/fonts/title.ttf", fonts + "arphic/ukai.ttc", taiwan),
            copied("res/ja_jp/res/fonts/brush.ttf", fonts + "aoyagi-kouzan-t/AoyagiKouzanT.ttf"),
            copied("res/ko_kr/res/fonts/brush.ttf", fonts + "unfonts-core/UnGungseo.ttf")};
}
