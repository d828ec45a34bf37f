#pragma once
#include "Label.h"

// One line or more that the player types, through the system's input method.
class TextField : public Cloned<TextField, Widget> {
public:
    TextField();
    ~TextField() override;

    const std::string& text() const { return typed; }
    void setText(const std::string& text);  // doesn't call the listener
    void setPlaceholder(const std::string& text, Color color = {150, 135, 110, 255});
    void setFontSize(float size);
    void setTextColor(Color color);
    void setAlign(Align align);
    void setSecret(bool secret);                              // shows a dot for each character
    void setLength(int characters) { longest = characters; }  // 0: any
    void setSize(Size size) override;
    Size drawnSize() const override { return shown.drawnSize(); }

    enum class Edit { insert, remove };
    void onEdit(std::function<void(Edit)> listener) { edited = std::move(listener); }

    bool focused() const { return this == focus; }
    static TextField* focus;
    void startTyping();
    static void stopTyping();
    void insert(const std::string& text);
    void removeLast();
    void compose(const std::string& unfinished);  // text that the input method hasn't confirmed yet

    void touch(Touch phase, Finger& finger) override;

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;
    void advance(float elapsed) override;
    bool moves() const override { return focused() || Widget::moves(); }

private:
    void refresh();

    std::string typed, composing, placeholder;
    Color ink, paleInk{150, 135, 110, 255};
    Align align = Align::start;
    bool secret = false, caret = false;
    int longest = 0;
    int surplus = 0;  // typed characters for which there was no room
    float blink = 0;
    Label shown;
    Listener<Edit> edited;
};
