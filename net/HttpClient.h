#pragma once
// Requests over HTTP. Nothing here blocks a frame: the work is done on a thread of its own, answers come on the main thread.
#include <functional>
#include <memory>
#include <string>

namespace game {

struct HttpRequest {
    enum class State { Processing, Finished, Error, Aborted, ConnectionTimedOut, TimedOut };
    static const char* NameOf(State state);

    std::string url, body;
    int timeout = 60;  // seconds until the whole reply must be there
    State state = State::Processing;
};

struct HttpResponse {
    int statusCode = 0;
    std::string message, text;  // "Not Found", and the body
    bool IsSuccess() const { return statusCode >= 200 && statusCode < 300; }
};

class HttpClient {
public:
    using Completion = std::function<void(const HttpRequest&, const HttpResponse&)>;
    // Plain http reaches this machine only; any other address must show a good certificate.
    static bool IsSafe(const std::string& url);
    static void Post(std::string url, std::string body, int timeout, Completion completion);
    static int Unanswered();  // requests whose completion is still to come
};

class Ping {  // how long a server takes to answer, measured by a handshake with its port
public:
    Ping(const std::string& address, unsigned port);
    bool IsDone() const { return _result->isDone; }
    bool HasAnswer() const { return _result->milliseconds >= 0; }
    int Milliseconds() const { return _result->milliseconds; }

private:
    struct Result {
        bool isDone = false;
        int milliseconds = -1;
    };
    std::shared_ptr<Result> _result = std::make_shared<Result>();
};

}
