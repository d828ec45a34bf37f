#include "engine/Layout.h"
#include "bench.h"
#include "engine/Files.h"
#include "engine/Stage.h"

// A screen of 200 widgets, built from its file.
namespace {
void build(benchmark::State& state) {
    std::string rows;
    for (int i = 0; i < 40; ++i) {
        const auto y = std::to_string(i * 18);
        rows += "<Panel name=\"row\" y=\"" + y + R"(" width="100%" height="18" touch="true">
                     <Image x="10" y="50%" width="16" height="16"/>
                     <Label name="lbl_name" x="60" y="50%" font="14" text="諸葛亮"/>
                     <Label name="lbl_power" x="100%-80" y="50%" font="14" text="12,345"/>
                     <Button name="btn_go" x="100%-30" y="50%" width="40" height="16" font="12" text="前往"/>
                 </Panel>)";
    }
    const auto file = Files::writable() + "rows.csb";
    Files::write(file, "<Panel width=\"1334\" height=\"750\">" + rows + "</Panel>");
    measure(state, [&] {
        Layout::purge();
        const auto root = Layout::load(file);
        root->setSize({1600, 750});
        root->layOut();
        Stage::scene().add(root);
        root->remove();
    });
}
BENCHMARK(build)->Name("layout")->UseManualTime()->Unit(benchmark::kMillisecond);
}  // namespace
