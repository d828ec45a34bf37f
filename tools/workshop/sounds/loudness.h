#pragma once
#include <span>

#include "Wave.h"

float highest(const Wave& wave);

// The loudest stretch of so many samples as an ear hears it: hardly any bass, more of the treble. In decibels.
double loudness(std::span<const float> wave, size_t stretch);

double times(double decibels);  // as a factor
