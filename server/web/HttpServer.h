#pragma once
// A small web server for this machine only. Whatever a client sends, or fails to send, it goes on.
// It runs with the frames of the engine, so what it is asked for may look at all that the game server knows.
#include "Beat.h"
#include <list>
#include <string>

namespace game {

struct WebAnswer {
    std::string body;
    int status = 200;
    double delay = 0;      // seconds until it leaves
    bool isNever = false;  // the client waits for nothing
};

class HttpServer {
public:
    using Handler = std::function<WebAnswer(const std::string& path, const std::string& body)>;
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
    void Process();
    void Accept();
    void Receive(Client& client);
    void Answer(Client& client, const WebAnswer& answer);
    void Send(Client& client);

    Handler _handler;
    int _listener, _port = 0;
    std::list<Client> _clients;
    engine::Ref<engine::SceneObject> _beat;
};

}
