#pragma once
// Somebody who plays for hours, on his own: he wears what he finds, raises what he can, fetches his gifts and calls each boss.
// He asks the server as the windows do, by the same rules.
#include "ui/framework/Managers.h"

namespace game {

class Newcomer {
public:
    void Turn();  // what he does every few seconds
    static void CallBoss();  // of the map level
    int falls = 0;

protected:
    void Dress();
    void RaiseSkills();
    void Forge();
    void RaisePets();
    void FetchGifts();
    void SendCompanions();
    void ClaimAims();
    bool _wasDead = false;
};

}
