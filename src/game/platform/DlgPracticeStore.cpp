#include "DlgPracticeStore.h"

#include "core/Config.h"
#include "core/Scheduler.h"
#include "game/connection/CommandPhp.h"

void DlgPracticeStore::onCreate() {
    constexpr int later = 60;
    const std::string nothing;
    on("btn_success", [this] { pay(0, "success"); });
    on("btn_finish", [this] { pay(0, "finish"); });
    on("btn_late", [this] { pay(later, "success"); });
    on("btn_never", [this, nothing] { pay(later, nothing); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgPracticeStore::onShow(const std::string& order, int price, const std::string& product, Told told) {
    orderId = order;
    tellGame = std::move(told);
    ui.label("Text_product").setText(product);
    ui.label("Text_price").setText("CNY " + std::to_string(price));  // the desktop counts as the mainland
}

// The server is told in any case, as the game may have ended before the store answers.
void DlgPracticeStore::pay(int seconds, const std::string& result) {
    onClose();
    const auto answer = [told = tellGame, result] { told(result); };
    sendRequest(the<Config>().MAIN_SERVER_URL + "/k47gate/practicestore.php", {toint(orderId), seconds},
                [=](const Json&) { the<Scheduler>().performWithDelayGlobal(answer, float(seconds)); });
}
