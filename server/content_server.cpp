#include "server/content_server.h"

#include "engine/bundles.h"
#include "engine/cipher.h"
#include "engine/json.h"

namespace quillhaven
{

namespace
{

void addTables(Assets& assets, const std::filesystem::path& folder)
{
    const Folder files(folder);
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (entry.path().extension() == ".json")
            assets[entry.path().stem()] = files.read(entry.path().filename().native()).value_or("");
}

int versionOf(std::string_view bytes)
{
    const auto hash = sha256(bytes);
    return (hash[0] & 127) << 24 | hash[1] << 16 | hash[2] << 8 | hash[3];
}

} // namespace

ContentServer::ContentServer(const std::filesystem::path& contentFolder)
    : tables_(contentFolder / "tables"), files_(contentFolder / "download")
{
    bundleTables();
}

std::optional<std::string> ContentServer::file(const std::string& name)
{
    if (name == "BundleList/AssetListData.json")
    {
        bundleTables(); // a table may have changed since the last game began
        return bundleList();
    }
    for (const auto& [bundle, bytes] : bundles_)
        if (name == "Bundle/" + bundle)
            return bytes;
    return files_.read(name);
}

// A language's own texts take the place of those that all share.
void ContentServer::bundleTables()
{
    for (const char* language : {"eng", "kor"})
    {
        Assets assets;
        addTables(assets, tables_);
        addTables(assets, tables_ / language);
        bundles_["jsondata_" + std::string(language) + std::string(bundleExtension)] = writeBundle(assets);
    }
}

std::string ContentServer::bundleList() const
{
    OrderedJson list = OrderedJson::array();
    for (const auto& [name, bytes] : bundles_)
        list.push_back(
            {{"AssetBundleIndex", list.size() + 1}, {"AssetBundleVer", versionOf(bytes)}, {"AssetBundleName", name}});
    return writeJson(list);
}

} // namespace quillhaven
