#include <harfbuzz/hb-subset.h>

#include <algorithm>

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

Letters lettersIn(const std::filesystem::path& font, unsigned face) {
    const Owned<hb_set_t, hb_set_destroy> known(hb_set_create());
    hb_face_collect_unicodes(faceOf(font, face).get(), known.get());
    Letters all;
    for (hb_codepoint_t letter = HB_SET_VALUE_INVALID; hb_set_next(known.get(), &letter);) all.insert(letter);
    return all;
}

// The letters of one face, all if none are named, without hinting instructions, which aren't used.
std::string lettersOf(const std::filesystem::path& font, unsigned face, const Letters& wanted) {
    const auto whole = faceOf(font, face);
    const Owned<hb_subset_input_t, hb_subset_input_destroy> wish(hb_subset_input_create_or_fail());
    auto* chosen = hb_subset_input_unicode_set(wish.get());
    for (const auto letter : wanted) hb_set_add(chosen, letter);
    if (wanted.empty()) hb_face_collect_unicodes(whole.get(), chosen);
    // A missing letter is drawn as a box.
    hb_subset_input_set_flags(wish.get(), HB_SUBSET_FLAGS_NO_HINTING | HB_SUBSET_FLAGS_NOTDEF_OUTLINE);
    const Owned<hb_face_t, hb_face_destroy> part(hb_subset_or_fail(whole.get(), wish.get()));
    if (!part) throw std::runtime_error("no letters in " + font.string());
    const Owned<hb_blob_t, hb_blob_destroy> made(hb_face_reference_blob(part.get()));
    unsigned size = 0;
    const auto* bytes = hb_blob_get_data(made.get(), &size);
    return {bytes, size};
}

Job letters(const std::string& file, const std::filesystem::path& font, const Letters& wanted, unsigned face = 0) {
    std::string recipe = "letters, and a box, of " + font.string() + " " + std::to_string(face);
    for (const auto letter : wanted) recipe += " " + std::to_string(uint32_t(letter));
    return {file, recipe, [=](const auto& to) { write(to, lettersOf(font, face, wanted)); }};
}
}  // namespace

// The fonts come from the system's packages: letters of all four languages, calligraphy for each, and the emoji. The
// calligraphy only has the letters of the game's own texts. As players type anything, each other font adds what the
// ones before it lack.
Jobs fonts(const Letters& ofTheGame) {
    const std::string fonts = "/usr/share/fonts/truetype/", noto = fonts + "noto/Noto";
    constexpr unsigned taiwan = 2;  // has the forms of characters that are usual there, as the captions in pictures
    const auto plain = fonts + "wqy/wqy-microhei.ttc", titles = fonts + "arphic/ukai.ttc";
    const auto latin = noto + "Sans-Regular.ttf", emoji = noto + "ColorEmoji.ttf";
    Jobs jobs{letters("res/fonts/text.ttc", plain, {}), copied("res/fonts/emoji.ttf", emoji),
              letters("res/fonts/latin.ttf", latin, {}),  // with the usual ones, which take accents too
              letters("res/ja_jp/res/fonts/further.ttf", fonts + "aoyagi-kouzan-t/AoyagiKouzanT.ttf", ofTheGame),
              letters("res/ko_kr/res/fonts/brush.ttf", fonts + "unfonts-core/UnGungseo.ttf", ofTheGame)};

    using Blocks = std::vector<std::pair<char32_t, char32_t>>;
    const Blocks all{{0, 0x10FFFF}};
    Letters known;
    const auto lacking = [&](const std::string& font, const Blocks& blocks, unsigned face = 0) {
        auto more = lettersIn(font, face);
        std::erase_if(more, [&](char32_t letter) {
            const auto isIn = [&](const auto& block) { return letter >= block.first && letter <= block.second; };
            return known.contains(letter) || std::ranges::none_of(blocks, isIn);
        });
        known.insert(more.begin(), more.end());
        return more;
    };
    const auto add = [&](const char* file, const std::string& font, const Blocks& blocks) {
        jobs.push_back(letters("res/fonts/" + std::string(file), font, lacking(font, blocks)));
    };
    for (const auto& font : {plain, latin}) lacking(font, all);
    add("rare.ttf", fonts + "droid/DroidSansFallbackFull.ttf", {{0x3400, 0x4DBF}});
    auto ofTitles = lacking(titles, all, taiwan);
    ofTitles.insert(ofTheGame.begin(), ofTheGame.end());
    jobs.push_back(letters("res/fonts/title.ttf", titles, ofTitles, taiwan));
    lacking(emoji, all);
    add("rarer.ttf", fonts + "hanazono/HanaMinA.ttf", {{0x20000, 0x2F7FF}});
    add("thai.ttf", noto + "SansThai-Regular.ttf", {{0xE00, 0xE7F}});
    add("math.ttf", noto + "SansMath-Regular.ttf", {{0x1D400, 0x1D7FF}});  // bold and gothic letters
    add("symbols.ttf", fonts + "ancient-scripts/Symbola_hint.ttf", {{0x2000, 0x2BFF}, {0x1F100, 0x1F2FF}});
    add("brackets.ttf", noto + "SerifTibetan-Regular.ttf", {{0xF12, 0xF12}, {0xF3A, 0xF3D}});  // frame names
    add("flourish.ttf", noto + "SansJavanese-Regular.ttf", {{0xA9C1, 0xA9C2}});                // and so do these
    return jobs;
}
