#include "CommandPhp.h"

#include "core/alerts.h"
#include "core/tell.h"
#include "core/text.h"
#include "engine/Http.h"
#include "news.h"

namespace {
constexpr float timeout = 5;
constexpr int failure = 0, success = 1, message = 2;

std::string form(const Json& params) { return "params=" + params.dump(); }

enum class Patience { once, untilAnswered };

void post(Patience patience, const std::string& url, const std::string& body,
          const std::function<void(const Json&)>& callback, const std::function<void()>& refused) {
    tell(Awaited{Awaited::gateway});
    Http::post(url, body, timeout, [=](const Http::Answer& answer) {
        tell(Arrived{Awaited::gateway});
        const auto fail = [=](const std::string& why) {
            if (patience == Patience::once) return refused();
            tell(Notice{why, [=] { post(patience, url, body, callback, refused); }});
        };

        if (answer.status != 200) return fail(TEXT("伺服器連接失敗，請檢查你的網路(code:{1})", answer.status));
        const auto reply = parseJson(answer.body);
        if (reply.is_discarded()) return fail("[error net response]:\n" + answer.body);
        const auto code = reply.is_array() && !reply.empty() ? toint(reply[0]) : int64_t(failure);
        const auto data = reply.is_array() && reply.size() > 1 ? reply[1] : Json();
        if (code == failure) return fail(answer.body);
        if (code == message) return void(tell(Notice{textForm(data), refused}));
        if (code == success && callback) callback(data);
        if (code != success && refused) refused();
    });
}
}  // namespace

void sendRequest(const std::string& url, const Json& params, std::function<void(const Json&)> callback,
                 std::function<void()> refused) {
    if (!url.empty()) post(Patience::untilAnswered, url, form(params), callback, refused);
}

void askOnce(const std::string& url, const Json& params, std::function<void(const Json&)> callback,
             std::function<void()> refused) {
    post(Patience::once, url, form(params), callback, refused);
}

void sendQuietly(const std::string& url, const Json& params) { Http::post(url, form(params), timeout, {}); }
