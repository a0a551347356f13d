#pragma once
// The practice server as a program of its own, as ./play starts it.
#include "tests/folders.h"
#include <arpa/inet.h>
#include <csignal>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

inline int FreePort() {  // held as long as this program runs, so that nobody else gets it before the server opens it, or while it is away
    const int held = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0), on = 1;
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    socklen_t size = sizeof address;
    bind(held, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(held, reinterpret_cast<sockaddr*>(&address), &size);
    setsockopt(held, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);  // only now: the server shares it
    return ntohs(address.sin_port);
}

class ServerProgram {
public:
    explicit ServerProgram(std::string folder) : _folder(std::move(folder)) {}
    ~ServerProgram() { Kill(); }
    void Start() {
        int said[2];
        if (pipe(said) != 0 || (_program = fork()) < 0) throw std::runtime_error("no process for the server");
        if (!_program) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            dup2(said[1], STDOUT_FILENO);
            const std::string link = std::to_string(linkPort), web = std::to_string(webPort);
            execl(InBuild("server/serve").c_str(), "serve", "--link", link.c_str(), "--web", web.c_str(), _folder.c_str(), nullptr);
            _exit(1);
        }
        close(said[1]);
        char letter;
        ssize_t size;
        while ((size = read(said[0], &letter, 1)) == 1 && letter != '\n') {}  // it serves once it has said so
        close(said[0]);
        if (size != 1) throw std::runtime_error("the server doesn't start");
    }
    void Kill() {  // as a phone or a battery would: it can't put anything in order
        if (_program <= 0) return;
        kill(_program, SIGKILL);
        waitpid(std::exchange(_program, 0), nullptr, 0);
    }
    void Hang(bool on) { kill(_program, on ? SIGSTOP : SIGCONT); }  // it takes connections and says nothing
    const int linkPort = FreePort(), webPort = FreePort();

private:
    const std::string _folder;
    pid_t _program = 0;
};
