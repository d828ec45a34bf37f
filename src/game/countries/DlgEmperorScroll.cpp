#include "DlgEmperorScroll.h"

#include <algorithm>

#include "core/UICommon.h"
#include "core/strings.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr Color black{0, 0, 0}, green{57, 110, 0}, brown{145, 34, 0};
constexpr float size = 28, top = 340;

// A column with a long name in it is written smaller, so that it ends before the scroll does.
float sizeFor(int letters) {
    constexpr float longest = 312, spacing = 1.05f;
    return std::min(size, longest / spacing / float(std::max(letters, 1)));
}

RteList column(const std::string& words) { return {{formatN(words), size, black}}; }

// One with a name in it, in its own colour.
RteList column(const std::string& words, const std::string& name, Color color) {
    auto runs = TEXT_RTE(words, {black, color}, size, {name});
    int letters = 0;
    for (const auto& run : runs) letters += utf8len(run.text);
    for (auto& run : runs) {
        run.size = sizeFor(letters);
        run.text = formatN(run.text) + (&run == &runs.back() ? "" : "\n");
    }
    return runs;
}
}  // namespace

void DlgEmperorScroll::onCreate() {
    on("btn_cancel", [this] { onClose(); });
}

void DlgEmperorScroll::onShow() {
    const auto& role = the<RoleState>().uinfo;
    const auto* office = the<ConfigData>().data.cfg_office.find(role.office);
    ui["pnl_nomal"].show();
    ui["pnl_office"].hide();
    const auto name = role.uname, title = office ? office->name : "";
    ui.label("Text_tip3").setText(formatN(name));
    ui.label("Text_tip5").setText(formatN(title));
    constexpr int between = 2;  // letters
    const float fitting = sizeFor(utf8len(name) + between + utf8len(title));
    float y = top;
    for (const auto* part : {"Text_tip3", "Text_tip4", "Text_tip5"}) {
        ui.label(part).setFontSize(fitting);
        ui[part].setY(y);
        y -= ui.label(part).drawnSize().height;
    }
}

void DlgEmperorScroll::onShow(Edict edict, const std::string& country, Act read) {
    const bool own = edict == founding;
    closed = std::move(read);
    ui["pnl_nomal"].hide();
    ui["pnl_office"].show();
    write({column(TEXT("<1>皇帝臣<2>{1}"), the<RoleState>().uinfo.uname, green), column(TEXT("敢用玄牡")),
           column(TEXT("昭告皇皇後帝")), column(TEXT("承乾秉戎")), column(TEXT("志在拯世")), column(TEXT("今一統天下")),
           column(own ? TEXT("<1>自立為<2>{1}<1>國之皇") : TEXT("<1>繼<2>{1}<1>國之帝位"), country, brown),
           column(own ? TEXT("自當創盛世太平") : TEXT("自當創新朝盛世")), column(TEXT("不負天命"))});
}

void DlgEmperorScroll::write(const std::vector<RteList>& columns) {
    constexpr size_t most = 10;
    for (size_t i = 0; i < most; ++i) {
        auto& panel = ui["pnl_tip" + std::to_string(i + 1)];
        panel.removeChildren();
        if (i < columns.size()) UICommon::createRichText(panel, columns[i], {(panel.width() - size) / 2, -1});
    }
}
