/*
 * Serves framed, encrypted messages over TCP on the loopback address, with one poll for all
 * connections. A turn of Process first takes in and handles frames, then calls OnSend, then sends
 * or drops, and accepts newcomers last. Answers to frames gather in _unsent until after OnSend, so
 * the handler can store what they report before they leave. Connections that fail are marked
 * _isOver and dropped in the later pass, since the first one walks the list in step with the
 * polled files.
 */
#include "LinkServer.h"
#include "engine/engine.h"
#include <algorithm>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>
#include <vector>

namespace game {

constexpr size_t MOST_CONNECTIONS = 250;
constexpr size_t MOST_UNSENT = 1 << 20;  // who reads nothing is let go
constexpr int BACKLOG = 64;
constexpr double LONGEST_TURN = .05;  // seconds, so that nobody keeps the others from theirs

LinkServer::LinkServer(int port, Handler& handler) : _handler(handler) {
    _listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1;
    setsockopt(_listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(uint16_t(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(_listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(_listener, BACKLOG) != 0 ||
        getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
        // Made before close, which may change errno. The destructor doesn't run after a throw
        // here, so the socket is closed by hand.
        const std::system_error error(errno, std::generic_category(), "game link, port " + std::to_string(port));
        close(_listener);
        throw error;
    }
    _port = ntohs(address.sin_port);
}

// Doesn't call the handler: PracticeServer's _sessions, declared after its _link, is gone by now.
LinkServer::~LinkServer() {
    for (const auto& connection : _connections) close(connection->_socket);
    close(_listener);
}

void LinkServer::Connection::Send(uint16_t command, std::string_view payload) {
    if (_isClosing) return;
    std::string frame = DataToBytes(command, payload);
    // With _cut at 3, three bytes of the frame are queued, and Flush gives false once they have
    // left.
    if (_cut != std::string::npos) {
        frame.resize(std::min(frame.size(), _cut));
        _isClosing = true;
    }
    _cipher.EncryptBuff(frame);
    _unsent += frame;
}

void LinkServer::Process(int wait) {
    std::vector<pollfd> files{{_listener, POLLIN, 0}};
    // POLLOUT only with something to send, or poll would return at once for idle connections.
    for (const auto& connection : _connections)
        files.push_back({connection->_socket, short(connection->_unsent.empty() ? POLLIN : POLLIN | POLLOUT), 0});
    const bool isAsked = std::ranges::any_of(_connections, [](const auto& connection) { return connection->_isAsking; });
    if (poll(files.data(), files.size(), isAsked ? 0 : wait) < 0) return;
    auto file = files.begin() + 1;
    for (const auto& connection : _connections) {
        // Hangups and errors count too, so that recv finds out. file moves on even for a
        // connection that is asking.
        const bool isSpeaking = (file++)->revents & ~POLLOUT;
        connection->_isOver = connection->_isAsking ? !Handle(*connection) : isSpeaking && !Receive(*connection);
    }
    _handler.OnSend();
    for (auto at = _connections.begin(); at != _connections.end();) at = !(*at)->_isOver && Flush(**at) ? std::next(at) : Drop(at);
    if (files[0].revents) Accept();
}

LinkServer::Connections::iterator LinkServer::Drop(Connections::iterator connection) {
    _handler.OnDisconnect(**connection);
    close((*connection)->_socket);
    return _connections.erase(connection);
}

// Gives up the oldest guest or closing connection, with whatever it hadn't sent yet; if there is
// none among the 250, the newcomer is turned away.
bool LinkServer::MakeRoom() {
    if (_connections.size() < MOST_CONNECTIONS) return true;
    const auto guest =
        std::ranges::find_if(_connections, [](const auto& connection) { return connection->_isGuest || connection->_isClosing; });
    if (guest == _connections.end()) return false;
    Drop(guest);
    return true;
}

void LinkServer::Accept() {
    for (int i = 0; i < BACKLOG; i++) {
        const int client = accept4(_listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
        if (client < 0) return;
        if (!MakeRoom()) {
            close(client);
            continue;
        }
        const int on = 1;
        setsockopt(client, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        _connections.emplace_back(new Connection(client, _cipher));
        _handler.OnConnect(*_connections.back());
        Flush(*_connections.back());
    }
}

bool LinkServer::Receive(Connection& connection) {
    char buffer[65536];  // the rest waits
    const ssize_t size = recv(connection._socket, buffer, sizeof buffer, 0);
    if (size <= 0) return size < 0 && (errno == EAGAIN || errno == EINTR);
    // Read all the same, or poll would report it again and again.
    if (connection._isClosing) return true;  // whatever he still says
    connection._cipher.DecryptBuff({buffer, size_t(size)});
    connection._received.AddBuffer({buffer, size_t(size)});
    return Handle(connection);
}

bool LinkServer::Handle(Connection& connection) {
    const double end = engine::Clock::RealTime() + LONGEST_TURN;
    connection._isAsking = false;
    return engine::Engine::Guard("LinkServer::Handle", [&] {
        for (sSocketData frame; !connection._isAsking && !connection._isClosing && connection._received.GetData(frame);) {
            _handler.OnFrame(connection, frame);
            // Looked at after the frame, so a turn gets through at least one that is complete. One
            // that took 80 ms ends the turn; the next Process polls without waiting and goes on
            // with _received before it reads more.
            connection._isAsking = engine::Clock::RealTime() > end;
        }
    });
}

bool LinkServer::Flush(Connection& connection) {
    std::string& unsent = connection._unsent;
    if (!unsent.empty()) {
        const ssize_t sent = send(connection._socket, unsent.data(), unsent.size(), MSG_NOSIGNAL);
        if (sent < 0 && errno != EAGAIN && errno != EINTR) return false;
        // A send may take a part: of 100000 bytes, 60000 taken leave 40000 for later. A full
        // socket gives -1, which erases nothing.
        unsent.erase(0, size_t(std::max<ssize_t>(sent, 0)));
    }
    return unsent.size() < MOST_UNSENT && !(connection._isClosing && unsent.empty());
}

}
