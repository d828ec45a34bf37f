#pragma once
#include <map>

#include "NativeSide.h"

// Poses as the native side of a store's Android build, so that its roads can be gone on a desktop. Accounts and
// payments succeed at once; `answers` may say otherwise.
class NativeStandIn : public NativeSide {
public:
    NativeStandIn(const std::string& platformName, const std::string& gateway);

    std::string os() const override { return "android"; }
    std::optional<Json> call(const std::string& className, const std::string& method,
                             const std::vector<NativeArgument>& arguments, Result result) override;

    std::map<std::string, Json> answers;  // by method: what it gives, or what it tells the function it was handed
    std::map<std::string, std::vector<Json>> calls;  // the arguments of each, the latest last
};
