#pragma once
#include <map>
#include <string>

using Attributes = std::map<std::string, std::string>;

bool isWidget(const std::string& kind);

// Refuses an attribute that the client wouldn't know on this kind of widget, and a value it couldn't read.
void checkWidget(const std::string& kind, const Attributes& attributes);

// Whether the attribute holds what a player reads, or names a picture or an animation's file.
bool isCaption(const std::string& attribute);
bool isFile(const std::string& attribute);

// The client reads colours as "#rrggbb": a name from the palette becomes that.
bool isColor(const std::string& attribute);
std::string inHex(const std::string& value);
