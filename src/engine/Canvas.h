#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "Picture.h"

struct SDL_Renderer;

// Collects the shapes of one frame in drawing order and draws them with as few calls to the graphics card as possible.
class Canvas {
public:
    static SDL_Renderer* device();  // none while no window is open
    static void setDevice(SDL_Renderer* device);
    // Pixels to a design unit; texts are drawn at this sharpness.
    static float sharpness();
    static void setSharpness(float pixelsPerUnit);

    // Uploads new pictures for at most so many seconds. If some are left over, the canvas isn't `complete`.
    explicit Canvas(double secondsForNew = 60);
    Canvas(Canvas&&) = default;
    ~Canvas();

    // `part` is in fractions of the picture from its top left corner.
    void draw(const Picture& picture, const Transform& place, const Rect& target, Color color,
              const Rect& part = {0, 0, 1, 1});
    void fill(const Transform& place, const std::array<Vec, 4>& corners, Color color);

    // What lies outside of the area isn't drawn until the next `unclip`.
    void clip(const Rect& area);
    void unclip() { clips.pop_back(); }
    bool shows(const Rect& area) const { return area.meets(clips.back().area); }
    bool complete() const { return !lacksSome; }

    void paint() const;    // the whole frame
    bool paintChanges();   // only where it differs from the frame before; false if it doesn't
    static void forget();  // the frame before: the next one is painted whole
    void bringNext();      // uploads pictures just outside the view, as time permits
    // The last frame as one picture, or only what `part` draws of it; empty after `forget`.
    static Picture takeLast(const std::function<void(Canvas&)>& part = {});

private:
    // All in pixels from the top left.
    struct Corner {
        float x, y;
        Color color;
        float u, v;
        bool operator==(const Corner&) const = default;
    };
    using PixelsPtr = std::shared_ptr<Pixels>;
    struct Quad {
        PixelsPtr pixels;
        std::array<Corner, 4> corners;
        Rect clip, bounds;
        bool operator==(const Quad&) const = default;
    };
    using Quads = std::vector<Quad>;
    struct Clip {
        Rect area, inPixels;
    };

    void quad(const PixelsPtr& picture, const Transform& place, const std::array<Vec, 4>& corners, Color color,
              const Rect& part);
    void inPieces(const PixelsPtr& pixels, const Transform& place, const std::array<Vec, 4>& corners, Color color,
                  const Rect& part);
    bool bring(Pixels& pixels);
    bool isNear(const Rect& area) const;
    template <class Work>
    void takingTime(Work work);
    const PixelsPtr& reduce(const PixelsPtr& pixels, Size shown, const Rect& part);
    Rect toPixels(const Rect& area) const;
    void paint(const Rect& area) const;
    void repaint(const std::vector<Rect>& areas, bool most) const;
    std::vector<Rect> differences(const Quads& before) const;
    bool areMost(const std::vector<Rect>& areas) const;
    Picture fromWindow() const;

    static Quads last;   // the frame before
    static Quads spare;  // the last frame's memory, for the next one
    // Pictures at half their size, a quarter and so on, cached while they are on the screen.
    static std::map<std::pair<PixelsPtr, int>, PixelsPtr> reduced;
    Quads quads;
    std::vector<Clip> clips;
    Size window;  // in pixels
    double secondsLeft;
    bool lacksSome = false;
    std::vector<PixelsPtr> next;
};
