#include "Line.h"

#include "Delivery.h"
#include "Player.h"
#include "Wire.h"
#include "languages.h"
#include "rivals/names.h"

namespace practice {
namespace {
std::string bigEndian(std::initializer_list<size_t> numbers) {
    std::string bytes;
    for (const auto number : numbers)
        for (const int shift : {24, 16, 8, 0}) bytes += char(number >> shift & 0xff);
    return bytes;
}
}  // namespace

void Line::listen(Listener listener) {
    wire->listen([self = shared_from_this(), listener](const Message& message) { listener(*self, message); },
                 [line = weak_from_this()] {
                     if (const auto self = line.lock()) self->leave();
                 });
}

bool Line::open() const { return wire->open(); }

void Line::send(int opcode, int id, const std::string& text) {
    sendBytes(bigEndian({12 + text.size(), size_t(opcode), size_t(id), text.size()}) + text);
}

void Line::push(const std::string& handler, const Json& data) {
    Json message = {{"r", 1}, {"c", handler}, {"d", data}};
    if (player) readNames(message["d"], languageOf(*player));
    const auto text = message.dump();
    caught ? send(Push, 0, text) : post(*this, text);
}

void Line::sendBytes(const std::string& bytes) { caught ? void(*caught += bytes) : wire->send(bytes); }
void Line::hangUp() { wire->hangUp(); }
void Line::drop() { wire->drop(); }

void Line::leave() {
    if (player && player->line.get() == this) player->line = nullptr;
    player = nullptr;
}
}  // namespace practice
