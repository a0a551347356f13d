/*
 * Reads and writes records through one description of their fields, so that both directions keep
 * the same order. Fields(io, record) calls io with the fields, and the overloads of Read or Write
 * choose by type how a field goes over the wire, going down into nested records and lists. The
 * reader takes straight from the stream; the writer holds numbers back in a buffer, which has to
 * be flushed before anything else is put into the stream.
 */
#pragma once
// For the .cpp files of records and messages. Each has one function Fields(io, record) that names its fields in the order
// of the wire; `io` is a FieldReader or a FieldWriter.
#include "ByteStreamBuff.h"

namespace game {

// A number, or numbers, of another width on the wire.
template <class W, class V> struct AsField {
    // A reference, so that the same wrapper can be read into and written from; it must not outlive
    // the field.
    V& value;
};
template <class W, class V> AsField<W, V> As(V& value) { return {value}; }
struct TextField {
    std::string& text;
    size_t width;
    bool isAscii;
};
inline TextField Utf8(std::string& text, size_t width) { return {text, width, false}; }
inline TextField Ascii(std::string& text, size_t width) { return {text, width, true}; }
template <class L> struct ListField {
    L& list;
    size_t count;
};
template <class L> ListField<L> Listed(L& list, size_t count) { return {list, count}; }  // the count was read before

class FieldReader {
public:
    static constexpr bool IsReading = true;
    ByteStreamBuff& stream;

    explicit FieldReader(ByteStreamBuff& stream) : stream(stream) {}
    bool AtEnd() const { return !stream.Left(); }
    void operator()(auto&&... fields) { (Read(fields), ...); }

private:
    template <std::integral T> void Read(T& value) { value = stream.Take<T>(); }
    template <class W, std::integral V> void Read(AsField<W, V>& field) { field.value = stream.Take<W>(); }
    template <class W, class V, size_t N> void Read(AsField<W, Fixed<V, N>>& field) {
        for (V& value : field.value) value = stream.Take<W>();
    }
    void Read(TextField& field) {
        field.text = field.isAscii ? stream.Read_ASCIIString_FixLen(field.width) : stream.Read_UTF8String_FixLen(field.width);
    }
    template <class T, size_t N> void Read(Fixed<T, N>& array) {
        for (T& item : array) Read(item);
    }
    // A fresh record each time: other holders of the old one keep it unchanged.
    template <class T> void Read(Shared<T>& record) { Read(*(record = std::make_shared<T>())); }
    template <class T, size_t N> void Read(Fixed<Shared<T>, N>& records) { ReadBlock<T>(records); }
    template <class T> void Read(ListField<Records<T>>& field) {
        Resize(field, T::SIZE);
        ReadBlock<T>(field.list);
    }
    template <std::integral T> void Read(ListField<List<T>>& field) {
        Resize(field, sizeof(T));
        for (T& value : field.list) Read(value);
    }
    template <class T> void Read(List<T>& list) {
        ListField<List<T>> field{list, stream.Read_uInt()};
        Read(field);
    }
    template <class R> void Read(R& record) {
        // A record with a Debuff of its own reads itself; the others need a Fields function.
        if constexpr (requires { record.Debuff(stream); }) record.Debuff(stream);
        else Fields(*this, record);
    }

    // A count that can't be true takes no memory. The last record may end early, inside a text.
    void Resize(auto& field, size_t size) {
        // With 50 bytes left and a size of 20, 3 entries pass and 4 throw. Dividing also avoids
        // the overflow that a product could have.
        if (field.count > stream.Left() / size + 1) throw EndOfStream();
        field.list.resize(field.count);
    }
    // One allocation for all, each of them held by itself.
    template <class T> void ReadBlock(auto& records) {
        const auto block = std::make_shared<T[]>(records.size());
        T* next = block.get();
        for (Shared<T>& record : records) {
            Read(*next);
            // Shares the block's count but points at one entry: a single record still held keeps
            // the whole block alive.
            record = std::shared_ptr<T>(block, next++);
        }
    }
};

class FieldWriter {
public:
    static constexpr bool IsReading = false;

    explicit FieldWriter(ByteStreamBuff& stream) : _stream(stream) {}
    // The last numbers reach the stream here, so the writer has to end before the stream's bytes
    // are used.
    ~FieldWriter() { Flush(); }
    bool AtEnd() const { return false; }
    void operator()(auto&&... fields) { (Write(fields), ...); }

private:
    ByteStreamBuff& _stream;
    char _numbers[512];  // that follow each other and leave together
    size_t _size = 0;

    void Flush() { _stream.PutBytes({_numbers, std::exchange(_size, 0)}); }
    // Texts, zeros and records that write themselves go straight to the stream, so the numbers
    // before them must leave first.
    ByteStreamBuff& Rest() { return Flush(), _stream; }
    template <class T> void Put(T value) {
        // With 510 bytes held, a 4-byte value would end at 514: the 510 leave first and it starts
        // anew at 0.
        if (_size + sizeof value > sizeof _numbers) Flush();
        std::memcpy(_numbers + _size, &value, sizeof value);
        _size += sizeof value;
    }
    template <std::integral T> void Write(T& value) { Put(value); }
    template <class W, std::integral V> void Write(AsField<W, V>& field) { Put(W(field.value)); }
    template <class W, class V, size_t N> void Write(AsField<W, Fixed<V, N>>& field) {
        for (const V value : field.value) Put(W(value));
    }
    void Write(TextField& field) {
        if (field.isAscii) Rest().Write_ASCIIString_Fixlen(field.text, field.width);
        else Rest().Write_UTF8String_FixLen(field.text, field.width);
    }
    template <class T, size_t N> void Write(Fixed<T, N>& array) {
        for (T& item : array) Write(item);
    }
    template <class T> void Write(Shared<T>& record) {
        // An empty slot still takes its full width, or the fields after it would shift.
        if (record) Write(*record);
        else Rest().PutZeros(T::SIZE);
    }
    template <class L> void Write(ListField<L>& field) {
        // The count goes out as a field of its own; a list of another length would make the reader
        // misplace what follows.
        if (field.list.size() != field.count)
            throw std::length_error(std::to_string(field.list.size()) + " entries announced as " + std::to_string(field.count));
        for (auto& item : field.list) Write(item);
    }
    template <class T> void Write(List<T>& list) {
        Put(uint(list.size()));
        for (T& item : list) Write(item);
    }
    template <class R> void Write(R& record) {
        if constexpr (requires { record.BuffAll(_stream); }) record.BuffAll(Rest());
        else if constexpr (requires { record.Buff(_stream); }) record.Buff(Rest());
        else Fields(*this, record);
    }
};

}
