#include "Rig.h"

#include <algorithm>
#include <sstream>

#include "../Job.h"
#include "../XmlText.h"
#include "../pictures/Shared.h"

namespace fs = std::filesystem;

namespace {
using Element = pugi::xml_node;

Color readColor(const std::string& text) {
    const int value = std::stoi(text.substr(1), nullptr, 16);
    return {uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value), 255};
}

std::string inside(Element element) {
    XmlText xml;
    for (const auto& child : element.children()) child.print(xml, "", pugi::format_raw);
    return xml.text;
}

// A motif is one of the signs that icons are made of; its middle comes to lie on the joint.
Drawing readDrawing(Element from, const fs::path& folder) {
    Drawing drawing{inside(from), {}, from.attribute("sharpness").as_float(2)};
    if (const auto motif = from.attribute("motif"))
        drawing.svg += "<g fill='#fff' transform='translate(-32 -32)'>" +
                       textOf(folder / "../../pictures/motifs" / (motif.value() + std::string(".svg"))) + "</g>";
    auto& box = drawing.box;
    std::istringstream numbers(from.attribute("box").value());
    if (!(numbers >> box.x >> box.y >> box.width >> box.height))
        throw std::runtime_error("a drawing's box is its left, top, width and height");
    return drawing;
}

int boneCalled(const Rig& rig, const std::string& name) {
    for (size_t i = 0; i < rig.bones.size(); ++i)
        if (rig.bones[i].name == name) return int(i);
    throw std::runtime_error("no bone \"" + name + '"');
}

struct Reader {
    Rig& rig;
    const fs::path& folder;

    void read(Element from, const Dress& dress, int parent) {
        for (const auto& child : from.children()) {
            const std::string kind = child.name();
            if (kind == "include") {
                const auto included = readDressed(folder / child.attribute("file").value(), dress);
                read(included.root(), included.dress, parent);
            } else if (kind == "bone") {
                addBones(child, dress, parent);
            } else if (kind == "drawing") {
                rig.drawings[child.attribute("name").value()] = readDrawing(child, folder);
            } else if (kind == "defs") {
                rig.defs += inside(child);
            } else if (kind == "shared") {
                rig.defs += Shared(folder / "../../pictures/shared.svg").usedBy(inside(from));
            } else if (kind == "movement") {
                addMovement(child);
            } else if (kind != "version" && kind != "take") {
                throw std::runtime_error("what is <" + kind + ">?");
            }
        }
    }

    // Movements of one name, from several files, are played together.
    void addMovement(Element from) {
        const std::string name = from.attribute("name").value();
        const auto known = std::find_if(rig.movements.begin(), rig.movements.end(),
                                        [&](const Movement& movement) { return movement.name == name; });
        (known == rig.movements.end() ? rig.movements.emplace_back(Movement{.name = name}) : *known).add(from);
    }

    // Copies share their name, so that a pose moves all of them, each a little later than the one before.
    void addBones(Element from, const Dress& dress, int parent) {
        if (const auto on = from.attribute("on")) parent = boneCalled(rig, on.value());
        const auto above = parent < 0 ? Bone{} : rig.bones[parent];
        Bone bone{.name = from.attribute("name").value(),
                  .parent = parent,
                  .place = readPose(from.attribute("at").value()),
                  .drawing = from.attribute("drawing").value(),
                  .color = readColor(from.attribute("color").as_string("#ffffff")),
                  .late = above.late + from.attribute("late").as_float(),
                  .layer = above.layer + from.attribute("layer").as_float(),
                  .steady = from.attribute("steady").as_bool()};
        const auto each = readPose(from.attribute("each").value());
        for (int i = 0; i < from.attribute("copies").as_int(1); ++i) {
            rig.bones.push_back(bone);
            read(from, dress, int(rig.bones.size()) - 1);
            bone.place = bone.place.changed(each);
            bone.late += from.attribute("stagger").as_float();
            bone.layer += from.attribute("over").as_float();
        }
    }
};

// A misspelt name would move nothing.
void checkNames(const Rig& rig) {
    for (const auto& movement : rig.movements)
        for (const auto& [bone, tracks] : movement.bones) boneCalled(rig, bone);
    for (const auto& bone : rig.bones)
        if (!bone.drawing.empty() && !rig.drawings.contains(bone.drawing))
            throw std::runtime_error("no drawing \"" + bone.drawing + '"');
}

// A rig, or a version of it, may take some of the movements that it includes, under names and at a pace of its own.
std::vector<Movement> taken(const std::vector<Movement>& all, Element root) {
    std::vector<Movement> some;
    for (const auto& take : root.children("take")) {
        const std::string name = take.attribute("movement").value();
        const auto known = std::find_if(all.begin(), all.end(), [&](const auto& one) { return one.name == name; });
        if (known == all.end()) throw std::runtime_error("no movement \"" + name + '"');
        auto& movement = some.emplace_back(*known);
        movement.name = take.attribute("as").value();
        movement.stretch(take.attribute("frames").as_int(known->frames));
    }
    return some.empty() ? all : some;
}

Rig readVersion(const fs::path& file, const Dress& dress, Element version) {
    const auto source = readDressed(file, dress);
    Rig rig;
    rig.mirrored = source.dress.contains("mirrored");
    Reader{rig, file.parent_path()}.read(source.root(), source.dress, -1);
    checkNames(rig);
    rig.movements = taken(rig.movements, version.child("take") ? version : source.root());
    return rig;
}
}  // namespace

std::vector<Rig> readRig(const fs::path& file, const Dress& dress) {
    std::vector<Rig> versions;
    pugi::xml_document plain;
    plain.load_file(file.c_str());
    for (const auto& version : plain.document_element().children("version")) {
        auto own = dress;
        for (const auto& value : version.attributes()) own.insert_or_assign(value.name(), value.value());
        versions.push_back(readVersion(file, own, version));
    }
    if (versions.empty()) versions.push_back(readVersion(file, dress, {}));
    return versions;
}
