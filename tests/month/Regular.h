#pragma once
// Somebody who comes back each day: he takes what waits, spends what he has, fights all that is offered, and walks the road for the
// rest of his time. Who beat him is left alone until he has grown.
#include "../playthrough/Gamer.h"
#include "../playthrough/Newcomer.h"
#include <map>

namespace game {

class Regular : public Newcomer {
public:
    explicit Regular(Gamer& gamer) : _gamer(gamer) {}
    void Play(double minutes);  // on the road for half of them at least
    std::map<std::string, std::array<int, 2>> fights;  // lost and won
    std::map<std::string, double> pointOutAt;          // when each red point of the main screen was out last

private:
    void Walk();  // a few seconds of the road
    void LookAtPoints();
    void Grow();
    void GrowLine(uint line);
    void GrowCompanion(const _stPet& pet);
    void Claim();
    void ClaimThanks();
    void ClaimFunds();
    void ClaimStory();
    void Spend();
    void CallLevelBoss();

    void FightAll(double until);
    void FightOnRoad(const std::string& name, const std::function<void()>& start);
    bool Fight(const std::string& name, const std::function<void()>& start);  // false: lost, or it never began
    bool MayTry(const std::string& name) const;
    bool Note(const std::string& name, bool isWon);
    void FightBosses();
    void FightInDungeons();
    void FightRivals();
    void Travel();
    bool IsOnRoad() const;
    bool Await(const std::function<bool()>& isSo, double seconds);

    Gamer& _gamer;
    int _turn = 0;
    double _until = 0;
    std::map<std::string, uint> _beatenAt;  // with which power
};

}
