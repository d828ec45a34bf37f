#include "Text.h"

#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <boost/interprocess/file_mapping.hpp>
#include <boost/interprocess/mapped_region.hpp>
#include <cstring>
#include <map>
#include <memory>
#include <stdexcept>
#include <tuple>

#include "Canvas.h"
#include "Files.h"
#include "PictureFile.h"
#include "utf8.h"

namespace {
// Some languages have a brush of their own for titles, others one for what the titles' usual font lacks. What neither
// has is drawn in letters.
const std::string brush = "fonts/brush.ttf", titles = "fonts/title.ttf", further = "fonts/further.ttf";
const std::string plain = "fonts/text.ttc";
const std::string emojis = "fonts/emoji.ttf";
constexpr int emojiPixels = 109;  // the emoji font holds pictures of this one size

// A font's file lies in memory as far as it is used: from the disk each new letter would take several reads.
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

// A face at a size in pixels.
struct Hand {
    Face face;
    int pixels;
};

TTF_Font* font(const std::string& name, int pixels, int outline) {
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

const std::string& usualFont(Hand hand) {
    return hand.face == Face::text ? plain : Files::find(brush).empty() ? titles : brush;
}
TTF_Font* letters(Hand hand) { return font(usualFont(hand), hand.pixels, 0); }
TTF_Font* emoji() { return font(emojis, emojiPixels, -1); }

Hand handFor(Face face, float size) { return {face, std::max(1, int(std::lround(size * Canvas::sharpness())))}; }

bool joinsEmoji(char32_t code) {
    return code == 0x200D || code == 0xFE0F || (code >= 0x1F3FB && code <= 0x1F3FF) || code == 0x20E3;
}

// Some fonts have characters that are blank.
bool draws(TTF_Font* font, char32_t code) {
    int left = 0, right = 0;
    return TTF_GlyphIsProvided32(font, code) &&
           TTF_GlyphMetrics32(font, code, &left, &right, nullptr, nullptr, nullptr) == 0 && left < right;
}

const std::string& fontFor(char32_t code, Hand hand) {
    if (code != ' ')
        for (const auto* name : {&usualFont(hand), &titles, &further, &plain})
            if (!Files::find(*name).empty() && draws(font(*name, hand.pixels, 0), code)) return *name;
    return code > 0x2000 && TTF_GlyphIsProvided32(emoji(), code) ? emojis : usualFont(hand);
}

bool isLetter(char32_t code) { return (code > 0xFF && code < 0x2000) || (code > 0x3040 && code < 0xD7A4); }

// Calligraphy has the game's own words. A name with other letters is written in one hand all the same.
Hand handThatKnows(std::string_view line, Hand hand) {
    while (hand.face == Face::title && !line.empty())
        if (const auto code = utf8::code(utf8::take(line)); isLetter(code) && fontFor(code, hand) == plain)
            hand.face = Face::text;
    return hand;
}

struct Stretch {
    std::string text, font;
    bool emoji;
};

// The stretches of a line that one font draws.
std::vector<Stretch> stretches(std::string_view line, Hand hand) {
    std::vector<Stretch> all;
    hand = handThatKnows(line, hand);
    while (!line.empty()) {
        const auto character = utf8::take(line);
        const auto code = utf8::code(character);
        const bool follows = !all.empty() && joinsEmoji(code);
        const auto name = follows ? all.back().font : fontFor(code, hand);
        if (follows && name != emojis) continue;
        if (all.empty() || all.back().font != name) all.push_back({"", name, name == emojis});
        all.back().text += character;
    }
    return all;
}

int widthInPixels(const Stretch& stretch, Hand hand) {
    int width = 0;
    TTF_SizeUTF8(stretch.emoji ? emoji() : font(stretch.font, hand.pixels, 0), stretch.text.c_str(), &width, nullptr);
    return stretch.emoji ? width * hand.pixels / emojiPixels : width;
}

// Each pixel of the small picture is the mean of those it stands for.
Surface shrink(const Surface& large, int width, int height) {
    auto small = own(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
    const auto* from = static_cast<const uint8_t*>(large->pixels);
    auto* to = static_cast<uint8_t*>(small->pixels);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int top = y * large->h / height, bottom = std::max(top + 1, (y + 1) * large->h / height);
            const int left = x * large->w / width, right = std::max(left + 1, (x + 1) * large->w / width);
            int sum[4] = {}, covered = 0;
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u) {
                    const auto* pixel = from + v * large->pitch + u * 4;
                    for (int i = 0; i < 3; ++i) sum[i] += pixel[i] * pixel[3];
                    covered += pixel[3];
                }
            auto* pixel = to + y * small->pitch + x * 4;
            for (int i = 0; i < 3; ++i) pixel[i] = uint8_t(covered ? sum[i] / covered : 0);
            pixel[3] = uint8_t(covered / ((bottom - top) * (right - left)));
        }
    return small;
}

Surface drawEmoji(const std::string& text, int pixels) {
    const auto drawn = own(TTF_RenderUTF8_Blended(emoji(), text.c_str(), {255, 255, 255, 255}));
    if (!drawn) return own(nullptr);
    const auto large = own(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
    return shrink(large, std::max(1, large->w * pixels / emojiPixels), std::max(1, large->h * pixels / emojiPixels));
}

void drawLine(SDL_Surface* on, const std::vector<Stretch>& line, int x, int y, Hand hand, int outline, Color color) {
    for (const auto& stretch : line) {
        const int width = widthInPixels(stretch, hand);
        const auto drawn =
            stretch.emoji ? drawEmoji(stretch.text, hand.pixels)
                          : own(TTF_RenderUTF8_Blended(font(stretch.font, hand.pixels, outline), stretch.text.c_str(),
                                                       {color.r, color.g, color.b, color.a}));
        // All fonts stand on one line.
        const int lower =
            stretch.emoji ? 0 : TTF_FontAscent(letters(hand)) - TTF_FontAscent(font(stretch.font, hand.pixels, 0));
        // Titles are drawn over again a little aside, so that they are as strong as the captions in pictures.
        const int aside = hand.face == Face::title && stretch.font != plain ? std::max(1, hand.pixels / 32) : 0;
        for (int i = 0; drawn && !(stretch.emoji && outline) && i <= aside; ++i) {
            SDL_Rect at{x - outline + i, y - outline + lower, 0, 0};
            SDL_BlitSurface(drawn.get(), nullptr, on, &at);
        }
        x += width;
    }
}

bool ideographic(char32_t code) {
    return (code >= 0x2E80 && code < 0xAC00) || (code >= 0xF900 && code < 0xFE00) ||
           (code >= 0xFE30 && code <= 0xFFEF) || (code >= 0x2600 && code < 0x2800) || code >= 0x1F000;
}

bool mayStart(char32_t code) {
    static constexpr std::u32string_view never =
        U",.!?:;)]}%'\"、。，．・：；？！ー」』】》〉）］｝〕…‥ゝゞ々ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    return never.find(code) == never.npos && !joinsEmoji(code);
}

bool mayEnd(char32_t code) {
    static constexpr std::u32string_view never = U"([{「『【《〈（［｛〔$￥₩+-";
    return never.find(code) == never.npos && code != 0x200D;
}

bool hiragana(char32_t code) { return code >= 0x3041 && code < 0x30A0; }
bool katakana(char32_t code) { return code > 0x30A0 && code < 0x3100; }
bool kanji(char32_t code) { return code >= 0x3400 && code < 0xA000; }

// Whoever writes kana reads kanji that follow each other as one word; Chinese breaks between any two.
bool isJapanese(std::string_view text) {
    while (!text.empty())
        if (const auto code = utf8::code(utf8::take(text)); hiragana(code) || katakana(code)) return true;
    return false;
}

// A polite prefix belongs to the kanji after it, and not to the particle before it.
bool isPrefix(char32_t code) { return code == U'お' || code == U'ご'; }
bool isParticle(char32_t code) {
    return std::u32string_view(U"をのにはがでもとへや").find(code) != std::u32string_view::npos;
}

// A number and its unit of time, also where a text is nothing else: "1分" in a colour of its own. The units are the
// year, month, day, hour, minute and second of both scripts.
bool isTime(char32_t before, char32_t after) {
    if (before == U'分') return after == U'鐘' || after == U'钟';
    return before >= '0' && before <= '9' &&
           std::u32string_view(U"\u5E74\u6708\u65E5\u6642\u65F6\u5206\u79D2").find(after) != std::u32string_view::npos;
}

// Japanese words begin with a kanji or a katakana, mostly, and go on in kana.
bool inWord(char32_t before, char32_t after, char32_t next, bool japanese) {
    if (isTime(before, after)) return true;
    if (isPrefix(after) && isParticle(before) && kanji(next)) return false;
    if (katakana(after)) return katakana(before);
    if (kanji(after)) return japanese && (kanji(before) || isPrefix(before) || (before >= '0' && before <= '9'));
    return hiragana(after) && (hiragana(before) || katakana(before) || kanji(before));
}

bool mayBreak(char32_t before, char32_t after, char32_t next, bool japanese) {
    if (after == ' ' || !mayStart(after) || !mayEnd(before) || inWord(before, after, next, japanese)) return false;
    return before == ' ' || ideographic(before) || ideographic(after);
}

// The words of a text, and whether it keeps those of several kanji whole.
std::vector<std::string_view> split(std::string_view text, bool japanese) {
    std::vector<std::string_view> all;
    auto rest = text;
    char32_t before = 0;
    while (!rest.empty()) {
        const auto character = utf8::take(rest);
        const auto code = utf8::code(character);
        auto beyond = rest;
        const auto next = beyond.empty() ? 0 : utf8::code(utf8::take(beyond));
        if (all.empty() || mayBreak(before, code, next, japanese))
            all.push_back(character);
        else
            all.back() = {all.back().data(), all.back().size() + character.size()};
        before = code;
    }
    return all;
}

struct Column {
    float size, width;
    Face face;
};

// What fills hardly more than a line is broken where its reader pauses, if both parts are of a length.
void breakAtPause(std::string& first, std::string& second, Column column) {
    static constexpr std::u32string_view pauses = U"，、。；：！？";
    size_t pause = 0, end = 0;
    for (const auto character : utf8::characters(first)) {
        end += character.size();
        if (pauses.find(utf8::code(character)) != pauses.npos && end < first.size()) pause = end;
    }
    const auto rest = first.substr(pause) + second;
    const float wide = Text::width(rest, column.size, column.face);
    const float kept = Text::width(first.substr(0, pause), column.size, column.face);
    if (wide > column.width || kept * 2 < wide) return;
    first.resize(pause);
    second = rest;
}

// The last letter of a word doesn't stand on a line alone.
void keepCompany(std::string& line, std::string& last, Column column) {
    constexpr size_t alone = 2;  // with the mark that ends the sentence
    const auto words = Text::pieces(line);
    if (utf8::characters(last).size() > alone || words.size() < 3) return;
    const auto together = std::string(words.back()) + last;
    if (Text::width(together, column.size, column.face) > column.width) return;
    line.resize(line.size() - words.back().size());
    last = together;
}

std::vector<std::string> wrap(std::string_view text, Column column, bool japanese) {
    const auto [size, width, face] = column;
    std::vector<std::string> all(1);
    float used = 0;
    const auto put = [&](std::string_view piece, float wide) {
        all.back() += piece;
        used += wide;
    };
    const auto next = [&] {
        all.emplace_back();
        used = 0;
    };
    for (size_t from = 0; from <= text.size();) {
        const auto end = std::min(text.find('\n', from), text.size());
        const auto line = text.substr(from, end - from);
        const auto begun = all.size();
        if (width <= 0)
            put(line, 0);
        else
            for (const auto piece : split(line, japanese)) {
                const float wide = Text::width(piece, size, face);
                const float solid =
                    piece.ends_with(' ') ? Text::width(piece.substr(0, piece.size() - 1), size, face) : wide;
                if (used > 0 && used + solid > width) next();
                if (solid <= width) {
                    put(piece, wide);
                    continue;
                }
                for (const auto character : utf8::characters(piece)) {  // a word longer than the line
                    const float one = Text::width(character, size, face);
                    if (used > 0 && used + one > width) next();
                    put(character, one);
                }
            }
        if (all.size() == begun + 1) breakAtPause(all[begun - 1], all[begun], column);
        if (all.size() > begun) keepCompany(all[all.size() - 2], all.back(), column);
        from = end + 1;
        if (from <= text.size()) next();
    }
    return all;
}
}  // namespace

float Text::width(std::string_view line, float size, Face face) {
    const auto hand = handFor(face, size);
    int width = 0;
    for (const auto& stretch : stretches(line, hand)) width += widthInPixels(stretch, hand);
    return width * size / hand.pixels;
}

float Text::lineHeight(float size, Face face) {
    const auto hand = handFor(face, size);
    return TTF_FontLineSkip(letters(hand)) * size / hand.pixels;
}

std::vector<std::string_view> Text::pieces(std::string_view text) { return split(text, isJapanese(text)); }

std::vector<std::string> Text::lines(std::string_view text, float size, float width, Face face) {
    const bool japanese = width > 0 && isJapanese(text);
    auto all = wrap(text, {size, width, face}, japanese);
    if (!japanese || all.size() < 2) return all;
    auto fewer = wrap(text, {size, width, face}, false);  // there may be no room for a line more
    return fewer.size() < all.size() ? fewer : all;
}

float Text::margin(const TextStyle& style) {
    return std::ceil(std::max({style.outline, std::abs(style.shadow.x), std::abs(style.shadow.y)}));
}

Picture Text::draw(std::span<const std::string> lines, const TextStyle& style, Align align) {
    const auto hand = handFor(style.face, style.size);
    const int skip = TTF_FontLineSkip(letters(hand));
    const float perUnit = hand.pixels / style.size;
    const int outline = style.outline > 0 ? std::max(1, int(std::lround(style.outline * perUnit))) : 0;
    const int edge = int(std::ceil(margin(style) * perUnit));

    std::vector<std::vector<Stretch>> parts;
    std::vector<int> widths;
    for (const auto& line : lines) {
        parts.push_back(stretches(line, hand));
        widths.push_back(0);
        for (const auto& stretch : parts.back()) widths.back() += widthInPixels(stretch, hand);
    }
    const int widest = *std::max_element(widths.begin(), widths.end());
    auto picture = own(SDL_CreateRGBSurfaceWithFormat(0, std::max(1, widest) + 2 * edge,
                                                      skip * int(lines.size()) + 2 * edge, 32, SDL_PIXELFORMAT_RGBA32));
    // Clear in the colour of what comes first: soft edges are mixed with it.
    const bool shadowed = style.shadow != Vec{};
    const Color first = shadowed ? style.shadowColor : outline ? style.outlineColor : style.color;
    SDL_FillRect(picture.get(), nullptr, SDL_MapRGBA(picture->format, first.r, first.g, first.b, 0));

    const auto drawAll = [&](Vec off, int outline, Color color) {
        for (size_t i = 0; i < lines.size(); ++i) {
            const int spare = widest - widths[i];
            const int x = edge + (align == Align::start ? 0 : align == Align::middle ? spare / 2 : spare);
            drawLine(picture.get(), parts[i], x + int(std::lround(off.x * perUnit)),
                     edge + skip * int(i) - int(std::lround(off.y * perUnit)), hand, outline, color);
        }
    };
    if (shadowed) drawAll(style.shadow, outline, style.shadowColor);
    if (outline) drawAll({}, outline, style.outlineColor);
    drawAll({}, 0, style.color);
    return Picture::from(std::move(picture), perUnit);
}

void Text::closeFonts() {
    fonts.clear();
    files.clear();
    if (TTF_WasInit()) TTF_Quit();
}
