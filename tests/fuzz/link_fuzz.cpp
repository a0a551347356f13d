// The first byte of an input says who reads the rest: a class of messages, the stream itself or the cutter of frames.
#include "engine/engine.h"
#include "net/DataBuffer.h"
#include "net/Messages.h"
#include <cstdlib>

using namespace game;

// Of the engine the readers need no more than this.
void engine::Log::Info(std::string_view, Ref<SceneObject>) {}
void engine::ThrowEmpty(const std::type_info&) { throw std::runtime_error("empty"); }

// What was read can be written, and that can be read again. Only texts may change: they were cut inside a character.
template <class M> static void Read(std::string_view payload) {
    M request;
    try {
        request.ReadRequest(payload);
    } catch (const EndOfStream&) {}

    M message, again;
    try {
        message.Debuff(payload);
    } catch (const EndOfStream&) { return; }
    const std::string answer = message.Answer().ToArray();
    again.Debuff(answer);
    if (again.Answer().GetMemStreamLen() != answer.size()) std::abort();
}

static void ReadStream(std::string_view bytes) {
    ByteStreamBuff stream(bytes);
    try {
        while (stream.Left()) {
            switch (const uint8_t what = stream.Read_Byte(); what % 12) {
            case 0: stream.Read_Bytes(); break;
            case 1: stream.Read_Float(); break;
            case 2: stream.Read_Double(); break;
            case 3: stream.Read_ASCIIString(); break;
            case 4: stream.Read_UTF8String(); break;
            case 5: stream.Read_UniCodeString(); break;
            case 6: stream.Read_ASCIIString_FixLen(what); break;
            case 7: stream.Read_UTF8String_FixLen(what); break;
            case 8: stream.Read_UniCodeString_FixLen(what); break;
            case 9: stream.Read_uLong(); break;
            case 10: stream.Read_Short(); break;
            case 11: stream.Read_Bool(); break;
            }
        }
    } catch (const EndOfStream&) {}
}

static std::string CutFrames(std::string_view bytes, size_t piece) {
    std::string frames;
    DataBuffer buffer;
    try {
        for (size_t at = 0; at < bytes.size(); at += piece) {
            buffer.AddBuffer(bytes.substr(at, piece));
            for (sSocketData frame; buffer.GetData(frame);) frames += DataToBytes(frame._protocallType, frame._data);
        }
    } catch (const std::runtime_error&) {}
    return frames;
}
static void CutFrames(std::string_view bytes) {  // however they arrive, the frames are the same
    const std::string frames = CutFrames(bytes, 65536);
    if (!bytes.starts_with(frames) || CutFrames(bytes, 1 + bytes.size() % 7) != frames) std::abort();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    constexpr void (*readers[])(std::string_view) = {
        ReadStream,
        Read<MSG_INFO_CONNECT_RESPONSE>,
        Read<MSG_INFO_CONNECT>,
        Read<MSG_INFO_ROLELIST>,
        Read<MSG_INFO_ROLE>,
        Read<MSG_INFO_FEEL>,
        Read<MSG_INFO_ACTION>,
        Read<MSG_INFO_WACTION>,
        Read<MSG_INFO_MAIL>,
        Read<MSG_INFO_FRIEND_LIST>,
        Read<MSG_INFO_RANK_LIST>,
        Read<MSG_INFO_TALK>,
        Read<MSG_INFO_ROUND>,
        CutFrames,
    };
    if (size) readers[data[0] % std::size(readers)]({reinterpret_cast<const char*>(data) + 1, size - 1});
    return 0;
}
