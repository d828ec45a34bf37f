#include "DlgQueueName.h"

#include "DlgGeneralPreinstall.h"
#include "game/scene/typedText.h"
#include "game/store/Queues.h"
#include "game/store/places.h"

void DlgQueueName::onCreate() {
    on("btn_yes", [this] { save(); });
    on("btn_no", [this] { onClose(); });
}

void DlgQueueName::onShow(const QueueRecord& edited) {
    order = edited;
    ui.field("txtF").setText(order.name);
}

void DlgQueueName::save() {
    order.name = typedWord(ui.field("txtF"));
    if (holdsRefusedSigns(order.name)) return;
    const bool known = the<Queues>().allGeneralsQueue.find(order.pos);
    const auto shown = [this](const Json&) {
        onClose();
        the<DlgGeneralPreinstall>().onClose();
    };
    claim({known ? "General@resetQueue" : "General@createQueue", order.pos, order.name, placesForServer(order.gids)},
          {.counted = [saved = order](const Json&) { the<Queues>().allGeneralsQueue.add(saved); }, .shown = shown});
}
