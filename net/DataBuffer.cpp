/*
 * Gathers received bytes and cuts them into frames, which GetData hands out one by one until it
 * returns false, and builds the frames to send.
 */
#include "DataBuffer.h"
#include <cstring>
#include <stdexcept>

namespace game {

void DataBuffer::AddBuffer(std::string_view data) {
    // Cut frames are erased here together, so the rest is moved once per arrival and not once per
    // frame.
    _buff.erase(0, _uCut);
    _uCut = 0;
    _buff += data;
}

bool DataBuffer::GetData(sSocketData& frame) {
    const std::string_view left = std::string_view(_buff).substr(_uCut);
    if (left.size() < QVConstants::HEAD_LEN) return false;
    uint16_t length;
    std::memcpy(&length, left.data(), sizeof length);
    // Below 4 the payload's size would wrap around, and a length of 0 would never move on.
    if (length < QVConstants::HEAD_LEN) throw std::runtime_error("broken stream");
    if (left.size() < length) return false;
    std::memcpy(&frame._protocallType, left.data() + QVConstants::HEAD_DATA_LEN, sizeof frame._protocallType);
    frame._data = left.substr(QVConstants::HEAD_LEN, length - QVConstants::HEAD_LEN);
    _uCut += length;
    return true;
}

std::string DataToBytes(uint16_t command, std::string_view payload) {
    if (payload.size() > QVConstants::MAX_PAYLOAD) throw std::length_error("message " + std::to_string(command) + " is too long");
    const uint16_t head[] = {uint16_t(QVConstants::HEAD_LEN + payload.size()), command};
    std::string frame(reinterpret_cast<const char*>(head), sizeof head);
    frame += payload;
    return frame;
}

}
