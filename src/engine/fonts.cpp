#include "fonts.h"

#include <algorithm>
#include <boost/interprocess/file_mapping.hpp>
#include <boost/interprocess/mapped_region.hpp>
#include <map>
#include <memory>
#include <stdexcept>
#include <tuple>

#include "Files.h"
#include "letters.h"
#include "utf8.h"

namespace {
// Some languages have a title font of their own, others one for characters that the usual title font lacks. If no title
// font has a character, the text font draws it.
const std::string brush = "fonts/brush.ttf", titles = "fonts/title.ttf", further = "fonts/further.ttf";
const std::string plain = "fonts/text.ttc", emojis = "fonts/emoji.ttf";

// For characters that only players write.
const std::string foreign[] = {"fonts/latin.ttf", "fonts/thai.ttf",    "fonts/math.ttf",     "fonts/rare.ttf",
                               "fonts/rarer.ttf", "fonts/symbols.ttf", "fonts/flourish.ttf", "fonts/brackets.ttf"};

// Font files are mapped into memory: reading from the disk would take several reads for each new letter.
std::map<std::string, boost::interprocess::mapped_region> files;

SDL_RWops* fileOf(const std::string& name) {
    using namespace boost::interprocess;
    const auto path = Files::find(name);
    if (path.empty()) throw std::runtime_error("no font " + name);
    auto& file = files[path];
    if (!file.get_size()) file = mapped_region(file_mapping(path.c_str(), read_only), read_only);
    return SDL_RWFromConstMem(file.get_address(), int(file.get_size()));
}

using Font = std::unique_ptr<TTF_Font, void (*)(TTF_Font*)>;
std::map<std::tuple<std::string, int, int>, Font> fonts;  // by name, size and outline, both in pixels

TTF_Font* font(const std::string& name, int pixels, int outline = 0) {
    const auto known = fonts.find({name, pixels, outline});
    if (known != fonts.end()) return known->second.get();
    if (!TTF_WasInit()) TTF_Init();
    auto* made = TTF_OpenFontRW(fileOf(name), true, pixels);
    if (!made) throw std::runtime_error(name + " is no font: " + TTF_GetError());
    TTF_SetFontOutline(made, std::max(0, outline));
    TTF_SetFontHinting(made, TTF_HINTING_LIGHT);
    fonts.emplace(std::tuple{name, pixels, outline}, Font(made, TTF_CloseFont));
    return made;
}
TTF_Font* emoji() { return font(emojis, emojiPixels, -1); }

const std::string& usualName(Hand hand) {
    return hand.face == Face::text ? plain : Files::find(brush).empty() ? titles : brush;
}

// How much of a letter a font has; some have characters that are blank.
enum class Has { nothing, blank, letter, marksToo };

Has has(const std::string& name, std::string_view letter, Hand hand) {
    if (Files::find(name).empty()) return Has::nothing;
    auto* in = name == emojis ? emoji() : font(name, hand.pixels);
    const auto code = utf8::code(utf8::take(letter));
    if (!TTF_GlyphIsProvided32(in, code)) return Has::nothing;
    int left = 0, right = 0;
    if (name != emojis &&
        (TTF_GlyphMetrics32(in, code, &left, &right, nullptr, nullptr, nullptr) != 0 || left >= right))
        return Has::blank;
    while (!letter.empty()) {
        const auto mark = utf8::code(utf8::take(letter));
        const bool choosesForm = mark >= 0xFE00 && mark <= 0xFE0F;
        if (!choosesForm && !TTF_GlyphIsProvided32(in, mark)) return Has::letter;
    }
    return Has::marksToo;
}

// The first font that has most of the letter. If none has it, the usual font draws a box.
const std::string& nameFor(std::string_view letter, Hand hand) {
    const auto* best = &usualName(hand);
    if (letter == " ") return *best;
    auto most = Has::nothing;
    const auto isWhole = [&](const std::string& name) {
        if (const auto found = has(name, letter, hand); found > most) {
            most = found;
            best = &name;
        }
        return most == Has::marksToo;
    };
    for (const auto* name : {&usualName(hand), &titles, &further, &plain, &emojis})
        if (isWhole(*name)) return *best;
    for (const auto& name : foreign)
        if (isWhole(name)) break;
    return *best;
}

bool isBrush(const std::string& name) { return name == brush || name == titles || name == further; }

bool isLetter(char32_t code) {
    return (code > 0xFF && code < 0x2000) || (code > 0x3040 && code < 0xD7A4) || (code >= 0x1D400 && code < 0x1D800) ||
           code >= 0x20000;
}

// The calligraphy fonts only cover the game's own texts. A name with any other letter is drawn whole in the text font.
Hand handThatKnows(std::string_view line, Hand hand) {
    while (hand.face == Face::title && !line.empty())
        if (const auto letter = takeLetter(line); isLetter(codeOf(letter)) && !isBrush(nameFor(letter, hand)))
            hand.face = Face::text;
    return hand;
}
}  // namespace

std::vector<Stretch> stretchesOf(std::string_view line, Hand hand) {
    std::vector<Stretch> all;
    hand = handThatKnows(line, hand);
    while (!line.empty()) {
        auto letter = takeLetter(line);
        if (codeOf(letter) < ' ') letter = " ";  // such as a tab
        const auto& name = nameFor(letter, hand);
        if (all.empty() || all.back().font != name) all.push_back({"", name, name == emojis});
        all.back().text += letter;
    }
    return all;
}

TTF_Font* usualFont(Hand hand) { return font(usualName(hand), hand.pixels); }

TTF_Font* fontOf(const Stretch& stretch, Hand hand, int outline) {
    return stretch.emoji ? emoji() : font(stretch.font, hand.pixels, outline);
}

bool isCalligraphy(const Stretch& stretch) { return isBrush(stretch.font); }

void Text::closeFonts() {
    fonts.clear();
    files.clear();
    if (TTF_WasInit()) TTF_Quit();
}
