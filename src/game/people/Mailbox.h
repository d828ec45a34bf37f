#pragma once
#include "core/Ui.h"
#include "core/text.h"
#include "game/store/records/mails.h"

class DlgFriends;

// The letters in the friends' dialog: their list, and the chosen one with what lies in it.
class Mailbox {
public:
    explicit Mailbox(DlgFriends& dialog) : dialog(dialog) {}

    void create();
    void follow();  // one is chosen, whatever has come or gone
    void draw();
    void closeQuestion() const;  // whether a consort runs away

private:
    void choose(int64_t wanted);
    void drawList();
    void drawRow(const Ui& row, const MailRecord& mail);
    void openChallenges();
    void drawMail();
    void drawGifts(const MailRecord& mail);
    void drawButtons(const MailRecord& mail);

    void take();  // what lies in it, or else the letter goes
    void clearAll();
    void escape();

    DlgFriends& dialog;
    int64_t mid = 0;    // the chosen one
    int64_t shown = 0;  // whose words stand there
};
