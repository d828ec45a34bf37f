#include "Clipboard.h"

#include <SDL2/SDL.h>

#include <memory>

std::string Clipboard::text() {
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::set(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
