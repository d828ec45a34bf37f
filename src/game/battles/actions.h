#pragma once

class Turn;

// What is shown of an order, in the files of the folder `actions`. Each tells how many seconds it takes.

// moves
double moveUp(Turn& turn);
double moveDown(Turn& turn);
double showReplaceAction(Turn& turn);  // those who waited take the places of the fallen

// attacks
double showMoraleEffect(Turn& turn);
double showSkillName(Turn& turn);
double hideSkillName(Turn& turn);
double attackAction(Turn& turn);

// skills
double showBgEffect(Turn& turn);  // the general steps into the picture
double showSkillEffect(Turn& turn);

// hits
double showHitAction(Turn& turn);
double showHitEffect(Turn& turn);

// losses
double showHpChange(Turn& turn);
double anyOneDead(Turn& turn);  // time to see it

// buffs
double clearBuff(Turn& turn);
double showCombo(Turn& turn);

double quickCalculate(Turn& turn);  // all that comes of the order, at once
