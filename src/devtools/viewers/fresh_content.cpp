/*
 * Drops the loaded looks and reads layouts and pictures again from the package, then brings the
 * given tables up to date from the server. The server's asset list comes first, since it tells
 * which version of the tables' bundle to load. If that list can't be had or doesn't name the
 * bundle, the sequence ends early and the tables keep their rows.
 */
#include "devtools/viewers/fresh_content.h"

#include "core/game_res_manager.h"
#include "data/boot_tables.h"
#include "data/local_json_call_manager.h"
#include "engine/bundles.h"
#include "engine/http.h"
#include "engine/jobs.h"
#include "engine/pictures.h"
#include "net/app_client_manager.h"
#include "town/people/figures.h"
#include "town/units/unit_templates.h"

namespace quillhaven
{

namespace
{

void ForgetLooks()
{
    forgetFigures();
    forgetUnitLooks();
    GameResManager::Instance()->ClearShareObjectDic();
    const auto layouts = *packageFiles().path("layouts");
    setLayoutFolder(layouts);
    pictures() = Pictures(&jobs());
    // Pictures are read from the folder that holds "layouts", not from "layouts" itself.
    pictures().load(layouts.parent_path());
}

} // namespace

// Takes the tables by value because the sequence still needs them after its waits, when a caller's
// vector may be gone.
Sequence ReadAnew(std::vector<AnyTable*> tables)
{
    ForgetLooks();
    const auto servers = AppClientManager::Instance();
    const std::string address = servers->GetCdnUrl() + "BundleList/AssetListData.json";
    const auto request = http().get(AppClientManager::URLAntiCacheRandomizer(address));
    co_await finished(request);
    const auto list = request->error().empty() ? GetAssetListData(request->body()) : std::nullopt;
    const std::string name = LocalJsonCallManager::Instance()->GetJsonAssetbundleName();
    if (!list || !list->assetBundleDataTable.contains(name))
        co_return;
    const int version = list->assetBundleDataTable.find(name)->AssetBundleVer;
    const auto bundle = bundles().load(servers->GetBundleUrl() + name, version);
    co_await finished(bundle);
    // A table whose asset isn't in the bundle stays as it was.
    for (AnyTable* table : tables)
        if (const std::string* text = bundle->find(table->asset()))
            table->loadText(*text);
}

} // namespace quillhaven
