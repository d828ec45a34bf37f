#include "drawPerson.h"

#include "core/pictures.h"
#include "core/text.h"
#include "game/scene/faces.h"

void drawPerson(const Ui& row, const FriendRecord& who, const std::string& relation, Color ink, int button) {
    row.label("Text_name").setText(who.uname);
    row.label("text_state").setText(relation);
    row.label("text_state").setTextColor(ink);
    row["img_nameback"].setVisible(!relation.empty());
    row.image("img_role").setPicture(lordFace(who.force, who.online != 1));
    if (button)
        setButtonPicture(row.button("btn_add"), button);
    else
        row.button("btn_add").setPictures("resources/people/more.png", "resources/people/more_1.png");
    for (const auto* part : {"btn_challenging", "btn_invite", "img_tip"}) row[part].hide();
}

void drawAcquaintance(const Ui& row, const FriendRecord& who, bool isFriend, int button) {
    constexpr Color friendly{133, 239, 76}, strange{234, 112, 38};
    drawPerson(row, who, isFriend ? TEXT("好友") : TEXT("陌生人"), isFriend ? friendly : strange, button);
}
