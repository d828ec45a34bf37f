#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/QueueRecord.h"
#include "game/store/records/generals.h"

// Names an order of generals and saves it.
class DlgQueueName : public Dlg {
public:
    DlgQueueName() : Dlg("DlgQueueName.csb") {}
    void onCreate() override;
    void onShow(const QueueRecord& order);

private:
    void save();

    QueueRecord order;
};
