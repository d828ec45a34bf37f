#pragma once
#include <array>
#include <vector>

#include "Picture.h"

struct SDL_Renderer;
struct SDL_Vertex;

// Takes the shapes of one frame in drawing order and hands them to the card, as few calls as it can.
class Canvas {
public:
    static SDL_Renderer* device();  // none while no window is open
    static void setDevice(SDL_Renderer* device);
    // Pixels to a design unit; texts are drawn at this sharpness.
    static float sharpness();
    static void setSharpness(float pixelsPerUnit);

    Canvas();
    ~Canvas();

    // `part` is in fractions of the picture from its top left corner.
    void draw(const Picture& picture, const Transform& place, const Rect& target, Color color,
              const Rect& part = {0, 0, 1, 1});
    void fill(const Transform& place, const std::array<Vec, 4>& corners, Color color);

    // What lies outside of the area isn't drawn until the next `unclip`.
    void clip(const Rect& area);
    void unclip();
    bool shows(const Rect& area) const { return area.meets(clips.back()); }

private:
    void quad(const Picture& picture, const Transform& place, const std::array<Vec, 4>& corners, Color color,
              const Rect& part);
    void flush();
    void applyClip();

    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    std::vector<Rect> clips;
    SDL_Texture* texture = nullptr;
    Transform toPixels;
};
