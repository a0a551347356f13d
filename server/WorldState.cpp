#include "WorldState.h"
#include "StoredLists.h"
#include "engine/engine.h"

namespace game {

constexpr uint FORMAT = 2;

void WorldState::Read(std::string_view bytes) {
    if (bytes.empty()) return;
    try {
        ByteStreamBuff stream(bytes);
        WorldState read;
        if (stream.Read_uInt() != FORMAT) throw std::runtime_error("unknown format");
        for (auto& list : read.winners) ReadAll(stream, list);
        ReadAll(stream, read.fieldBosses);
        ReadAll(stream, read.lastDuels);
        for (uint* number : {&read.week, &read.bossLife, &read.bossDeaths, &read.bossBackAt}) *number = stream.Read_uInt();
        read.bossKiller = stream.Read_UTF8String();
        for (uint* number : {&read.born, &read.time})
            if (stream.Left()) *number = stream.Read_uInt();  // older files end before
        if (stream.Left()) read.day = stream.Read_uInt(), ReadAll(stream, read.lastDamage);
        for (uint* number : {&read.lastRole, &read.arenaDay})
            if (stream.Left()) *number = stream.Read_uInt();
        *this = std::move(read);
    } catch (const std::exception& error) {
        engine::Log::Error(std::string("what all players share: ") + error.what() + "; it begins anew");
    }
}

std::string WorldState::ToArray() const {
    ByteStreamBuff stream;
    stream.Write_uInt(FORMAT);
    for (const auto& list : winners) WriteAll(stream, list);
    WriteAll(stream, fieldBosses);
    WriteAll(stream, lastDuels);
    for (const uint number : {week, bossLife, bossDeaths, bossBackAt}) stream.Write_uInt(number);
    stream.Write_UTF8String(bossKiller);
    stream.Write_uInt(born);
    stream.Write_uInt(time);
    stream.Write_uInt(day);
    WriteAll(stream, lastDamage);
    stream.Write_uInt(lastRole);
    stream.Write_uInt(arenaDay);
    return stream.ToArray();
}

}
