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
// What comes of a call for whoever has made it.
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

// Several may ask the same at once, and all hear the answer. A later tap only repeats an earlier one: it is heard in
// its place.
void join(UnderWay& call, Outcome outcome) {
    std::erase_if(call.outcomes, [&](const Outcome& known) { return known.asked != outcome.asked; });
    call.outcomes.push_back(std::move(outcome));
}

void refuse(UnderWay& call) {
    for (auto& outcome : call.outcomes)
        if (const auto takeBack = std::exchange(outcome.refused, {})) guarded(takeBack);
}

// If the player waits on for what he has claimed, he has his screen back as if the server had refused.
const Hears waitedOn([](const WaitedOn&) {
    for (const auto& [asked, call] : std::exchange(the<Asked>().calls, {}))
        if (call->claimed) refuse(*call);
});

void send(const Json& purpose, const Json& call, Screen::Answered counted, Outcome outcome) {
    const Json asked{purpose, call};
    auto& awaited = the<Asked>().calls[asked];
    if (awaited) return join(*awaited, std::move(outcome));
    const auto underWay = awaited = std::make_shared<UnderWay>(UnderWay{purpose == claims, {std::move(outcome)}});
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

// The same call may be made for two purposes at a time, such as a mark and the dialog behind it: the function that
// takes the answer tells them apart. What the player waits for is no answer to what the game has asked by itself, which
// may get lost without a word.
void Screen::ask(const Json& call, Answered next, Act refused) const {
    if (!opening) return;
    const Json purpose{*opening, next.target_type().name(), int(Initiative::now())};
    send(purpose, call, {},
         {next ? whileShown(std::move(next)) : Answered(), refused ? whileShown(std::move(refused)) : Act()});
}

void Screen::claim(const Json& call, Claim claim) const {
    if (!opening) return;
    SecondTap::ignoreRepeats();
    auto& [counted, shown, refused] = claim;
    send(claims, call, std::move(counted),
         {shown ? whileShown(std::move(shown)) : Answered(), refused ? whileShown(std::move(refused)) : Act()});
}

Ref<Widget> loadItem(const std::string& file) {
    return std::dynamic_pointer_cast<Widget>(Layout::load("resources/layout/" + file));
}
