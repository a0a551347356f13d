/*
 * Keeps the layers, the time and the shield points of one status, and hands what is special to its
 * kind to StatusKind. Create has to succeed before anything else is called, since the other
 * methods read its row. Running out of time or layers merely sets _bDestoryFlag; the end effects
 * run in Destroy. Shields of layers live in _totalEffectValue, those made from an attribute in
 * _fShieldValue.
 */
#include "Monster.h"
#include "StatusKind.h"
#include "app/Number.h"
#include "data/DataManager.h"

namespace game {

bool Status::Create(uint id) {
    _data = Tables().GetStatusData(id);
    if (!_data) {
        Log::Error("Error status data " + std::to_string(id));
        return false;
    }
    _curOverlayCount = _data->nInitCount;
    _totalEffectValue = GetEffect();
    _fLifeTimeSec = _data->fContinueSecond;
    _fEffectLoopTimeSec = _data->fEffectLoopSecond;
    if (_data->idAttr) _owner.AddStatusAttr(Tables().GetAttrData(_data->idAttr));
    // Runs after the layers are set, because an effect such as GiveShield reads their number.
    if (const auto effect = StatusKind::Of(*_data).onCreate) effect(*this);
    return true;
}

void Status::SetSource(Ref<Role> source) {
    _statusFrom = source;
    if (!source) return;
    // The points are fixed at this moment; later changes to the source's attributes don't reach
    // them. GetBaseAttr needs _statusFrom, which is why that is set first.
    if (_data->uType == eStatusBaseAttrCreateShieldWithShieldBomb) _fShieldValue = GetBaseAttr(_data->uBaseType != 0);
    if (_data->uType == eStatusBaseAttrDamageWithTheShieldByHpPercentWhoMake)
        _fShieldValue = float(source->GetMaxHp()) * _data->fEffectData;
}

void Status::Destroy() {
    // The end effects and BreakStatus below may lead back here, and this lets them run a single
    // time. The flag is set before the effect so that StillHas, which skips dead statuses, doesn't
    // find this one.
    if (std::exchange(_bEnded, true)) return;
    _bDestoryFlag = true;
    if (_data->idAttr) _owner.RemoveStatusAttr(Tables().GetAttrData(_data->idAttr));
    if (const auto effect = StatusKind::Of(*_data).onEnd) effect(*this);
    _owner.GetRoleStatus().BreakStatus(eStatusRemoveByOtherStatus, float(_data->id));
}

// Time

void Status::Update(float dt) {
    if (_bDestoryFlag) return;
    const bool isLast = _fLifeTimeSec > 0 && _fLifeTimeSec <= dt;
    if (_fEffectLoopTimeSec > 0) {
        _fEffectLoopTimeSec -= dt;
        if (_fEffectLoopTimeSec <= (isLast ? dt / 2 : 0)) {  // uneven frames don't swallow the beat that ends with it
            // Adding the beat keeps the surplus: with a beat of 1 and frames of 0.3, the fourth
            // frame leaves 0.8 until the next.
            _fEffectLoopTimeSec += _data->fEffectLoopSecond;
            if (_fEffectLoopTimeSec <= 0) _fEffectLoopTimeSec = _data->fEffectLoopSecond;  // a frame longer than the beat does not end it
            const auto effect = StatusKind::Of(*_data).onTick;
            if (effect && !(isLast && _data->uType == eStatusPalsy)) effect(*this);  // a palsy would outlast its status
            if (_bDestoryFlag) return;
        }
    }
    if (_fLifeTimeSec <= 0 || (_fLifeTimeSec -= dt) > 0) return;
    _fLifeTimeSec = 0;
    OnStatusExtraEffect();
    // The extra effect may have added time, and then the status goes on with its layers. Otherwise
    // it loses them and is over.
    if (_fLifeTimeSec <= 0) SetOverlayNum(0);
}

void Status::OnStatusExtraEffect() {
    if (_data->idExtraStatus) _owner.GetRoleStatus().AddStatus(_data->idExtraStatus, _statusFrom, _skillDamage);
    _fLifeTimeSec += float(_data->uExtraTime);
    const Ref<Monster> monster = Ref<Role>(&_owner).As<Monster>();
    if (monster && _data->idExtraSkill) monster->AppendSkill(_data->idExtraSkill);
    if (monster && _data->uType == eStatusSelfExplode) monster->OnSelfExplode(_data->fEffectData);
}

uint Status::LiftTimeSecForUI() const { return Whole<uint>(std::ceil(_fLifeTimeSec)); }

// Layers

void Status::ChangeLayers(int count) {
    if (count < 0) _owner.GetRoleStatus().AddStatusLostCount(_data->uType, uint(-count));
    _curOverlayCount += count;
    // Adjusts the total instead of working it out anew, so a partly used layer stays used: 250
    // left of 3 layers of 100 become 350 with a fourth.
    _totalEffectValue += _data->fEffectData * float(count);
    if (_curOverlayCount <= 0) _bDestoryFlag = true;
}

void Status::AddOverlayNum(int count) {
    if (!count) return;
    if (_data->uType == eStatusShield) _owner.AddShield(GetLayerPoints() * float(count));
    ChangeLayers(count);
}

void Status::SetOverlayNum(int count) {
    if (_curOverlayCount > 0) _owner.GetRoleStatus().AddStatusLostCount(_data->uType, uint(_curOverlayCount));
    // Taken before the change, so the owner's shield moves by the difference: 250 held and 3
    // layers of 100 set again add 50.
    const float held = GetHeldPoints();
    _curOverlayCount = count;
    _totalEffectValue = GetEffect();
    if (_data->uType == eStatusShield) _owner.AddShield(GetHeldPoints() - held);
    if (count <= 0) _bDestoryFlag = true;
}

void Status::CheckRemoveCondition(eStatusRemoveType type, float value) {
    const float threshold = _data->arrRemoveCondition[type];
    if (threshold <= 0) return;
    if (type == eStatusRemoveByOverlap) {
        if (threshold > value) return;
    } else if (type == eStatusRemoveByOtherStatus) {
        if (threshold != value) return;
    } else {
        float& progress = _arrRemoveCondition[type];
        // These conditions add up over several calls. A life threshold below 1 is a share: at 0.2
        // and 1000 life, losses of 150 and 60 make 0.21 and remove a layer, or all of them if the
        // row says so.
        progress += type == eStatusRemoveByHP && threshold < 1 ? value / float(_owner.GetMaxHp()) : value;
        if (progress < threshold) return;
        progress = 0;
    }
    AddOverlayNum(_data->arrRemoveAll[type] ? -_curOverlayCount : -1);
}

// Shields

float Status::GetLayerPoints() const { return _data->fEffectData * (_data->fEffectData < 1 ? float(_owner.GetMaxHp()) : 1); }
float Status::GetHeldPoints() const { return _totalEffectValue * (_data->fEffectData < 1 ? float(_owner.GetMaxHp()) : 1); }

float Status::GetBaseAttr(bool isOfSource) const {
    if ((isOfSource && !_statusFrom) || _data->uBaseAttrType >= eRAMax) return 0;
    RoleAttr& attr = isOfSource ? _statusFrom->GetAttr() : _owner.GetAttr();
    return attr.GetVal(_data->uBaseAttrType) * _data->fBaseAttrPercent;
}

int Status::CostEffectValue(int damage) {
    const float unit = _data->fEffectData < 1 ? float(_owner.GetMaxHp()) : 1;
    const float held = GetHeldPoints();
    // A shield of exactly the damage breaks too and lets 0 through. With 300 held in layers of
    // 100, damage of 200 takes two layers and passes nothing, while 350 breaks it and passes 50.
    if (held > float(damage)) {
        const int layers = Whole(float(damage) / GetLayerPoints());
        if (layers > 0) ChangeLayers(-layers);  // what is beyond whole layers costs nothing
        else _totalEffectValue -= float(damage) / unit;
        if (_data->uType == eStatusShield) _owner.AddShield(-float(damage));
        return 0;
    }
    SetOverlayNum(0);
    return damage - Whole(held);
}

int Status::OnDecHp(int damage) {
    int rest = 0;
    if (_fShieldValue <= float(damage)) {
        rest = Whole(float(damage) - _fShieldValue);
        _fShieldValue = 0;
        Destroy();
    }
    _fShieldValueEffect = float(damage - rest);
    return rest;
}

}
