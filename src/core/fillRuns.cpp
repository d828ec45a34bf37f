#include "fillRuns.h"

#include "particles.h"

void fillRuns(RteList& runs, const std::vector<std::string>& names) {
    std::string before;
    for (auto& run : runs) before = run.text = chooseParticles(fill(run.text, names), before);
}
