// How the rows of a table become records. A record names its columns once, in the order of the file:
//
//     struct s_SummonData
//     {
//         int index = 0, hero = 0;
//         std::vector<std::string> names;
//         std::string icon, desc;
//
//         static void columns(Columns<s_SummonData>& c)
//         {
//             using R = s_SummonData;
//             c.fields<&R::index, &R::icon>();
//             c.field<&R::names>(commaList);
//             c.keys<&R::hero>(charAllDataTable); // of that table's rows
//             c.mayEnd().at(6).field<&R::desc>();
//         }
//     };
//
// The type of a field chooses how its cell is read:
//
//     int, int64_t, an enumeration   a whole number, also as text: 12 or "12"
//     float, double                  any number, also as text
//     bool                           1 is true, any other number false
//     std::string                    the text, or the number as it stands
//     Instant                        "yyMMddHHmmss"; "0" and "" are before all times
//     vec2, vec3                     [x, y] and [x, y, z]
//     a record with `columns`        [...] by position or {...} by name, as a row itself
//     std::vector, std::array        a list of any of these; an array keeps what a shorter list lacks
//     std::set                       the same, each value once
//     std::map<int, ...>             the same, numbered from 1
//
// Any other cell has a rule, a function of the cell and the field. Some are here: commaList, underscoreList, openEnd,
// flatPoint, forEach, ListItem, UnderscorePart. A cell that does not fit ends the reading with a fault that tells its
// place.
#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <functional>
#include <limits>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/game.h"
#include "engine/json.h"
#include "engine/members.h"
#include "engine/time_values.h"
#include "engine/vectors.h"

namespace quillhaven
{

// Where a fault lies: "row 12", or a name alone.
struct CellPlace
{
    std::string_view name;
    size_t number = 0;
};

// "row 12, rewards, item 2: expected a whole number, found "many"": the place grows while the fault passes.
class TableFault : public std::exception
{
public:
    explicit TableFault(std::string text) : text_(std::move(text)) {}
    void addPlace(const CellPlace& outer);
    const char* what() const noexcept override { return text_.c_str(); }

private:
    std::string text_;
    bool hasPlace_ = false;
};

[[noreturn]] void failCell(std::string_view expected, const Json& found);
[[noreturn]] void passFault(const CellPlace&); // out of a catch

template <class Read>
void readAt(const CellPlace& place, Read&& read)
try
{
    read();
}
catch (const std::exception&)
{
    passFault(place);
}

struct CellKind;

// What columns are, whatever the record: compiled once.
class AnyColumns
{
public:
    AnyColumns();
    AnyColumns(const AnyColumns&);
    ~AnyColumns();

    void read(const Json& row, void* record) const;

    using Tell = std::function<void(std::string)>;
    void findLost(const void* record, const Tell&) const; // tells of keys that lead to no row, and of missing pictures

protected:
    struct Place
    {
        ptrdiff_t offset; // of the field in its record
        const CellKind* kind;
    };
    using Read = std::function<void(const Json& cell, void* field)>;
    using Reference = std::function<void(const void* field, const Tell&)>;

    void addAll(std::string_view function, const Place*); // of the fields that its name tells
    void add(std::string_view name, Place);
    void add(std::string_view name, ptrdiff_t offset, Read);
    void addRowRule(std::string_view name, Read);
    void addReference(ptrdiff_t offset, Reference);
    void letLastLack();

    int next_ = 0;
    bool mayEnd_ = false, needsNames_ = false;

private:
    struct Column
    {
        std::string name;
        int position; // -1: the whole row
        bool isNeeded, isNeededByName, mayLack = false;
        ptrdiff_t offset;
        Read read;

        const Json* find(const Json& row) const; // none when it is missing and may be
    };
    void compareNames(const Json& row) const;

    std::vector<Column> columns_;
    size_t lastNamed_ = 0; // the first of the columns that were named together
    std::vector<std::pair<ptrdiff_t, Reference>> references_;
};

// Tells which columns no row has of all that `read` reads, and which members of them no column reads: one is misspelt,
// or was forgotten. Only of rows that are objects.
void compareNames(const std::function<void()>& read, const AnyColumns::Tell&);

// Empty names and "0" stand for no picture.
void findLostPicture(const std::string& name, const AnyColumns::Tell&);
void findLostPicture(const std::vector<std::string>& names, const AnyColumns::Tell&);

// How all cells of one type are read, whatever record they are for.
struct CellKind
{
    void (*read)(const Json& cell, void* field);
    void (*findLost)(const void* field, const AnyColumns::Tell&); // none for what can't hold records
};

template <class Record>
class Columns : public AnyColumns
{
public:
    // The next cells of a row that is a list, or the members of these names of one that is an object. A missing member
    // leaves its field as it was.
    template <auto... members>
    Columns& fields();
    // The same for one field, whose cell may have a rule of its own.
    template <auto member>
    Columns& field();
    template <auto member, class Rule>
    Columns& field(Rule rule);

    // A column of another name than its field. For a field within a field there is a function in place of the member:
    // `[](auto& record) -> auto& { return record.reward.kind; }`.
    template <class Member>
    Columns& field(std::string_view name, Member member);
    template <class Member, class Rule>
    Columns& field(std::string_view name, Member member, Rule rule);

    // Fields that are keys of rows in another table, or lists of such keys. 0 and less lead nowhere on purpose.
    template <auto... members, class Table>
    Columns& keys(Table& table);
    // The same for other fields, or for what a function of the record returns.
    template <class Table, class Keys>
    Columns& leadsTo(Table& table, Keys keys);

    // Fields, named before, that name pictures, or hold lists of such names.
    template <auto... members>
    Columns& pictures();

    // All cells from the next one to the end of the row, as a list.
    template <auto member>
    Columns& rest();

    // What several cells make together: a function of the whole row and the record.
    Columns& row(std::string_view name, std::function<void(const Json& row, Record&)> rule);

    // What follows stands from this cell on, counted from 0.
    Columns& at(int position) { return next_ = position, *this; }
    // A row may end here: what follows is read only where it exists.
    Columns& mayEnd() { return mayEnd_ = true, *this; }
    // No row needs to have the columns just named: c.fields<&R::hat, &R::cape>().mayLack()
    Columns& mayLack() { return letLastLack(), *this; }
    // Up to `mayEnd`, no member of an object may be missing, either.
    Columns& needsNames() { return needsNames_ = true, *this; }
};

template <class T>
concept TableRecord = requires(Columns<T>& columns)
{
    T::columns(columns);
};

template <TableRecord Record>
const Columns<Record>& columnsOf()
{
    static const auto made = [] {
        Columns<Record> columns;
        Record::columns(columns);
        return columns;
    }();
    return made;
}

// Reading a cell

int64_t readWholeNumber(const Json& cell, int64_t lowest, int64_t highest);
double readAnyNumber(const Json& cell);
const Json& listOf(const Json& cell); // the cell itself, when it is a list

void readCell(const Json&, bool&);
void readCell(const Json&, std::string&);
void readCell(const Json&, Instant&);
void readCell(const Json&, vec2&);
void readCell(const Json&, vec3&);

template <std::integral T>
void readCell(const Json& cell, T& number)
{
    number = T(readWholeNumber(cell, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
}

template <std::floating_point T>
void readCell(const Json& cell, T& number)
{
    number = T(readAnyNumber(cell));
}

template <class T>
requires std::is_enum_v<T>
void readCell(const Json& cell, T& value)
{
    int number = 0;
    readCell(cell, number);
    value = T(number);
}

template <TableRecord T>
void readCell(const Json& cell, T& record)
{
    columnsOf<T>().read(cell, &record);
}

template <class T, size_t size>
void readCell(const Json& cells, std::array<T, size>& list);

template <class T>
void readCell(const Json& cells, std::vector<T>& list)
{
    list.clear();
    list.reserve(listOf(cells).size());
    for (const Json& cell : cells)
        readAt({"item", list.size() + 1}, [&] { readCell(cell, list.emplace_back()); });
}

template <class T>
void readCell(const Json& cells, std::set<T>& values)
{
    std::vector<T> list;
    readCell(cells, list);
    values = {list.begin(), list.end()};
}

template <class T>
void readCell(const Json& cells, std::map<int, T>& numbered)
{
    numbered.clear();
    for (int number = 1; const Json& cell : listOf(cells))
        readAt({"item", size_t(number)}, [&] { readCell(cell, numbered[number++]); });
}

template <class T, size_t size>
void readCell(const Json& cells, std::array<T, size>& list)
{
    if (listOf(cells).size() > size)
        failCell("at most " + std::to_string(size) + " items", cells);
    for (size_t i = 0; i < cells.size(); ++i)
        readAt({"item", i + 1}, [&] { readCell(cells[i], list[i]); });
}

// Rules. A text such as "3,5,8" or "3_5_8" is read as the list of its parts would be.
Json splitCell(const Json& cell, char separator);
inline constexpr auto commaList = [](const Json& cell, auto& list) { readCell(splitCell(cell, ','), list); };
inline constexpr auto underscoreList = [](const Json& cell, auto& list) { readCell(splitCell(cell, '_'), list); };
void openEnd(const Json& cell, Instant& end);  // "0" is after all times
void flatPoint(const Json& cell, vec3& point); // [x, y]; z stays as it was

// One item of a list, where each has a field of its own.
struct ListItem
{
    size_t number; // from 0

    void operator()(const Json& cell, auto& value) const { readCell(listOf(cell).at(number), value); }
};

// One part of a text such as "Type001_Idle", or of each in a list of them.
struct UnderscorePart
{
    size_t number; // from 0

    void operator()(const Json& cell, std::string& part) const;
    void operator()(const Json& cells, std::vector<std::string>& parts) const;
};

// A rule for each item of the cell, or the member that it is of its entry. Lists that stand side by side fill the same
// entries, a member each; the first of them says how many there are.
template <class Rule>
class EachItem
{
public:
    explicit EachItem(Rule rule) : rule_(rule) {}

    template <class T>
    void operator()(const Json& cells, std::vector<T>& entries) const
    {
        if (entries.empty())
            entries.resize(listOf(cells).size());
        for (size_t i = 0; i < entries.size(); ++i)
            readAt({"item", i + 1}, [&] { readItem(listOf(cells).at(i), entries[i]); });
    }

    template <class T>
    void operator()(const Json& cells, std::map<int, T>& numbered) const
    {
        if (numbered.empty())
            for (size_t number = listOf(cells).size(); number > 0; --number)
                numbered[int(number)];
        for (auto& [number, entry] : numbered)
            readAt({"item", size_t(number)},
                   [&, number = number, &entry = entry] { readItem(listOf(cells).at(number - 1), entry); });
    }

private:
    void readItem(const Json& cell, auto& entry) const
    {
        if constexpr (std::is_member_object_pointer_v<Rule>)
            readCell(cell, entry.*rule_);
        else
            rule_(cell, entry);
    }

    Rule rule_;
};
template <class Rule>
EachItem<Rule> forEach(Rule rule)
{
    return EachItem<Rule>(rule); // also of another one, for lists within lists
}

// Keys within the records of a cell
template <TableRecord T>
void findLostIn(const T& record, const auto& tell)
{
    columnsOf<T>().findLost(&record, tell);
}
template <TableRecord T>
void findLostIn(const std::vector<T>& records, const auto& tell)
{
    for (const T& record : records)
        findLostIn(record, tell);
}
template <TableRecord T>
void findLostIn(const std::map<int, T>& records, const auto& tell)
{
    for (const auto& [number, record] : records)
        findLostIn(record, tell);
}

// How columns are kept

template <class F>
constexpr CellKind makeCellKind()
{
    CellKind kind{.read = [](const Json& cell, void* field) { readCell(cell, *static_cast<F*>(field)); }};
    using Tell = AnyColumns::Tell;
    if constexpr (requires(const F& value, const Tell& tell) { findLostIn(value, tell); })
        kind.findLost = [](const void* field, const Tell& tell) { findLostIn(*static_cast<const F*>(field), tell); };
    return kind;
}
template <class F>
inline constexpr CellKind cellKind = makeCellKind<F>();

template <class Record>
template <auto... members>
Columns<Record>& Columns<Record>::fields()
{
    const auto place = []<class F, class Owner>(F Owner::*member) {
        return Place{offsetOf<Record, F>(member), &cellKind<F>};
    };
    const Place places[] = {place(members)...};
    addAll(__PRETTY_FUNCTION__, places);
    return *this;
}

template <class Record>
template <auto member>
Columns<Record>& Columns<Record>::field()
{
    return fields<member>();
}

template <class Record>
template <auto member, class Rule>
Columns<Record>& Columns<Record>::field(Rule rule)
{
    return field(memberName<member>(), member, rule);
}

template <class Record>
template <class Member>
Columns<Record>& Columns<Record>::field(std::string_view name, Member member)
{
    return field(name, member, [](const Json& cell, auto& value) { readCell(cell, value); });
}

template <class Record>
template <class Member, class Rule>
Columns<Record>& Columns<Record>::field(std::string_view name, Member member, Rule rule)
{
    using F = std::remove_reference_t<std::invoke_result_t<Member, Record&>>;
    if constexpr (std::is_member_object_pointer_v<Member>)
        add(name, offsetOf<Record, F>(member),
            [rule](const Json& cell, void* field) { rule(cell, *static_cast<F*>(field)); });
    else
        add(name, 0,
            [member, rule](const Json& cell, void* record) { rule(cell, member(*static_cast<Record*>(record))); });
    if constexpr (requires(const F& value, const Tell& tell) { findLostIn(value, tell); })
        addReference(0, [member](const void* record, const Tell& tell) {
            findLostIn(std::invoke(member, *static_cast<const Record*>(record)), tell);
        });
    return *this;
}

template <class Record>
template <auto member>
Columns<Record>& Columns<Record>::rest()
{
    return row(memberName<member>(), [first = size_t(next_)](const Json& row, Record& record) {
        const auto& cells = row.get_ref<const Json::array_t&>();
        readCell(Json::array_t(cells.begin() + std::min(first, cells.size()), cells.end()), record.*member);
    });
}

template <class Record>
Columns<Record>& Columns<Record>::row(std::string_view name, std::function<void(const Json&, Record&)> rule)
{
    addRowRule(name,
               [rule = std::move(rule)](const Json& row, void* record) { rule(row, *static_cast<Record*>(record)); });
    return *this;
}

template <class Record>
template <auto... members, class Table>
Columns<Record>& Columns<Record>::keys(Table& table)
{
    fields<members...>();
    (leadsTo(table, members), ...);
    return *this;
}

template <class Record>
template <auto... members>
Columns<Record>& Columns<Record>::pictures()
{
    addReference(0, [](const void* record, const Tell& tell) {
        (findLostPicture(static_cast<const Record*>(record)->*members, tell), ...);
    });
    return *this;
}

template <class Record>
template <class Table, class Keys>
Columns<Record>& Columns<Record>::leadsTo(Table& table, Keys keys)
{
    addReference(0, [&table, keys](const void* record, const Tell& tell) {
        const auto look = [&](auto key) {
            if (int64_t(key) > 0 && !table.has(key))
                tell("there is no " + std::to_string(int64_t(key)) + " in " + table.asset());
        };
        const auto& found = std::invoke(keys, *static_cast<const Record*>(record));
        if constexpr (requires { found.begin(); })
            std::for_each(found.begin(), found.end(), look);
        else
            look(found);
    });
    return *this;
}

} // namespace quillhaven
