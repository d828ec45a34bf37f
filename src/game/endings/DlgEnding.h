#pragma once
#include "game/scene/Dlg.h"
#include "myEnd.h"

// What a match ends with: the verdict falls, and the player leaves by a button, never by closing it. A victory may go
// on with a scene of the story.
class DlgEnding : public Dlg {
public:
    explicit DlgEnding(std::string layout) : Dlg(std::move(layout), false) {}
    bool needBgClickClose() const override { return false; }

protected:
    enum Mood { triumph, defeat, timeIsOver };
    void showVerdict(int picture, Mood mood, const RteList& words);
    void showDeeds(const RteList& words);
    void tellStory(const RoleRecord& player, Widget& wayOut);  // `wayOut` shows once it is told
    void keepStory();                                          // the server remembers how far it has come

private:
    void cheer();

    int scene = 0;
};

// Names and numbers stand out. A name is filled in last: whatever it contains, it is no tag.
RteList endingWords(const std::string& tagged, const std::vector<std::string>& names = {});
RteList deedsOf(const RoomRole& end);  // what he has done in the match
