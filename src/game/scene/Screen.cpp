#include "Screen.h"

#include "RetainPool.h"
#include "core/Config.h"
#include "core/strings.h"
#include "engine/Layout.h"
#include "game/connection/GameSocket.h"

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
    if (!opening) opening = std::make_shared<Opening>();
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
    if (view) checkButtonsOn(*view);
}

namespace {
// The same call may be made for two purposes at a time, such as a mark and the dialog behind it. The function that
// takes the answer tells them apart.
template <class Opening>
void send(const std::shared_ptr<Opening>& opening, const std::type_info& purpose, const Json& call,
          Screen::Answered taken, Act refused) {
    const Json asked{purpose.name(), call};
    if (!opening || !opening->asked.insert(asked).second) return;
    const auto finish = [asked, opened = std::weak_ptr(opening)](const auto& act, const auto&... values) {
        if (const auto still = opened.lock()) still->asked.erase(asked);
        if (act) act(values...);
    };
    the<GameSocket>().send(
        call, [=, taken = std::move(taken)](const Json& reply) { finish(taken, reply); },
        [=, refused = std::move(refused)] { finish(refused); });
}
}  // namespace

void Screen::ask(const Json& call, Answered next, Act refused) const {
    const auto& purpose = next.target_type();
    send(opening, purpose, call, next ? whileShown(std::move(next)) : Answered(),
         refused ? whileShown(std::move(refused)) : Act());
}

void Screen::claim(const Json& call, Answered counted, Answered shown, Act refused) const {
    const auto taken = [counted = std::move(counted),
                        draw = shown ? whileShown(std::move(shown)) : Answered()](const Json& reply) {
        if (counted) counted(reply);
        if (draw) draw(reply);
    };
    send(opening, typeid(Answered), call, taken, refused ? whileShown(std::move(refused)) : Act());
}

Ref<Widget> loadItem(const std::string& file) {
    return std::dynamic_pointer_cast<Widget>(Layout::load("resources/layout/" + file));
}
