#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

// One connection. Its listeners are called on the main loop; after `close`, none of them is.
class Tcp {
public:
    enum class Loss { failed, ended, timedOut };  // `ended` by the other side
    struct Listeners {
        std::function<void(const std::string& error)> connected;  // once; empty when it succeeded
        std::function<void(std::string_view bytes)> received;
        std::function<void(Loss, const std::string& error)> lost;  // once, when an established connection ends
    };

    Tcp(const std::string& host, const std::string& port, Listeners listeners);
    ~Tcp();

    void send(std::string_view bytes);
    void close();

private:
    struct Line;
    std::shared_ptr<Line> line;
};
