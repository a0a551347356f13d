#pragma once
// A small web server for this machine only. Whatever a client sends, or fails to send, it goes on.
#include <atomic>
#include <functional>
#include <list>
#include <string>
#include <thread>

namespace game {

struct WebAnswer {
    std::string body;
    int status = 200;
    double delay = 0;      // seconds until it leaves
    bool isNever = false;  // the client waits for nothing
};

class HttpServer {
public:
    using Handler = std::function<WebAnswer(const std::string& path, const std::string& body)>;  // on the server's thread
    HttpServer(int port, Handler handler);  // 0: any free one; throws when it is taken
    ~HttpServer();
    HttpServer(const HttpServer&) = delete;
    int Port() const { return _port; }

private:
    struct Client {
        int socket;
        double since;          // when it connected
        std::string in, out;
        double sendAt = 0;
        bool isAnswered = false, isNever = false, isDone = false;
    };
    void Run();
    void Accept();
    void Receive(Client& client);
    void Answer(Client& client, const WebAnswer& answer);
    void Send(Client& client);

    Handler _handler;
    int _listener, _port = 0;
    std::list<Client> _clients;
    std::atomic<bool> _isEnding = false;
    std::thread _thread;
};

}
