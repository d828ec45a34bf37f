#pragma once
#include <functional>
#include <string>

// Requests that the main loop carries on with. Each ends in exactly one call of its `done`.
class Http {
public:
    struct Answer {
        int status = 0;  // 0: there was none
        std::string body;
        std::string error;
    };
    using Done = std::function<void(const Answer&)>;
    using Progress = std::function<void(double share)>;  // 0 to 1

    static void post(const std::string& address, const std::string& body, float timeout, Done done);
    // The file is there whole when `done` is told a status of 200, and not at all otherwise. One that has more than
    // `atMost` bytes is given up; 0 takes any.
    static void download(const std::string& address, const std::string& path, float connectTimeout, Progress progress,
                         Done done, int64_t atMost = 0);

    static void poll();
    static bool busy();
    static void cancelAll();  // without a word to anybody

    static std::string escape(const std::string& text);  // for a value in an address
};
