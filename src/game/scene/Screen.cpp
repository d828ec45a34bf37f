#include "Screen.h"

#include "RetainPool.h"
#include "core/Config.h"
#include "core/strings.h"
#include "engine/Layout.h"
#include "engine/SecondTap.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"

Screen::~Screen() = default;

Ref<Node> Screen::loadCsbView(const std::string& file) {
    auto root = Layout::load("resources/layout/" + file);
    root->setSize(the<Config>().GAME_SCREEN_SIZE);
    root->layOut();
    return root;
}

void Screen::loadLayout(const std::string& file, bool retain) {
    removeLayout();  // a view may show itself anew while it is being shown
    view = loadCsbView(file);
    ui = Ui(*view);
    needRetain = retain;
    if (retain) the<RetainPool>().addRetainView(*this);
    begin();
}

void Screen::removeLayout() {
    end();
    if (view) std::exchange(view, nullptr)->remove();
}

void Screen::begin() {
    static int openings = 0;
    if (!opening) opening = std::make_shared<const int>(++openings);
}

namespace {
void checkButtonsOn(const Node& node) {
    for (const auto& child : node.children()) {
        const auto* button = dynamic_cast<const Button*>(child.get());
        if (button && contains(button->name(), "btn_") && !button->answers())
            throw std::logic_error("nothing happens at " + button->name());
        const bool isList = dynamic_cast<const ScrollView*>(child.get());  // its rows may hide some of theirs
        if (!isList) checkButtonsOn(*child);
    }
}
}  // namespace

void Screen::checkButtons() const {
    if (view && the<Config>().GAME_IS_DEBUG) checkButtonsOn(*view);
}

namespace {
// What comes of a call for the screen that has made it.
struct Outcome {
    Screen::Answered shown;
    Act refused;
    bool claimed = false;
};

// The calls whose answers are awaited. Whoever makes one of them again hears its answer in place of the one before.
struct UnderWay {
    std::map<Json, std::shared_ptr<Outcome>> calls;
};

// Whoever waits on for what he has claimed has his screen back as if the server had refused.
const Hears waitedOn([](const WaitedOn&) {
    for (const auto& [asked, outcome] : std::exchange(the<UnderWay>().calls, {}))
        if (const auto takeBack = outcome->claimed ? std::exchange(outcome->refused, {}) : Act()) guarded(takeBack);
});

void send(const Json& purpose, const Json& call, Screen::Answered counted, Outcome latest) {
    const Json asked{purpose, call};
    auto& awaited = the<UnderWay>().calls[asked];
    if (awaited) return void(*awaited = std::move(latest));
    const auto outcome = awaited = std::make_shared<Outcome>(std::move(latest));
    const auto end = [asked, outcome] {
        auto& calls = the<UnderWay>().calls;
        if (const auto found = calls.find(asked); found != calls.end() && found->second == outcome) calls.erase(found);
    };
    the<GameSocket>().send(
        call,
        [=, counted = std::move(counted)](const Json& reply) {
            end();
            if (counted) counted(reply);
            if (outcome->shown) outcome->shown(reply);
        },
        [=] {
            end();
            if (outcome->refused) outcome->refused();
        });
}
}  // namespace

// The same call may be made for two purposes at a time, such as a mark and the dialog behind it. The function that
// takes the answer tells them apart.
void Screen::ask(const Json& call, Answered next, Act refused) const {
    if (!opening) return;
    const Json purpose{*opening, next.target_type().name()};
    send(purpose, call, {},
         {next ? whileShown(std::move(next)) : Answered(), refused ? whileShown(std::move(refused)) : Act()});
}

void Screen::claim(const Json& call, Answered counted, Answered shown, Act refused) const {
    if (!opening) return;
    SecondTap::isMeantOnce();
    send("claim", call, std::move(counted),
         {shown ? whileShown(std::move(shown)) : Answered(), refused ? whileShown(std::move(refused)) : Act(), true});
}

Ref<Widget> loadItem(const std::string& file) {
    return std::dynamic_pointer_cast<Widget>(Layout::load("resources/layout/" + file));
}
