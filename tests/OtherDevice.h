#pragma once
#include "core/ByteArray2.h"
#include "core/strings.h"
#include "engine/Tcp.h"
#include "game/platform/LoginInfo.h"
#include "game/store/records/servers.h"
#include "tests/Player.h"

// The same account on another device. The first one is then asked whether to come back.
struct OtherDevice {
    static constexpr auto question = "該角色在別處登入,若不是本人登入請及時修改密。是否重新進入遊戲?";

    explicit OtherDevice(Player& player) {
        const auto address = split(player.server().world.servers[0].address, ":");
        const auto login = the<LoginInfo>().request().dump();
        ByteArray2 frame;
        frame.write(int32_t(10 + login.size())).write(int32_t(1)).write(int32_t(1)).writeString<uint16_t>(login);
        Tcp::Listeners listeners;
        listeners.connected = [this, frame](const std::string&) { line->send(frame.getBuf()); };
        listeners.received = [](std::string_view) {};
        line = std::make_unique<Tcp>(address[0], address[1], std::move(listeners));
    }
    std::unique_ptr<Tcp> line;
};
