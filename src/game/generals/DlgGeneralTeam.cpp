#include "DlgGeneralTeam.h"

#include "DlgGeneralPreinstall.h"
#include "core/palette.h"
#include "game/scene/SceneMain.h"
#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "rosters.h"

namespace {
constexpr int generalsNeeded[] = {30, 50, 70, 90, 120, 150};

std::string nameOf(int number) {
    const auto* order = the<Queues>().allGeneralsQueue.find(number);
    return order ? order->name : TEXT("隊列{1}", number);
}

std::string sizeOf(int number) {
    const auto generals = rosters::members(number, false).size();
    return generals ? TEXT("武將 {1}", generals) : TEXT("隊列中還沒有武將");
}
}  // namespace

void DlgGeneralTeam::onCreate() {
    for (int number = 1; number <= 6; ++number)
        on("btn_queue" + std::to_string(number), [this, number] { edit(number); });
}

void DlgGeneralTeam::draw() {
    constexpr Color open = palette("gold"), locked{208, 208, 208};
    for (int number = 1; number <= 6; ++number) {
        const auto id = std::to_string(number);
        const int needed = generalsNeeded[number - 1];
        const bool isOpen = int(the<Generals>().generalsInfo.size()) >= needed;
        ui.button("btn_queue" + id).setEnabled(isOpen);
        ui.label("Text_queue" + id).setText(nameOf(number));
        ui.label("Text_queue" + id).setTextColor(isOpen ? open : locked);
        ui.label("Text_need" + id).setText(isOpen ? sizeOf(number) : TEXT("擁有{1}位武將後開啟", needed));
    }
}

void DlgGeneralTeam::edit(int number) {
    the<SceneMain>().showDialog<DlgGeneralPreinstall>(number, nameOf(number), giveWay());
}
