#pragma once
#include <boost/endian/conversion.hpp>
#include <limits>
#include <optional>
#include <stdexcept>
#include <string>

#include "records.h"

// The bytes of a message, all numbers big-endian: `message.write<int32_t>(6).writeString<uint16_t>("[5]")`.
// Writes go to the end; each read goes on where the last one ended, and gives nothing if too little is left.
class ByteArray2 {
public:
    explicit ByteArray2(std::string_view bytes = {}) : bytes(bytes) {}
    const std::string& getBuf() const { return bytes; }

    template <Number N>
    ByteArray2& write(N number) {
        unsigned char written[sizeof number];
        boost::endian::endian_store<N, sizeof number, boost::endian::order::big>(written, number);
        bytes.append(written, written + sizeof number);
        return *this;
    }

    // The text's length comes before it, in a number of this type.
    template <Number Length>
    ByteArray2& writeString(std::string_view text) {
        if (text.size() > std::numeric_limits<Length>::max()) throw std::length_error("a text too long for a message");
        write(Length(text.size()));
        bytes += text;
        return *this;
    }

    template <Number N>
    std::optional<N> read() {
        const auto* from = take(sizeof(N));
        if (!from) return std::nullopt;
        return boost::endian::endian_load<N, sizeof(N), boost::endian::order::big>(from);
    }

    template <Number Length>
    std::optional<std::string_view> readString() {
        const auto length = read<Length>();
        const auto* from = length && *length >= 0 ? take(size_t(*length)) : nullptr;
        if (!from) return std::nullopt;
        return std::string_view(reinterpret_cast<const char*>(from), size_t(*length));
    }

private:
    const unsigned char* take(size_t count) {
        if (bytes.size() - position < count) return nullptr;
        const auto* from = reinterpret_cast<const unsigned char*>(bytes.data()) + position;
        position += count;
        return from;
    }

    std::string bytes;
    size_t position = 0;
};
