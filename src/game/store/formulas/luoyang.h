#pragma once

constexpr int yearsInLuoyang = 3;  // of its room; then the match for the city is over
