#include "Canvas.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <string_view>
#include <utility>

#include "Clock.h"
#include "Pixels.h"

Canvas::Quads Canvas::last, Canvas::spare;
std::map<std::pair<Canvas::PixelsPtr, int>, Canvas::PixelsPtr> Canvas::reduced;

namespace {
SDL_Renderer* renderer = nullptr;
float perUnit = 1;

// A copy of the last frame, to paint changes into: the window's own buffer is lost once it has been shown.
SDL_Texture* kept = nullptr;
bool keptIsCurrent = false;

// A software renderer shows the window's buffer by copying it, so the buffer keeps the last frame.
bool windowKeepsPicture() {
    constexpr unsigned rendererName = 0x1F01;
    using GetString = const char* (*)(unsigned);
    static const bool keeps = [] {
        const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
        const auto* name = getString ? getString(rendererName) : nullptr;
        return name && std::string_view(name).starts_with("llvmpipe");
    }();
    return keeps;
}

SDL_Rect whole(const Rect& area) {
    const int x = int(std::floor(area.x)), y = int(std::floor(area.y));
    return {x, y, int(std::ceil(area.right())) - x, int(std::ceil(area.top())) - y};
}

Rect around(const Rect& a, const Rect& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.right(), b.right()) - x, std::max(a.top(), b.top()) - y};
}

// A rotated quad's corners may come in any order: comparing them in pairs needs no branches.
Rect around(const std::array<Vec, 4>& corners) {
    const auto [a, b, c, d] = corners;
    const float left = std::min(std::min(a.x, b.x), std::min(c.x, d.x));
    const float right = std::max(std::max(a.x, b.x), std::max(c.x, d.x));
    const float bottom = std::min(std::min(a.y, b.y), std::min(c.y, d.y));
    const float top = std::max(std::max(a.y, b.y), std::max(c.y, d.y));
    return {left, bottom, right - left, top - bottom};
}

bool openKept(const Size& window) {
    if (!kept)
        kept = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, int(window.width),
                                 int(window.height));
    return kept;
}

// Clears the black bands beside the scene, too. The card then needn't load the old contents.
void clear() {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
}

// Each area is repainted by itself, so there are only a few: a further one is merged where that adds least to repaint.
void addArea(std::vector<Rect>& areas, const Rect& area) {
    constexpr size_t most = 24;
    if (area.width <= 0 || area.height <= 0) return;
    const auto growth = [&](const Rect& other) {
        const auto both = around(other, area);
        return both.width * both.height - other.width * other.height;
    };
    auto near = std::find_if(areas.begin(), areas.end(), [&](const Rect& other) { return other.meets(area); });
    if (near == areas.end() && areas.size() < most) return areas.push_back(area);
    if (near == areas.end()) near = std::ranges::min_element(areas, {}, growth);
    *near = around(*near, area);
}
}  // namespace

SDL_Renderer* Canvas::device() { return renderer; }

void Canvas::setDevice(SDL_Renderer* device) { renderer = device; }
float Canvas::sharpness() { return perUnit; }
void Canvas::setSharpness(float pixelsPerUnit) { perUnit = pixelsPerUnit; }

void Canvas::forget() {
    last.clear();
    reduced.clear();
    if (kept) SDL_DestroyTexture(kept);
    kept = nullptr;
    keptIsCurrent = false;
}

Canvas::Canvas(double secondsForNew) : quads(std::move(spare)), secondsLeft(secondsForNew) {
    SDL_Rect area;
    SDL_RenderGetViewport(renderer, &area);
    window = {float(area.w), float(area.h)};
    const Rect all{0, 0, window.width / perUnit, window.height / perUnit};
    clips.push_back({all, toPixels(all)});
}

Canvas::~Canvas() {
    quads.clear();
    if (quads.capacity() > spare.capacity()) spare.swap(quads);
}

void Canvas::clip(const Rect& area) {
    const auto both = overlap(clips.back().area, area);
    clips.push_back({both, toPixels(both)});
}

void Canvas::draw(const Picture& picture, const Transform& place, const Rect& to, Color color, const Rect& part) {
    if (picture)
        quad(picture.pixels, place, {{{to.x, to.top()}, {to.right(), to.top()}, {to.right(), to.y}, {to.x, to.y}}},
             color, part);
}

void Canvas::fill(const Transform& place, const std::array<Vec, 4>& corners, Color color) {
    quad(Picture::white().pixels, place, corners, color, {.5, .5, 0, 0});
}

// Filtering reads only four pixels of a texture: drawn at less than half its size, it would look ragged.
const Canvas::PixelsPtr& Canvas::reduce(const PixelsPtr& pixels, Size shown, const Rect& part) {
    const auto [width, height] = pixels->inPixels;
    const float share = std::max(shown.width / (width * part.width), shown.height / (height * part.height));
    constexpr float sharpEnough = .55f;
    int halvings = 0;
    const int narrow = int(std::min(width, height));
    for (float left = share; left < sharpEnough && narrow >> halvings > 4; left *= 2) ++halvings;
    if (!halvings) return pixels;

    // The parts of a figure differ a little in scale. If each had its own reduced texture, each would need a draw call.
    if (!quads.empty()) {
        const auto& before = quads.back().pixels;
        const auto larger = reduced.find({pixels, halvings - 1});
        if (halvings == 1 ? pixels == before : larger != reduced.end() && larger->second == before) return before;
    }
    auto& made = reduced[{pixels, halvings}];
    if (!made && secondsLeft > 0) takingTime([&] { made = pixels->reduced(halvings); });
    return made;
}

bool Canvas::isNear(const Rect& area) const {
    const auto& seen = clips.back().area;
    const float x = seen.width * .3f, y = seen.height * .3f;
    return area.meets({seen.x - x, seen.y - y, seen.width + 2 * x, seen.height + 2 * y});
}

// Only loading new pictures uses up the time, so that every frame gets further than the one before.
template <class Work>
void Canvas::takingTime(Work work) {
    const double before = Clock::steady();
    work();
    secondsLeft -= Clock::steady() - before;
}

bool Canvas::bring(Pixels& pixels) {
    bool there = !pixels.isNew();
    if (!there) takingTime([&] { there = pixels.bring(secondsLeft); });
    return there;
}

void Canvas::bringNext() {
    secondsLeft = std::min(secondsLeft, .004);  // or animations would stutter
    try {
        for (const auto& pixels : std::exchange(next, {}))
            if (secondsLeft > 0 && pixels->isRead()) bring(*pixels);
    } catch (const std::exception&) {
        secondsLeft = 0;  // the card is full; if the picture is needed on the screen, that is reported
    }
}

// Neighbouring pieces compute exactly the same corners, so that no gap shows between them.
void Canvas::inPieces(const PixelsPtr& pixels, const Transform& place, const std::array<Vec, 4>& corners, Color color,
                      const Rect& part) {
    const auto& last = pixels->pieces.back()->place;
    const Rect cut{part.x * last.right(), part.y * last.top(), part.width * last.right(), part.height * last.top()};
    const auto at = [&](float x, float y) {
        return corners[0] + (corners[1] - corners[0]) * ((x - cut.x) / cut.width) +
               (corners[3] - corners[0]) * ((y - cut.y) / cut.height);
    };
    for (const auto& piece : pixels->pieces) {
        const auto& whole = piece->place;
        const float left = std::max(whole.x, cut.x), right = std::min(whole.right(), cut.right());
        const float high = std::max(whole.y, cut.y), low = std::min(whole.top(), cut.top());
        if (left >= right || high >= low) continue;
        quad(piece, place, {at(left, high), at(right, high), at(right, low), at(left, low)}, color,
             {(left - whole.x) / whole.width, (high - whole.y) / whole.height, (right - left) / whole.width,
              (low - high) / whole.height});
    }
}

void Canvas::quad(const PixelsPtr& picture, const Transform& place, const std::array<Vec, 4>& corners, Color color,
                  const Rect& part) {
    if (color.a == 0) return;
    std::array<Vec, 4> at;
    for (size_t i = 0; i < 4; ++i) at[i] = place * corners[i];
    const auto bounds = around(at);
    const bool seen = shows(bounds);
    if (!seen && !isNear(bounds)) return;
    if (!seen && picture->isNew()) {
        picture->begin();
        return next.push_back(picture);
    }
    if (seen && !bring(*picture)) {
        lacksSome = true;
        return;
    }
    if (!picture->pieces.empty()) return inPieces(picture, place, corners, color, part);
    if (!seen) return;

    const auto& pixels = reduce(picture, Size{(at[1] - at[0]).length(), (at[2] - at[1]).length()} * perUnit, part);
    if (!pixels) {
        lacksSome = true;
        return;
    }
    const auto& area = pixels->area;
    const float u = area.x + part.x * area.width, v = area.y + part.y * area.height;
    const float w = part.width * area.width, h = part.height * area.height;
    const Vec from[] = {{u, v}, {u + w, v}, {u + w, v + h}, {u, v + h}};
    const auto& clip = clips.back().inPixels;
    const Rect wide{bounds.x * perUnit - 1, window.height - bounds.top() * perUnit - 1, bounds.width * perUnit + 2,
                    bounds.height * perUnit + 2};
    auto& made = quads.emplace_back(Quad{pixels, {}, clip, overlap(wide, clip)});
    for (size_t i = 0; i < 4; ++i)
        made.corners[i] = {at[i].x * perUnit, window.height - at[i].y * perUnit, color, from[i].x, from[i].y};
}

Rect Canvas::toPixels(const Rect& area) const {
    const float left = std::round(area.x * perUnit), right = std::round(area.right() * perUnit);
    const float top = std::round(window.height - area.top() * perUnit);
    return {left, top, right - left, std::round(window.height - area.y * perUnit) - top};
}

// Compares two frames quad by quad. Where quads were added or removed, it goes on with the next one that both frames
// have. It stops once most of the window has changed.
std::vector<Rect> Canvas::differences(const Quads& before) const {
    constexpr ptrdiff_t reach = 300;  // a defeated troop may remove so many quads at once
    const bool paired = before.size() == quads.size();
    std::vector<Rect> areas;
    const auto add = [&](auto& quad, ptrdiff_t count) {
        for (; count > 0; --count) addArea(areas, (quad++)->bounds);
    };
    auto a = before.begin(), b = quads.begin();
    const auto aheadOf = [&](auto quad, auto end, const Quad& wanted) {
        const auto last = quad + std::min(reach, end - quad);
        const auto found = paired ? last : std::find(quad, last, wanted);
        return found == last ? 0 : found - quad;
    };
    while (a != before.end() && b != quads.end()) {
        if (*a == *b) {
            ++a, ++b;
        } else if (areMost(areas)) {
            return areas;
        } else if (const auto came = aheadOf(b, quads.end(), *a)) {
            add(b, came);
        } else if (const auto gone = aheadOf(a, before.end(), *b)) {
            add(a, gone);
        } else {
            add(a, 1);
            add(b, 1);
        }
    }
    add(a, before.end() - a);
    add(b, quads.end() - b);
    return areas;
}

bool Canvas::areMost(const std::vector<Rect>& areas) const {
    float changed = 0;
    for (const auto& area : areas) changed += area.width * area.height;
    return changed > window.width * window.height / 2;
}

void Canvas::paint(const Rect& area) const {
    static std::vector<Corner> corners;
    static std::vector<int> indices;  // the same for every draw call: two triangles for each quad
    for (int from = int(indices.size()) / 6 * 4; indices.size() < quads.size() * 6; from += 4)
        for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(from + corner);
    const Quad* first = nullptr;
    const auto flush = [&] {
        if (!corners.empty())
            SDL_RenderGeometryRaw(renderer, first->pixels->texture.get(), &corners[0].x, sizeof(Corner),
                                  reinterpret_cast<const SDL_Color*>(&corners[0].color), sizeof(Corner), &corners[0].u,
                                  sizeof(Corner), int(corners.size()), indices.data(), int(corners.size() / 4 * 6),
                                  sizeof(int));
        corners.clear();
    };

    if (area == Rect{0, 0, window.width, window.height}) {
        clear();
    } else {
        const auto cleared = whole(area);
        SDL_RenderSetClipRect(renderer, &cleared);
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderFillRect(renderer, &cleared);
    }
    for (const auto& quad : quads) {
        if (!quad.bounds.meets(area)) continue;
        const bool clipChanges = !first || quad.clip != first->clip;
        if (clipChanges || quad.pixels->texture != first->pixels->texture) flush();
        if (clipChanges) {
            const auto clip = whole(overlap(quad.clip, area));
            SDL_RenderSetClipRect(renderer, &clip);
        }
        first = &quad;
        corners.insert(corners.end(), quad.corners.begin(), quad.corners.end());
    }
    flush();
    SDL_RenderSetClipRect(renderer, nullptr);
}

void Canvas::paint() const { paint({0, 0, window.width, window.height}); }

// Reads the window's buffer, whether it was shown already or only painted.
Picture Canvas::fromWindow() const {
    Picture picture;
    picture.pixels = std::make_shared<Pixels>(Pixels{.size = window * (1 / perUnit)});
    auto& surface = picture.pixels->surface;
    surface = own(SDL_CreateRGBSurfaceWithFormat(0, int(window.width), int(window.height), 32, SDL_PIXELFORMAT_RGBA32));
    if (!surface || SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, surface->pixels, surface->pitch))
        return {};
    picture.pixels->bring(1);
    return picture;
}

Picture Canvas::takeLast(const std::function<void(Canvas&)>& part) {
    if (last.empty()) return {};
    Canvas frame;
    frame.quads.swap(last);
    keptIsCurrent = false;
    if (part) {
        frame.quads.clear();
        part(frame);
    }
    if (windowKeepsPicture()) {
        if (part) frame.paint();
        return frame.fromWindow();
    }
    const SDL_Rect all{0, 0, int(frame.window.width), int(frame.window.height)};
    auto* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, all.w, all.h);
    if (!texture) return {};
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetRenderTarget(renderer, texture);
    frame.paint();
    SDL_SetRenderTarget(renderer, nullptr);
    Picture picture;
    picture.pixels = std::make_shared<Pixels>(Pixels{.size = frame.window * (1 / perUnit)});
    const auto end = [card = Pixels::cards](SDL_Texture* held) {
        if (card == Pixels::cards) SDL_DestroyTexture(held);  // otherwise it was destroyed with its card
    };
    picture.pixels->lie({texture, end}, all);
    return picture;
}

// Paints only the changes if the target still holds the last frame, otherwise everything.
void Canvas::repaint(const std::vector<Rect>& areas, bool most) const {
    if (!std::exchange(keptIsCurrent, true) || most) return paint();
    for (const auto& area : areas) paint(area);
}

bool Canvas::paintChanges() {
    const auto areas = differences(last);
    if (areas.empty()) return false;
    const bool most = areMost(areas);

    if (windowKeepsPicture()) {
        repaint(areas, most);
    } else if (most || !openKept(window)) {  // a copy wouldn't save anything, or there is no room for one
        keptIsCurrent = false;
        paint();
    } else {
        SDL_SetRenderTarget(renderer, kept);
        repaint(areas, false);
        SDL_SetRenderTarget(renderer, nullptr);
        SDL_SetTextureBlendMode(kept, SDL_BLENDMODE_NONE);
        SDL_SetTextureScaleMode(kept, SDL_ScaleModeNearest);
        clear();
        SDL_RenderCopy(renderer, kept, nullptr, nullptr);
    }
    last.swap(quads);
    quads.clear();
    std::erase_if(reduced, [](const auto& entry) { return entry.second.use_count() <= 1; });
    return true;
}
