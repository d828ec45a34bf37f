#pragma once

class Armature;
class ViewContinue;
struct CfgAdvice;

// The lady in the lobby. She greets, and answers the question that is written below her words.
class Advisor {
public:
    explicit Advisor(ViewContinue& lobby) : lobby(lobby) {}

    void create();
    void speak();  // what her bubble holds
    void drawQuestion();
    void answer();

private:
    ViewContinue& lobby;
    Armature* lady = nullptr;
    const CfgAdvice* question = nullptr;
};
