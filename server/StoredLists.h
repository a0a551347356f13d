#pragma once
// Lists of records in what the server keeps: how many there are, then one after the other.
#include "net/ByteStreamBuff.h"
#include "net/Shared.h"

namespace game {

template <class T> void WriteAll(ByteStreamBuff& stream, const Records<T>& records) {
    stream.Write_uInt(uint(records.size()));
    for (const auto& record : records) record->Buff(stream);
}
template <class T> void ReadAll(ByteStreamBuff& stream, Records<T>& records) {
    for (uint left = stream.Read_uInt(); left; --left) records.emplace_back(std::make_shared<T>())->Debuff(stream);
}

}
