#include "DlgNationFound.h"

#include "DlgNationName.h"
#include "DlgNationSelect.h"
#include "core/now.h"
#include "core/pictures.h"
#include "game/scene/SceneMain.h"
#include "game/store/Countries.h"
#include "proclaim.h"

void DlgNationFound::onCreate() {
    on("btn_yes", [this] { way == founding ? the<SceneMain>().showDialog<DlgNationName>() : inherit(); });
}

void DlgNationFound::onShow(Way chosen) {
    way = chosen;
    const bool own = way == founding;
    ui.image("img_nation").setPicture("resources/panel/border_" + std::to_string(own ? 1124 : 1123) + ".jpg");
    setButtonPicture(ui.button("btn_yes"), own ? 1313 : 1312);
    ui.label("Text_desc")
        .setText(own ? TEXT("您將開創一個全新的國家。\n若您已歸屬一國，您的另立新國將視為此前國家無人統一。")
                     : TEXT("您將延續一個國家的榮耀。\n您的繼任將為您的國家帶來全新的生命。\n"
                            "您的國民將在您的庇護下獲得更多的利益"));
}

void DlgNationFound::draw() {
    if (way == inheriting && !the<Countries>().belongs()) onClose();  // it has fallen meanwhile
}

void DlgNationFound::inherit() {
    enum { asEmperor = 1 };
    const auto succeed = [](const Json&) {
        auto country = the<Countries>().mine.country;
        country.type = CountryRecord::empire;
        country.inheritTs = now();
        the<Countries>().rule(country);
        proclaim(DlgEmperorScroll::succession, country.name);
    };
    claim({"Country@inherit", asEmperor}, {.counted = succeed, .refused = [] { the<DlgNationSelect>().lookAgain(); }});
}
