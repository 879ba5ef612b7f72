/*
 * Loads tables and keeps track of their state, while the typed rows stay with the subclass. A text
 * goes from LocalJsonCallManager through tryToRead, on this thread or a worker, into an Outcome
 * that changes no rows yet; finish then puts it in place, or leaves the old rows after a failure.
 * Each load and clear raises request_, which makes the results of earlier worker jobs void.
 * RowsByKey is the index by which rows are found.
 */
#include "data/table_reading.h"

#include "data/local_json_call_manager.h"
#include "engine/jobs.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

// Tables are declared in many sources: whichever is made first makes the list.
std::vector<AnyTable*>& listOfTables()
{
    // Made inside the first table's constructor and so destroyed after the static tables, whose
    // destructors still take themselves off it.
    static std::vector<AnyTable*> tables;
    return tables;
}

// A name that only the asset's rows or only the columns have is misspelt. What others put into a table may have fewer.
auto readOwnRows(const std::string& asset, const auto& read)
{
    decltype(read()) outcome{};
    std::vector<std::string> misspelt;
    compareNames([&] { outcome = read(); }, [&](std::string fault) { misspelt.push_back(std::move(fault)); });
    if (outcome.putInPlace) // else not all was read
        for (const std::string& fault : misspelt)
            report(asset, ": ", fault);
    return outcome;
}

} // namespace

const std::vector<AnyTable*>& allTables()
{
    return listOfTables();
}

AnyTable::AnyTable(std::string asset) : asset_(std::move(asset))
{
    listOfTables().push_back(this);
}

AnyTable::~AnyTable()
{
    std::erase(listOfTables(), this);
}

void AnyTable::useAsset(std::string name)
{
    if (name == asset_)
        return;
    asset_ = std::move(name);
    clear();
}

bool AnyTable::load()
{
    ++request_;
    finish(readAsset(LocalJsonCallManager::Instance()->TableText(asset_), asset_));
    return state_ == Loaded;
}

bool AnyTable::loadText(const std::string& text)
{
    ++request_;
    finish(tryToRead(text, asset_));
    // Has to come after finish, which sets it to true.
    isWhole_ = false;
    return state_ == Loaded;
}

std::shared_ptr<const Job> AnyTable::loadOnWorker()
{
    const auto work = [this, asset = asset_, text = LocalJsonCallManager::Instance()->TableText(asset_)] {
        return readAsset(text, asset);
    };
    // Keeps the number it began with: if that was 3 and load() has since made request_ 4, the
    // result is dropped.
    const auto completion = [this, request = ++request_](const Outcome& outcome) {
        if (request == request_)
            finish(outcome);
    };
    state_ = Loading;
    return jobs().run(asset_, work, completion);
}

void AnyTable::clear()
{
    ++request_;
    ++edition_;
    state_ = Empty;
    hasRows_ = isWhole_ = false;
    drop();
}

void AnyTable::readAhead(const std::string& text)
{
    ahead_ = text.empty() ? Outcome() : readAsset(text, asset_);
    aheadText_ = text;
}

void AnyTable::loadAtFirstUse()
{
    // Old rows go on serving while new ones load. Missing and Failed do not load here, or each
    // look-up would try and report again.
    if (state_ == Empty || (state_ == Loading && !hasRows_))
        load();
}

AnyTable::Outcome AnyTable::readAsset(const std::string& text, const std::string& asset)
{
    // An empty text must not match an aheadText_ that is empty too: it has to reach tryToRead and
    // be reported as missing.
    if (!text.empty() && text == aheadText_)
        return ahead_;
    return readOwnRows(asset, [&] { return tryToRead(text, asset); });
}

AnyTable::Outcome AnyTable::tryToRead(const std::string& text, const std::string& asset)
try
{
    if (!text.empty())
        return {Loaded, read(text)};
    report(asset, ": there is no such table");
    return {Missing};
}
catch (const std::exception& fault)
{
    report(asset, ": ", fault.what());
    return {Failed};
}

void AnyTable::finish(const Outcome& outcome)
{
    state_ = outcome.state;
    if (state_ == Loaded)
    {
        hasRows_ = isWhole_ = true;
        ++edition_;
        // Comes after the state is set, because onLoaded may look up rows of this very table: with
        // the state still Empty, that would load it again.
        outcome.putInPlace();
    }
    LocalJsonCallManager::jsonLoadState = false;
    if (const auto told = LocalJsonCallManager::ChkLoadTime)
        told();
}

void AnyTable::tellLost(const AnyColumns& columns, const void* row, size_t number, const Tell& tell) const
{
    columns.findLost(row,
                     [&](const std::string& lost) { tell(asset() + ": row " + std::to_string(number) + ": " + lost); });
}

template <class Key>
void RowsByKey<Key>::reserve(size_t rows)
{
    rows_.reserve(rows);
    next_.reserve(rows);
}

template <class Key>
std::optional<size_t> RowsByKey<Key>::add(const Key& key, Repeated repeated)
{
    const size_t row = next_.size();
    const auto [same, isNew] = rows_.try_emplace(key, Rows{row, row});
    if (!isNew && repeated == Repeated::Malformed)
        failRepeatedKey(row + 1, Json(key));
    // A dropped row gets no number: next_ stays as long as it was, so the following row takes this
    // place.
    if (!isNew && repeated == Repeated::FirstWins)
        return {};
    if (!isNew && repeated == Repeated::LastWins)
        return same->second.first;
    // Kept rows of one key are chained: keys 7, 5, 7 give next_ 2, 0, 0. Zero can mean none, since
    // row 0 never follows another.
    if (!isNew)
        next_[std::exchange(same->second.last, row)] = row;
    next_.push_back(0);
    return row;
}

template <class Key>
std::optional<size_t> RowsByKey<Key>::first(const Key& key) const
{
    const auto found = rows_.find(key);
    return found == rows_.end() ? std::nullopt : std::optional(found->second.first);
}

// Enumerations come as int. Another type of key needs its own line here, or its table does not
// link.
template class RowsByKey<int>;
template class RowsByKey<int64_t>;
template class RowsByKey<std::string>;

void readRecords(std::string_view text, const RowPlace& place, const CellKind& kind, void* rows, void* (*add)(void*))
{
    size_t number = 0;
    readRows(text, place, [&](const Json& row) { readAt({"row", ++number}, [&] { kind.read(row, add(rows)); }); });
}

void failRepeatedKey(size_t row, const Json& key)
{
    TableFault fault("an earlier row has the key " + key.dump());
    fault.addPlace({"row", row});
    throw fault;
}

} // namespace quillhaven
