/*
 * Gives a test a bare TCP socket to the server, so that it can send bytes of any kind and look at
 * the frames that come back. What Send covers with the cipher goes out through SendPlain, which
 * waits for delivery and lets the engine take a step; Receive deciphers what came and cuts it into
 * frames. Login has to be the first to receive, as it takes the server's hello from there.
 */
#pragma once
// A client that says whatever it likes.
#include "helpers.h"
#include "net/Enumerations.h"
#include <linux/sockios.h>
#include <netinet/in.h>
#include <sys/ioctl.h>
#include <sys/socket.h>

class RawClient {
public:
    explicit RawClient(int port) : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        const sockaddr_in address{AF_INET, htons(uint16_t(port)), {htonl(INADDR_LOOPBACK)}, {}};
        EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        // The system completes connect before the server has accepted, so the engine needs steps
        // to do so and to greet.
        Engine::Step(.02f);
        Engine::Step(.02f);
    }
    ~RawClient() { close(_socket); }
    // MSG_NOSIGNAL turns a write to a closed link into an error instead of a signal that would end
    // the process.
    void Write(std::string_view bytes) { (void)!send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    void SendPlain(std::string_view bytes) {
        Write(bytes);
        // SIOCOUTQ tells how many bytes the other end has not acknowledged yet; the wait is given
        // up after about 50 ms.
        for (int left = 1, wait = 0; left && wait < 50; wait++) {  // a busy machine delivers late, even to itself
            ioctl(_socket, SIOCOUTQ, &left);
            if (left) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        Engine::Step(.02f);
    }
    std::string Covered(std::string bytes) { return _cipher.EncryptBuff(bytes), bytes; }
    void Send(std::string bytes) { SendPlain(Covered(std::move(bytes))); }  // under the cipher
    void Send(uint command, const ByteStreamBuff& stream) { Send(DataToBytes(uint16_t(command), stream.ToArray())); }
    std::vector<sSocketData> Receive() {
        char buffer[65536];
        // recv gives -1 when nothing is waiting, which ends the loop, and 0 when the server has
        // closed the link.
        for (ssize_t size; (size = recv(_socket, buffer, sizeof buffer, MSG_DONTWAIT)) >= 0;) {
            if (size == 0) {
                isClosed = true;
                break;
            }
            _cipher.DecryptBuff({buffer, size_t(size)});
            _received.AddBuffer({buffer, size_t(size)});
        }
        std::vector<sSocketData> frames;
        for (sSocketData frame; _received.GetData(frame);) frames.push_back(frame);
        return frames;
    }
    // Answers the commands that came.
    std::vector<uint> Login(const std::string& account, const std::string& password, uint version = 20200315,
        const std::string& language = "") {
        MSG_INFO_CONNECT_RESPONSE hello;
        hello.Debuff(Receive().at(0)._data);
        MSG_INFO_CONNECT message;
        message.szAccount = account;
        message.szPassword = password;
        message.szSession = hello.szSession;
        message.uProtocolVersion = version;
        message.idServer = 1;
        message.szLan = language;
        Send(MSG_CONNECT, message.Buff());
        return Commands();
    }
    std::vector<uint> Commands() {
        std::vector<uint> commands;
        for (const sSocketData& frame : Receive()) commands.push_back(frame._protocallType);
        return commands;
    }
    bool isClosed = false;

private:
    int _socket;
    Encrypt _cipher = Encrypt::Link();
    DataBuffer _received;
};
