#include "DlgGameOverEvent.h"

#include <algorithm>
#include <iterator>

#include "game/scene/faces.h"
#include "game/store/RoleState.h"
#include "game/store/config/Database.h"

namespace {
enum Event { office = 1, story };

struct Speaker {
    const char* portrait;
    bool right = false;
};
constexpr Speaker speakers[] = {
    {""},     {"1014"},       {"", true}, {"1038"}, {"1041"}, {"1012"},
    {"1040"}, {"1042", true}, {"1045"},   {"1043"}, {"1044"}, {"1046"},
};
constexpr int nobody = 0, adviser = 1, playersLord = 2;

std::vector<CfgDialog> linesOf(Event type, int event) {
    return the<Database>().ask<CfgDialog>("select * from cfg_dialog where type = ? and EventID = ? order by EventStep",
                                          {type, event});
}

// Where each scene of the story takes place, from the first on.
constexpr const char* places[] = {
    "story/gate",     "story/village", "story/alley",    "story/alley",    "story/road",  "story/road",
    "story/road",     "story/village", "story/study",    "story/study",    "story/study", "story/oldhouse",
    "story/oldhouse", "story/study",   "story/rooftops", "story/rooftops", "story/study", "story/oldhouse",
    "story/pass",     "story/pass",    "story/pass",     "story/pass",     "story/siege", "story/daybreak",
};
constexpr const char* court = "bg/ending_won";

std::string placeOf(const CfgDialog& line) {
    const auto scene = size_t(std::clamp(line.EventID, 1, int(std::size(places))) - 1);
    return std::string("resources/") + (line.type == office ? court : places[scene]) + ".jpg";
}

// At the first line of a scene its place comes out of the dark, then who speaks from their side.
void comeIn(Node& scenery, Node& portrait, Node& words, float from) {
    scenery.setOpacity(0);
    scenery.run(act::fadeIn(.5f));
    const auto place = portrait.position();
    portrait.setPosition(place + Vec{from, 0});
    portrait.run(act::ease(act::exponentialOut, act::moveTo(.5f, place)));
    words.setOpacity(0);
    words.run(act::sequence(act::delay(.1f), act::fadeIn(.2f)));
}
}  // namespace

void DlgGameOverEvent::onCreate() {
    on("panel", [this] { next(); });
    on("node_border", [this] { next(); });
    on("btn_skip", [this] { onClose(); });
}

void DlgGameOverEvent::onShow(int scene, Act whenOver, int risenTo) {
    constexpr int firstOffice = 2;  // with an event of its own
    closed = std::move(whenOver);
    lines = risenTo ? linesOf(office, std::max(risenTo - firstOffice, 1)) : std::vector<CfgDialog>();
    const auto told = linesOf(story, scene);
    if (!lines.empty() && !told.empty()) lines.push_back({.type = story, .EventID = scene, .msg = "幾日後..."});
    lines.insert(lines.end(), told.begin(), told.end());
    shown = 0;
    next();
}

void DlgGameOverEvent::next() {
    if (shown == lines.size()) return onClose();
    show(lines[shown++]);
}

void DlgGameOverEvent::show(const CfgDialog& line) {
    const int who = line.roleType >= 0 && line.roleType < int(std::size(speakers)) ? line.roleType : nobody;
    const auto& [portrait, right] = speakers[who];
    auto& role = ui.image("img_role");
    role.stopActions();
    role.setVisible(who != nobody);
    if (who == playersLord)
        role.setPicture(lordPicture(the<RoleState>().uinfo.force));
    else if (who != nobody)
        role.setPicture("guide/bg_" + std::string(portrait) + ".png");
    ui.image("img_face").setVisible(who == adviser && !line.face.empty());
    ui.image("img_face").setPicture(line.face.empty() ? "" : "guide/" + line.face);
    standAside(role, right);

    auto& words = ui.label("text_role");
    words.stopActions();
    words.setOpacity(255);
    words.setText(TEXT(line.msg));
    words.setAlign(who == nobody ? Align::middle : Align::start);
    if (line.EventStep > 1) return;
    ui.image("img_scenery").setPicture(placeOf(line));
    comeIn(ui["img_scenery"], role, words, right ? 300 : -300);
}
