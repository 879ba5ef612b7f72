// The game's tables. A row's type names its columns once (see columns.h), a table says where its rows come from and by
// what they are found:
//
//     // heroes/summon_table.h
//     struct s_SummonData
//     {
//         int index = 0;
//         std::string summon_name, icon, desc;
//
//         static void columns(Columns<s_SummonData>&);
//     };
//     extern Table<s_SummonData> SummonAllData;
//
//     // heroes/summon_table.cpp, which includes data/table_reading.h
//     void s_SummonData::columns(Columns<s_SummonData>& c)
//     {
//         using R = s_SummonData;
//         c.fields<&R::index, &R::summon_name, &R::icon>();
//         c.mayEnd().at(6).field<&R::desc>();
//     }
//     Table<s_SummonData> SummonAllData({"summon", &s_SummonData::index, Repeated::Malformed});
//
//     // anywhere, without a thought of loading
//     ShowSummon(SummonAllData.find(index).icon);
//     for (const s_SummonData& summon : SummonAllData)
//
// The game loads every table that is declared. Add a sample of its rows as content/tables/heroes/summon.json.
// The local server puts texts of "LanguageData" in the place of their numbers: "@20001".
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/game.h"
#include "data/json_rows.h"
#include "engine/time_values.h"
#include "engine/vectors.h"

namespace engine
{
class Job;
}

namespace quillhaven
{

class AnyColumns;
template <class Record>
class Columns;

// The rows of one text asset. They are read on a worker or on the caller's thread and take their place all at once, on
// the main thread: a look-up sees the old rows or the new ones. If there are none yet, it loads the table first.
class AnyTable
{
public:
    enum State
    {
        Empty, // the next look-up loads it
        Loading,
        Loaded,
        // Both were reported. The rows are those it had before, and it isn't tried again until it is cleared.
        Missing, // the player's language has no such table
        Failed,
    };

    explicit AnyTable(std::string asset);
    AnyTable(const AnyTable&) = delete;
    virtual ~AnyTable();

    const std::string& asset() const { return asset_; }
    void useAsset(std::string name); // for tables of which each map or stage has its own
    State state() const { return state_; }
    bool hasRows() const { return hasRows_; } // without loading it
    bool isWhole() const { return isWhole_; } // with all rows of its asset
    int edition() const { return edition_; }  // another one whenever the rows change

    bool load();                               // now; false when there is nothing good to load
    bool loadText(const std::string& text);    // the same, with this text in place of the asset's
    std::shared_ptr<const Job> loadOnWorker(); // done once the rows are in place or the table has failed
    void clear();
    // Reads this text now, for all who load it in this process: many games begin in the tests. "": reads none ahead.
    void readAhead(const std::string& text);

    virtual size_t size() = 0;

    // Tells each key in its rows that should lead to a row of another table, and does not.
    using Tell = std::function<void(std::string)>;
    virtual void findLost(const Tell&) = 0;

protected:
    // Reads on any thread and changes nothing: what it returns puts the rows in their place, as often as it is called.
    using PutInPlace = std::function<void()>;
    virtual PutInPlace read(const std::string& text) = 0;
    virtual void drop() = 0;

    void loadAtFirstUse();
    void tellLost(const AnyColumns&, const void* row, size_t number, const Tell&) const;

private:
    struct Outcome
    {
        State state = Empty;
        PutInPlace putInPlace = {};
    };
    Outcome readAsset(const std::string& text, const std::string& asset);
    Outcome tryToRead(const std::string& text, const std::string& asset);
    void finish(const Outcome&);

    std::string asset_;
    State state_ = Empty;
    bool hasRows_ = false, isWhole_ = false;
    int edition_ = 0;
    int request_ = 0; // the latest: an earlier one that ends after it is of no use any more
    std::string aheadText_;
    Outcome ahead_; // of that text
};

const std::vector<AnyTable*>& allTables(); // each lists itself by being declared

// What becomes of a row whose key an earlier one has.
enum class Repeated
{
    Kept,      // all stay: `find` answers with the first, `findAll` with all
    Malformed, // the table fails
    FirstWins,
    LastWins, // takes the place of the first
};

template <class Row, class Key = int>
struct TableForm
{
    std::string asset;
    Key Row::*key = nullptr; // without one, rows are only walked
    Repeated repeated = Repeated::Kept;

    // {"levelup"}: the rows are that member of the text. {"0", true}: its first item is the only row.
    RowPlace place = {};

    // On the worker: sorts, drops, derives; may also make the keys.
    void (*refine)(std::vector<Row>&) = nullptr;
    // On the main thread, once the rows are in place: for what depends on the running game. Keys stay as they are.
    void (*onLoaded)(std::vector<Row>&) = nullptr;
};

// Which rows have a key. It knows nothing of the rows themselves: table.cpp has it for each type of key.
template <class Key>
class RowsByKey
{
public:
    void reserve(size_t rows);
    // Tells where the next row belongs: behind the others, in the place of an earlier one, or nowhere.
    std::optional<size_t> add(const Key&, Repeated);

    std::optional<size_t> first(const Key&) const;
    size_t next(size_t row) const { return next_[row]; } // with the same key; 0: none

private:
    struct Rows
    {
        size_t first, last;
    };
    std::unordered_map<Key, Rows> rows_;
    std::vector<size_t> next_;
};

// Those of an enumeration are kept as numbers.
template <class Key>
decltype(auto) asKept(const Key& key)
{
    if constexpr (std::is_enum_v<Key>)
        return int(key);
    else
        return (key);
}
template <class Key>
using KeptKey = std::decay_t<decltype(asKept(std::declval<Key>()))>;

// References to rows hold until the table is loaded or cleared again: whoever keeps something keeps the key.
template <class Row, class Key = int>
class Table : public AnyTable
{
public:
    explicit Table(TableForm<Row, Key> form) : AnyTable(form.asset), form_(std::move(form)) {}

    const Row& find(const Key& key);   // a row of zeros and empty texts when there is none
    const Row* search(const Key& key); // null when there is none
    // For levels, steps and grades, which go on where a table ends: the last row that isn't above.
    const Row& upTo(const Key& key);
    std::vector<const Row*> findAll(const Key& key);
    Row* change(const Key& key) { return const_cast<Row*>(search(key)); } // for what the server tells of a row later
    bool has(const Key& key) { return search(key); }

    static const Row& none(); // for look-ups of other kinds that find nothing

    const std::vector<Row>& rows();
    const Row& first() { return rows().empty() ? none() : content_.rows.front(); }
    size_t size() override { return rows().size(); }
    auto begin() { return rows().begin(); }
    auto end() { return rows().end(); }

    void findLost(const Tell&) override;

private:
    struct Content
    {
        std::vector<Row> rows;
        RowsByKey<KeptKey<Key>> byKey;
    };

    PutInPlace read(const std::string& text) override;
    void arrange(Content&) const; // by their keys
    void drop() override { content_ = {}; }

    const TableForm<Row, Key> form_;
    Content content_;
};

// Some rows of a table, in its order:
//
//     TablePart<s_Material> craftingMaterialAllData(materialAllData, [](const auto& m) { return m.category == 5; });
//     craftingMaterialAllData.find(index)
template <class Row, class Key = int>
class TablePart
{
public:
    TablePart(Table<Row, Key>& table, bool (*belongs)(const Row&)) : table_(table), belongs_(belongs) {}

    const Row& find(const Key& key); // as that of the table
    const std::vector<const Row*>& rows();
    size_t size() { return rows().size(); }
    auto begin() { return rows().begin(); }
    auto end() { return rows().end(); }

private:
    Table<Row, Key>& table_;
    bool (*const belongs_)(const Row&);
    std::vector<const Row*> rows_;
    int edition_ = -1;
};

// Something else that the rows of a table make, made again whenever they change:
//
//     MadeFromTable<std::map<int, int>, s_Material> countByCategory(materialAllData, countThem);
//     countByCategory->at(5)
template <class Made, class Row, class Key = int>
class MadeFromTable
{
public:
    MadeFromTable(Table<Row, Key>& table, Made (*make)(const std::vector<Row>&)) : table_(table), make_(make) {}

    const Made& operator*()
    {
        const auto& rows = table_.rows();
        if (std::exchange(edition_, table_.edition()) != table_.edition())
            made_ = make_(rows);
        return made_;
    }
    const Made* operator->() { return &**this; }

private:
    Table<Row, Key>& table_;
    Made (*const make_)(const std::vector<Row>&);
    Made made_;
    int edition_ = -1;
};

template <class Row, class Key>
const Row& Table<Row, Key>::none()
{
    static const Row row{};
    return row;
}

template <class Row, class Key>
const std::vector<Row>& Table<Row, Key>::rows()
{
    loadAtFirstUse();
    return content_.rows;
}

template <class Row, class Key>
const Row* Table<Row, Key>::search(const Key& key)
{
    loadAtFirstUse();
    const auto row = content_.byKey.first(asKept(key));
    return row ? &content_.rows[*row] : nullptr;
}

template <class Row, class Key>
const Row& Table<Row, Key>::find(const Key& key)
{
    const Row* row = search(key);
    return row ? *row : none();
}

template <class Row, class Key>
const Row& Table<Row, Key>::upTo(const Key& key)
{
    const Row* last = nullptr;
    for (const Row& row : rows())
        if (row.*form_.key <= key && (!last || last->*form_.key < row.*form_.key))
            last = &row;
    return last ? *last : none();
}

template <class Row, class Key>
std::vector<const Row*> Table<Row, Key>::findAll(const Key& key)
{
    std::vector<const Row*> found;
    if (const Row* first = search(key))
        for (size_t at = first - content_.rows.data(); found.empty() || at > 0; at = content_.byKey.next(at))
            found.push_back(&content_.rows[at]);
    return found;
}

template <class Row, class Key>
const Row& TablePart<Row, Key>::find(const Key& key)
{
    for (const Row* row : table_.findAll(key))
        if (belongs_(*row))
            return *row;
    return table_.none();
}

template <class Row, class Key>
const std::vector<const Row*>& TablePart<Row, Key>::rows()
{
    const auto& all = table_.rows();
    if (std::exchange(edition_, table_.edition()) != table_.edition())
    {
        rows_.clear();
        for (const Row& row : all)
            if (belongs_(row))
                rows_.push_back(&row);
    }
    return rows_;
}

} // namespace quillhaven
