#include "sections.h"

Jobs pictures(const std::filesystem::path&) { return {}; }
