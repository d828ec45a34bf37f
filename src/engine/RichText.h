#pragma once
#include "Text.h"
#include "Widget.h"

// One stretch of a rich text: words of one look, or a node that stands in the line.
struct TextRun {
    std::string text;
    float size = 24;
    Color color;
    bool underlined = false;
    Ref<Node> node = nullptr;
};

// Runs one after the other, broken into lines. Its size is right as soon as the runs are set.
class RichText : public Cloned<RichText, Widget> {
public:
    explicit RichText(std::vector<TextRun> runs = {}, float width = 0, Align align = Align::start);

    const std::vector<TextRun>& runs() const { return content; }
    void setWrap(float width);  // 0: lines break only where the text does
    void setAlign(Align align);

    std::string text() const;  // of all its runs

private:
    void layOut();

    std::vector<TextRun> content;
    float wrap = 0;
    Align align = Align::start;
};
