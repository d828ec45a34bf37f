#include "picturesAhead.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>
#include <future>
#include <thread>
#include <unordered_map>
#include <utility>
#include <vector>

#include "Files.h"

namespace {
std::unordered_map<std::string, std::future<PictureFile>> expected;

struct Unread {
    std::weak_ptr<const void> whose;
    std::function<void()> reading;
};
std::vector<Unread> unread;

boost::asio::thread_pool& readers() {
    static const auto formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // by one thread, before the others need them
    static boost::asio::thread_pool threads(formats ? std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1 : 1);
    return threads;
}
}  // namespace

void picturesAhead::expect(const std::string& file) {
    if (onlySizes || expected.contains(file)) return;
    std::packaged_task<PictureFile()> read([path = Files::find(file)] {
        const auto content = Files::readFrom(path);
        return content ? readPicture(*content) : PictureFile{};
    });
    expected.emplace(file, read.get_future());
    boost::asio::post(readers(), std::move(read));
}

PictureFile picturesAhead::take(const std::string& file) {
    if (auto found = expected.extract(file)) return found.mapped().get();
    const auto content = Files::read(file);
    return content ? readPicture(*content) : PictureFile{};
}

void picturesAhead::forget() {
    expected.clear();
    std::erase_if(unread, [](const Unread& one) { return one.whose.expired(); });
}

bool picturesAhead::onlySizes = false;

void picturesAhead::putOff(std::weak_ptr<const void> whose, std::function<void()> reading) {
    unread.push_back({std::move(whose), std::move(reading)});
}

void picturesAhead::readNow() {
    for (const auto& one : std::exchange(unread, {}))
        if (!one.whose.expired()) one.reading();
}
