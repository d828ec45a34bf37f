#include "Drafts.h"

#include <utility>

// What an input method is still composing goes to the one for whom it was typed.
void Drafts::turnTo(TextField& field, int64_t next) {
    if (next == reader) return;
    if (field.focused()) TextField::stopTyping();
    others[std::exchange(reader, next)] = field.text();
    field.setText(others[next]);
}

void Drafts::giveBack(TextField& field, int64_t to, const std::string& words) {
    if (to != reader)
        others[to] = words;
    else if (field.text().empty())
        field.setText(words);
}
