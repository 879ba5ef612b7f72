/*
 * Fills records from JSON rows by a list of columns, each with a name, a position, an offset and a
 * reader. AnyColumns::read finds the cell of each column and lets its reader write to the field at
 * that offset; a record within a record goes through the same steps again. A fault travels
 * outwards as a TableFault and gains a place at each level it passes. Two checks stand beside the
 * reading: findLost looks through filled records for dead references, and compareNames watches a
 * whole reading through a thread-local Comparison.
 */
#include "data/columns.h"

#include "data/resource_paths.h"
#include "engine/pictures.h"
#include "engine/resources.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

// What a cell says, whether it stands there as a text or as a number.
std::string textOf(const Json& cell)
{
    // A number gives its JSON form, so 12 becomes "12", and null gives an empty text. Lists and
    // objects are refused.
    if (cell.is_string())
        return cell.get_ref<const std::string&>();
    if (cell.is_structured())
        failCell("a text", cell);
    return cell.is_null() ? "" : cell.dump();
}

// Number texts may have blanks around them and a plus sign.
std::string_view trimmed(std::string_view text)
{
    const size_t first = text.find_first_not_of(" \t\r\n");
    if (first == text.npos)
        return {};
    text = text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
    // Drops one leading plus: " +5 " becomes "5". "+-5" keeps its plus, as it would otherwise pass
    // for -5.
    return text.substr(text.size() > 1 && text[0] == '+' && text[1] != '-');
}

template <class Number>
std::optional<Number> numberIn(const Json& text)
{
    return text.is_string() ? parseNumber<Number>(trimmed(text.get_ref<const std::string&>())) : std::nullopt;
}

// "[json.exception.out_of_range.401] array index 4 is out of range": the part for people
std::string faultOf(const std::exception& error)
{
    const std::string_view text = error.what();
    return std::string(text.substr(text.starts_with("[json.") ? text.find("] ") + 2 : 0));
}

void readCoordinates(const Json& cell, float* coordinates, size_t count)
{
    // Only a shorter list fails; items beyond the count are ignored. The floats are written
    // through one pointer, so they must lie side by side in the vector.
    if (listOf(cell).size() < count)
        failCell(std::to_string(count) + " coordinates", cell);
    for (size_t i = 0; i < count; ++i)
        readAt({"item", i + 1}, [&] { readCell(cell[i], coordinates[i]); });
}

// The names in the columns of one kind, and what else the rows have.
struct NamesMet
{
    // The keys are views of names that the columns own, so those columns must outlive the
    // comparison.
    std::map<std::string_view, bool> columns; // true: a row should have it, and none has had it yet
    std::set<std::string> others;
    bool areAllRead = false; // a rule for the whole row may read any member
};

// While a thread reads a table.
struct Comparison
{
    // One at a time for each thread: the end of a second one would also switch off the first.
    Comparison() { current = this; }
    ~Comparison() { current = nullptr; }

    std::map<const AnyColumns*, NamesMet> kinds;
    static inline thread_local Comparison* current = nullptr;
};

} // namespace

// Called from the innermost place outwards, so each new place goes in front: "item 2: expected a
// number" becomes "rewards, item 2: expected a number". The colon is set once, by the first place.
void TableFault::addPlace(const CellPlace& outer)
{
    std::string place(outer.name);
    if (outer.number)
        place += ' ' + std::to_string(outer.number);
    text_ = place + (hasPlace_ ? ", " : ": ") + text_;
    hasPlace_ = true;
}

void failCell(std::string_view expected, const Json& found)
{
    constexpr size_t mostShown = 60;
    // With the replace handler, dump does not throw on broken UTF-8, which would hide the real
    // fault.
    std::string text = found.dump(-1, ' ', false, Json::error_handler_t::replace);
    if (text.size() > mostShown)
        text = text.substr(0, mostShown) + "...";
    throw TableFault("expected " + std::string(expected) + ", found " + text);
}

void passFault(const CellPlace& place)
{
    try
    {
        // Throws the current exception again to learn its type. Outside a catch this would end the
        // program.
        throw;
    }
    catch (TableFault& fault)
    {
        // The fault is changed in place and thrown on, so that places add up. Any other exception,
        // such as one of the JSON library, first becomes a TableFault.
        fault.addPlace(place);
        throw;
    }
    catch (const std::exception& error)
    {
        TableFault fault(faultOf(error));
        fault.addPlace(place);
        throw fault;
    }
}

AnyColumns::AnyColumns() = default;
AnyColumns::AnyColumns(const AnyColumns&) = default;
AnyColumns::~AnyColumns() = default;

void AnyColumns::addAll(std::string_view function, const Place* places)
{
    const size_t first = columns_.size();
    for (const std::string_view name : memberNames(function))
        add(name, *places++);
    // Each add has set this to its own column; it goes back to the first, so that mayLack covers
    // the whole group.
    lastNamed_ = first;
}

void AnyColumns::add(std::string_view name, Place place)
{
    add(name, place.offset, place.kind->read);
    if (place.kind->findLost)
        addReference(place.offset, place.kind->findLost);
}

void AnyColumns::add(std::string_view name, ptrdiff_t offset, Read read)
{
    lastNamed_ = columns_.size();
    // The flags are copied now, so mayEnd and needsNames affect only columns added later. Taking
    // the position moves next_ on: after at(6) the next two columns stand at 6 and 7.
    columns_.push_back({.name = std::string(name),
                        .position = next_++,
                        .isNeeded = !mayEnd_,
                        .isNeededByName = needsNames_ && !mayEnd_,
                        .offset = offset,
                        .read = std::move(read)});
}

void AnyColumns::addRowRule(std::string_view name, Read read)
{
    lastNamed_ = columns_.size();
    // The offset stays 0, so the rule receives the record itself. next_ does not move, as a row
    // rule uses up no cell.
    columns_.push_back({.name = std::string(name), .position = -1, .read = std::move(read)});
}

void AnyColumns::letLastLack()
{
    // This only quiets compareNames; what read accepts does not change.
    for (size_t i = lastNamed_; i < columns_.size(); ++i)
        columns_[i].mayLack = true;
}

void AnyColumns::addReference(ptrdiff_t offset, Reference reference)
{
    references_.emplace_back(offset, std::move(reference));
}

// The result points into the row and is valid only as long as the row is. In a list, a null cell
// is found and goes to the reader, while in an object a null member counts as missing. A short
// list is judged by isNeeded, an object by isNeededByName.
const Json* AnyColumns::Column::find(const Json& row) const
{
    if (position < 0)
        return &row;
    if (row.is_array())
    {
        if (size_t(position) < row.size())
            return &row[position];
        if (isNeeded)
            throw TableFault("the row ends before cell " + std::to_string(position));
        return nullptr;
    }
    if (!row.is_object())
        failCell("a list or an object", row);
    const auto found = row.find(name);
    if (found != row.end() && !found->is_null())
        return &*found;
    if (isNeededByName)
        throw TableFault("is missing");
    return nullptr;
}

void AnyColumns::compareNames(const Json& row) const
{
    auto& [columns, others, areAllRead] = Comparison::current->kinds[this];
    // The first row of a kind enters its columns. Where two columns share a name, it is expected
    // if either of them expects it.
    if (columns.empty())
        for (const Column& column : columns_)
        {
            const bool isOfWholeRow = column.position < 0;
            columns[column.name] |= !isOfWholeRow && !column.mayLack;
            areAllRead |= isOfWholeRow;
        }
    for (const auto& [name, cell] : row.items())
        if (const auto column = columns.find(name); column != columns.end())
            column->second = false;
        else if (!areAllRead)
            others.insert(name);
}

void compareNames(const std::function<void()>& read, const AnyColumns::Tell& tell)
{
    // Must exist before the reading starts, since the rows are recorded through
    // Comparison::current. If the reading throws, it is switched off again and nothing is told.
    const Comparison comparison;
    read();
    const auto isRead = [&](const std::string& name) { // a row may be of two kinds, as that of a building for a season
        return std::ranges::any_of(comparison.kinds,
                                   [&](const auto& kind) { return kind.second.columns.contains(name); });
    };
    for (const auto& [kind, names] : comparison.kinds)
    {
        for (const auto& [name, isMissing] : names.columns)
            if (isMissing)
                tell("no row has the column \"" + std::string(name) + '"');
        for (const std::string& name : names.others)
            if (!isRead(name))
                tell("no column reads \"" + name + '"');
    }
}

void findLostPicture(const std::string& name, const AnyColumns::Tell& tell)
{
    const bool isNone = name.empty() || name == "0";
    // The texture is looked for only when the pictures do not have the name.
    if (!isNone && !pictures().find("", name) && !findTexture(ResourcePaths::iconCharUrl + name))
        tell("there is no picture \"" + name + '"');
}

void findLostPicture(const std::vector<std::string>& names, const AnyColumns::Tell& tell)
{
    for (const std::string& name : names)
        findLostPicture(name, tell);
}

void AnyColumns::read(const Json& row, void* record) const
{
    if (Comparison::current && row.is_object())
        compareNames(row);
    bool isEmpty = true;
    for (const Column& column : columns_)
        readAt({column.name}, [&] {
            // Without a cell the field keeps the value it had, usually the default of the record.
            if (const Json* cell = column.find(row))
            {
                column.read(*cell, static_cast<char*>(record) + column.offset);
                isEmpty = false;
            }
        });
    // A row that gave no cell at all, such as {} or one with only unknown names, would otherwise
    // pass as a record of defaults.
    if (isEmpty)
        failCell("one of the columns", row);
}

void AnyColumns::findLost(const void* record, const Tell& tell) const
{
    for (const auto& [offset, find] : references_)
        find(static_cast<const char*>(record) + offset, tell);
}

int64_t readWholeNumber(const Json& cell, int64_t lowest, int64_t highest)
{
    // An unsigned value above INT64_MAX would turn negative in int64_t. It is sent to numberIn
    // instead, which finds no text and so leads to the fault.
    const bool isTooLarge = cell.is_number_unsigned() && cell.get<uint64_t>() > INT64_MAX;
    const auto number = cell.is_number_integer() && !isTooLarge ? cell.get<int64_t>() : numberIn<int64_t>(cell);
    // A number outside the type's range is told apart from a cell that is no whole number:
    // 3000000000 for an int gives "a whole number that fits".
    if (!number || *number < lowest || *number > highest)
        failCell(!number || highest == INT64_MAX ? "a whole number" : "a whole number that fits", cell);
    return *number;
}

double readAnyNumber(const Json& cell)
{
    const auto number = cell.is_number() ? cell.get<double>() : numberIn<double>(cell);
    if (!number)
        failCell("a number", cell);
    return *number;
}

const Json& listOf(const Json& cell)
{
    if (!cell.is_array())
        failCell("a list", cell);
    return cell;
}

void readCell(const Json& cell, bool& flag)
{
    flag = cell.is_boolean() ? cell.get<bool>() : readWholeNumber(cell, INT_MIN, INT_MAX) == 1;
}

void readCell(const Json& cell, std::string& text)
{
    text = textOf(cell);
}

void readCell(const Json& cell, Instant& instant)
{
    const std::string text = textOf(cell);
    // Empty and "0" skip the parsing and give the default time; any other text must parse.
    const auto time = text.empty() || text == "0" ? Instant() : parseInstant(text);
    if (!time)
        failCell("a time as " + std::string(serverTimeForm), cell);
    instant = *time;
}

void readCell(const Json& cell, vec2& point)
{
    readCoordinates(cell, &point.x, 2);
}

void readCell(const Json& cell, vec3& point)
{
    readCoordinates(cell, &point.x, 3);
}

Json splitCell(const Json& cell, char separator)
{
    Json parts = Json::array();
    const std::string text = textOf(cell);
    // Once there is a part, the bound is one higher, so that a separator at the end yields an
    // empty last part: "3," gives "3" and "", while an empty text gives no parts.
    for (size_t start = 0; start < text.size() + !parts.empty();)
    {
        const size_t end = std::min(text.find(separator, start), text.size());
        parts.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return parts;
}

void openEnd(const Json& cell, Instant& end)
{
    readCell(cell, end);
    // readCell has made "0" the earliest time, so it is replaced afterwards. An empty text stays
    // at the earliest.
    if (textOf(cell) == "0")
        end = Instant::latest();
}

void flatPoint(const Json& cell, vec3& point)
{
    readCoordinates(cell, &point.x, 2);
}

void UnderscorePart::operator()(const Json& cell, std::string& part) const
{
    const Json parts = splitCell(cell, '_');
    // With number 1, "Type001_Idle" gives "Idle"; with number 2 it is a fault.
    if (parts.size() <= number)
        failCell("a text with \"_\"", cell);
    part = parts[number];
}

void UnderscorePart::operator()(const Json& cells, std::vector<std::string>& parts) const
{
    parts.clear();
    for (const Json& cell : listOf(cells))
        (*this)(cell, parts.emplace_back());
}

} // namespace quillhaven
