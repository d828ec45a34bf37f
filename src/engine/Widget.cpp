#include "Widget.h"

void Widget::touch(Touch phase, Finger& finger) {
    if (zooms() && (finger.point - finger.start).length() > tapReach) finger.scrolls = true;
    touchedBy(phase, finger);
    if (phase == Touch::ended && takesTouches && !finger.scrolls && covers(fromScene(finger.point))) click();
}

void Widget::click() {
    activate();
    clicked();
}
