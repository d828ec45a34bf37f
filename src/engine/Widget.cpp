#include "Widget.h"

void Widget::touch(Touch phase, Finger& finger) {
    if (zooms() && !isTap(finger.point - finger.start)) finger.scrolls = true;
    touchedBy(phase, finger);
    if (phase == Touch::ended && takesTouches && !finger.scrolls && covers(fromScene(finger.point))) click();
}

void Widget::click() {
    activate();
    clicked();
}
