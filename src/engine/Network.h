#pragma once
#include <utility>  // missing in the next header

#include <boost/asio/io_context.hpp>

// The event loop of all connections. Their callbacks run on the main thread, between frames.
class Network {
public:
    static boost::asio::io_context& io();
    static void poll();                   // handles what has arrived
    static void waitFor(double seconds);  // the same, for so many seconds
    static void forget();                 // cancels all HTTP requests without calling back
};
