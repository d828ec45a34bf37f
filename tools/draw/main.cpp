#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

#include "core/Config.h"
#include "core/Ui.h"
#include "core/modules.h"
#include "core/text.h"
#include "demo.h"
#include "engine/Armature.h"
#include "engine/Files.h"
#include "engine/Layout.h"
#include "engine/Stage.h"
#include "tools/workshop/Texts.h"
#include "tools/workshop/layouts/Expansion.h"

// Draws a layout as the client shows it, or the movements of an animation, a row of pictures each.
namespace fs = std::filesystem;

namespace {
const std::string usage =
    "usage: draw LAYOUT OUT.png [--size 1334x750] [--lang zh_tw] [--package build/package] [WIDGET=CONTENT...]\n"
    "       draw LAYOUT.xml OUT.png ... draws it as it is being written, before it is built\n"
    "       draw ANIMATION OUT.png [--size 1334x750] [--movement run_d] [--scale 1] [--package build/package]\n"
    "What the client fills a layout with: tf_text=好 gives a label its text, btn_no= hides or shows a widget,\n"
    "pnl_dif=@resources/panel/border_1074.png and pnl_boss=@effect/xiaoyu put a picture or an animation on it.\n";

using Values = std::map<std::string, std::string>;

void addPicture(Node& scene, const std::string& name, Vec place, Vec anchor) {
    if (Files::find(name).empty()) return;
    auto& picture = scene.add(make<Image>(name));
    picture.setAnchor(anchor);
    picture.setPosition(place);
}

Ref<Node> artNamed(const std::string& path) {
    if (path.find('.') != path.npos) return make<Image>(path);
    const auto name = path.substr(path.rfind('/') + 1);
    Armature::loadFile(path + "/" + name + ".ExportJson");
    auto figure = make<Armature>(name);
    figure->play(0);
    return figure;
}

void fill(const Ui& ui, const std::string& name, const std::string& content) {
    if (content.empty()) return ui[name].setVisible(!ui[name].visible());
    if (content[0] != '@') return ui.label(name).setText(TEXT(content));
    auto& widget = ui[name];
    widget.add(artNamed(content.substr(1))).setPosition(widget.size().middle());
}

// A layout that is no part of the package, or not yet. Gives its name.
std::string take(const fs::path& source, const std::string& language) {
    const fs::path assets = "assets";
    readCatalogues(assets);
    const auto name = source.stem().string(), folder = (fs::temp_directory_path() / "drawn/").string();
    fs::create_directories(folder + "resources/layout");
    std::ofstream(folder + "resources/layout/" + name + ".csb")
        << Expansion(assets / "layouts/pieces", language, [](const auto&) { return true; }).of(source);
    Files::searchFirst(folder);
    return name;
}

// A screen fills the game area; a part of one, such as a toast or a row, has a size of its own or none.
void addLayout(Node& scene, const std::string& name, const Values& contents) {
    auto layout = Layout::load("resources/layout/" + name + ".csb");
    const auto& config = the<Config>();
    if (dynamic_cast<Panel*>(layout.get()) && layout->size() == Size{}) {
        layout->setSize(config.GAME_SCREEN_SIZE);
        layout->setPosition({0, config.GAME_OFFSET_Y});
    } else {
        layout->setPosition(Stage::design().middle());
    }
    layout->layOut();
    const Ui ui(*layout);
    for (const auto& [widget, content] : contents) fill(ui, widget, content);
    addPicture(scene, "resources/bg/lobby.jpg", Stage::design().middle(), {.5, .5});
    scene.add(layout);
    if (name == "Demo") fillDemo(ui);
    if (config.GAME_OFFSET_Y == 0) return;
    addPicture(scene, "other/bg_1018.jpg", {0, config.GAME_OFFSET_Y}, {0, 1});
    addPicture(scene, "other/bg_1018.jpg", {0, config.GAME_OFFSET_Y + 750}, {0, 0});
}

// Ten pictures of each movement side by side; they stand on the ground of their row.
void addAnimation(Node& scene, const std::string& path, const std::string& movement, float scale) {
    const auto name = path.substr(path.rfind('/') + 1);
    Armature::loadFile(path + "/" + name + ".ExportJson");
    std::vector<std::string> movements{movement};
    if (movement.empty()) {
        Armature all(name);
        movements.clear();
        for (int i = 0; i < all.movementCount(); ++i) {
            all.play(i);
            movements.push_back(all.movement());
        }
    }
    const auto area = Stage::design();
    const int columns = 10;
    const float wide = area.width / columns, high = area.height / float(movements.size());
    scene.add(make<Panel>(area, Color{122, 128, 118, 255}));
    for (size_t row = 0; row < movements.size(); ++row) {
        const float ground = area.height - high * (float(row) + .85f);
        for (int column = 0; column < columns; ++column) {
            auto& figure = scene.add(make<Armature>(name));
            figure.play(movements[row]);
            figure.goTo(figure.frames() * column / columns);
            figure.setScale(scale);
            figure.setPosition({wide * (float(column) + .5f), ground});
        }
        auto& caption = scene.add(make<Label>(movements[row], 18));
        caption.setAnchor({0, 0});
        caption.setPosition({6, ground - high * .14f});
    }
}

void draw(const std::string& name, const std::string& file, Values options, const Values& contents) {
    const auto& size = options["size"];
    Stage::open({"draw", std::stoi(size), std::stoi(size.substr(size.find('x') + 1)), true});
    Files::setShipped(options["package"] + "/");
    Files::searchFirst(Files::shipped() + "res/");
    setLang(options["lang"]);

    auto& scene = Stage::scene();
    const bool source = name.ends_with(".xml");
    if (source || name.find('/') == name.npos) {
        Stage::setDesign(the<Config>().fitScreen(Stage::windowSize()));
        addLayout(scene, source ? take(name, options["lang"]) : name, contents);
    } else {
        addAnimation(scene, name, options["movement"], std::stof(options["scale"]));
    }
    if (!Stage::capture(file)) throw std::runtime_error("can't write " + file);
}
}  // namespace

int main(int count, char** words) try {
    Values options{
        {"size", "1334x750"}, {"lang", "zh_tw"}, {"package", "build/package"}, {"scale", "1"}, {"movement", ""}},
        texts;
    bool right = count >= 3;
    for (int i = 3; right && i < count; ++i) {
        const std::string word = words[i];
        if (const auto equals = word.find('='); equals != word.npos)
            texts[word.substr(0, equals)] = word.substr(equals + 1);
        else if (right = word.starts_with("--") && options.contains(word.substr(2)) && i + 1 < count; right)
            options[word.substr(2)] = words[++i];
    }
    if (!right) {
        std::cerr << usage;
        return 2;
    }
    draw(words[1], words[2], options, texts);
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
