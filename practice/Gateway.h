#pragma once
#include <map>
#include <optional>

#include "core/records.h"

namespace practice {
class Door;
class World;

// The pages that a client asks before it has a game server: which servers there are, the news, updates.
class Gateway {
public:
    struct Answer {
        int status = 200;
        std::string body;
    };

    Gateway(World& world, int port);
    ~Gateway();

    std::string address() const;
    void answerNext(const Answer& answer) { next = answer; }  // whatever is asked
    Json news, update;                                        // what those pages tell
    std::map<std::string, std::string> files;                 // patches and the like, by their path
    std::vector<Json> errors;                                 // what clients have reported

private:
    friend struct Visit;
    Answer answer(const std::string& path, const std::string& form);
    void takePayment(const std::vector<int64_t>& payment);

    World& world;
    std::shared_ptr<Gateway*> self = std::make_shared<Gateway*>(this);
    std::unique_ptr<Door> door;
    std::optional<Answer> next;
};
}  // namespace practice
