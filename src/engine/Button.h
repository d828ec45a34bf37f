#pragma once
#include "Image.h"
#include "Label.h"

// A button with a picture for each state: normal, pressed, disabled.
class Button : public Cloned<Button, Image> {
public:
    explicit Button(const std::string& normal = "", const std::string& pressed = "", const std::string& disabled = "");

    // Without a picture of their own, pressed is a little darker and disabled is dimmed.
    void setPictures(const std::string& normal, const std::string& pressed = "", const std::string& disabled = "");
    const std::string& normalPicture() const { return normal; }

    // Changes only the look; `setTouchable` decides whether it can be pressed.
    bool bright() const { return lit; }
    void setBright(bool bright);
    // Both at once.
    void setEnabled(bool enabled);

    const std::string& caption() const { return title.text(); }
    void setCaption(const std::string& text) { title.setText(text); }
    Label& captionLabel() { return title; }

    void touch(Touch phase, Finger& finger) override;

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    void showState();

    std::string normal, pressedPicture, disabledPicture;
    bool lit = true, pressed = false;
    Label title;
};
