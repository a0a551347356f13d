#pragma once
// Somebody who plays the real client: he sees what is on the screen, taps, types, and takes pictures.
#include "client/Client.h"
#include "engine/engine.h"
#include "server/PracticeServer.h"
#include "server/web/PracticeWeb.h"
#include <gtest/gtest.h>

namespace game {

class Gamer {
public:
    Gamer(Client& client, PracticeServer& server, PracticeWeb& web) : server(server), web(web), _client(client) {}

    // Each waits for it, some seconds at most. Paths begin at a window; what lies between two names may be left out.
    Ref<SceneObject> See(std::string_view path, double seconds = 60);
    static bool Sees(std::string_view path);  // now
    void Tap(std::string_view path);
    void CloseResults();  // a new level, or more power, may be shown at any moment
    void Write(std::string_view field, std::string_view text);  // in place of what stands there
    std::string Read(std::string_view path);      // the first label there
    bool Until(std::string_view what, const std::function<bool()>& isSo, double seconds = 60);
    void Wait(double seconds);
    void Picture(const std::string& name);  // build/pictures/NAME.png
    void StandOnTheRoad();  // once the level is there and nothing lies over it
    Session& EnterAsNewcomer();  // from the first start into the game, with a hero called Ada
    void SignInAsGuest();
    void AwaitServers();  // which his sign-in brings; who taps "Start" before has to tap again
    void StartAsAda();

    void StopServer() { _restart(false); }
    void StartServer() { _restart(true); }

    PracticeServer& server;
    PracticeWeb& web;

private:
    friend class Device;
    bool Frame();
    std::string Situation() const;  // for who reads why he waited in vain
    Client& _client;
    std::function<void(bool on)> _restart;
    bool _isServed = true;
};

class Device {  // keeps what the client stores from one start to the next
public:
    enum Display { On, Off };     // off: played as fast as the processor allows, and seen only by who sets PICTURES
    explicit Device(Display display = On);
    ~Device();
    // One run of the client, in a process of its own, with a practice server that remembers its players.
    void Play(const std::function<void(Gamer&)>& session);

private:
    std::string _folder;
    Display _display;
    int _linkPort, _webPort;  // the same at every start: the client remembers where the service was
};

}
