#pragma once
#include "core/records.h"

// A line of a story scene.
struct CfgDialog {
    int type = 0;  // 1 the rise to an office, 2 a chapter of the story
    int EventID = 0, EventStep = 0;
    int roleType = 0;  // who speaks
    std::string face;
    std::string msg;
    int continue_ = 0;  // above 0 on the last line: the next scene follows
    RECORD(type, EventID, EventStep, roleType, face, msg, continue_)
};

// A step of the tutorial.
struct CfgGuide {
    int id = 0, step = 0;
    int alert_visible = 0;
    int type = 0;  // who speaks: 0 `role_res`, 1 the player's own lord
    std::string role_res;
    std::string click_area;  // what can be touched: a widget, or a place as four numbers; "0" for nothing
    float need_offset = 0;
    std::string msg;
    std::vector<int> additional;
    int auto_ = 0;      // 1: a tap beside the hole goes on too
    int continue_ = 0;  // above 0 on the last step: the next guide follows
    std::string guide_effect;
    RECORD(id, step, alert_visible, type, role_res, click_area, need_offset, msg, additional, auto_, continue_,
           guide_effect)
};

// What the advisor says between the guides.
struct CfgGuideExtra {
    int guidetype = 0, id = 0;
    std::string txt, mood;  // as the advisor's animation calls it; empty: calm
    RECORD(guidetype, id, txt, mood)
};

// What the advisor in the lobby can be asked.
struct CfgAdvice {
    int id = 0;
    std::string question, answer, mood;
    int weight = 0;  // how often it comes up, against the others
    RECORD(id, question, answer, mood, weight)
};

// What the keepers of the shops say.
struct CfgSaying {
    int id = 0;
    std::string occasion;
    int least = 0, most = 0;  // for which intimacy or gift; 0: any
    std::string line;
    RECORD(id, occasion, least, most, line)
};

// The questions about the game, by stages.
struct CfgQuiz {
    int stage = 0, item = 0;
    std::string question, first, second, third;
    int right = 0;  // the answer, from 1; 0: any
    RECORD(stage, item, question, first, second, third, right)
};

struct CfgOperationQuestion {
    int type = 0, step = 0;
    std::string question;
    std::string answer;  // several, with ";" between them
    RECORD(type, step, question, answer)
};

// A part of a random name.
struct CfgAutoname {
    std::string name;
    RECORD(name)
};

// What a lord says whom the practice server plays.
struct CfgRivalLine {
    std::string occasion, character, line;
    RECORD(occasion, character, line)
};
