#include <harfbuzz/hb-subset.h>

#include <fstream>

#include "Owned.h"
#include "sections.h"

namespace {
Job copied(const std::string& file, const std::filesystem::path& font) {
    return {file, font.string(), [font](const auto& to) {
                std::filesystem::copy_file(font, to, std::filesystem::copy_options::overwrite_existing);
            }};
}

// All letters of one face, without the instructions for coarse screens: nobody draws by them.
std::string lettersOf(const std::filesystem::path& font, unsigned face) {
    const Owned<hb_blob_t, hb_blob_destroy> file(hb_blob_create_from_file_or_fail(font.c_str()));
    if (!file) throw std::runtime_error("no font " + font.string());
    const Owned<hb_face_t, hb_face_destroy> whole(hb_face_create(file.get(), face));
    const Owned<hb_subset_input_t, hb_subset_input_destroy> wish(hb_subset_input_create_or_fail());
    hb_face_collect_unicodes(whole.get(), hb_subset_input_unicode_set(wish.get()));
    hb_subset_input_set_flags(wish.get(), HB_SUBSET_FLAGS_NO_HINTING);
    const Owned<hb_face_t, hb_face_destroy> part(hb_subset_or_fail(whole.get(), wish.get()));
    if (!part) throw std::runtime_error("no letters in " + font.string());
    const Owned<hb_blob_t, hb_blob_destroy> made(hb_face_reference_blob(part.get()));
    unsigned size = 0;
    const auto* bytes = hb_blob_get_data(made.get(), &size);
    return {bytes, size};
}

Job letters(const std::string& file, const std::filesystem::path& font, unsigned face = 0) {
    return {file, "letters of " + font.string() + " " + std::to_string(face),
            [font, face](const auto& to) { std::ofstream(to, std::ios::binary) << lettersOf(font, face); }};
}
}  // namespace

// The fonts come from the system's packages: letters of all four languages, calligraphy for each, and the emoji.
Jobs fonts() {
    const std::string fonts = "/usr/share/fonts/truetype/";
    constexpr unsigned taiwan = 2;  // has the forms of characters that are usual there, as the captions in pictures
    return {letters("res/fonts/text.ttc", fonts + "wqy/wqy-microhei.ttc"),
            copied("res/fonts/emoji.ttf", fonts + "noto/NotoColorEmoji.ttf"),
            letters("res/fonts/title.ttf", fonts + "arphic/ukai.ttc", taiwan),
            letters("res/ja_jp/res/fonts/brush.ttf", fonts + "aoyagi-kouzan-t/AoyagiKouzanT.ttf"),
            letters("res/ko_kr/res/fonts/brush.ttf", fonts + "unfonts-core/UnGungseo.ttf")};
}
