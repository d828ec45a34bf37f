#pragma once
#include <map>
#include <string>

using Values = std::map<std::string, std::string>;

// Puts in place of each {formula} of a text what it gives for these values. A formula is an expression of SQL whose
// columns are the values: "{w / 2}", "{substr(name, 1, 1)}". A name that isn't among them is an error.
// A brace before a blank is only a brace, as in a style sheet.
std::string filled(const std::string& text, const Values& values);

// The same for a text that is XML: what the values bring stays text.
std::string filledXml(const std::string& xml, const Values& values);
