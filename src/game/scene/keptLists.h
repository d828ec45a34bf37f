#pragma once

class Node;

// As a dialog is opened again that has kept its layout: scrolling draws no row of its lists before they are filled
// anew.
void awaitFilling(const Node& view);
