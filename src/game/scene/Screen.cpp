#include "Screen.h"

#include "RetainPool.h"
#include "core/Config.h"
#include "core/strings.h"
#include "engine/Layout.h"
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
// The calls whose answers are awaited, and which of them is the latest of its kind.
struct UnderWay {
    std::map<Json, int> calls;
    int latest = 0;
};
const Hears waitedOn([](const WaitedOn&) { the<UnderWay>().calls.clear(); });

void send(const Json& purpose, const Json& call, Screen::Answered taken, Act refused) {
    auto& underWay = the<UnderWay>();
    const Json asked{purpose, call};
    const int number = underWay.latest + 1;
    if (!underWay.calls.emplace(asked, number).second) return;
    underWay.latest = number;
    const auto finish = [=](const auto& act, const auto&... values) {
        auto& calls = the<UnderWay>().calls;
        if (const auto found = calls.find(asked); found != calls.end() && found->second == number) calls.erase(found);
        if (act) act(values...);
    };
    the<GameSocket>().send(
        call, [=, taken = std::move(taken)](const Json& reply) { finish(taken, reply); },
        [=, refused = std::move(refused)] { finish(refused); });
}
}  // namespace

// The same call may be made for two purposes at a time, such as a mark and the dialog behind it. The function that
// takes the answer tells them apart.
void Screen::ask(const Json& call, Answered next, Act refused) const {
    if (!opening) return;
    const Json purpose{*opening, next.target_type().name()};
    send(purpose, call, next ? whileShown(std::move(next)) : Answered(),
         refused ? whileShown(std::move(refused)) : Act());
}

void Screen::claim(const Json& call, Answered counted, Answered shown, Act refused) const {
    if (!opening) return;
    const auto taken = [counted = std::move(counted),
                        draw = shown ? whileShown(std::move(shown)) : Answered()](const Json& reply) {
        if (counted) counted(reply);
        if (draw) draw(reply);
    };
    send("claim", call, taken, refused ? whileShown(std::move(refused)) : Act());
}

Ref<Widget> loadItem(const std::string& file) {
    return std::dynamic_pointer_cast<Widget>(Layout::load("resources/layout/" + file));
}
