#pragma once
#include "Job.h"
#include "Texts.h"

// The kinds of sources. Each section reads its folder of assets/ and tells what is to be made from it.
Jobs pictures(const std::filesystem::path& assets);
Jobs animations(const std::filesystem::path& assets);
Jobs sounds(const std::filesystem::path& assets);
Jobs tables(const std::filesystem::path& assets);
// Layouts name pictures and animations: what is in `others` exists.
Jobs layouts(const std::filesystem::path& assets, const Jobs& others);
Jobs texts(const std::filesystem::path& assets);
Jobs fonts(const Letters& ofTheGame);
