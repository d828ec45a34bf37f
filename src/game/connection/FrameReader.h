#pragma once
#include <optional>
#include <string>
#include <string_view>

// Cuts what arrives from the game server into messages. Before each comes its length, in four bytes.
class FrameReader {
public:
    void add(std::string_view arrived);
    // The next whole message, good until more is added. A length that can't be right is an error.
    std::optional<std::string_view> next();

private:
    std::string bytes;
    size_t position = 0;
};
