#pragma once
#include <utility>  // missing in the next one

#include <boost/asio/awaitable.hpp>
#include <map>
#include <optional>

#include "Door.h"
#include "core/records.h"

namespace practice {
class World;

// The pages that a client asks before it has a game server: which servers there are, the news, updates.
class Gateway {
public:
    struct Answer {
        int status = 200;
        std::string body;
    };

    Gateway(World& world, int port);

    std::string address() const;
    void answerNext(const Answer& answer) { next = answer; }  // whatever is asked
    Json news, update;                                        // what those pages tell
    std::map<std::string, std::string> files;                 // patches and the like, by their path
    std::vector<Json> errors;                                 // what clients have reported

private:
    static boost::asio::awaitable<void> serve(Door::Socket socket, std::weak_ptr<Gateway*> gateway);
    Answer answer(const std::string& path, const std::string& form);

    World& world;
    Door door;
    std::shared_ptr<Gateway*> self = std::make_shared<Gateway*>(this);
    std::optional<Answer> next;
};
}  // namespace practice
