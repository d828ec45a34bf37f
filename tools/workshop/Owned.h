#pragma once
#include <memory>

template <auto close>
struct Closer {
    void operator()(auto* thing) const { close(thing); }
};

// A thing of a C library that is closed with its owner: `Owned<cairo_t, cairo_destroy>`.
template <class Thing, auto close>
using Owned = std::unique_ptr<Thing, Closer<close>>;
