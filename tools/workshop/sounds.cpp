#include "sections.h"

Jobs sounds(const std::filesystem::path&) { return {}; }
