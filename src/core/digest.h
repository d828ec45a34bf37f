#pragma once
#include <string>

std::string hex(const unsigned char* bytes, size_t count);  // "0a1f..."
std::string md5(const std::string& text);                   // as hex
