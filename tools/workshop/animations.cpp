#include "sections.h"

Jobs animations(const std::filesystem::path&) { return {}; }
