#include "particles.h"

#include <algorithm>

#include "engine/utf8.h"

namespace {
enum class Ending { unknown, vowel, l, consonant };

struct Particle {
    std::string_view both, afterVowel, afterConsonant;
};
constexpr Particle particles[] = {{"을(를)", "를", "을"},
                                  {"이(가)", "가", "이"},
                                  {"은(는)", "는", "은"},
                                  {"와(과)", "와", "과"},
                                  {"(으)로", "로", "으로"}};

bool isDigit(char character) { return character >= '0' && character <= '9'; }

// Names in Chinese or Latin letters are read in more than one way.
Ending endingOf(std::string_view character) {
    constexpr char32_t first = U'가', last = U'힣';
    constexpr int finals = 28, finalL = 8;  // each syllable has so many, the first of them none
    constexpr Ending digits[] = {Ending::consonant, Ending::l,         Ending::vowel, Ending::consonant, Ending::vowel,
                                 Ending::vowel,     Ending::consonant, Ending::l,     Ending::l,         Ending::vowel};
    if (isDigit(character.front())) return digits[character.front() - '0'];
    const auto code = utf8::code(character);
    if (code < first || code > last) return Ending::unknown;
    const int final = int(code - first) % finals;
    return final == 0 ? Ending::vowel : final == finalL ? Ending::l : Ending::consonant;
}

std::string_view choose(const Particle& particle, Ending before) {
    const bool softened = before == Ending::l && particle.afterVowel == "로";
    return before == Ending::vowel || softened ? particle.afterVowel : particle.afterConsonant;
}
}  // namespace

std::string chooseParticles(std::string text, std::string_view textBefore) {
    if (text.find('(') == text.npos) return text;
    std::string chosen;
    auto before = textBefore.empty() ? Ending::unknown : endingOf(utf8::characters(textBefore).back());
    for (std::string_view rest = text; !rest.empty();) {
        const auto* found =
            std::ranges::find_if(particles, [&](const auto& one) { return rest.starts_with(one.both); });
        if (found != std::end(particles) && before != Ending::unknown) {
            chosen += choose(*found, before);
            rest.remove_prefix(found->both.size());
            before = Ending::unknown;
        } else if (rest.size() > 1 && rest[0] == '<' && isDigit(rest[1])) {  // a colour may begin in between
            const auto tag = rest.substr(0, rest.find('>') + 1);
            chosen += tag.empty() ? rest.substr(0, 2) : tag;
            rest.remove_prefix(tag.empty() ? 2 : tag.size());
        } else {
            const auto character = utf8::take(rest);
            chosen += character;
            before = endingOf(character);
        }
    }
    return chosen;
}
