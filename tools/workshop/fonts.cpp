#include "sections.h"

namespace {
Job copied(const std::string& file, const std::filesystem::path& font) {
    return {file, font.string(), [font](const auto& to) {
                std::filesystem::copy_file(font, to, std::filesystem::copy_options::overwrite_existing);
            }};
}
}  // namespace

// The fonts come from the system's packages: letters of all four languages, and the emoji.
Jobs fonts() {
    return {copied("res/fonts/text.ttc", "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"),
            copied("res/fonts/emoji.ttf", "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf")};
}
