#pragma once
#include <string>
#include <string_view>

// A Korean particle follows the sound before it: where a text has both, as in "{1}을(를)", the right one stays.
// `before` is what stands in front of the text, in another run.
std::string chooseParticles(std::string text, std::string_view before = {});
