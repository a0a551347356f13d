#include "RecordFields.h"

namespace game {

#define RECORD(T) \
    void T::Debuff(ByteStreamBuff& stream) { ReadFields(stream, *this); } \
    void T::Buff(ByteStreamBuff& stream) const { WriteFields(stream, *this); }
RECORD(_stItemBase)
RECORD(_stItem)
RECORD(_stEquipItem)
RECORD(_stPet)
RECORD(_stPetMission)
RECORD(_stSkill)
RECORD(_stSkin)
RECORD(_stAdvanced)
RECORD(_stRoleRegInfo)
RECORD(_stMailHeader)
RECORD(_stMailInfo)
RECORD(_stPlatformFriend)
RECORD(_stMoorBoss)
RECORD(_stRankPlayerBase)
RECORD(_stNameInfo)
RECORD(_stGuildCreateInfo)
RECORD(_stGuildInfo)
RECORD(_stGuildApply)
RECORD(_stGuildBlog)
RECORD(_stBlog)
RECORD(_stTalkInfo)
#undef RECORD

namespace {
class RecordMaker {
public:
    void operator()(auto&&... fields) { (Make(fields), ...); }

private:
    template <class T> void Make(Shared<T>& record) {
        if (!record) record = std::make_shared<T>();
        Make(*record);
    }
    template <class T, size_t N> void Make(Fixed<T, N>& array) {
        for (T& item : array) Make(item);
    }
    template <class W, class V> void Make(AsField<W, V>&) {}
    void Make(TextField&) {}
    void Make(std::integral auto&) {}
    template <class R> void Make(R& record) { Fields(*this, record); }
};
}

#define ROLE(T) \
    void T::Debuff(ByteStreamBuff& stream) { ReadFields(stream, *this); } \
    void T::BuffAll(ByteStreamBuff& stream) const { WriteFields(stream, *this); } \
    void T::MakeRecords() { RecordMaker()(*this); }
ROLE(_stRoleSynch)
ROLE(_stRoleInfo)
ROLE(_stPlayerData)
#undef ROLE

void _stPlayerData::Debuff_II(ByteStreamBuff& stream, uint amount) {
    FieldReader io(stream);
    EquipBag(io, *this, amount);
}
void _stPlayerData::Debuff_III(ByteStreamBuff& stream, uint amount) {
    FieldReader io(stream);
    ItemBag(io, *this, amount);
}

void _stExpeditionGroup::Debuff(ByteStreamBuff& stream, uint amount) {
    FieldReader io(stream);
    Group(io, *this, amount);
}

bool _stMailHeader::isDynamicContext() const {
    return ucType == eMailTypeSystem || ucType == eMailCoo || ucType == eMailCooHolidaySmall || ucType == eMailCooHolidayBig;
}

uint _stExpeditionGroup::GetMyRank(uint idRole, uint uScore) const {
    uint rank = 1;
    for (size_t i = 0; i < vecMember.size(); ++i) rank += vecMember[i]->idRole != idRole && vecScores[i] > uScore;
    return rank;
}

}
