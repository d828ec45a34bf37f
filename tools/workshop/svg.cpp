#include "svg.h"

#include <csignal>
#include <cstdio>
#include <stdexcept>

void drawSvg(const std::string& svg, const std::filesystem::path& to) {
    std::signal(SIGPIPE, SIG_IGN);  // a program that stops reading tells why by its exit code
    const auto command = "rsvg-convert -o '" + to.string() + "'";
    // "e": the programs that other threads start at this moment mustn't hold this pipe open.
    auto* pipe = popen(command.c_str(), "we");
    if (!pipe) throw std::runtime_error("rsvg-convert doesn't start");
    const bool whole = fwrite(svg.data(), 1, svg.size(), pipe) == svg.size();
    if (pclose(pipe) != 0 || !whole) throw std::runtime_error("rsvg-convert can't draw it");
}
