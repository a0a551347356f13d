/*
 * Turns what all players share into bytes and back. ToArray writes a format number and then the
 * fields in a fixed order, and Read takes them in that same order, so a change to one needs the
 * same change in the other.
 */
#include "WorldState.h"
#include "StoredLists.h"
#include "engine/engine.h"

namespace game {

constexpr uint FORMAT = 2;

void WorldState::Read(std::string_view bytes) {
    if (bytes.empty()) return;
    try {
        ByteStreamBuff stream(bytes);
        // Filled apart and moved over this state only at the end: bytes that fail halfway leave it
        // as it was. The members that ToArray leaves out, such as nextWinner, have their defaults
        // after a read.
        WorldState read;
        if (stream.Read_uInt() != FORMAT) throw std::runtime_error("unknown format");
        for (auto& list : read.winners) ReadAll(stream, list);
        ReadAll(stream, read.fieldBosses);
        ReadAll(stream, read.lastDuels);
        for (uint* number : {&read.week, &read.bossLife, &read.bossDeaths, &read.bossBackAt}) *number = stream.Read_uInt();
        read.bossKiller = stream.Read_UTF8String();
        for (uint* number : {&read.born, &read.time, &read.day}) *number = stream.Read_uInt();
        ReadAll(stream, read.lastDamage);
        for (uint* number : {&read.lastRole, &read.arenaDay}) *number = stream.Read_uInt();
        // Without it machineTime stays ~0u.
        if (stream.Left()) read.machineTime = stream.Read_uInt();  // older versions didn't write it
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
    for (const uint number : {born, time, day}) stream.Write_uInt(number);
    WriteAll(stream, lastDamage);
    for (const uint number : {lastRole, arenaDay, machineTime}) stream.Write_uInt(number);
    return stream.ToArray();
}

}
