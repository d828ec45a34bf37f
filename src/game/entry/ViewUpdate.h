#pragma once
#include "core/Scheduler.h"
#include "core/records.h"
#include "game/scene/View.h"

class Armature;

// Looks for a newer app or newer resources, installs them, and leads to the login.
class ViewUpdate : public View {
public:
    ViewUpdate() : View("ViewUpdate.csb") {}
    void onCreate() override;
    void onShow();
    void onClose() override;

private:
    struct PatchEntry {
        std::string patch_url;
        int64_t patch_size = 0;
        int res_version = 0;
        RECORD(patch_url, patch_size, res_version)
    };
    struct ApkInfo {
        std::string apk_url, desc;  // "web" is a page to open; anything else is for the native updater
        int force = 0;              // 1: the player can't play on without it
        RECORD(apk_url, desc, force)
    };

    void checkAfter(float seconds);
    void check();
    void onReply(const Json& reply);
    void updateApp(const ApkInfo& app);
    void offerPatches();
    void nextPatch();
    void showProgress(double share);
    void onDownloaded(int status, const std::string& error);
    void askToRetry(int code);
    static void toLogin();

    Armature* logo = nullptr;
    TimerHandle wait = 0;
    std::vector<PatchEntry> patches;
    size_t current = 0;
    int64_t done = 0, total = 0;  // bytes
};
