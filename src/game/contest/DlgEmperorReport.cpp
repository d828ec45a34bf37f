#include "DlgEmperorReport.h"

#include <random>

#include "musters.h"

namespace {
// Most often the first tale, that of the lord's fame. If nobody came or went, always the one that says so.
std::string anyTale() {
    static std::minstd_rand chance(std::random_device{}());
    const auto draw = [](int from, int to) { return std::uniform_int_distribution(from, to)(chance); };
    constexpr size_t nobodyCame = 1;
    const auto tale = size_t(std::max(1, draw(1, 15) - 5) - 1);
    const int soldiers = draw(0, 50);
    return TEXT(musters[soldiers ? tale : nobodyCame], soldiers);
}
}  // namespace

void DlgEmperorReport::onCreate() {
    on("btn_yes", [this] { onClose(); });
}

void DlgEmperorReport::onShow(const std::string& soldiers) {
    ui.label("text_get").setText(soldiers);
    ui.label("tf_text").setText(anyTale());
}
