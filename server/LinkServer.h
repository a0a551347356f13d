#pragma once
// The server's end of the game link: connections with their cipher and their frames. Runs only inside Process.
#include "net/DataBuffer.h"
#include "net/Encrypt.h"
#include <functional>
#include <list>
#include <memory>

namespace game {

class LinkServer {
public:
    class Connection {
    public:
        void Send(uint16_t command, std::string_view payload);
        void Close() { _isClosing = true; }         // when all that was sent has left
        void Stay() { _isGuest = false; }           // guests give way when there is no more room
        void CutNext(size_t bytes) { _cut = bytes; }  // for tests: only so much of the next frame leaves, then the line is cut
        bool IsClosing() const { return _isClosing; }

    private:
        friend class LinkServer;
        Connection(int socket, const Encrypt& cipher) : _socket(socket), _cipher(cipher) {}
        int _socket;
        Encrypt _cipher;
        DataBuffer _received;
        std::string _unsent;
        size_t _cut = std::string::npos;
        bool _isClosing = false, _isGuest = true, _isOver = false;
        bool _isAsking = false;  // more than his turn was long enough for
    };
    struct Handler {
        virtual void OnConnect(Connection& connection) = 0;
        virtual void OnFrame(Connection& connection, const sSocketData& frame) = 0;
        virtual void OnSend() = 0;  // all that was asked is answered, and nothing of it has left
        virtual void OnDisconnect(Connection& connection) = 0;  // its last call
    };

    LinkServer(int port, Handler& handler);  // on this machine only; 0: any free port. Throws when it is taken.
    ~LinkServer();
    LinkServer(const LinkServer&) = delete;
    int Port() const { return _port; }
    void Process(int wait = 0);  // milliseconds to wait for something to do

private:
    using Connections = std::list<std::unique_ptr<Connection>>;
    void Accept();
    bool MakeRoom();
    Connections::iterator Drop(Connections::iterator connection);
    bool Receive(Connection& connection);  // false: it is over
    bool Handle(Connection& connection);
    bool Flush(Connection& connection);

    Handler& _handler;
    const Encrypt _cipher = Encrypt::Link();
    int _listener = -1, _port = 0;
    Connections _connections;  // the oldest first
};

}
