#pragma once

class ViewContinue;
struct CfgAdvice;

// What a player may ask the advisor in the lobby: a question stands below her words, and she answers it.
class Questions {
public:
    explicit Questions(ViewContinue& lobby) : lobby(lobby) {}

    void create();

private:
    void draw();
    void answer();

    ViewContinue& lobby;
    const CfgAdvice* question = nullptr;
};
