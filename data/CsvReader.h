#pragma once
// The text of a table, and how its cells become fields. Rows and columns count from 0; row 0 names the columns.
// What can't be read is a line in the log: a record is then left out, a setting keeps its default.
#include "GameText.h"
#include "Table.h"

namespace game {

class CsvReader {
public:
    CsvReader(std::string name, std::string_view text);  // the text must stay
    int getRowCount() const { return int(_rows.size()); }
    int getColCount(int row) const;
    std::string_view getData(int row, int column) const;  // "" where there is no cell

    // Records: the rows whose key is a number, by default one above 0.
    std::vector<int> Records(int keyColumn = 0, uint leastKey = 1) const;
    Cells Record(int row, int column = 0) const;
    bool IsRecord(int row) const { return !getData(row, 0).empty() && !IsZero(row, 0); }
    bool IsZero(int row, int column) const;  // some tables end at such a cell
    template <class Rows, class... More> void ReadAll(Rows& rows, const More&... more) const { ReadRecords(Records(), rows, more...); }
    // Each by its own Read(row, more...).
    template <class Rows, class... More> void ReadRecords(const std::vector<int>& records, Rows& rows, const More&... more) const;
    // Whether row 1, with the settings, comes before the end.
    template <class Rows, class IsEnd> bool ReadUntil(IsEnd isEnd, Rows& rows) const;

    // Settings: one a row in column 1, or to the right of a table's records, from row 1 on.
    Cells Positional() const;
    Cells Across(int row, int column) const;
    Cells Down(int column) const;
    template <class T> void Down(int column, uint count, std::vector<T>& list) const;
    template <class T> void DownToEmpty(int column, std::vector<T>& list, bool zeroEnds = false) const;

private:
    friend class Cells;

    std::string _name;
    std::vector<std::string_view> _rows;
};

// What a cell holds that its field's type doesn't tell: row(id, Kind(eType, eShopTypeMax), NoZeros(listDays)).
struct KindCell {
    uint& kind;
    uint end;
};
inline KindCell Kind(uint& kind, uint end) { return {kind, end}; }  // a number below `end`
template <class T> struct ListCell {
    std::vector<T>& list;
    bool noZeros = false, mayBeEmpty = false;
};
template <class T> ListCell<T> NoZeros(std::vector<T>& list) { return {list, true}; }
template <class T> ListCell<T> MayBeEmpty(std::vector<T>& list) { return {list, false, true}; }
template <class T> ListCell<T> MayBeEmpty(ListCell<T> cell) { return {cell.list, cell.noZeros, true}; }

// Goes from cell to cell and fills fields, each as its type asks: row(id, gtName, arrPrice, listDays).
// An array takes as many cells as it has entries; a list or a pair takes one, cut at its separator.
class Cells {
public:
    enum Meaning { Record, Setting, Positional };
    Cells(const CsvReader& table, int row, int column, Meaning meaning, bool down);

    template <class... T> Cells& operator()(T&&... fields) { return (Take(fields), ...), *this; }
    template <class T> Cells& Next(uint count, std::vector<T>& list) {  // so many cells, as far as there are any
        for (uint i = 0; i < count && IsThere(); ++i) Take(list.emplace_back());
        return *this;
    }
    Cells& Skip(int count = 1);
    Cells& Split(char separator, std::initializer_list<uint*> into);           // one cell of at least so many numbers
    Cells& SplitIfExactly(char separator, std::initializer_list<uint*> into);  // else they stay as they are
    bool IsThere() const { return _down ? _row < _table.getRowCount() : _rest.data() != nullptr; }
    bool IsGood() const { return _good; }

private:
    std::string_view Cell();
    void Fail(std::string_view cell, std::string_view fault);
    template <class T> void TakeNumber(T& number);
    template <class T> void TakeList(ListCell<T> cell);

    void Take(uint& field) { TakeNumber(field); }
    void Take(int& field) { TakeNumber(field); }
    void Take(float& field) { TakeNumber(field); }
    void Take(bool& field);
    void Take(TableText& field) { field = Cell(); }
    void Take(GameText& field) { field.SetOrgText(Cell()); }
    void Take(RangeData& field) { Split('~', {&field.uMin, &field.uMax}); }
    void Take(DataPair& field) { Split(';', {&field.uKey1, &field.uKey2}); }
    void Take(KindCell& field);
    template <class T> void Take(ListCell<T>& field) { TakeList(field); }
    template <class T> void Take(std::vector<T>& field) { TakeList(ListCell<T>{field}); }
    template <class T, size_t N> void Take(std::array<T, N>& fields) {
        for (T& field : fields) Take(field);
    }

    const CsvReader& _table;
    std::string_view _rest;  // of the row, from the next cell on; without data: it has ended
    int _row, _column;
    Meaning _meaning;
    bool _down, _good = true;
};

template <class Rows, class... More> void CsvReader::ReadRecords(const std::vector<int>& records, Rows& rows, const More&... more) const {
    rows.reserve(records.size());
    for (int r : records) {
        Cells row = Record(r);
        typename Rows::value_type record;
        record.Read(row, more...);
        if (row.IsGood()) rows.push_back(std::move(record));
    }
}
template <class Rows, class IsEnd> bool CsvReader::ReadUntil(IsEnd isEnd, Rows& rows) const {
    std::vector<int> records = Records();
    records.erase(std::ranges::find_if(records, isEnd), records.end());
    ReadRecords(records, rows);
    return !records.empty() && records[0] == 1;
}
template <class T> void CsvReader::Down(int column, uint count, std::vector<T>& list) const { Down(column).Next(count, list); }
template <class T> void CsvReader::DownToEmpty(int column, std::vector<T>& list, bool zeroEnds) const {
    int r = 1;
    while (!getData(r, column).empty() && !(zeroEnds && getData(r, column) == "0")) ++r;
    Down(column, uint(r - 1), list);
}

}
