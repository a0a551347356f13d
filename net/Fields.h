#pragma once
// For the .cpp files of records and messages. Each has one function Fields(io, record) that names its fields in the order
// of the wire; what `io` is decides whether they are read, written or counted.
#include "ByteStreamBuff.h"

namespace game {

template <class W, class V> struct AsField { V& value; };  // a number, or numbers, of another width on the wire
template <class W, class V> AsField<W, V> As(V& value) { return {value}; }
template <class B> B& Base(B& record) { return record; }  // the fields that a record has from there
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

class FieldCounter {  // the smallest number of bytes that a record takes
public:
    size_t bytes = 0;
    void operator()(auto&&... fields) { (Add(fields), ...); }

private:
    template <std::integral T> void Add(T&) { bytes += sizeof(T); }
    template <class W, std::integral V> void Add(AsField<W, V>&) { bytes += sizeof(W); }
    template <class W, class V, size_t N> void Add(AsField<W, Fixed<V, N>>&) { bytes += N * sizeof(W); }
    void Add(TextField& field) { bytes += field.width; }
    template <class T, size_t N> void Add(Fixed<T, N>& array) {
        for (T& item : array) Add(item);
    }
    template <class T> void Add(Shared<T>&);
    template <class L> void Add(ListField<L>&) {}
    template <class T> void Add(List<T>&) { bytes += sizeof(uint); }
    template <class R> void Add(R& record) { Fields(*this, record); }
};

template <class T> size_t SmallestSize() {
    if constexpr (std::integral<T>) return sizeof(T);
    else {
        static const size_t size = [] {
            T record;
            FieldCounter counter;
            Fields(counter, record);
            return counter.bytes;
        }();
        return size;
    }
}
template <class T> void FieldCounter::Add(Shared<T>&) { bytes += SmallestSize<T>(); }

class FieldReader {
public:
    explicit FieldReader(ByteStreamBuff& stream) : _stream(stream) {}
    static constexpr bool IsReading = true;
    bool AtEnd() const { return !_stream.Left(); }
    void operator()(auto&&... fields) { (Read(fields), ...); }

private:
    template <std::integral T> void Read(T& value) { value = _stream.Take<T>(); }
    template <class W, std::integral V> void Read(AsField<W, V>& field) { field.value = _stream.Take<W>(); }
    template <class W, class V, size_t N> void Read(AsField<W, Fixed<V, N>>& field) {
        for (V& value : field.value) value = _stream.Take<W>();
    }
    void Read(TextField& field) {
        field.text = field.isAscii ? _stream.Read_ASCIIString_FixLen(field.width) : _stream.Read_UTF8String_FixLen(field.width);
    }
    template <class T, size_t N> void Read(Fixed<T, N>& array) {
        for (T& item : array) Read(item);
    }
    template <class T> void Read(Shared<T>& record) { Read(*(record = std::make_shared<T>())); }
    template <class T, size_t N> void Read(Fixed<Shared<T>, N>& records) { ReadBlock<T>(records, N); }
    template <class T> void Read(ListField<Records<T>>& field) {
        CheckCount<T>(field.count);
        field.list.resize(field.count);
        ReadBlock<T>(field.list, field.count);
    }
    template <std::integral T> void Read(ListField<List<T>>& field) {
        CheckCount<T>(field.count);
        field.list.resize(field.count);
        for (T& value : field.list) value = _stream.Take<T>();
    }
    template <class T> void Read(List<T>& list) {
        ListField<List<T>> field{list, _stream.Read_uInt()};
        Read(field);
    }
    template <class R> void Read(R& record) { Fields(*this, record); }

    // One allocation for all, each of them held by itself.
    template <class T> void ReadBlock(auto& records, size_t count) {
        const auto block = std::make_shared<T[]>(count);
        for (size_t i = 0; i < count; ++i) {
            Read(block[i]);
            records[i] = std::shared_ptr<T>(block, &block[i]);
        }
    }
    // Before memory is taken for them: so many can't follow. The last one may end inside a text.
    template <class T> void CheckCount(size_t count) {
        if (count > _stream.Left() / SmallestSize<T>() + 1) throw EndOfStream();
    }

    ByteStreamBuff& _stream;
};

class FieldWriter {
public:
    explicit FieldWriter(ByteStreamBuff& stream) : _stream(stream) {}
    static constexpr bool IsReading = false;
    bool AtEnd() const { return false; }
    void operator()(auto&&... fields) { (Write(fields), ...); }

private:
    template <std::integral T> void Write(T& value) { _stream.Put(value); }
    template <class W, std::integral V> void Write(AsField<W, V>& field) { _stream.Put(W(field.value)); }
    template <class W, class V, size_t N> void Write(AsField<W, Fixed<V, N>>& field) {
        for (const V value : field.value) _stream.Put(W(value));
    }
    void Write(TextField& field) {
        if (field.isAscii) _stream.Write_ASCIIString_Fixlen(field.text, field.width);
        else _stream.Write_UTF8String_FixLen(field.text, field.width);
    }
    template <class T, size_t N> void Write(Fixed<T, N>& array) {
        for (T& item : array) Write(item);
    }
    template <class T> void Write(Shared<T>& record) {
        if (record) Write(*record);
        else _stream.PutZeros(SmallestSize<T>());
    }
    template <class L> void Write(ListField<L>& field) {
        if (field.list.size() != field.count) throw std::length_error("a list of " + std::to_string(field.list.size()) + " announced as " + std::to_string(field.count));
        for (auto& item : field.list) Write(item);
    }
    template <class T> void Write(List<T>& list) {
        _stream.Write_uInt(uint(list.size()));
        for (T& item : list) Write(item);
    }
    template <class R> void Write(R& record) { Fields(*this, record); }

    ByteStreamBuff& _stream;
};

template <class R> void ReadFields(ByteStreamBuff& stream, R& record) { FieldReader{stream}(record); }
template <class R> void WriteFields(ByteStreamBuff& stream, const R& record) { FieldWriter{stream}(const_cast<R&>(record)); }  // only reads it

}
