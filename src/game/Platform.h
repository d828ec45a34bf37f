#pragma once
#include <string>

#include "core/modules.h"

// The door to the app's native side. For now the desktop's answers.
class Platform {
public:
    std::string os = "win32", platformName = "local";

    void getPlatform() {}
    std::string getLanguage() const { return "zh_tw"; }
    bool isChineseMainland() const { return true; }
    bool isLocal() const { return true; }
    bool isNeedPlatformExit() const { return false; }
    void doExitGame() {}
};
