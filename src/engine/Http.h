#pragma once
#include <functional>
#include <string>

// Asynchronous requests, driven by the main loop. Each calls its `done` exactly once.
class Http {
public:
    struct Answer {
        int status = 0;  // 0: no response
        std::string body;
        std::string error;
    };
    using Done = std::function<void(const Answer&)>;
    using Progress = std::function<void(double share)>;  // 0 to 1

    static void post(const std::string& address, const std::string& body, float timeout, Done done);
    // If `done` gets a status of 200, the file is complete; otherwise there is none. A download of more than `atMost`
    // bytes is aborted; 0: no limit.
    static void download(const std::string& address, const std::string& path, float connectTimeout, Progress progress,
                         Done done, int64_t atMost = 0);

    static void poll();
    static bool busy();
    static void cancelAll();  // calls no listener

    static std::string escape(const std::string& text);  // for a value in an address
};
