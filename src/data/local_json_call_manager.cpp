/*
 * Finds the text of a table and has the tables loaded on workers. A change of language or data
 * bundle empties them, LoadTables starts those not yet in place, and AreTablesReady tells when the
 * town can go on and reports a failure.
 */
#include "data/local_json_call_manager.h"

#include "data/joined_tables.h"
#include "data/table_loading.h"
#include "engine/bundles.h"
#include "engine/files.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

void LocalJsonCallManager::on_create()
{
    HVSingleton::on_create();
    language = LocalizationManager::Instance()->GetNowLanguageStem();
}

void LocalJsonCallManager::UseLanguage(std::string code)
{
    // The language changes before the tables are cleared, so that a reload asks TableText for the
    // new one.
    language = std::move(code);
    UseDataBundle(nullptr);
}

void LocalJsonCallManager::UseDataBundle(std::shared_ptr<const Bundle> bundle)
{
    dataBundle = std::move(bundle);
    ClearTables();
}

std::string LocalJsonCallManager::GetJsonAssetbundleName() const
{
    return "jsondata_" + language + std::string(bundleExtension);
}

std::string LocalJsonCallManager::TableText(const std::string& asset) const
{
    // The bundle comes first, then the joined files, then the table in the player's language, then
    // the shared one. When none has the asset, the text is empty.
    if (const std::string* text = dataBundle ? dataBundle->find(asset) : nullptr)
        return *text;
    if (auto joined = readJoinedTable(packageFiles(), asset, language))
        return *std::move(joined);
    const auto tables = packageFiles().path("tables").value_or("");
    const auto translated = Folder(tables / language).read(asset + ".json");
    const auto shared = findInRooms(tables / (asset + ".json"));
    return translated ? *translated : Folder(shared.parent_path()).read(shared.filename().native()).value_or("");
}

void LocalJsonCallManager::LoadTables()
{
    // Failed and missing tables are started again below, and with this reset a new failure is
    // shown once more.
    hasFailed = false;
    for (AnyTable* table : allTables())
        if (table->state() != AnyTable::Loading && table->state() != AnyTable::Loaded)
            table->loadOnWorker();
}

bool LocalJsonCallManager::AreTablesReady()
{
    bool areReady = !hasFailed;
    for (const AnyTable* table : allTables())
    {
        if (table->state() == AnyTable::Failed)
            Fail(*table);
        // A missing table counts as ready, or the town would wait for it for ever.
        areReady &= table->state() == AnyTable::Loaded || table->state() == AnyTable::Missing;
    }
    return areReady;
}

void LocalJsonCallManager::Fail(const AnyTable& table)
{
    // The exchange returns the old value, so several broken tables lead to a single message.
    if (!std::exchange(hasFailed, true))
        ShowTableError(table.asset());
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::LocalJsonCallManager>();
