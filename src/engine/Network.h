#pragma once
#include <utility>  // which the next one forgets

#include <boost/asio/io_context.hpp>

// Everything that waits for the network waits here; answers come in turn, between frames.
class Network {
public:
    static boost::asio::io_context& io();
    static void poll();                   // what has arrived by now
    static void waitFor(double seconds);  // returns when they have passed, and answers meanwhile
    static void forget();                 // every pending answer, without a word
};
