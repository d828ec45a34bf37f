#pragma once
#include <unordered_map>

#include "engine/RichText.h"
#include "modules.h"
#include "strings.h"
#include "values.h"

// The colours of a text with digit tags: the first colours what follows "<1>", and so on.
using TagColorList = std::vector<Color>;
using RteList = std::vector<TextRun>;

// The translations of the language in use, by their Traditional Chinese source.
class Lang {
public:
    std::string find(const std::string& source) const;
    void load(const std::string& language);

private:
    std::unordered_map<std::string, std::string> texts;
};
extern template Lang& the();

// Picks one of the four languages by a locale code, loads its texts and puts its folders first.
void setLang(const std::string& code);

std::string fill(std::string text, const std::vector<std::string>& values);

// What a player reads: the source in the language in use, with "{1}", "{2}" ... filled in.
template <class... Values>
std::string TEXT(const std::string& source, const Values&... values) {
    const auto text = the<Lang>().find(source);
    if constexpr (sizeof...(values) == 0)
        return text;
    else
        return fill(text, {textForm(values)...});
}

// The same, one character a line.
template <class... Values>
std::string TEXT_N(const std::string& source, const Values&... values) {
    return formatN(TEXT(source, values...));
}

// The runs of a text such as "<1>plain<2>coloured<2N>underlined", at most nine. What players have written, such as
// their names, takes the places of "{1}", "{2}" only once the tags have been read: what looks like a tag in it is none.
RteList TEXT_RTE(const std::string& tagged, const TagColorList& colors, float size = 24,
                 const std::vector<std::string>& names = {});
