#include "FrameReader.h"

#include <utility>

#include <boost/endian/conversion.hpp>
#include <stdexcept>

namespace {
constexpr size_t headLength = 4;
constexpr uint32_t longest = 64 << 20;  // the configuration tables come in one message
}  // namespace

void FrameReader::add(std::string_view arrived) {
    bytes.erase(0, std::exchange(position, 0));
    bytes += arrived;
}

std::optional<std::string_view> FrameReader::next() {
    const auto left = std::string_view(bytes).substr(position);
    if (left.size() < headLength) return std::nullopt;
    const auto length = boost::endian::load_big_u32(reinterpret_cast<const unsigned char*>(left.data()));
    if (length > longest) throw std::length_error("a message of " + std::to_string(length) + " bytes");
    if (left.size() - headLength < length) return std::nullopt;
    position += headLength + length;
    return left.substr(headLength, length);
}
