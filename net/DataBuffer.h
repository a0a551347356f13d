#pragma once
// Frames of the game link: 2 bytes with the length of the whole frame, 2 with the command, then the payload.
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

struct QVConstants {
    static constexpr size_t HEAD_DATA_LEN = 2, HEAD_TYPE_LEN = 2, HEAD_LEN = HEAD_DATA_LEN + HEAD_TYPE_LEN;
    static constexpr size_t MAX_PAYLOAD = 0xffff - HEAD_LEN;
};

struct sSocketData {
    uint16_t _protocallType = 0;
    std::string _data;
};

class DataBuffer {  // received bytes that are not yet cut into frames
public:
    void AddBuffer(std::string_view data);
    bool GetData(sSocketData& frame);  // false: the next one isn't complete. Throws when the stream is broken.

private:
    std::string _buff;
    size_t _uCut = 0;  // what was cut from its beginning
};

std::string DataToBytes(uint16_t command, std::string_view payload);  // throws when the payload is too long

}
