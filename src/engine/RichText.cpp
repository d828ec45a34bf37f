#include "RichText.h"

#include <algorithm>

#include "Label.h"
#include "Shapes.h"
#include "utf8.h"

namespace {
struct Line {
    std::vector<Ref<Node>> parts;
    float width = 0, height = 0;
};

// How wide the beginning of the next run is that belongs to the last word of this one, as a particle does to a name.
float restOfWord(const TextRun& run, const TextRun* next) {
    if (!next || next->node || run.text.empty() || run.text.ends_with('\n')) return 0;
    const auto words = std::string_view(next->text).substr(0, next->text.find('\n'));
    if (words.empty()) return 0;
    const auto rest = Text::pieces(words).front();
    const auto word = std::string(utf8::characters(run.text).back()) + std::string(rest);
    return Text::pieces(word).size() == 1 ? Text::width(rest, next->size) : 0;
}

// What has a look of its own and is as short as a name is one, mostly, and stays whole.
std::vector<std::string_view> piecesOf(std::string_view line) {
    constexpr size_t longestName = 8;
    const bool isName = line.find(' ') == line.npos && utf8::characters(line).size() <= longestName;
    return isName && !line.empty() ? std::vector{line} : Text::pieces(line);
}

// Collects pieces of text into labels and lines, one label for each unbroken stretch of a run.
class Lines {
public:
    explicit Lines(float wrap) : wrap(wrap) {}

    void put(const TextRun& run, const TextRun* next) {
        if (run.node) return putNode(run.node);
        const float rest = restOfWord(run, next);
        for (size_t from = 0; from <= run.text.size();) {
            const auto end = std::min(run.text.find('\n', from), run.text.size());
            for (const auto piece : piecesOf(std::string_view(run.text).substr(from, end - from)))
                putPiece(piece, run, piece.end() == std::string_view(run.text).end() ? rest : 0);
            finishStretch(run);
            all.back().height = std::max(all.back().height, Text::lineHeight(run.size));
            from = end + 1;
            if (from <= run.text.size()) all.emplace_back();
        }
    }

    std::vector<Line> all{1};

private:
    void putNode(const Ref<Node>& node) {
        const auto size = node->drawnSize();
        makeRoom(size.width);
        add(node, size);
    }

    void putPiece(std::string_view piece, const TextRun& run, float rest) {
        const float wide = Text::width(piece, run.size);
        if (wrap > 0 && wide > wrap) {
            for (const auto character : utf8::characters(piece))
                putWord(character, Text::width(character, run.size), run);
        } else {
            putWord(piece, wide, run, wide + rest > wrap ? 0 : rest);
        }
    }

    void putWord(std::string_view word, float wide, const TextRun& run, float rest = 0) {
        if (wrap > 0 && all.back().width + pending > 0 && all.back().width + pending + wide + rest > wrap) {
            finishStretch(run);
            all.emplace_back();
        }
        stretch += word;
        pending += wide;
    }

    void finishStretch(const TextRun& run) {
        if (stretch.empty()) return;
        auto label = make<Label>(stretch, run.size, run.color);
        if (run.underlined)
            label->add(make<Shapes>())
                .fill({0, run.size * .08f, label->width(), std::max(1.f, run.size / 14)}, run.color);
        add(label, label->size());
        stretch.clear();
        pending = 0;
    }

    void makeRoom(float wide) {
        if (wrap > 0 && all.back().width > 0 && all.back().width + wide > wrap) all.emplace_back();
    }

    void add(const Ref<Node>& part, Size size) {
        auto& line = all.back();
        part->setPosition({line.width, 0});
        line.parts.push_back(part);
        line.width += size.width;
        line.height = std::max(line.height, size.height);
    }

    float wrap, pending = 0;
    std::string stretch;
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
    Lines lines(wrap);
    for (size_t i = 0; i < content.size(); ++i)
        lines.put(content[i], i + 1 < content.size() ? &content[i + 1] : nullptr);

    Size size;
    for (const auto& line : lines.all) {
        size.width = std::max(size.width, line.width);
        size.height += line.height;
    }
    setSize(size);

    float top = size.height;
    for (const auto& line : lines.all) {
        const float spare = size.width - line.width;
        const float indent = align == Align::start ? 0 : align == Align::middle ? spare / 2 : spare;
        for (const auto& part : line.parts) {
            part->setAnchor({0, 0});
            part->setPosition({part->position().x + indent, top - line.height});
            add(part);
        }
        top -= line.height;
    }
}
