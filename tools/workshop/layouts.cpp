#include "sections.h"

Jobs layouts(const std::filesystem::path&, const Jobs&) { return {}; }
