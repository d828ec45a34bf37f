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
    void ServerMailList();
    void fetchNew();  // if there was news of any
    void refresh();
    bool hasUnread() const;

private:
    void drawList();
    void openChallenges();
    void drawRow(const Ui& row, const MailRecord& mail);
    void choose(int64_t wanted);
    void drawMail();
    void drawGifts(const MailRecord& mail);
    void drawTaking(const MailRecord& mail);
    void askAboutConsort(const MailRecord& mail);

    void take();  // what lies in it, or else the letter goes
    void clearAll();
    void forget(int64_t gone);
    void escape();

    MailRecord* find(int64_t wanted);

    DlgFriends& dialog;
    std::vector<MailRecord> mails;  // as the server lists them
    int64_t mid = 0;                // the chosen one
    int told = 0;                   // the news that the list goes back to
};
