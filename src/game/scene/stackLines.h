#pragma once
#include "engine/ScrollView.h"

// Lines that come one by one, such as a chat's: each as high as it is, the latest at the bottom, and the oldest go when
// there are more than `most`. What is being read stands still meanwhile, under a finger too; to follow the latest
// lines, call `list.jumpToBottom()` afterwards.
void addLine(ScrollView& list, const Ref<Node>& line, size_t most);

// Once lines have changed their height, or some were taken away.
void stackLines(ScrollView& list);
