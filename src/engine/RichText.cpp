#include "RichText.h"

#include <algorithm>

#include "Label.h"
#include "Shapes.h"
#include "letters.h"
#include "wrap.h"

namespace {
constexpr std::string_view nodeSign = "\uFFFC";  // stands for a node among the words

float widthOf(const TextRun& run, std::string_view words) {
    return run.node ? run.node->drawnSize().width : Text::width(words, run.size);
}
float heightOf(const TextRun& run) { return run.node ? run.node->drawnSize().height : Text::lineHeight(run.size); }

// All runs as one text, so that its lines break by the same rules as any other's.
class Runs {
public:
    explicit Runs(const std::vector<TextRun>& all) : all(all) {
        for (const auto& run : all) text += run.node ? nodeSign : run.text;
    }

    // Calls `act(run, words)` for what each run has in a part of the text.
    template <class Act>
    void eachIn(std::string_view part, Act&& act) const {
        const auto begin = size_t(part.data() - text.data()), end = begin + part.size();
        size_t from = 0;
        for (const auto& run : all) {
            const auto to = from + (run.node ? nodeSign.size() : run.text.size());
            const auto first = std::max(from, begin), last = std::min(to, end);
            if (first < last) act(run, std::string_view(text).substr(first, last - first));
            from = to;
        }
    }

    // The run in which an empty line stands.
    const TextRun& runAt(std::string_view line) const {
        const auto at = size_t(line.data() - text.data());
        size_t to = 0;
        for (const auto& run : all)
            if ((to += run.node ? nodeSign.size() : run.text.size()) > at) return run;
        return all.back();
    }

    std::vector<std::string_view> lines(float width) const {
        const auto measure = [this](std::string_view part) {
            float wide = 0;
            eachIn(part, [&](const TextRun& run, std::string_view words) { wide += widthOf(run, words); });
            return wide;
        };
        return ::wrap(text, {width, measure, names()});
    }

private:
    // A short run with a look of its own is usually a name, and isn't broken.
    std::vector<std::string_view> names() const {
        constexpr size_t longest = 8;
        constexpr std::string_view none[] = {" ", "\n", ",", ".", "，", "。", "、", "！", "？"};
        std::vector<std::string_view> found;
        size_t from = 0;
        for (const auto& run : all) {
            const auto words = std::string_view(text).substr(from, run.node ? nodeSign.size() : run.text.size());
            from += words.size();
            const auto isIn = [&](std::string_view sign) { return words.find(sign) != words.npos; };
            if (lettersOf(words).size() <= longest && std::ranges::none_of(none, isIn)) found.push_back(words);
        }
        return found;
    }

    const std::vector<TextRun>& all;
    std::string text;
};

Ref<Node> nodeFor(const TextRun& run, std::string_view words) {
    if (run.node) return run.node;
    auto label = make<Label>(std::string(words), run.size, run.color);
    if (run.underlined)
        label->add(make<Shapes>()).fill({0, run.size * .08f, label->width(), std::max(1.f, run.size / 14)}, run.color);
    return label;
}

struct Line {
    std::vector<Ref<Node>> parts;
    Size size;
};
}  // namespace

RichText::RichText(std::vector<TextRun> runs, float width, Align align)
    : content(std::move(runs)), wrap(width), align(align) {
    setAnchor({.5, .5});
    layOut();
}

void RichText::setWrap(float width) {
    wrap = width;
    layOut();
}

void RichText::setAlign(Align next) {
    align = next;
    layOut();
}

std::string RichText::text() const {
    std::string all;
    for (const auto& run : content) all += run.text;
    return all;
}

void RichText::layOut() {
    removeChildren();
    if (content.empty()) return setSize({});
    const Runs runs(content);
    std::vector<Line> lines;
    Size all;
    for (const auto words : runs.lines(wrap)) {
        auto& [parts, size] = lines.emplace_back();
        if (words.empty()) size.height = heightOf(runs.runAt(words));
        runs.eachIn(words, [&](const TextRun& run, std::string_view some) {
            parts.push_back(nodeFor(run, some));
            const auto own = parts.back()->drawnSize();
            size = {size.width + own.width, std::max(size.height, own.height)};
        });
        all = {std::max(all.width, size.width), all.height + size.height};
    }
    setSize(all);

    float top = all.height;
    for (const auto& line : lines) {
        const float spare = all.width - line.size.width;
        float x = align == Align::start ? 0 : align == Align::middle ? spare / 2 : spare;
        top -= line.size.height;
        for (const auto& part : line.parts) {
            part->setAnchor({0, 0});
            part->setPosition({x, top});
            add(part);
            x += part->drawnSize().width;
        }
    }
}
