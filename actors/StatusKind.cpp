/*
 * Maps the kind of a status to up to three plain functions, which Status calls on creation, at
 * each beat and on its end. Kinds that last pair a start with an end that takes it back, and for
 * shields and stuns the end first looks for another live status of that sort. Damage goes through
 * Hurt and healing through Heal, so the numbers shown follow what really happened to the life.
 */
#include "StatusKind.h"
#include "Role.h"
#include "app/Number.h"
#include "data/AISkillData.h"

namespace game {

static void Hurt(Role& victim, int damage) {
    // The victim's own statuses may absorb the damage first; if nothing passes, neither life nor
    // display is touched.
    const int rest = victim.GetRoleStatus().OnDecHp(damage, false);
    if (!rest) return;
    victim.AddHp(-rest);
    victim.ShowMagicalDamageEffect(-rest, false);
}

static void Heal(Role& healed, int hp, Role& shownOn) {
    const int before = shownOn.GetHp();
    healed.AddHp(hp);
    if (shownOn.GetHp() > before) shownOn.ShowMagicalDamageEffect(shownOn.GetHp() - before, false);
}

// An effect below 1 is a share, of the carrier's greatest life mostly; from 1 on it is points or percent.

static void Regenerate(Status& s) {
    const float effect = s.GetData().fEffectData;
    // A share of 0.25 with 2 layers and 1000 life heals 500, while 50 points with 3 layers heal
    // 150. The points are multiplied in 64 bits, so that they can't overflow before Limit.
    Heal(s.GetOwner(),
        effect < 1 ? Whole(s.GetEffect() * float(s.GetOwner().GetMaxHp())) : Limit(int64_t(Whole(effect)) * s.GetOverlayNum()),
        s.GetOwner());
}
// From 1 on the effect is a percentage of the skill damage: 20 with 2 layers and a skill damage of
// 500 costs 200.
static void Poison(Status& s) {
    Hurt(s.GetOwner(),
        Whole(s.GetData().fEffectData < 1 ? s.GetEffect() * float(s.GetOwner().GetMaxHp()) : s.GetEffect() * s.GetSkillDamage() / 100));
}
// Goes by the skill damage in both cases, unlike Poison: at 400, an effect of 0.5 and one of 50
// both cost 200 with one layer.
static void Scorch(Status& s) { Hurt(s.GetOwner(), Whole(s.GetEffect() * s.GetSkillDamage() / (s.GetData().fEffectData < 1 ? 1 : 100))); }

static void Strike(Status& s) {
    const Ref<Role> target = s.GetOwner().GetAttackTarget();
    // A base type other than 0 takes the attribute from whoever applied the status, 0 takes the
    // carrier's own.
    const int damage = Whole(s.GetBaseAttr(s.GetData().uBaseType != 0));
    if (target && damage) Hurt(*target, damage);
}
static void Burst(Status& s) {
    const Ref<Role> target = s.GetOwner().GetAttackTarget();
    const int damage = Whole(s.GetShieldValueEffect() * s.GetData().fEffectData);
    if (target && damage > 0) Hurt(*target, damage);
}
static void HealMaster(Status& s) {  // a pet heals its master, or he himself through his pet's status
    Role& carrier = s.GetOwner();
    const Ref<Role> source = s.GetSource(), master = carrier.GetOwner();
    const bool isPet = carrier.roleType() == RT_PET && master;
    const bool isPetsMaster = source && source->roleType() == RT_PET && source->GetOwner() == &carrier;
    if (isPet || isPetsMaster) Heal(*master, Whole(s.GetBaseAttr(s.GetData().uBaseType != 0)), carrier);
}

// What lasts as long as the status

static void GiveShield(Status& s) { s.GetOwner().AddShield(s.GetLayerPoints() * float(s.GetOverlayNum())); }
static bool StillHas(Role& carrier, std::same_as<eStatusType> auto... types) {  // another one, which isn't over
    const RoleStatus& statuses = carrier.GetRoleStatus();
    // The status that is just ending still may be in the list, but Destroy has marked it dead, so
    // it doesn't count itself.
    for (uint i = 0; i < statuses.GetStatusAmount(); ++i)
        if (const Ref<Status> one = statuses.GetStatusByIdx(i); !one->IsDead() && ((one->GetData().uType == types) || ...)) return true;
    return false;
}
static void TakeShield(Status& s) {
    Role& owner = s.GetOwner();
    // Takes back what is left, not what was given, since damage has already lowered the owner's
    // shield. After SetOverlayNum(0) that is 0, so nothing is taken twice.
    owner.AddShield(-s.GetHeldPoints());
    if (!StillHas(owner, eStatusShield)) owner.ClearShield();
}
// Start and end pass the same factor, 1.3 for an effect of 0.3 and 0.7 for -0.3. The number of
// layers plays no part.
template <bool On> void ChangeAttackSpeed(Status& s) { s.GetOwner().OnStatusChangeAttackSpeed(On, 1 + s.GetData().fEffectData); }
template <bool On> void ChangeSpeeds(Status& s) {
    ChangeAttackSpeed<On>(s);
    s.GetOwner().OnStatusChangeMoveSpeed(On, 1 + s.GetData().fEffectData);
}
static void Stun(Status& s) { s.GetOwner().OnStatusStun(true); }
static void EndStun(Status& s) {
    // Both kinds of stun share one state of the role, so the first to end must not free him while
    // the other still runs.
    if (!StillHas(s.GetOwner(), eStatusStun, eStatusDanceStun)) s.GetOwner().OnStatusStun(false);
}

// What happens once

static void Paralyse(Status& s) { s.GetOwner().OnStatusPalsy(true, s.GetEffect()); }
static void Repel(Status& s) { s.GetOwner().OnStatusRepel(); }
static void Purify(Status& s) { s.GetOwner().GetRoleStatus().ClearAllBadStatus(); }
static void Disperse(Status& s) { s.GetOwner().GetRoleStatus().ClearAllGoodStatus(); }

const StatusKind& StatusKind::Of(const StatusData& data) {
    // Built once, at the first call. The one slot beyond the known kinds stays empty and serves
    // any larger type; callers check each function for null.
    static const std::array<StatusKind, eStatusMax + 1> kinds = [] {
        std::array<StatusKind, eStatusMax + 1> k;
        k[eStatusShield] = {GiveShield, nullptr, TakeShield};
        k[eStatusInvincible] = {Purify};
        k[eStatusContinueAddHp] = {nullptr, Regenerate};
        k[eStatusAcceleration] = k[eStatusDecelerate] = {ChangeSpeeds<true>, nullptr, ChangeSpeeds<false>};
        k[eStatusStun] = k[eStatusDanceStun] = {Stun, nullptr, EndStun};
        k[eStatusPalsy] = {Paralyse, Paralyse};
        k[eStatusContinueDecHp] = k[eStatusBleeding] = {nullptr, Poison};
        k[eStatusRepel] = k[eStatusDanceRepel] = {Repel};
        k[eStatusRollDece] = k[eStatusSwordAcce] = {ChangeAttackSpeed<true>, nullptr, ChangeAttackSpeed<false>};
        k[eStatusInvincibleBlood] = {nullptr, Scorch};
        k[eStatusRagePurify] = {Purify};
        k[eStatusSwordDisperse] = {Disperse};
        k[eStatusBaseAttrDamageWithTheShieldByHpPercentWhoMake] = {nullptr, Strike};
        k[eStatusBaseAttrCreateShieldWithShieldBomb] = {nullptr, nullptr, Burst};
        k[eStatusContinueAddFriendlyHp] = {nullptr, HealMaster};
        return k;
    }();
    return kinds[std::min<uint>(data.uType, eStatusMax)];  // kinds to come do nothing
}

}
