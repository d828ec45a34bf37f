#pragma once
#include <string>

#include <string>

#include "engine/geometry.h"
#include "modules.h"

// Versions, gateway paths and the sizes of the screen: fixed ones, and those that the start fills in.
struct Config {
    std::string APP_VERSION = "1.3.0";
    int RES_VERSION = 1311;  // the installed one, once the update view has looked
    int BASE_VERSION = 1311;
    bool GAME_IS_DEBUG = false;  // the desktop build
    std::string LANGUAGE;        // "zh_tw", "zh_cn", "ja_jp" or "ko_kr"

    std::string MAIN_SERVER_URL;  // the gateway's base address, from the platform binding
    std::string getUrlUpdate() const { return MAIN_SERVER_URL + "/k47gate/update.php"; }
    std::string getUrlServerlist() const { return MAIN_SERVER_URL + "/k47gate/serverlist.php"; }
    std::string getUrlNews() const { return MAIN_SERVER_URL + "/k47gate/news.php"; }
    std::string getUrlErrorPost() const { return MAIN_SERVER_URL + "/k47gate/lua_err.php"; }

    std::string DOWNLOAD_PATH;   // patches and the working copy of the configuration database
    std::string BATTLELOG_PATH;  // battle logs, a file each

    // The game area, in the middle of the design area: squarer screens have a band above and below it.
    Size GAME_SCREEN_SIZE;
    float GAME_OFFSET_Y = 0;

    // Returns the design area for a window of this size.
    Size fitScreen(Size window);
};
extern template Config& the();
