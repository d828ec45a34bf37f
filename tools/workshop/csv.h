#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

using CsvRow = std::map<std::string, std::string>;  // its values by the names of their columns

// The rows of a table. Its first line names the columns; empty lines and those that begin with # are ignored.
// A value with commas, quotation marks or several lines stands in "quotation marks", those within it doubled.
std::vector<CsvRow> readCsv(const std::filesystem::path& file);
