#pragma once
#include "Node.h"

// The window, the scene in it, and the main loop that moves and draws it.
class Stage {
public:
    struct Window {
        std::string title;
        int width = 1334, height = 750;  // in pixels
        bool hidden = false;             // without a display or speakers, for tests and tools
        bool paints = true;              // false: frames are only composed, except for a capture
    };
    static void open(const Window& window);
    static void close();
    static Size windowSize();

    // The scene's size in its own units, scaled to fit the window. Other proportions leave black bands beside it.
    static void setDesign(Size units);
    static Size design();
    static void fit();                 // after the window has changed
    static void renewCard();           // after it has lost its textures
    static Vec fromWindow(Vec share);  // from fractions of the window, from its top left

    static void show(const Ref<Node>& scene);  // replaces the current scene, which ends
    static Node& scene();                      // there is one from `open` on
    static void purge();                       // frees layouts and pictures that the scene doesn't show

    static void run();  // until `quit`
    static void quit();
    static bool quitting();
    static void frame(float elapsed);  // one turn of the loop: input, network, timers, actions, drawing
    static bool late();                // the window still shows an old frame, as new pictures are being read
    static void hold(float seconds);   // keeps showing the old frame so long, as the new one may soon be replaced

    static bool capture(const std::string& pngFile);
    static void openAddress(const std::string& address);  // in the browser; http and https only
};
