#include "Stage.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <algorithm>
#include <stdexcept>

#include "Armature.h"
#include "Canvas.h"
#include "Clock.h"
#include "Input.h"
#include "Layout.h"
#include "Network.h"
#include "Pixels.h"
#include "Sound.h"
#include "Text.h"
#include "Timers.h"
#include "Touches.h"
#include "guard.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {
constexpr float frameSeconds = 1 / 30.f;
constexpr double toPaint = .008, mostForNew = .016, leastForNew = .002;  // seconds of a frame
constexpr float longestPause = 1;  // seconds; a longer pause, as when the device has slept, is cut to this

SDL_Window* window = nullptr;
Ref<Node> shownScene;
Size designSize;
SDL_Rect area;  // of the window, in pixels, that the scene fills
bool ending = false, painting = true, waiting = false;
float held = 0;  // seconds

Canvas compose(Canvas canvas = Canvas()) {
    shownScene->visit(canvas, {}, {});
    return canvas;
}

bool seen() { return !(SDL_GetWindowFlags(window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)); }

void openCard() {
    auto* device = window ? SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED) : nullptr;
    if (!device) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
    Canvas::setDevice(device);
}

void closeCard() {
    Canvas::forget();
    Pixels::loseCard();
    SDL_DestroyRenderer(Canvas::device());
    Canvas::setDevice(nullptr);
}

// On phones, the bars of the system would lie over the game, and a drag from the edge of the screen would leave it.
uint32_t wholeScreen() {
    const std::string_view system = SDL_GetPlatform();
    return system == "Android" || system == "iOS" ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0;
}

// Without a display, SDL would go on and show nothing.
void checkDisplay(bool hidden) {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    const bool none = driver == "offscreen" || driver == "dummy";
    if (none && !hidden && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) throw std::runtime_error("no display");
}

// Without a display, the driver keeps all frames until a pixel is read.
void present() {
    SDL_RenderPresent(Canvas::device());
    if (SDL_GetCurrentVideoDriver() != std::string_view("offscreen")) return;
    constexpr SDL_Rect one{0, 0, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(Canvas::device(), &one, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof(pixel));
}
}  // namespace

void Stage::open(const Window& wanted) {
    if (window) close();
#ifdef __GLIBC__
    // Drawing without a graphics card allocates and frees this much in each frame.
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_ARENA_MAX, 1);  // or each thread that reads pictures would keep as much
#endif
    if (wanted.hidden) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    }
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // the game asks before it ends
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");                // the system lists the candidate characters
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or whole sentences come in pieces
    if (SDL_Init(SDL_INIT_VIDEO)) throw std::runtime_error(std::string("no display: ") + SDL_GetError());
    checkDisplay(wanted.hidden);
    window = SDL_CreateWindow(wanted.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, wanted.width,
                              wanted.height, SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE | wholeScreen());
    openCard();
    SDL_StopTextInput();
    ending = false;
    painting = wanted.paints;
    Picture::onlySizes = !painting;
    setDesign(windowSize());
    show(make<Node>());
}

void Stage::close() {
    Touches::forget();
    show(nullptr);
    Sound::close();
    Text::closeFonts();
    Picture::purge();
    closeCard();
    SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_Quit();
}

Size Stage::windowSize() {
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    return {float(width), float(height)};
}

void Stage::setDesign(Size units) {
    designSize = units;
    fit();
}

void Stage::fit() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(Canvas::device(), &width, &height);
    const float sharpness = std::min(float(width) / designSize.width, float(height) / designSize.height);
    const auto across = int(std::lround(designSize.width * sharpness));
    const auto up = int(std::lround(designSize.height * sharpness));
    area = {(width - across) / 2, (height - up) / 2, across, up};
    SDL_RenderSetViewport(Canvas::device(), &area);
    Canvas::setSharpness(sharpness);
    Canvas::forget();  // what the window showed may be lost
    Node::changed = true;
}

void Stage::renewCard() {
    closeCard();
    openCard();
    fit();
}

Vec Stage::fromWindow(Vec share) {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(Canvas::device(), &width, &height);
    const Vec pixel{share.x * float(width) - float(area.x), share.y * float(height) - float(area.y)};
    return {pixel.x / Canvas::sharpness(), designSize.height - pixel.y / Canvas::sharpness()};
}

Size Stage::design() { return designSize; }

void Stage::show(const Ref<Node>& scene) {
    if (shownScene) shownScene->remove();
    Canvas::forget();
    shownScene = scene;
    Node::scene = scene.get();
    Node::changed = true;
}

Node& Stage::scene() { return *shownScene; }

void Stage::purge() {
    Canvas::forget();
    Node::changed = true;
    Layout::purge();
    Armature::purge();
    Picture::purge();
#ifdef __GLIBC__
    constexpr float untilTheNextScreenStands = 2;  // it reuses most of the memory
    Timers::once(untilTheNextScreenStands, [] { malloc_trim(0); });
#endif
}

void Stage::frame(float elapsed) {
    const double begun = Clock::steady();
    Input::read();
    Network::poll();
    Timers::advance(elapsed);
    Node::advanceAll(elapsed);
    Sound::frame();
    held -= elapsed;
    if (!Node::changed || !seen() || held > 0) return;
    Node::changed = false;
    const double left = begun + frameSeconds - toPaint - Clock::steady();
    auto picture = compose(Canvas(std::clamp(left, leastForNew, mostForNew)));
    waiting = !picture.complete();
    Node::changed |= waiting;
    if (!painting || waiting) return;
    if (picture.paintChanges()) present();
    picture.bringNext();
}

bool Stage::late() { return waiting || held > 0; }
void Stage::hold(float seconds) { held = painting ? seconds : 0; }

void Stage::run() {
    double last = Clock::steady();
    while (!ending) {
        const double now = Clock::steady();
        frame(std::min(float(now - last), longestPause));
        last = now;
        Network::waitFor(late() ? 0 : std::max(0., now + frameSeconds - Clock::steady()));
    }
}

void Stage::quit() { ending = true; }
bool Stage::quitting() { return ending; }

bool Stage::capture(const std::string& pngFile) {
    Picture::onlySizes = false;
    compose().paint();
    Picture::onlySizes = !painting;
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> pixels(
        SDL_CreateRGBSurfaceWithFormat(0, area.w, area.h, 24, SDL_PIXELFORMAT_RGB24), SDL_FreeSurface);
    return SDL_RenderReadPixels(Canvas::device(), nullptr, SDL_PIXELFORMAT_RGB24, pixels->pixels, pixels->pitch) == 0 &&
           IMG_SavePNG(pixels.get(), pngFile.c_str()) == 0;
}

void Stage::openAddress(const std::string& address) {
    if (address.starts_with("http://") || address.starts_with("https://"))
        SDL_OpenURL(address.c_str());
    else
        logLine("not a web address: " + address);
}
