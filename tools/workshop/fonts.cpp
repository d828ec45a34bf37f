#include "sections.h"

namespace {
Job copied(const std::string& file, const std::filesystem::path& font) {
    return {file, font.string(), [font](const auto& to) {
                std::filesystem::copy_file(font, to, std::filesystem::copy_options::overwrite_existing);
            }};
}
}  // namespace

// The fonts come from the system's packages: letters of all four languages, calligraphy for each, and the emoji.
Jobs fonts() {
    const std::string fonts = "/usr/share/fonts/truetype/";
    return {copied("res/fonts/text.ttc", fonts + "wqy/wqy-microhei.ttc"),
            copied("res/fonts/emoji.ttf", fonts + "noto/NotoColorEmoji.ttf"),
            copied("res/fonts/title.ttf", fonts + "arphic/ukai.ttc"),
            copied("res/ja_jp/res/fonts/title.ttf", fonts + "aoyagi-kouzan-t/AoyagiKouzanT.ttf"),
            copied("res/ko_kr/res/fonts/title.ttf", fonts + "unfonts-core/UnGungseo.ttf")};
}
