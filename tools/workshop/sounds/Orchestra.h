#pragma once
#include <functional>
#include <map>
#include <string>

#include "Note.h"
#include "Wave.h"

using Instrument = std::function<Wave(const Note&)>;
using Orchestra = std::map<std::string, Instrument>;

// Reads instruments.txt: a line an instrument, with its name, its kind and what that kind wants to know.
Orchestra orchestraOf(const std::string& instruments);
