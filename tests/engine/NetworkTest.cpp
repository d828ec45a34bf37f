#include "engine/Network.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string_view>

#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Tcp.h"

// The name server keeps silent about one name.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** places) {
    if (name && std::string_view(name) == "silent.invalid") sleep(30);
    static const auto next = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return next(name, service, wanted, places);
}

// Runs in a process of its own, which the next test starts.
TEST(Network, DISABLED_LooksUpNamesToTheEnd) {
    const Tcp line("silent.invalid", "80", {});
    Http::post("http://silent.invalid/", "", 30, {});
    Network::waitFor(.3);
    Network::forget();
}

TEST(Network, QuittingWaitsForNoNameServer) {
    const auto program = std::filesystem::read_symlink("/proc/self/exe").string();
    const double begun = Clock::steady();
    EXPECT_EQ(
        std::system((program + " --gtest_also_run_disabled_tests --gtest_filter=*.DISABLED_LooksUp* >&2").c_str()), 0);
    EXPECT_LT(Clock::steady() - begun, 20);
}
