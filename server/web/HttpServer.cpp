/*
 * Serves HTTP without threads: a Beat calls Process once a frame, which polls all sockets without
 * waiting. A client passes from Receive, which gathers the request, through the handler to Answer,
 * which only stores the reply, and to Send in a later frame; then the connection is closed, one
 * request each. The handler runs inside the frame, so a slow one holds up the whole engine.
 */
#include "HttpServer.h"
#include "app/Encoding.h"
#include <arpa/inet.h>
#include <charconv>
#include <chrono>
#include <iostream>
#include <netinet/in.h>
#include <optional>
#include <poll.h>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>
#include <vector>

namespace game {

static constexpr size_t MostClients = 64, LongestHead = 16 << 10, LongestBody = 256 << 10;
// Counted from the connection and including any delay, so an answer that is delayed longer never
// leaves. It also ends the clients that get none.
static constexpr double LongestStay = 120;  // seconds

static double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

HttpServer::HttpServer(int port, Handler handler)
    : _handler(std::move(handler)), _listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    const int on = 1;
    setsockopt(_listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(uint16_t(port));
    socklen_t size = sizeof address;
    // Each call gives 0 when it succeeds, so errno belongs to the first that failed. getsockname
    // finds the real port when 0 was asked for.
    if (bind(_listener, reinterpret_cast<sockaddr*>(&address), size) || listen(_listener, 16) ||
        getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size)) {
        // Takes errno before close can change it. A constructor that throws gets no destructor,
        // hence the close here.
        const std::system_error error(errno, std::generic_category(), "web service, port " + std::to_string(port));
        close(_listener);
        throw error;
    }
    _port = ntohs(address.sin_port);
    _beat = engine::SceneObject::Create("web server");
    _beat->Add<Beat>()->call = [this] { Process(); };
}

HttpServer::~HttpServer() {
    _beat->Destroy();
    for (Client& client : _clients) close(client.socket);
    close(_listener);
}

void HttpServer::Process() {
    std::vector<pollfd> sockets{{_listener, POLLIN, 0}};
    for (const Client& client : _clients) {
        // Until its answer is due, a client is polled for no events; poll still reports errors and
        // hang-ups, so one that has gone is dropped.
        const bool isDue = !client.isNever && Now() >= client.sendAt;
        const int answering = isDue ? POLLOUT : 0;
        sockets.push_back({client.socket, short(client.isAnswered ? answering : POLLIN), 0});
    }
    if (poll(sockets.data(), sockets.size(), 0) < 0) return;

    size_t i = 1;
    for (Client& client : _clients) {
        const short events = sockets[i++].revents;
        if (events & (POLLERR | POLLHUP | POLLNVAL) || Now() - client.since > LongestStay) client.isDone = true;
        else if (events & POLLIN) Receive(client);
        else if (events & POLLOUT) Send(client);
        if (client.isDone) close(client.socket);
    }
    _clients.remove_if([](const Client& client) { return client.isDone; });
    // Last, since Accept may remove the first client and add another, after which the list would
    // no longer match sockets.
    if (sockets[0].revents & POLLIN) Accept();
}

void HttpServer::Accept() {
    const int client = accept4(_listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (client < 0) return;
    if (_clients.size() == MostClients) {  // the one that waits longest gives way
        close(_clients.front().socket);
        _clients.pop_front();
    }
    _clients.push_back({client, Now(), {}, {}});
}

void HttpServer::Receive(Client& client) {
    char bytes[4096];
    // At most 4096 bytes a frame, so the longest body takes at least 64 frames.
    const ssize_t count = recv(client.socket, bytes, sizeof bytes, 0);
    if (count <= 0) {
        client.isDone = count == 0 || errno != EAGAIN;
        return;
    }
    client.in.append(bytes, size_t(count));

    const size_t head = client.in.find("\r\n\r\n");
    if (head == client.in.npos) {
        if (client.in.size() > LongestHead) Answer(client, {"", 431});
        return;
    }
    // Keeps the line break of the last header. The loop below relies on it: each search finds a
    // break, and the last one leads exactly to the end.
    const std::string_view headers = std::string_view(client.in).substr(0, head + 2);
    // A header that is there but empty gives an empty text, not nothing, so an empty Origin is
    // refused as well.
    const auto header = [&](std::string_view name) -> std::optional<std::string_view> {
        for (size_t at = headers.find("\r\n") + 2; at < headers.size(); at = headers.find("\r\n", at) + 2) {
            const std::string_view line = headers.substr(at, headers.find("\r\n", at) - at);
            if (EqualNoCase(line.substr(0, name.size()), name))
                return line.substr(std::min(line.find_first_not_of(' ', name.size()), line.size()));
        }
        return {};
    };
    const std::string_view digits = header("Content-Length:").value_or("");
    size_t length = 0;
    // Fails for a missing header, for no digits and for a number too large for size_t; all three
    // are answered with 411.
    const bool hasLength = std::from_chars(digits.data(), digits.data() + digits.size(), length).ec == std::errc();
    if (header("Origin:")) return Answer(client, {"", 403});  // a page in a browser, which may be anybody's
    if (!client.in.starts_with("POST ")) return Answer(client, {"", 405});
    if (!hasLength) return Answer(client, {"", 411});
    if (length > LongestBody) return Answer(client, {"", 413});
    // The head is parsed again when more arrives. The refusals above don't wait for the body.
    if (client.in.size() < head + 4 + length) return;

    const std::string path = client.in.substr(5, client.in.find_first_of(" \r", 5) - 5);
    // An exception must not get out into the engine's frame; the client learns only the status.
    try {
        Answer(client, _handler(path, client.in.substr(head + 4, length)));
    } catch (const std::exception& error) {
        std::clog << "web: " << error.what() << '\n';
        Answer(client, {"", 500});
    }
}

void HttpServer::Answer(Client& client, const WebAnswer& answer) {
    client.out = "HTTP/1.1 " + std::to_string(answer.status) + (answer.status == 200 ? " OK" : " Refused") +
                 "\r\nContent-Type: text/plain\r\nConnection: close\r\nContent-Length: " + std::to_string(answer.body.size()) + "\r\n\r\n" +
                 answer.body;
    client.isAnswered = true;
    client.isNever = answer.isNever;
    client.sendAt = Now() + answer.delay;
}

void HttpServer::Send(Client& client) {
    // May send just a part; the rest stays in out for the next frame. MSG_NOSIGNAL keeps a client
    // that has gone from ending the process with SIGPIPE.
    const ssize_t count = send(client.socket, client.out.data(), client.out.size(), MSG_NOSIGNAL);
    if (count > 0) client.out.erase(0, size_t(count));
    client.isDone = client.out.empty() || (count < 0 && errno != EAGAIN);
}

}
