#include <harfbuzz/hb-subset.h>

#include "Owned.h"
#include "sections.h"

namespace {
Job copied(const std::string& file, const std::filesystem::path& font) {
    return {file, font.string(), [font](const auto& to) {
                std::filesystem::copy_file(font, to, std::filesystem::copy_options::overwrite_existing);
            }};
}

Owned<hb_face_t, hb_face_destroy> faceOf(const std::filesystem::path& font, unsigned face) {
    const Owned<hb_blob_t, hb_blob_destroy> file(hb_blob_create_from_file_or_fail(font.c_str()));
    if (!file) throw std::runtime_error("no font " + font.string());
    return Owned<hb_face_t, hb_face_destroy>(hb_face_create(file.get(), face));
}

// What only the other font has.
Letters missingIn(const std::filesystem::path& font, const std::filesystem::path& other, unsigned face) {
    const Owned<hb_set_t, hb_set_destroy> known(hb_set_create()), all(hb_set_create());
    hb_face_collect_unicodes(faceOf(font, 0).get(), known.get());
    hb_face_collect_unicodes(faceOf(other, face).get(), all.get());
    hb_set_subtract(all.get(), known.get());
    Letters missing;
    for (hb_codepoint_t letter = HB_SET_VALUE_INVALID; hb_set_next(all.get(), &letter);) missing.insert(letter);
    return missing;
}

// The letters of one face, all if none are named, without the instructions for coarse screens: nobody draws by them.
std::string lettersOf(const std::filesystem::path& font, unsigned face, const Letters& wanted) {
    const auto whole = faceOf(font, face);
    const Owned<hb_subset_input_t, hb_subset_input_destroy> wish(hb_subset_input_create_or_fail());
    auto* chosen = hb_subset_input_unicode_set(wish.get());
    for (const auto letter : wanted) hb_set_add(chosen, letter);
    if (wanted.empty()) hb_face_collect_unicodes(whole.get(), chosen);
    hb_subset_input_set_flags(wish.get(), HB_SUBSET_FLAGS_NO_HINTING);
    const Owned<hb_face_t, hb_face_destroy> part(hb_subset_or_fail(whole.get(), wish.get()));
    if (!part) throw std::runtime_error("no letters in " + font.string());
    const Owned<hb_blob_t, hb_blob_destroy> made(hb_face_reference_blob(part.get()));
    unsigned size = 0;
    const auto* bytes = hb_blob_get_data(made.get(), &size);
    return {bytes, size};
}

Job letters(const std::string& file, const std::filesystem::path& font, const Letters& wanted, unsigned face = 0) {
    std::string recipe = "letters of " + font.string() + " " + std::to_string(face);
    for (const auto letter : wanted) recipe += " " + std::to_string(uint32_t(letter));
    return {file, recipe, [=](const auto& to) { write(to, lettersOf(font, face, wanted)); }};
}
}  // namespace

// The fonts come from the system's packages: letters of all four languages, calligraphy for each, and the emoji.
// Players type what they like; calligraphy is for the game's own words, and for letters that the others lack.
Jobs fonts(const Letters& ofTheGame) {
    const std::string fonts = "/usr/share/fonts/truetype/";
    constexpr unsigned taiwan = 2;  // has the forms of characters that are usual there, as the captions in pictures
    const auto plain = fonts + "wqy/wqy-microhei.ttc", titles = fonts + "arphic/ukai.ttc";
    auto ofTitles = missingIn(plain, titles, taiwan);
    ofTitles.insert(ofTheGame.begin(), ofTheGame.end());
    return {letters("res/fonts/text.ttc", plain, {}), copied("res/fonts/emoji.ttf", fonts + "noto/NotoColorEmoji.ttf"),
            letters("res/fonts/title.ttf", titles, ofTitles, taiwan),
            letters("res/ja_jp/res/fonts/further.ttf", fonts + "aoyagi-kouzan-t/AoyagiKouzanT.ttf", ofTheGame),
            letters("res/ko_kr/res/fonts/brush.ttf", fonts + "unfonts-core/UnGungseo.ttf", ofTheGame)};
}
