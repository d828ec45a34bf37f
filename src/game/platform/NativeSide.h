#pragma once
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "core/records.h"

// A value for the native side, or a function that it calls later, on the main loop.
struct NativeArgument {
    std::string name;
    std::variant<Json, std::function<void(const Json& result)>> value;
};

// The part of the app that is written in the device's own language: the stores' accounts and payments, facts about
// the device. Its classes have static methods. Android passes the arguments by their order, iOS by their names. A call
// that fails gives nothing.
class NativeSide {
public:
    enum class Result { nothing, text, number };
    virtual ~NativeSide() = default;

    virtual std::string os() const = 0;  // "android" or "ios"
    virtual std::optional<Json> call(const std::string& className, const std::string& method,
                                     const std::vector<NativeArgument>& arguments, Result result) = 0;

    static inline std::unique_ptr<NativeSide> here;  // there is none on a desktop
};
