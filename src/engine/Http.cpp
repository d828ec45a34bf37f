#include "Http.h"

#include <curl/curl.h>

#include <cstdio>
#include <map>
#include <memory>

#include "Files.h"
#include "guard.h"

namespace {
struct Transfer {
    Http::Done done;
    Http::Progress progress;
    Http::Answer answer;
    std::string sent, path;
    std::unique_ptr<FILE, int (*)(FILE*)> file{nullptr, std::fclose};
};

std::map<CURL*, std::unique_ptr<Transfer>> transfers;

CURLM* multi() {
    static CURLM* const all = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return all;
}

size_t receive(char* data, size_t, size_t bytes, void* to) {
    auto& transfer = *static_cast<Transfer*>(to);
    if (transfer.file) return std::fwrite(data, 1, bytes, transfer.file.get());
    transfer.answer.body.append(data, bytes);
    return bytes;
}

int tellProgress(void* to, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    const auto& progress = static_cast<Transfer*>(to)->progress;
    if (progress && total > 0) guarded([&] { progress(double(now) / double(total)); });
    return 0;
}

void start(const std::string& address, std::unique_ptr<Transfer> transfer, const std::function<void(CURL*)>& options) {
    auto* request = curl_easy_init();
    curl_easy_setopt(request, CURLOPT_URL, address.c_str());
    curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(request, CURLOPT_WRITEDATA, transfer.get());
    options(request);
    transfers[request] = std::move(transfer);
    curl_multi_add_handle(multi(), request);
}

std::unique_ptr<Transfer> end(CURL* request) {
    auto transfer = std::move(transfers.extract(request).mapped());
    curl_multi_remove_handle(multi(), request);
    curl_easy_cleanup(request);
    return transfer;
}

void finish(CURL* request, CURLcode result) {
    long status = 0;
    curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
    const auto transfer = end(request);
    auto& answer = transfer->answer;
    answer.status = result == CURLE_OK ? int(status) : 0;
    if (result != CURLE_OK) answer.error = curl_easy_strerror(result);
    if (transfer->file) {
        const bool whole = std::fclose(transfer->file.release()) == 0;
        if (answer.status != 200 || !whole) Files::remove(transfer->path);
        if (answer.status == 200 && !whole) answer = {0, "", "the disk is full"};
    }
    if (transfer->done) guarded([&] { transfer->done(answer); });
}
}  // namespace

void Http::post(const std::string& address, const std::string& body, float timeout, Done done) {
    auto transfer = std::make_unique<Transfer>();
    transfer->done = std::move(done);
    transfer->sent = body;
    const auto& sent = transfer->sent;
    start(address, std::move(transfer), [&](CURL* request) {
        curl_easy_setopt(request, CURLOPT_POSTFIELDS, sent.c_str());
        curl_easy_setopt(request, CURLOPT_POSTFIELDSIZE, long(sent.size()));
        curl_easy_setopt(request, CURLOPT_TIMEOUT_MS, long(timeout * 1000));
    });
}

void Http::download(const std::string& address, const std::string& path, float connectTimeout, Progress progress,
                    Done done) {
    auto transfer = std::make_unique<Transfer>();
    transfer->done = std::move(done);
    transfer->progress = std::move(progress);
    transfer->path = path;
    transfer->file.reset(std::fopen(path.c_str(), "wb"));
    if (!transfer->file) return transfer->done({0, "", "can't write " + path});
    auto* told = transfer.get();
    start(address, std::move(transfer), [&](CURL* request) {
        curl_easy_setopt(request, CURLOPT_CONNECTTIMEOUT_MS, long(connectTimeout * 1000));
        curl_easy_setopt(request, CURLOPT_LOW_SPEED_LIMIT, 1L);  // a line that has gone dead ends too
        curl_easy_setopt(request, CURLOPT_LOW_SPEED_TIME, 30L);
        curl_easy_setopt(request, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(request, CURLOPT_XFERINFOFUNCTION, tellProgress);
        curl_easy_setopt(request, CURLOPT_XFERINFODATA, told);
    });
}

void Http::poll() {
    if (transfers.empty()) return;
    int running = 0, left = 0;
    curl_multi_perform(multi(), &running);
    while (const auto* message = curl_multi_info_read(multi(), &left))
        if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
}

bool Http::busy() { return !transfers.empty(); }

void Http::cancelAll() {
    while (!transfers.empty()) end(transfers.begin()->first);
}

std::string Http::escape(const std::string& text) {
    const std::unique_ptr<char, void (*)(void*)> escaped(curl_easy_escape(nullptr, text.c_str(), int(text.size())),
                                                         curl_free);
    return escaped ? escaped.get() : "";
}
