#pragma once
#include <string>

// The player's settings on this device, by key. They survive being killed at any moment.
class Settings {
public:
    static std::string text(const std::string& key);  // empty when it was never set
    static int number(const std::string& key);        // 0 when it was never set
    static void set(const std::string& key, const std::string& value);
    static void set(const std::string& key, int value) { set(key, std::to_string(value)); }
    static void reload();
};
