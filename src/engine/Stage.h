#pragma once
#include "Node.h"

// The window, the scene in it, and the main loop that moves and draws it.
class Stage {
public:
    struct Window {
        std::string title;
        int width = 1334, height = 750;  // in pixels
        bool hidden = false;             // without a display, for tests and tools
        bool paints = true;              // or frames are only composed; a capture is painted all the same
    };
    static void open(const Window& window);
    static void close();
    static Size windowSize();

    // The scene's coordinates span the window. When that takes other proportions later, bands stay black beside it.
    static void setDesign(Size units);
    static Size design();
    static void fit();                 // after the window has changed
    static void renewCard();           // after it has lost all that it held
    static Vec fromWindow(Vec share);  // a point told in shares of the window, from its top left

    static void show(const Ref<Node>& scene);  // in place of the one before, which ends
    static Node& scene();                      // there is one from `open` on
    static void purge();                       // lets go of layouts and pictures that it doesn't show

    static void run();  // until `quit`
    static void quit();
    static bool quitting();
    static void frame(float elapsed);  // one turn: input, answers, timers, actions, the picture
    static bool late();                // the window shows an earlier picture, as parts of the new one are still read
    static void hold(float seconds);   // it does so all that time, for what may soon be gone again

    static bool capture(const std::string& pngFile);
    static void openAddress(const std::string& address);  // in the browser; http and https only
};
