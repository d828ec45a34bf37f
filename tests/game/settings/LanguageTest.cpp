#include <gtest/gtest.h>

#include "core/Config.h"
#include "core/modules.h"
#include "core/text.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgSoundSet.h"
#include "tests/Player.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();
static size_t memoryInUse() { return __sanitizer_get_current_allocated_bytes(); }
#else
#include <malloc.h>
static size_t memoryInUse() { return mallinfo2().uordblks; }
#endif

class Language : public GameTest {
protected:
    void change(int number) {
        the<SceneMain>().showDialog<DlgSoundSet>();
        robot.tap("btn_language").tap("btn_lang" + std::to_string(number)).tap("btn_yes").wait(.2f);
    }
};

TEST_F(Language, AChoiceStartsTheGameInIt) {
    change(3);
    EXPECT_EQ(the<Config>().LANGUAGE, "ja_jp");
    EXPECT_EQ(Settings::text("Language"), "ja_jp");
    change(2);
    EXPECT_EQ(the<Config>().LANGUAGE, "zh_tw");
}

TEST_F(Language, KoreanHeadingsAreGoneAfterAChange) {
    change(4);
    EXPECT_NE(Files::find("fonts/brush.ttf"), "");
    change(2);
    EXPECT_EQ(Files::find("fonts/brush.ttf"), "");
}

TEST(Refusals, AreToldInTheLanguageOfThePlayer) {
    Player player;
    player.reachLobby();
    setLang("ko_kr");
    player.ask({"General@changeForce", 3});
    EXPECT_TRUE(player.sees("접속 7일째에 열립니다"));
}

TEST_F(Language, ManyChangesLeaveTheMemoryWhereItWas) {
    for (int i = 0; i < 8; ++i) change(i % 4 + 1);
    const auto before = memoryInUse();
    for (int i = 0; i < 48; ++i) change(i % 4 + 1);
    EXPECT_LT(memoryInUse(), before + 200'000);
}
