#include "DlgBuffTip.h"

#include "engine/Armature.h"
#include "engine/ListView.h"
#include "game/store/config/ConfigData.h"

void DlgBuffTip::onCreate() {
    auto& list = ui.get<ListView>("scv_effect");
    for (const auto& [id, buff] : the<ConfigData>().data.cfg_buff) {
        if (buff.buffTip.empty()) continue;
        auto row = loadItem("DlgBuffTipItem.csb");
        const Ui cell(*row);
        cell.label("Text_name").setText(buff.name);
        cell.label("Text_tip").setText(buff.buffTip);
        if (!buff.buffAnimations.empty()) {
            const auto& name = buff.buffAnimations;
            Armature::loadFile("skills/" + name + "/" + name + ".ExportJson");
            auto& sign = cell["pnl_img"].add(make<Armature>(name));
            sign.setPosition({cell["pnl_img"].width() / 2, 12});
            sign.setScale(.5f);
            sign.play("Animation1");
        }
        list.add(row);
    }
}
