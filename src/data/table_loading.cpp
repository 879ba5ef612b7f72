#include "data/table_loading.h"

#include "engine/report.h"
#include "net/network_crash_log_manager.h"

namespace quillhaven
{

void ClearTables()
{
    for (AnyTable* table : allTables())
        table->clear();
}

void ShowTableError(const std::string& asset)
{
    report(asset, ": the game can't go on without this table");
    NetworkCrashLogManager::Instance()->SendCrash(NetworkCrashLogManager::CallbackParseErr, "table : " + asset);
}

} // namespace quillhaven
