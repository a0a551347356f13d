/*
 * Sends posts and measures connection times with curl, on one worker thread. Post and Ping fill a
 * Transfer and hand it to the Worker, whose loop takes it over, drives it and collects the result.
 * Finish then passes it to the main thread, where its finish function calls the completion or
 * stores the ping. A Transfer has one owner at a time, so its contents need no lock; only the
 * queue of new ones does. Post refuses plain http to other machines, but reports that through the
 * completion as well.
 */
#include "HttpClient.h"
#include "engine/engine.h"
#include <algorithm>
#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <thread>
#include <vector>

namespace game {

using namespace engine;

const char* HttpRequest::NameOf(State state) {
    // The state's value is the index, so the order has to match that of the enum.
    static constexpr const char* names[] = {"Processing", "Finished", "Error", "Aborted", "ConnectionTimedOut", "TimedOut"};
    return names[int(state)];
}

namespace {

struct Transfer {
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    HttpRequest request;
    HttpResponse response;
    std::function<void(Transfer&)> finish;  // on the main thread

    Transfer() {
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // nobody waits for a name server that doesn't answer
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    }
    Transfer(const Transfer&) = delete;
    ~Transfer() {
        // The handle goes first, as curl uses the header list without copying it.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
};

class Worker {  // the thread on which everything is sent and received
public:
    static Worker& Instance() {
        static Worker worker;
        return worker;
    }
    void Start(std::unique_ptr<Transfer> transfer) {
        const std::lock_guard lock(_mutex);
        _new.push_back(std::move(transfer));
        // Ends the wait in Run at once. It is the one multi function that curl allows from another
        // thread, so the handle is added in Run and not here.
        curl_multi_wakeup(_multi);
    }

private:
    Worker() : _thread([this] { Run(); }) {}
    ~Worker() {
        // Flag, wake-up, join: only when the thread has ended may its handles be touched here.
        // Transfers still running are dropped, and their finish isn't called.
        _isEnding = true;
        curl_multi_wakeup(_multi);
        _thread.join();
        for (auto& transfer : _running) curl_multi_remove_handle(_multi, transfer->easy);
        _running.clear();
        curl_multi_cleanup(_multi);
    }
    void Run();
    void Finish(CURL* easy, CURLcode result);

    CURLM* _multi = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    std::mutex _mutex;
    std::vector<std::unique_ptr<Transfer>> _new;  // under the lock
    std::vector<std::unique_ptr<Transfer>> _running;
    std::atomic<bool> _isEnding = false;
    // Declared last and so started last: Run uses the members above as soon as it begins.
    std::thread _thread;
};

void Worker::Run() {
    while (!_isEnding) {
        {
            // Held only while new transfers are taken over, so that Start doesn't have to wait for
            // the network.
            const std::lock_guard lock(_mutex);
            for (auto& transfer : _new) {
                curl_multi_add_handle(_multi, transfer->easy);
                _running.push_back(std::move(transfer));
            }
            _new.clear();
        }
        int count = 0;
        curl_multi_perform(_multi, &count);
        // Handle and result are passed by value, because removing the handle in Finish makes the
        // message invalid.
        while (const CURLMsg* message = curl_multi_info_read(_multi, &count))
            if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
        curl_multi_poll(_multi, nullptr, 0, 1000, nullptr);
    }
}

void Worker::Finish(CURL* easy, CURLcode result) {
    const auto found = std::find_if(_running.begin(), _running.end(), [&](auto& t) { return t->easy == easy; });
    // Shared, since std::function must be copyable and a lambda that holds a unique_ptr isn't.
    std::shared_ptr<Transfer> transfer = std::move(*found);
    _running.erase(found);
    // Taken out before the hand-over, because finish still queries the handle, on the main thread.
    curl_multi_remove_handle(_multi, easy);

    curl_off_t connected = 0;
    curl_easy_getinfo(easy, CURLINFO_CONNECT_TIME_T, &connected);
    using enum HttpRequest::State;
    // The connect time stays 0 until a connection stands, which tells a server that can't be
    // reached from one that is slow to reply.
    const HttpRequest::State late = connected ? TimedOut : ConnectionTimedOut;
    transfer->request.state = result == CURLE_OK ? Finished : result == CURLE_OPERATION_TIMEDOUT ? late : Error;
    if (result != CURLE_OK) transfer->response.message = curl_easy_strerror(result);
    Engine::Post([transfer] { transfer->finish(*transfer); });
}

size_t ReadBody(char* bytes, size_t, size_t count, void* response) {
    constexpr size_t most = 8 << 20;  // a reply is a few kilobytes
    std::string& text = static_cast<HttpResponse*>(response)->text;
    // Returning less than was offered makes curl break off, and the request ends as Error. The
    // limit is 8388608 bytes.
    if (text.size() + count > most) return 0;
    text.append(bytes, count);
    return count;
}

size_t ReadHeader(char* bytes, size_t, size_t count, void* into) {  // of interest is the first line: "HTTP/1.1 404 Not Found"
    auto& response = *static_cast<HttpResponse*>(into);
    const std::string_view line(bytes, count);
    if (line.starts_with("HTTP/")) {
        const size_t code = line.find(' '), message = line.find(' ', code + 1);
        // In the line above the spaces are at 8 and 12 and the last letter at 21, so 21 - 12 = 9
        // characters remain: "Not Found". Without a second space the message is empty.
        response.message = message == line.npos ? "" : line.substr(message + 1, line.find_last_not_of("\r\n") - message);
    }
    return count;
}

enum class Way { Refused, Local, Encrypted };  // never on a wire, or so that nobody reads it

Way WayTo(const std::string& address) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    char *host = nullptr, *scheme = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) == CURLUE_OK) {
        curl_url_get(url.get(), CURLUPART_HOST, &host, 0);
        curl_url_get(url.get(), CURLUPART_SCHEME, &scheme, 0);
    }
    const std::string_view name = host ? host : "", kind = scheme ? scheme : "";
    // The test for digits and dots keeps out a host name that merely begins with "127.".
    const bool isLocal =
        name == "localhost" || name == "[::1]" || (name.starts_with("127.") && name.find_first_not_of("0123456789.") == name.npos);
    const Way way = kind != "https" && !(kind == "http" && isLocal) ? Way::Refused : isLocal ? Way::Local : Way::Encrypted;
    curl_free(host);
    curl_free(scheme);
    return way;
}

}

// A plain int: Post has to be called on the main thread, where finish lowers it again.
static int s_unanswered = 0;
int HttpClient::Unanswered() { return s_unanswered; }

bool HttpClient::IsSafe(const std::string& url) { return WayTo(url) != Way::Refused; }

void HttpClient::Post(std::string url, std::string body, int timeout, Completion completion) {
    auto transfer = std::make_unique<Transfer>();
    transfer->request = {std::move(url), std::move(body), timeout};
    ++s_unanswered;
    transfer->finish = [completion = std::move(completion)](Transfer& t) {
        // Lowered first, so that a completion which asks for Unanswered doesn't count its own
        // request. A reply such as 404 is still Finished; only statusCode tells.
        --s_unanswered;
        long status = 0;
        curl_easy_getinfo(t.easy, CURLINFO_RESPONSE_CODE, &status);
        t.response.statusCode = int(status);
        completion(t.request, t.response);
    };
    const Way way = WayTo(transfer->request.url);
    if (way == Way::Refused) {
        transfer->request.state = HttpRequest::State::Error;
        transfer->response.message = "only https leaves this machine";
        Log::Error("not sent to \"" + transfer->request.url + "\": only https leaves this machine");
        // Posted and not called directly, so that the completion comes after Post has returned, as
        // it does for a request that was sent.
        return Engine::Post([transfer = std::shared_ptr(std::move(transfer))] { transfer->finish(*transfer); });
    }
    CURL* easy = transfer->easy;
    transfer->headers = curl_slist_append(curl_slist_append(nullptr, "Content-Type: text/plain"), "Expect:");
    curl_easy_setopt(easy, CURLOPT_URL, transfer->request.url.c_str());
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer->headers);
    // With the size given, a body may contain zero bytes. curl doesn't copy the body, which is why
    // it lives in the Transfer.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer->request.body.size()));
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, transfer->request.body.c_str());
    // On a used one that breaks, curl sends again by itself: a gift code would be refused as used.
    curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(easy, CURLOPT_TIMEOUT, long(timeout));
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, 20L);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, ReadBody);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer->response);
    curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, ReadHeader);
    curl_easy_setopt(easy, CURLOPT_HEADERDATA, &transfer->response);
    if (way == Way::Local) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    Worker::Instance().Start(std::move(transfer));
}

Ping::Ping(const std::string& address, unsigned port) {
    auto transfer = std::make_unique<Transfer>();
    // Holds the result and not the Ping, which may be gone before the answer comes.
    transfer->finish = [result = _result](Transfer& t) {
        curl_off_t found = 0, ended = 0;
        long error = 0;
        curl_easy_getinfo(t.easy, CURLINFO_NAMELOOKUP_TIME_T, &found);
        curl_easy_getinfo(t.easy, CURLINFO_TOTAL_TIME_T, &ended);
        curl_easy_getinfo(t.easy, CURLINFO_OS_ERRNO, &error);
        const bool hasAnswer = t.request.state == HttpRequest::State::Finished || error == ECONNREFUSED;  // a closed port answers too
        // Times are in microseconds, and the name lookup doesn't count: 85000 in all with 5000 for
        // the lookup gives 80. Without an answer only isDone is set.
        if (hasAnswer) result->milliseconds = int((ended - found) / 1000);
        result->isDone = true;
    };
    // An IPv6 address needs brackets, or its colons would be taken for the one before the port.
    const std::string host = address.find(':') == address.npos ? address : "[" + address + "]";
    curl_easy_setopt(transfer->easy, CURLOPT_URL, ("http://" + host + ":" + std::to_string(port)).c_str());
    // Ends once the connection stands; no request is sent.
    curl_easy_setopt(transfer->easy, CURLOPT_CONNECT_ONLY, 1L);
    curl_easy_setopt(transfer->easy, CURLOPT_CONNECTTIMEOUT, 5L);
    curl_easy_setopt(transfer->easy, CURLOPT_PROXY, "");
    Worker::Instance().Start(std::move(transfer));
}

}
