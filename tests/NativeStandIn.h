#pragma once
#include <map>
#include <set>

#include "game/platform/NativeSide.h"

// Stands in for the native side of a store's build, so that such a build can be tested on a desktop. Accounts and
// payments succeed at once, unless `answers` says otherwise.
class NativeStandIn : public NativeSide {
public:
    NativeStandIn(const std::string& platformName, const std::string& gateway);

    std::string os() const override { return system; }
    std::optional<Json> call(const std::string& className, const std::string& method,
                             const std::vector<NativeArgument>& arguments, Result result) override;

    // By method: what it gives, or what it tells the function it was handed. The result of a login, a binding or a
    // payment is written as on Android, "success|ACCOUNT|SESSION"; without one nothing is told yet.
    std::map<std::string, Json> answers;
    std::map<std::string, std::vector<Json>> calls;  // the arguments of each, the latest last
    std::set<std::string> broken;                    // methods that fail

    void logout() { tell("logout", Json()); }                    // on its own pages; iOS tells of it
    void finish(const std::string& method, const Json& answer);  // what had been left open; iOS tells of it

private:
    void tell(const std::string& listener, const Json& result);
    Json accountResult(const std::string& method) const;

    std::string system;
    std::map<std::string, std::function<void(const Json&)>> listeners;  // of iOS
};
