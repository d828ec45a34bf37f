#include "Screen.h"

#include "RetainPool.h"
#include "core/Config.h"
#include "core/Initiative.h"
#include "core/strings.h"
#include "engine/Layout.h"
#include "engine/SecondTap.h"
#include "engine/guard.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"

Screen::~Screen() = default;

void Screen::prepare() {
    if (view) return;
    loadLayout();
    onCreate();
}

void Screen::loadLayout() {
    view = Layout::load("resources/layout/" + layout);
    view->setSize(the<Config>().GAME_SCREEN_SIZE);
    view->layOut();
    ui = Ui(*view);
    if (needRetain) the<RetainPool>().addRetainView(*this);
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
// What one caller wants to do with the answer to a call.
struct Outcome {
    Screen::Answered shown;
    Act refused;
    int64_t asked = turn();
};

const Json claims = "claims";

struct UnderWay {
    bool claimed;
    std::vector<Outcome> outcomes;
};

// The calls whose answers are awaited.
struct Asked {
    std::map<Json, std::shared_ptr<UnderWay>> calls;
};

// Several callers may make the same call at once, and all get the answer. A later tap only repeats an earlier one, and
// replaces its callbacks.
void join(UnderWay& call, Outcome outcome) {
    std::erase_if(call.outcomes, [&](const Outcome& known) { return known.asked != outcome.asked; });
    call.outcomes.push_back(std::move(outcome));
}

void refuse(UnderWay& call) {
    for (auto& outcome : call.outcomes)
        if (const auto takeBack = std::exchange(outcome.refused, {})) guarded(takeBack);
}

// If the player waits on after a timeout, his claims count as refused for now, so that he can use the screen again.
const Hears waitedOn([](const WaitedOn&) {
    for (const auto& [asked, call] : std::exchange(the<Asked>().calls, {}))
        if (call->claimed) refuse(*call);
});

void send(const Json& purpose, const Json& call, Screen::Answered counted, Outcome outcome) {
    const Json asked{purpose, call};
    auto& awaited = the<Asked>().calls[asked];
    if (awaited) return join(*awaited, std::move(outcome));
    const auto underWay = awaited = std::make_shared<UnderWay>(UnderWay{purpose[0] == claims, {std::move(outcome)}});
    const auto end = [asked, underWay] {
        auto& calls = the<Asked>().calls;
        if (const auto found = calls.find(asked); found != calls.end() && found->second == underWay) calls.erase(found);
    };
    the<GameSocket>().send(
        call,
        [=, counted = std::move(counted)](const Json& reply) {
            end();
            if (counted) counted(reply);
            for (const auto& [shown, refused, asked] : underWay->outcomes)
                if (shown) guarded([&] { shown(reply); });
        },
        [=] {
            end();
            refuse(*underWay);
        });
}
}  // namespace

// The same call may be made for two purposes at once, such as a red dot and the dialog behind it: the type of the
// function that takes the answer tells them apart. Calls of the player and of the game itself are kept apart, too, as
// the latter may get lost unnoticed.
void Screen::ask(const Json& call, Answered next, Act refused) const {
    if (!opening) return;
    const Json purpose{*opening, next.target_type().name(), int(Initiative::now())};
    send(purpose, call, {},
         {next ? whileShown(std::move(next)) : Answered(), refused ? whileShown(std::move(refused)) : Act()});
}

void Screen::claim(const Json& call, Claim claim) const {
    if (!opening) return;
    SecondTap::ignoreRepeats();
    auto& [counted, shown, refused, wish] = claim;
    send({claims, wish}, call, std::move(counted),
         {shown ? whileShown(std::move(shown)) : Answered(), refused ? whileShown(std::move(refused)) : Act()});
}

Ref<Widget> loadItem(const std::string& file) {
    return std::dynamic_pointer_cast<Widget>(Layout::load("resources/layout/" + file));
}
