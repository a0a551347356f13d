/*
 * Cuts a table's text into rows and cells and turns the cells into numbers and lists. The rows are
 * views of the text, and a Cells is a cursor that goes along one row or down one column. Cell()
 * moves it, Parse() judges the text, and Fail() reports a fault and marks the cursor bad, by which
 * a record is dropped later. A view without data means that there was no cell, while an empty view
 * with data is a cell with nothing in it; several steps depend on that difference.
 */
#include "CsvReader.h"
#include "app/Encoding.h"
#include "engine/engine.h"
#include "engine/read.h"
#include <charconv>

namespace game {

// The whole text must be the number, spaces around it aside: for a uint "12a", "-1" and "" fail.
// On failure `number` keeps its value, which is how a setting keeps its default.
template <class T> static bool Parse(std::string_view text, T& number) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    T value;
    bool good;
    if constexpr (std::is_same_v<T, float>) good = Read(text, value);
    else {
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        good = error == std::errc() && end == text.data() + text.size();
    }
    if (good) number = value;
    return good;
}

// The cell at the beginning of a row's rest, which then begins behind it.
static std::string_view CutCell(std::string_view& rest) {
    const std::string_view cell = rest.substr(0, rest.find(','));
    // "a," leaves an empty rest that still has data, so one more empty cell follows; "a" leaves a
    // rest without data, and the row has ended.
    rest = cell.size() == rest.size() ? std::string_view() : rest.substr(cell.size() + 1);
    return cell;
}

CsvReader::CsvReader(std::string name, std::string_view text) : _name(std::move(name)) {
    // The line feed at a row's start may go only after this loop, since the row's full size tells
    // where the next one begins.
    for (size_t at = 0; at <= text.size(); at += _rows.back().size() + 1) _rows.push_back(text.substr(at, text.find('\r', at) - at));
    for (std::string_view& row : _rows)
        if (row.starts_with('\n')) row.remove_prefix(1);  // of the line end before
    if (text.empty()) Log::Error(_name + ": it is empty");
    if (_rows.size() == 1 && text.find('\n') != text.npos) Log::Error(_name + ": its lines must end with a carriage return");
    // The first line beyond ASCII tells how all are written.
    const auto line =
        std::ranges::find_if(_rows, [](std::string_view row) { return std::ranges::any_of(row, [](char c) { return c & 0x80; }); });
    if (line != _rows.end() && CleanUtf8(*line) != *line)
        Log::Error(_name + ", line " + std::to_string(1 + (line - _rows.begin())) + ": it must be UTF-8");
}

int CsvReader::getColCount(int row) const { return Has(_rows, row) ? 1 + int(std::ranges::count(_rows[row], ',')) : 0; }
std::string_view CsvReader::getData(int row, int column) const {
    if (!Has(_rows, row) || column < 0) return {};
    std::string_view rest = _rows[row];
    while (column-- > 0 && rest.data()) CutCell(rest);
    return rest.data() ? CutCell(rest) : rest;
}

std::vector<int> CsvReader::Records(int keyColumn, uint leastKey) const {
    std::vector<int> rows;
    for (int r = 1; r < getRowCount(); ++r) {
        // An empty key is passed over silently, while one that is no number gets a line in the
        // log.
        if (getData(r, keyColumn).empty()) continue;
        uint key = 0;
        if (Record(r, keyColumn)(key).IsGood() && key >= leastKey) rows.push_back(r);
    }
    return rows;
}
bool CsvReader::IsZero(int row, int column) const {
    // Starts at 1, so that an empty cell or a word can't pass for a zero.
    uint number = 1;
    return Parse(getData(row, column), number) && number == 0;
}
Cells CsvReader::Record(int row, int column) const { return {*this, row, column, Cells::Record, false}; }
Cells CsvReader::Positional() const { return {*this, 0, 1, Cells::Positional, true}; }
Cells CsvReader::Across(int row, int column) const { return {*this, row, column, Cells::Setting, false}; }
Cells CsvReader::Down(int column) const { return {*this, 1, column, Cells::Setting, true}; }

// Cells

Cells::Cells(const CsvReader& table, int row, int column, Meaning meaning, bool down)
    : _table(table), _row(row), _column(column), _meaning(meaning), _down(down) {
    // Going down needs no rest of a row, as getData looks up each cell by itself.
    if (down || !Has(table._rows, row)) return;
    _rest = table._rows[row];
    while (column-- > 0 && _rest.data()) CutCell(_rest);
}
std::string_view Cells::Cell() {
    if (_down) return _table.getData(_row++, _column);
    // Counted even past the end of the row, because Fail() steps one back to name the cell just
    // taken.
    ++_column;
    return _rest.data() ? CutCell(_rest) : _rest;
}
Cells& Cells::Skip(int count) {
    while (count-- > 0) Cell();
    return *this;
}

void Cells::Fail(std::string_view cell, std::string_view fault) {
    const int row = _down ? _row - 1 : _row, column = _down ? _column : _column - 1;
    const std::string_view label = _meaning == Positional ? _table.getData(row, 0) : _table.getData(0, column);
    if (_good || (_meaning != Record && cell.data()))  // what follows the end of a row, or a fault in a record, is not worth a line
        Log::Error(_table._name + ", line " + std::to_string(row + 1) + ", column " + std::to_string(column + 1) + " (" +
                   std::string(label) + "): \"" + std::string(cell) + "\" " + std::string(fault));
    _good = false;
}

template <class T> void Cells::TakeNumber(T& number) {
    const std::string_view cell = Cell();
    if (!Parse(cell, number)) Fail(cell, "is not the number that belongs here");
}
void Cells::Take(bool& field) {
    uint number = field;
    TakeNumber(number);
    field = number != 0;
}
void Cells::Take(KindCell& field) {
    const std::string_view cell = Cell();
    uint number = field.end;
    if (Parse(cell, number) && number < field.end) field.kind = number;
    else Fail(cell, "is no kind: they end before " + std::to_string(field.end));
}

static std::vector<std::string_view> Pieces(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t at = 0; at <= text.size(); at += pieces.back().size() + 1) pieces.push_back(text.substr(at, text.find(separator, at) - at));
    return pieces;
}
template <class T> void Cells::TakeList(ListCell<T> cell) {
    const std::string_view text = Cell();
    // Without this, "" would count as one empty piece and so as a fault.
    if (text.empty() && cell.mayBeEmpty) return;
    for (std::string_view piece : Pieces(text, ';')) {
        T number;
        if (!Parse(piece, number)) {
            // Drops the pieces before the bad one too, so that no half of a list is kept.
            cell.list.clear();
            return Fail(text, "is no list of numbers joined by \";\"");
        }
        if (number != 0 || !cell.noZeros) cell.list.push_back(number);
    }
}
Cells& Cells::Split(char separator, std::initializer_list<uint*> into) {
    const std::string_view cell = Cell();
    const auto pieces = Pieces(cell, separator);
    // Gathered here first, so that a bad cell changes none of the fields. More pieces than fields
    // are let through: "3~7~9" gives 3 and 7.
    std::vector<uint> numbers(into.size());
    bool good = pieces.size() >= into.size();
    for (size_t i = 0; good && i < numbers.size(); ++i) good = Parse(pieces[i], numbers[i]);
    if (!good) return Fail(cell, "is not " + std::to_string(into.size()) + " numbers joined by \"" + separator + "\""), *this;
    for (size_t i = 0; i < numbers.size(); ++i) *into.begin()[i] = numbers[i];
    return *this;
}
Cells& Cells::SplitIfExactly(char separator, std::initializer_list<uint*> into) {
    // Counts on a copy, so that this cursor still stands before the cell and passes it once in
    // either case.
    const bool fits = Pieces(Cells(*this).Cell(), separator).size() == into.size();
    return fits ? Split(separator, into) : Skip();
}

// The bodies are in this file but the calls are in the header, so a further type needs its own
// line here or it won't link.
template void Cells::TakeNumber(uint&);
template void Cells::TakeNumber(int&);
template void Cells::TakeNumber(float&);
template void Cells::TakeList(ListCell<uint>);
template void Cells::TakeList(ListCell<int>);

}
