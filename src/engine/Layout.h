#pragma once
#include "Node.h"

// Builds trees of named widgets from layout files.
class Layout {
public:
    // A new copy of the file's tree; a missing or broken file is an error that names it.
    static Ref<Node> load(const std::string& file);
    static void purge();
};
