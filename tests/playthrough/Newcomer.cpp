/*
 * Plays the game without a person: each call of Turn reads the hero's current state, asks the
 * shared rule functions what is due and sends the matching requests to the server. No step waits
 * for an answer, so a pass decides from whatever the hero's data holds at that moment, and a later
 * pass carries on from there. Several steps therefore stop after one request where a second would
 * be worked out from the same figures. The object itself keeps only whether the hero was dead and
 * how often he fell.
 */
#include "Newcomer.h"
#include "actors/Claims.h"
#include "actors/Gear.h"
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "data/GameTables.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/MailCache.h"
#include "net/ServerClock.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/actions/Market.h"
#include "net/actions/Missions.h"
#include "net/actions/Pets.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"
#include "ui/screen/guiFight.h"
#include "world/GameMapManager.h"

namespace game {

void Newcomer::Turn() {
    if (!Hero() || guiManager::IsOpen(eUILoadingType) || guiManager::IsOpen(eUICloud)) return;
    // exchange stores the present state and returns the former one, and the left side runs first,
    // so _wasDead on the right is already the new value. Alive, dead, dead, alive, dead over five
    // passes adds 2 to falls.
    if (!std::exchange(_wasDead, Hero()->IsDead()) && _wasDead) falls++;
    if (_wasDead) return;
    GameKernel::Instance().SetAutoEnable(true);
    Dress();
    RaiseSkills();
    Forge();
    RaisePets();
    FetchGifts();
    SendCompanions();
    ClaimAims();
    if (!GameRounds::Instance().GetCurrentLevelMonsterNeedCnt() && !GameMapManager::Instance()->Ready4Boss()) CallBoss();
}

void Newcomer::Dress() {
    const Items best = GetBestGear(*Hero(), eMETNormal);
    for (uint place = 0; place < best.size(); place++)
        if (best[place]) Server().Request_Action(actionEquipMount, eMETNormal, place, best[place]->GetID());
    // Runs at 9 free slots or fewer. Room matters later in the same turn, as FetchGifts does
    // nothing at all unless CheckBagRoom passes.
    if (Hero()->GetEquipBackpack().GetEmptySlotAmount() < 10) Hero()->EquipDecompose(0, ~0u);
}

void Newcomer::RaiseSkills() {
    const auto& skills = Hero()->GetPlayerData()->arrSkill;
    for (uint skill = 0; skill < skills.size(); skill++)
        if (skills[skill]->idSkill && IsDue(*Hero(), SkillStep(*Hero(), skill))) Server().Request_Action(actionSkillUnlockUpgrade, skill);
    // Fills at most one of the places 1 to 3 per turn. Nothing here marks the chosen skill as
    // installed, so going on could pick the same one for the next place.
    for (uint place = 1; place <= 3 && !GameMapManager::Instance()->Ready4Boss(); place++) {
        if (Hero()->GetSkillInfoBySlot(place)) continue;
        const auto free = std::ranges::find_if(skills, [](auto& skill) { return skill->idSkill && !skill->ucInstall; });
        if (free != skills.end()) return Server().Request_Action(actionSkillMount, (*free)->idSkill, place);
    }
}

void Newcomer::Forge() {
    if (!Hero()->IsOpen(eLTStrengthen)) return;
    // One plan covers six places, and its index is the place: {0, 2, 0, 0, 0, 1} sends place 1
    // with 2 and place 5 with 1.
    const std::array<uint, 6> levels = PlanForging(*Hero());
    for (uint place = 0; place < levels.size(); place++)
        if (levels[place]) Server().Request_Action(actionEquipStrengthen, place, levels[place]);
}

void Newcomer::RaisePets() {
    if (!Hero()->IsOpen(eLTPet)) return;
    const Ref<Player> hero = Hero();
    for (const PetData& row : Tables().GetPetConfig().listPetData) {
        const auto pet = hero->GetPetInfo(row.id);
        if (!pet) {
            if (IsDue(*hero, SummonStep(row))) Server().Request_Action(actionPetSummon, 0, 0, 0, row.id);
            continue;
        }
        // The place is the number of pets already fighting plus one, so with two in the fight the
        // next gets 3. Returning keeps another pet from being sent to the same number in this
        // pass.
        if (!pet->ucPositionFlag && IsEmptyFightSlot(*hero))
            return Server().Request_Action(actionPetForBattle, hero->GetFightingPetAmount() + 1, 0, 0, row.id);
        if (!pet->ucPositionFlag) continue;
        if (IsFeedDue(*hero, *pet)) {
            const Step step = LevelStep(*hero, *pet);
            if (step.kind == Step::Break) Server().Request_Action(actionPetBreak, 0, 0, 0, row.id);
            else Server().Request_Action(actionPetFeed, step.idItem, 1, 0, row.id);
        }
        if (const auto need = GetStarNeed(*pet); CanRaiseStar(*hero, *pet)) {
            // The request is a flat list of item and amount pairs, led by the pet's own pieces.
            // Own pieces chosen again for a quality are added to that first pair: with need {10,
            // 5} and a choice of 3 own and 2 of another item, the list is own, 13, other, 2.
            std::vector<uint> words{row.idPieces, need[0]};
            for (uint quality = 1; quality < need.size(); ++quality) {
                const auto pieces = GetStarPieces(*hero, *pet, quality);
                std::vector<uint> order;
                for (const Pieces& one : pieces) order.push_back(one.idItem);
                for (const Pieces& one : Choose(pieces, order, need[quality])) {
                    if (one.idItem == row.idPieces) words[1] += one.amount;
                    else words.insert(words.end(), {one.idItem, one.amount});
                }
            }
            return Server().Request_Action(actionPetUpgradeStar, words, 0, 0, row.id);
        }
    }
}

void Newcomer::FetchGifts() {
    if (!guiManager::CheckBagRoom()) return;
    const _stPlayerData& data = *Hero()->GetPlayerData();
    const uint patience = Tables().GetGameConfig().uOfflineEquipmentProductSec + 3;  // until the main screen offers it
    if (data.uMapLevel >= 21 && data.uLastIdleRewardTime + patience < ServerClock::Instance().GetServerTime())
        guiManager::GetWnd<guiFight>()->OnClickGetIdleReward();
    if (Hero()->IsOpen(eLTWelfare)) {
        const uint seconds = uint(GameKernel::Instance().GetTodayOnlineTime());
        if (GetOnlineGift(data, data.ucTodayOnlineRewardStep, seconds) == Gift::Due) guiManager::AskReward(actionOnlineReward);
        if (IsLoginGiftDue(data, false)) guiManager::AskReward(actionGetLoginReward);
        if (GetLoginChests(*Hero()).due >= 0) guiManager::AskReward(actionGetContinueLoginReward);
        if (IsDayGiftOpen(*Hero(), 0)) guiManager::AskReward(actionGetPerdayLoginReward);
        if (data.usTodayLuckTreeTime < GetLuckTree(*Hero(), ServerClock::Instance().GetServerTime()).free)
            Server().Request_Action(actionLuckTree, 1);
    }
    for (uint i = 0; i < MailCache::Instance().GetMailAmount() && Hero()->IsOpen(eLTHome); i++) {
        _stMailInfo& mail = *MailCache::Instance().GetMailByIdx(i);
        if (!mail.idDropTable || mail.ucFlag == eMFGet) continue;
        // Set in the cached mail before asking, so that the next turn passes it over and goes on
        // to another.
        mail.ucFlag = eMFGet;
        return Server().Request_Mail_Action(actionC2SMailGetItem, mail.idMail);
    }
}

void Newcomer::SendCompanions() {
    if (!Hero()->IsOpen(eLTPetMission)) return;
    for (uint line = 0; line < Hero()->GetPlayerData()->arrPetMission.size(); line++) {
        const Errand state = GetErrand(*Hero(), line, ServerClock::Instance().GetServerTime());
        const auto errand = Tables().GetPetMissionData(Hero()->GetPlayerData()->arrPetMission[line]->idMission);
        if (state == Errand::Ready || state == Errand::Done) return Server().Request_Action(actionPetMissionFinish, 0, 0, 0, line);
        if (state != Errand::Idle || !errand) continue;
        std::vector<uint> pets = ChoosePets(*Hero(), *errand);
        if (pets.empty()) continue;
        // The request takes three pets, so missing ones become 0: a choice of 5 and 8 is sent as
        // 5, 8, 0.
        pets.resize(3);
        return Server().Request_Action(actionPetMissionAssign, pets[0], pets[1], pets[2], line);
    }
}

void Newcomer::ClaimAims() {
    // A due achievement ends the step, so the day chest and the spin wait for a turn in which none
    // is due.
    if (Hero()->IsOpen(eLTAchievement))
        for (uint type = 0; type < eAchievementTypeMax; type++)
            if (IsAchievementDue(*Hero(), type))
                return guiManager::AskReward(actionGetAchievementReward, type, Hero()->GetPlayerData()->arrAchievementStep[type]);
    if (Hero()->IsOpen(eLTDayMission) && IsDayChestDue(*Hero()))
        Server().Request_Action(actionGetDayMissionScoreRewardStep, Hero()->GetPlayerData()->ucDayMissionStep);
    if (Hero()->IsOpen(eLTSummonPet) && GetFreeSpinTime(*Hero(), eRouletteTypeCard) <= ServerClock::Instance().GetServerTime())
        Server().Request_Action(actionRoulette, eRouletteTypeCard, 1, 1, Hero()->GetDiamond());
}

// Needs a hero and does not look at the monsters still needed; Turn checks both before calling. A
// map level without a row in the table leaves map and server untouched.
void Newcomer::CallBoss() {  // as his dialog does
    const Ref<GameMapManager> map = GameMapManager::Instance();
    const auto level = Tables().GetMapLevelData(Hero()->GetPlayerData()->uMapLevel);
    if (!level) return;
    map->Ready2FightBoss(eRTBossLevel, level->arrMonster[MapLevelData::eMLIBoss].id);
    Hero()->StopXpBurst();
    const auto area = GameRounds::Instance().GetCurrentRoundAreaInfo();
    Server().Request_Action_VSBOSS(actionC2SBossLevelVS, Hero()->GetRoleId(), GameRounds::Instance().GetCurrentRoundAreaIndex(),
        area ? area->uKillIDXMask : 0, GameRounds::Instance().GetGameRoundSpawnTime());
}

}
