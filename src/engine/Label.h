#pragma once
#include "Text.h"
#include "Widget.h"

// A text: as large as it is, or wrapped and aligned in a box. Its sizes are right as soon as it is set.
class Label : public Cloned<Label, Widget> {
public:
    explicit Label(const std::string& text = "", float fontSize = 24, Color color = {});

    const std::string& text() const { return content; }
    void setText(const std::string& text);
    void setFontSize(float size);
    void setFit(float widest);  // what would be wider, such as a long name, is written smaller; 0 is any width
    void setFace(Face face);
    void setTextColor(Color color);
    void setOutline(float width, Color color = {32, 22, 8, 255});
    void setShadow(Vec offset, Color color = {32, 22, 8, 255});
    const TextStyle& style() const { return look; }

    // A width wraps the text in it; a height of 0 is as high as the text. No size at all is natural.
    void setSize(Size box) override;
    void setAlign(Align across, Align down = Align::middle);

    Size drawnSize() const override { return textSize; }
    Size oneLineSize() const;  // as if it never wrapped
    int lineCount() const { return int(lines.size()); }
    float lastLineWidth() const;

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    void layOut();

    std::string content;
    TextStyle look;  // with the size that fits
    float fontSize, fit = 0;
    Size wanted, textSize;
    Align across = Align::start, down = Align::middle;
    std::vector<std::string> lines;
    mutable std::vector<Picture> drawn;  // a few lines in each, cached while visible
    mutable float drawnSharpness = 0;
    mutable Vec drawnAt;
    mutable int stood = 0;  // frames at that place
};
