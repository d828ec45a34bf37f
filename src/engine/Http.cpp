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
    std::string sent;
    std::string path;  // of a download
    std::unique_ptr<FILE, int (*)(FILE*)> file{nullptr, std::fclose};
    double share = 0, toldShare = 0;
    int64_t atMost = 0;

    ~Transfer() {
        if (!path.empty()) Files::remove(half());
    }
    std::string half() const { return path + ".new"; }

    // The file gets its final name only when it is complete.
    bool save() {
        if (!file) file.reset(std::fopen(half().c_str(), "wb"));
        const bool whole = file && std::fclose(file.release()) == 0;
        const bool saved = whole && std::rename(half().c_str(), path.c_str()) == 0;
        Files::purge();
        return saved;
    }
};

std::map<CURL*, std::shared_ptr<Transfer>> transfers;

CURLM* multi() {
    static CURLM* const all = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return all;
}

size_t receive(char* data, size_t, size_t bytes, void* to) {
    auto& transfer = *static_cast<Transfer*>(to);
    if (transfer.path.empty()) {
        transfer.answer.body.append(data, bytes);
        return bytes;
    }
    if (!transfer.file) transfer.file.reset(std::fopen(transfer.half().c_str(), "wb"));
    return transfer.file ? std::fwrite(data, 1, bytes, transfer.file.get()) : 0;
}

int noteProgress(void* to, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    auto& transfer = *static_cast<Transfer*>(to);
    if (total > 0) transfer.share = double(now) / double(total);
    return transfer.atMost && now > transfer.atMost;  // true aborts the transfer
}

// Called outside of curl's own callbacks, as listeners may start and cancel requests.
void tellProgress() {
    std::vector<std::shared_ptr<Transfer>> further;
    for (const auto& [request, transfer] : transfers)
        if (transfer->progress && transfer->share != transfer->toldShare) further.push_back(transfer);
    for (const auto& transfer : further) {
        transfer->toldShare = transfer->share;
        if (const auto progress = transfer->progress) guarded([&] { progress(transfer->share); });
    }
}

void start(const std::string& address, std::shared_ptr<Transfer> transfer, const std::function<void(CURL*)>& options) {
    auto* request = curl_easy_init();
    curl_easy_setopt(request, CURLOPT_URL, address.c_str());
    curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(request, CURLOPT_QUICK_EXIT, 1L);  // or ending it would wait for a name server that doesn't answer
    if (address.starts_with("http://127.0.0.1:")) curl_easy_setopt(request, CURLOPT_PROXY, "");  // no proxy gets there
    curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(request, CURLOPT_WRITEDATA, transfer.get());
    options(request);
    transfers[request] = std::move(transfer);
    curl_multi_add_handle(multi(), request);
}

std::shared_ptr<Transfer> end(CURL* request) {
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
    if (!transfer->path.empty() && answer.status == 200 && !transfer->save())
        answer = {0, "", "can't write " + transfer->path};
    if (transfer->done) guarded([&] { transfer->done(answer); });
}
}  // namespace

void Http::post(const std::string& address, const std::string& body, float timeout, Done done) {
    auto transfer = std::make_shared<Transfer>();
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
                    Done done, int64_t atMost) {
    auto transfer = std::make_shared<Transfer>();
    transfer->done = std::move(done);
    transfer->progress = std::move(progress);
    transfer->path = path;
    transfer->atMost = atMost;
    auto* told = transfer.get();
    start(address, std::move(transfer), [&](CURL* request) {
        curl_easy_setopt(request, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(request, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(request, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(request, CURLOPT_CONNECTTIMEOUT_MS, long(connectTimeout * 1000));
        curl_easy_setopt(request, CURLOPT_LOW_SPEED_LIMIT, 1L);  // a dead connection times out, too
        curl_easy_setopt(request, CURLOPT_LOW_SPEED_TIME, 30L);
        curl_easy_setopt(request, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(request, CURLOPT_XFERINFOFUNCTION, noteProgress);
        curl_easy_setopt(request, CURLOPT_XFERINFODATA, told);
    });
}

void Http::poll() {
    if (transfers.empty()) return;
    int running = 0, left = 0;
    curl_multi_perform(multi(), &running);
    tellProgress();
    while (const auto* message = curl_multi_info_read(multi(), &left))
        if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
}

bool Http::busy() { return !transfers.empty(); }

void Http::cancelAll() {
    while (!transfers.empty()) end(transfers.begin()->first)->progress = nullptr;
}

std::string Http::escape(const std::string& text) {
    const std::unique_ptr<char, void (*)(void*)> escaped(curl_easy_escape(nullptr, text.c_str(), int(text.size())),
                                                         curl_free);
    return escaped ? escaped.get() : "";
}
