#include <gmock/gmock.h>

#include <SDL2/SDL_image.h>

#include "EmptyScreen.h"
#include "engine/Button.h"
#include "engine/CheckBox.h"
#include "engine/DigitLabel.h"
#include "engine/Files.h"
#include "engine/LoadingBar.h"
#include "engine/Slider.h"
#include "engine/TextField.h"

namespace {
constexpr Color white{}, black{0, 0, 0, 255};

// A white picture file of this size.
std::string whitePicture(int width, int height) {
    const auto file = Files::writable() + std::to_string(width) + "x" + std::to_string(height) + ".png";
    auto* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_FillRect(surface, nullptr, 0xFFFFFFFF);
    IMG_SavePNG(surface, file.c_str());
    SDL_FreeSurface(surface);
    return file;
}
}  // namespace

TEST(Button, ShowsPressedAndDisabledWithoutPicturesOfTheirOwn) {
    EmptyScreen screen;
    auto& button = screen.put("button", make<Button>(whitePicture(100, 50)), {200, 200});
    EXPECT_EQ(button.size(), (Size{100, 50}));
    EXPECT_EQ(screen.colorAt({200, 200}), white);
    screen.press({200, 200}).frame();
    EXPECT_LT(screen.colorAt({200, 200}).g, 250);
    screen.move({400, 200}).frame();
    EXPECT_EQ(screen.colorAt({200, 200}), white);
    screen.release().frame();

    button.setBright(false);
    EXPECT_LT(screen.colorAt({200, 200}).g, 150);
    int clicks = 0;
    button.onClick([&] { ++clicks; });
    screen.tap("button");
    EXPECT_EQ(clicks, 1);
    button.setEnabled(false);
    screen.tap("button");
    EXPECT_EQ(clicks, 1);
}

TEST(Image, TakesItsPicturesSizeUntilItIsGivenOne) {
    EmptyScreen screen;
    Image image(whitePicture(100, 50));
    image.setPicture(whitePicture(30, 20));
    EXPECT_EQ(image.size(), (Size{30, 20}));
    image.setSize({10, 10});
    image.setPicture(whitePicture(100, 50));
    EXPECT_EQ(image.size(), (Size{10, 10}));
    image.setPicture("no/such.png");
    EXPECT_GT(image.width(), 0);
}

// The phone would end the game.
TEST(Image, ThatNobodyShowsIsFreedWhenMemoryRunsShort) {
    EmptyScreen screen;
    const auto portrait = Files::writable() + "portrait.png";
    const auto widthOf = [&](const std::string& picture) {
        Files::copy(picture, portrait);
        return Picture::load(portrait).size().width;
    };
    EXPECT_EQ(widthOf(whitePicture(20, 10)), 20);
    SDL_Event shortage{.type = SDL_APP_LOWMEMORY};
    SDL_PushEvent(&shortage);
    screen.frame();
    EXPECT_EQ(widthOf(whitePicture(30, 10)), 30) << "it is still in memory";
}

TEST(LoadingBar, IsFilledFromTheLeftToFractionsOfAPercent) {
    EmptyScreen screen;
    auto& bar = screen.put("bar", make<LoadingBar>(whitePicture(100, 50)));
    bar.setAnchor({0, 0});
    bar.setSize({1000, 50});
    bar.setPercent(12.5f);
    EXPECT_EQ(screen.colorAt({123, 20}), white);
    EXPECT_EQ(screen.colorAt({127, 20}), black);
    bar.setScale({-1, 1});
    bar.setPosition({1000, 0});
    EXPECT_EQ(screen.colorAt({877, 20}), white);
    EXPECT_EQ(screen.colorAt({870, 20}), black);
    bar.setPercent(700);
    EXPECT_EQ(bar.percent(), 100);
}

TEST(CheckBox, TellsOnlyWhatThePlayerDid) {
    EmptyScreen screen;
    auto& box = screen.put("box", make<CheckBox>(whitePicture(50, 50)), {100, 100});
    std::string heard;
    box.onChange([&](bool ticked) { heard += ticked ? '+' : '-'; });
    box.setTicked(true);
    EXPECT_EQ(heard, "");
    screen.tap("box").tap("box");
    EXPECT_EQ(heard, "-+");
    EXPECT_TRUE(box.ticked());
}

TEST(Slider, TellsOnlyWhatThePlayerDid) {
    EmptyScreen screen;
    auto& slider = screen.put("slider", make<Slider>(whitePicture(100, 20)), {100, 100});
    slider.setSize({200, 20});
    int changes = 0;
    slider.onChange([&](float) { ++changes; });
    slider.setPercent(33);
    EXPECT_EQ(changes, 0);
    screen.drag(Vec{100, 100}, {150, 100});
    EXPECT_EQ(slider.percent(), 75);
    EXPECT_GT(changes, 1);
    screen.drag(Vec{100, 100}, {900, 100});
    EXPECT_EQ(slider.percent(), 100);
}

TEST(TextField, TakesWhatIsTypedAndErased) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    std::string heard;
    field.onEdit([&](TextField::Edit edit) { heard += edit == TextField::Edit::insert ? '+' : '-'; });
    field.setText("主");
    screen.tap("field").type("公😀").erase();
    EXPECT_EQ(field.text(), "主公");
    screen.erase(5);
    EXPECT_EQ(field.text(), "");
    EXPECT_EQ(heard, "+---");

    screen.type("a").tapAt({900, 600});
    EXPECT_FALSE(field.focused());
    EXPECT_THROW(screen.type("b"), std::runtime_error);
}

// A Korean's last syllable is open until he types on, and he may send it first.
TEST(TextField, KeepsTextThatTheInputMethodHasNotConfirmed) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    screen.tap("field").type("안");
    const std::string sentence = "녕하세요반갑습니다오늘도";
    SDL_Event held{};
    held.type = SDL_TEXTEDITING_EXT;
    held.editExt.text = SDL_strdup(sentence.c_str());
    SDL_PushEvent(&held);
    screen.frame();
    EXPECT_EQ(field.text(), "안");
    screen.tapAt({900, 600});
    EXPECT_EQ(field.text(), "안" + sentence);
}

// A phone would keep its keyboard on the screen, and the next word would go nowhere.
TEST(TextField, LosesTheKeyboardWithItsScreen) {
    EmptyScreen screen;
    auto& panel = screen.put("panel", make<Panel>());
    const auto kept = panel.shared_from_this();
    auto& field = panel.add(make<TextField>());
    field.setSize({400, 40});
    field.setPosition({300, 300});
    for (const auto& leave : std::initializer_list<std::function<void()>>{
             [&] { panel.detach(); }, [&] { panel.hide(); }, [&] { Stage::show(make<Node>()); }}) {
        Stage::scene().add(kept);
        panel.show();
        screen.tapAt({300, 300});
        EXPECT_TRUE(field.focused());
        leave();
        screen.frame();
        EXPECT_FALSE(field.focused());
        EXPECT_FALSE(SDL_IsTextInputActive());
    }
    screen.put("last", make<TextField>(), {300, 300}).setSize({400, 40});
    screen.tap("last");
    Stage::show(make<Node>());
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST(DigitLabel, IsAsWideAsItsDigits) {
    EmptyScreen screen;
    DigitLabel digits(whitePicture(200, 30), "305");
    EXPECT_EQ(digits.size(), (Size{60, 30}));
}

TEST(TextField, HoldsNoMoreThanItsLength) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    field.setLength(3);
    screen.tap("field").type("主公😀安").type("x");
    EXPECT_EQ(field.text(), "主公😀");
    screen.erase().type("安好");
    EXPECT_EQ(field.text(), "主公安");
}

// A phone types the letters of an unfinished word, and erases them all for the characters that it becomes.
TEST(TextField, KeepsWhatStandsBeforeAWordThatHadNoRoomUntilItWasFinished) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    field.setLength(8);
    screen.tap("field").type("大漢");
    const std::string letters = "zhugeliang";
    for (const char letter : letters) screen.type({letter});
    SDL_Event backspace{.type = SDL_KEYDOWN};
    backspace.key.keysym.sym = SDLK_BACKSPACE;
    for (size_t i = 0; i < letters.size(); ++i) SDL_PushEvent(&backspace);
    screen.type("諸葛亮");
    EXPECT_EQ(field.text(), "大漢諸葛亮");
}

// If each of its pieces were laid out, a long text would stop the game for seconds.
TEST(TextField, TakesAPastedTextAtOnce) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    int edits = 0;
    field.onEdit([&](TextField::Edit) { ++edits; });
    const std::string pasted(1000, 'x');
    screen.tap("field").type(pasted);
    EXPECT_EQ(field.text(), pasted);
    EXPECT_EQ(edits, 1);
}

// As the keyboard of a phone closes, the picture moves back under the finger.
TEST(TextField, KeepsTheKeyboardUntilATapBesideItEnds) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    std::string sent;
    screen.area("send", {800, 0, 200, 200}).onClick([&] { sent = field.text(); });
    screen.tap("field").type("안");
    field.compose("녕");
    screen.press({900, 100}).frame();
    EXPECT_TRUE(SDL_IsTextInputActive());
    screen.release().frame();
    EXPECT_FALSE(SDL_IsTextInputActive());
    EXPECT_EQ(sent, "안녕");
}

// What the input method still holds back comes a moment later, and isn't meant for the field that is clicked next.
TEST(TextField, IsLeftAsSoonAsTheMouseIsPressedBesideIt) {
    EmptyScreen screen;
    screen.put("field", make<TextField>(), {300, 300}).setSize({400, 40});
    screen.tap("field");
    SDL_Event press{.type = SDL_MOUSEBUTTONDOWN};
    press.button.button = SDL_BUTTON_LEFT;
    press.button.state = SDL_PRESSED;
    SDL_PushEvent(&press);
    screen.frame();
    EXPECT_FALSE(TextField::focus);
    Touches::cancelAll();
}

TEST(TextField, KeepsTheKeyboardWhenADragThatBeganOnItLeavesIt) {
    EmptyScreen screen;
    screen.put("field", make<TextField>(), {300, 300}).setSize({400, 40});
    screen.tap("field").drag(Vec{300, 300}, {300, 500});
    EXPECT_TRUE(TextField::focus);
}

TEST(TextField, KeepsALongTextInItsFrameAndItsEndInSight) {
    EmptyScreen screen;
    auto& field = screen.put("field", make<TextField>(), {300, 300});
    field.setSize({400, 40});
    const auto inked = [&](const Rect& area) {
        return std::ranges::any_of(screen.pixels(area), [](Color pixel) { return pixel.r > 128; });
    };
    screen.tap("field").type(std::string(60, 'W') + std::string(200, ' '));
    EXPECT_FALSE(inked({100, 280, 390, 40}));  // the spaces were typed last; the caret stands at the end
    screen.type("W");
    EXPECT_TRUE(inked({460, 280, 30, 40}));
    screen.tapAt({900, 600});
    EXPECT_TRUE(inked({100, 280, 40, 40}));
    for (const Rect& around : {Rect{0, 280, 99, 40}, {501, 280, 700, 40}, {0, 321, 1334, 400}, {0, 0, 1334, 279}})
        EXPECT_FALSE(inked(around));
}

TEST(TextField, TabGoesOnAndEnterConfirms) {
    EmptyScreen screen;
    for (const auto& [name, y] : {std::pair{"password", 200.f}, {"account", 300.f}, {"covered", 500.f}})
        screen.put(name, make<TextField>(), {300, y}).setSize({400, 40});
    screen.area("veil", {0, 450, 1334, 100});
    int confirmed = 0;
    auto& confirm = screen.area("confirm", {0, 0, 100, 100});
    confirm.setKey("Return");
    confirm.onClick([&] { ++confirmed; });

    screen.tap("account").type("a").key("Tab").type("p").key("Tab").type("b").key("Return");
    EXPECT_EQ(screen.read("account"), "ab");
    EXPECT_EQ(screen.read("password"), "p");
    EXPECT_EQ(confirmed, 1);
    screen.wait(.2f);
    EXPECT_FALSE(TextField::focus);

    confirm.onClick([&] { dynamic_cast<TextField&>(screen.widget("account")).setText(""); });
    screen.tap("account").key("Return").wait(.2f);
    EXPECT_TRUE(TextField::focus) << "the next line";
}

TEST(TextField, EnterAnswersNoMessageThatHasComeUpWhileThePlayerTyped) {
    EmptyScreen screen;
    screen.put("line", make<TextField>(), {300, 300}).setSize({400, 40});
    screen.tap("line").type("gg");
    int answered = 0;
    auto& message = screen.area("message", {0, 0, 1334, 750});
    message.setKey("Return");
    message.onClick([&] { ++answered; });
    screen.key("Return");
    EXPECT_EQ(answered, 0);
    screen.key("Return");
    EXPECT_EQ(answered, 1);
}

namespace {
// A line that Enter confirms. The keyboard of a phone may type the line break, too, and reports those of a pasted text
// as the key.
struct PhoneLine : EmptyScreen {
    PhoneLine() {
        field.setSize({400, 40});
        auto& confirm = area("confirm", {0, 0, 100, 100});
        confirm.setKey("Return");
        confirm.onClick([this] { ++confirmed; });
        tap("field");
    }
    void enter(const std::string& text) {
        SDL_Event key{.type = SDL_KEYDOWN};
        key.key.keysym.sym = SDLK_RETURN;
        SDL_PushEvent(&key);
        type(text);
    }
    TextField& field = put("field", make<TextField>(), {300, 300});
    int confirmed = 0;
};
}  // namespace

TEST(TextField, TakesAPastedTextOfSeveralLinesAsOne) {
    PhoneLine line;
    line.type("都去");
    line.enter("洛陽\n明天再去長安和其他的城市吧");
    EXPECT_EQ(line.field.text(), "都去洛陽 明天再去長安和其他的城市吧");
    line.enter("！\n");
    EXPECT_EQ(line.field.text(), "都去洛陽 明天再去長安和其他的城市吧！ ") << "a copied line often ends with its break";
    EXPECT_EQ(line.confirmed, 0);
}

TEST(TextField, EnterConfirmsAlsoWhenItsLineBreakIsTyped) {
    PhoneLine line;
    line.type("gg");
    line.enter("\n");
    EXPECT_EQ(line.confirmed, 1);
    EXPECT_EQ(line.field.text(), "gg");
}

TEST(TextField, KeepsALetterThatComesInTheSameFrameAsTab) {
    EmptyScreen screen;
    for (const auto& [name, y] : {std::pair{"password", 200.f}, {"account", 300.f}})
        screen.put(name, make<TextField>(), {300, y}).setSize({400, 40});
    screen.tap("account").type("a");
    SDL_Event tab{}, letter{};
    tab.type = SDL_KEYDOWN;
    tab.key.keysym.sym = SDLK_TAB;
    letter.type = SDL_TEXTINPUT;
    letter.text.text[0] = 'p';
    SDL_PushEvent(&tab);
    SDL_PushEvent(&letter);
    screen.frame();
    EXPECT_EQ(screen.read("password"), "p");
}
