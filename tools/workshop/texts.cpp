#include "sections.h"

Jobs texts(const std::filesystem::path&) { return {}; }
