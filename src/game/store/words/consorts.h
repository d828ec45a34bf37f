#pragma once
#include <string>

std::string consortTitle(const std::string& uname);
std::string consortEvent(const std::string& uname, int event);  // what happened to her, by `cfg_concubine`
