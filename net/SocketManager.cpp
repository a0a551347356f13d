/*
 * Runs a TCP connection on a thread of its own, so that the main thread need not wait for the
 * network. SocketManager holds a Link and asks it for its state; the Link's thread connects, then
 * repeats Exchange until the connection ends. Outgoing frames are enciphered and sent on the main
 * thread, and what the system does not take is left to the Link's thread. Incoming bytes are
 * deciphered there, cut into frames and added to the message queue, where the connection's events
 * arrive too.
 */
#include "SocketManager.h"
#include "ByteStreamBuff.h"
#include "Encrypt.h"
#include "Enumerations.h"
#include "MessageCenter.h"
#include "engine/engine.h"
#include <arpa/inet.h>
#include <atomic>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <system_error>
#include <thread>
#include <unistd.h>

namespace game {

constexpr int CONNECT_TIMEOUT = 5000, LONGEST_SILENCE = 12000;  // ms

// One connection from its attempt to its end, with a thread of its own that never waits for anything but the socket.
class SocketManager::Link {
public:
    enum State { Connecting, Connected, Ended };

    Link(const std::string& ip, uint port) : _queue(MessageCenter::Instance().Queue()), _cipher(Encrypt::Link()) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(uint16_t(port));
        // The cast above would turn port 65537 into 1, so the range is checked on the full number.
        const bool isAddress = port <= 0xffff && inet_pton(AF_INET, ip.c_str(), &address.sin_addr) == 1;
        if (!isAddress) Log::Error("\"" + ip + ":" + std::to_string(port) + "\" is no numeric address");
        // Without an address no pipe is made, but the thread starts all the same, so that this
        // failure arrives as an event like the others.
        _isReady = isAddress && pipe2(_wake, O_NONBLOCK | O_CLOEXEC) == 0;
        _thread = std::thread([this, address] { Run(address); });
    }
    ~Link() {
        // The flag is set before the byte is written, so that the thread finds it when poll
        // returns. The files are closed after the join, as the thread uses them until then.
        _isClosing = true;
        Wake();
        _thread.join();
        for (const int file : {_socket, _wake[0], _wake[1]})
            if (file >= 0) close(file);
    }

    State GetState() const { return _state; }

    void Send(std::string frame) {  // on the main thread
        _cipher.EncryptBuff(frame);
        const std::lock_guard lock(_sending);
        _unsent += frame;
        SendUnsent();  // mostly the system takes it at once, so that it leaves even if Close follows
        if (!_unsent.empty()) Wake();
    }

private:
    void Wake() { (void)!write(_wake[1], "", 1); }
    void Report(uint command) { _queue->Add({command, {}}); }
    static void LogError(std::string what) {  // on any thread
        Engine::Post([what = std::move(what)] { Log::Error(what); });
    }

    void SendUnsent() {  // under its lock
        // It may take only a part: of 1000 bytes with 600 sent, the last 400 stay at the front for
        // the next call. MSG_NOSIGNAL turns a broken connection into an error instead of a signal
        // that would end the process.
        const ssize_t sent = send(_socket, _unsent.data(), _unsent.size(), MSG_NOSIGNAL);
        if (sent >= 0) _unsent.erase(0, size_t(sent));
        else if (errno != EAGAIN && errno != EINTR)  // the link has ended, which its thread tells
            Engine::Post([why = std::generic_category().message(errno)] { Log::Info("send msg exception:" + why); });
    }

    void Run(const sockaddr_in& address) {
        const int result = _isReady ? Connect(address) : int(MSGSCK_CLIENT_CONNECT_FAILED);
        if (result != MSGSCK_CLIENT_CONNECT_SUCCESS) {
            // Leaving -1 behind keeps the destructor from closing the same number twice, which may
            // by then belong to another file.
            if (_socket >= 0) close(std::exchange(_socket, -1));  // a late answer finds nobody
            _state = Ended;
            if (result) Report(uint(result));
            return;
        }
        _state = Connected;  // before anybody learns of it
        Report(MSGSCK_CLIENT_CONNECT_SUCCESS);
        try {
            while (Exchange()) {}
        } catch (const std::exception& error) { LogError(std::string("game link: ") + error.what()); }
        // Set before the event, so that whoever answers it with Connect is not turned away by a
        // link that still seems connected.
        _state = Ended;
        Report(MSGSCK_CLIENT_CONNECT_RECONNECTCALL);
    }

    int Connect(const sockaddr_in& address) {  // answers the event that follows; 0: it was given up
        _socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        if (_socket < 0) return MSGSCK_CLIENT_CONNECT_FAILED;
        const int on = 1;
        setsockopt(_socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        // A dead line ends as a closed one does.
        setsockopt(_socket, IPPROTO_TCP, TCP_USER_TIMEOUT, &LONGEST_SILENCE, sizeof LONGEST_SILENCE);
        if (connect(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) {
            if (errno != EINPROGRESS) return MSGSCK_CLIENT_CONNECT_FAILED;
            pollfd files[] = {{_socket, POLLOUT, 0}, {_wake[0], POLLIN, 0}};
            const int ready = poll(files, 2, CONNECT_TIMEOUT);
            // Asked before the result, because the wake pipe also makes poll return. Past this
            // line a positive count means that the socket itself has an answer, and SO_ERROR tells
            // which.
            if (_isClosing) return 0;
            if (ready == 0) return MSGSCK_CLIENT_CONNECT_OUTTIME;
            int error = 0;
            socklen_t size = sizeof error;
            if (ready < 0 || getsockopt(_socket, SOL_SOCKET, SO_ERROR, &error, &size) != 0 || error) return MSGSCK_CLIENT_CONNECT_FAILED;
        }
        return MSGSCK_CLIENT_CONNECT_SUCCESS;
    }

    bool Exchange() {  // false: the link has ended
        bool isMore;
        {
            const std::lock_guard lock(_sending);
            isMore = !_unsent.empty();
        }
        // A full queue stops the reading, so that the system's buffer fills and TCP slows the
        // server down. Nobody wakes this thread when the queue has room again, hence the look
        // every 20 ms.
        const bool isFull = _queue->IsFull();
        // POLLOUT is asked for only with bytes to send, since a socket that can take more would
        // otherwise end the poll at once.
        pollfd files[] = {{_socket, short((isFull ? 0 : POLLIN) | (isMore ? POLLOUT : 0)), 0}, {_wake[0], POLLIN, 0}};
        if (poll(files, 2, isFull ? 20 : -1) < 0) return errno == EINTR;
        if (_isClosing) return false;
        char buffer[8192];
        if (files[1].revents) (void)!read(_wake[0], buffer, sizeof buffer);
        if (files[0].revents & POLLOUT) {
            const std::lock_guard lock(_sending);
            SendUnsent();
        }
        if (files[0].revents & (POLLIN | POLLHUP | POLLERR)) {
            const ssize_t size = recv(_socket, buffer, sizeof buffer, 0);
            if (size <= 0) return size < 0 && (errno == EAGAIN || errno == EINTR);
            _cipher.DecryptBuff({buffer, size_t(size)});
            _received.AddBuffer({buffer, size_t(size)});
            for (sSocketData frame; _received.GetData(frame);) _queue->Add({frame._protocallType, std::move(frame._data)});
        }
        return true;
    }

    const std::shared_ptr<MessageQueue> _queue;
    Encrypt _cipher;  // the main thread covers what leaves, the link's thread uncovers what arrives
    bool _isReady = false;
    int _socket = -1, _wake[2] = {-1, -1};
    std::atomic<State> _state = Connecting;
    std::atomic<bool> _isClosing = false;
    DataBuffer _received;
    std::string _unsent;
    std::mutex _sending;  // of what is unsent
    std::thread _thread;
};

SocketManager::SocketManager() = default;
SocketManager::~SocketManager() = default;
bool SocketManager::IsConnected() const { return _link && _link->GetState() == Link::Connected; }
bool SocketManager::IsConnecting() const { return _link && _link->GetState() == Link::Connecting; }

void SocketManager::Connect(const std::string& ip, uint port) {
    if (IsConnected() || IsConnecting()) return;
    // A link that has ended still lies in _link until now. It goes first, so that the new one
    // takes its queue after Renew.
    Close();
    _link = std::make_unique<Link>(ip, port);
}

void SocketManager::Close() {
    _link.reset();
    MessageCenter::Instance().Renew();
}

void SocketManager::SendMsg(uint command, const ByteStreamBuff& stream) { SendMsgBase(command, stream.ToArray()); }

void SocketManager::SendMsgBase(uint command, std::string_view payload) {
    if (IsConnecting()) return;  // nobody listens yet
    if (!IsConnected()) return MessageCenter::Instance().Queue()->Add({MSGSCK_CLIENT_CONNECT_RECONNECTCALL, {}});
    try {
        _link->Send(DataToBytes(uint16_t(command), payload));
    } catch (const std::length_error& error) { Log::Error(error.what()); }
}

}
