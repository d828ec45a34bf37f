#pragma once
#include "core/alerts.h"
#include "game/platform/LoginInfo.h"
#include "game/scene/View.h"
#include "game/store/records/ServerAssignment.h"

// The way into the game: it connects, logs in, goes to the right game server, and fetches all that the lobby or a
// room needs before it can be shown.
class ViewLoadData : public View {
public:
    enum Type { room = 1, lobby };

    ViewLoadData() : View("ViewLoadData.csb") {}
    void onCreate() override;
    void onShow(const LoginInfo& login);                               // the server decides where the player goes
    void onShow(int type = room, const ServerAssignment& place = {});  // on that game server, if it is another

    LoginInfo pinfo;  // of the latest login: `showView<ViewLoadData>(the<ViewLoadData>().pinfo)` logs in again

private:
    void start(Act road);
    void showProgress(const std::string& text, int percent);
    void take(Act step);
    void askOnTheWay(const Json& call, std::function<void(const Json& reply)> next);
    void move(const ServerAssignment& place, Act arrived);
    Act toLogin(const std::string& why) const;

    void onGetServerlist();
    void doLoginAccount();
    void onConnectfailed();
    void doLogin();
    void onLogin(const Json& answer);
    void chooseRoomOrLobby();

    void loadData();
    void showMain(const Json& platformChange);

    Act latest;  // the latest step, repeated if the player waits on after a lost answer
    int type = room;
    size_t position = 0;  // of the next step
    Json found;           // a room was found for a player on his way to the lobby: he goes there instead
};
