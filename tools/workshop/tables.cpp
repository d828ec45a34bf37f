#include "sections.h"

Jobs tables(const std::filesystem::path&) { return {}; }
