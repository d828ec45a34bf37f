#pragma once
#include <filesystem>
#include <ostream>

#include "Job.h"

// Tells of pictures that neither code nor layouts, animations or tables name, and of translations that nobody needs.
// False if there are any. To be asked before `texts` has put all translations into the package.
bool listUnused(const std::filesystem::path& assets, const Jobs& all, std::ostream& to);
