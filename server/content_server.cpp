/*
 * Serves the game's downloads. A request for the asset list bundles the tables anew if their files
 * have changed, and later requests for bundles are answered from that same snapshot, so that the
 * bytes fit the listed versions. Each language's bundle is put together from the shared tables,
 * its own and the joined ones, and then has its texts filled in.
 */
#include "server/content_server.h"

#include <algorithm>
#include <array>
#include <mutex>

#include "data/joined_tables.h"
#include "engine/bundles.h"
#include "engine/cipher.h"
#include "engine/json.h"
#include "engine/report.h"
#include "server/bundle_cache.h"

namespace quillhaven
{

namespace
{

constexpr std::array languages{"eng", "kor"};

// The folder of tables with its rooms, but without what is only the server's or a language's.
std::vector<std::filesystem::path> sharedTables(const std::filesystem::path& tables)
{
    std::vector<std::filesystem::path> folders{tables};
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(tables, none))
        if (entry.is_directory() && entry.path().filename() != "server" &&
            std::ranges::find(languages, entry.path().filename()) == languages.end())
            folders.push_back(entry.path());
    return folders;
}

// Assets go by file name without the folder or ".json", so a table replaces one of the same name
// from a folder that was added earlier.
void addTables(Assets& assets, const std::filesystem::path& folder)
{
    const Folder files(folder);
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (entry.path().extension() == ".json")
            assets[entry.path().stem()] = files.read(entry.path().filename().native()).value_or("");
}

void addJoinedTables(Assets& assets, const Folder& content, const std::string& language)
{
    for (const std::string_view name : joinedTables)
        if (auto table = readJoinedTable(content, name, language))
            assets[std::string(name)] = std::move(*table);
}

// One table serves all languages: "@20001" in it stands for that text of the language.
std::string withTexts(const std::string& name, std::string_view table,
                      const std::map<std::string, std::string, std::less<>>& texts)
{
    // With "Hello" as text 20001, the cell "@20001" becomes "Hello": the mark goes with both its
    // quotes, because the text was dumped as JSON and brings its own. Inserted text is not
    // searched for marks again.
    std::string result;
    for (size_t mark; (mark = table.find("\"@")) != table.npos;)
    {
        const size_t number = mark + 2, end = table.find('"', number);
        if (end == table.npos)
            break; // somebody is still writing
        const auto text = texts.find(table.substr(number, end - number));
        const bool known = text != texts.end();
        if (!known)
            report(name, ": there is no text ", table.substr(number, end - number));
        // An unknown number stays in the table as it was. Copying just past its "@ lets the search
        // go on behind it; otherwise the same mark would be found forever.
        result.append(table.substr(0, known ? mark : number)).append(known ? text->second : "");
        table.remove_prefix(known ? end + 1 : number);
    }
    return result.append(table);
}

void translate(Assets& assets)
{
    const auto table = assets.find("LanguageData");
    std::map<std::string, std::string, std::less<>> texts;
    // Without a readable LanguageData there are no texts, and each mark is reported and left
    // standing.
    if (const auto rows = table != assets.end() ? parseJson(table->second, table->first) : std::nullopt)
        for (const Json& row : *rows)
            texts[row[0].dump()] = row[1].dump();
    for (auto& [name, asset] : assets)
        asset = withTexts(name, asset, texts);
}

// A language's own texts take the place of those that all share.
std::string bundleOf(const std::filesystem::path& content, const std::string& language)
{
    Assets assets;
    for (const auto& folder : sharedTables(content / "tables"))
        addTables(assets, folder);
    addTables(assets, content / "tables" / language);
    addJoinedTables(assets, Folder(content), language);
    // Last, so that marks in the joined tables are replaced as well.
    translate(assets);
    return writeBundle(assets);
}

int versionOf(std::string_view bytes)
{
    const auto hash = sha256(bytes);
    // The mask clears the sign bit, so a version is never negative: a hash that begins ff 00 00 01
    // gives 7f000001.
    return (hash[0] & 127) << 24 | hash[1] << 16 | hash[2] << 8 | hash[3];
}

} // namespace

ContentServer::ContentServer(const std::filesystem::path& contentFolder)
    : content_(contentFolder), files_(contentFolder / "download")
{}

std::optional<std::string> ContentServer::file(const std::string& name)
{
    const bool isList = name == "BundleList/AssetListData.json";
    // The first request bundles whatever its name is, since bundled_ is null until then and is
    // read below.
    if (isList || !bundled_)
        bundleTables(); // a table may have changed since the last game began
    if (isList)
        return bundled_->list;
    for (const auto& [bundle, bytes] : bundled_->bundles)
        if (name == "Bundle/" + bundle)
            return bytes;
    return files_.read(name);
}

void ContentServer::bundleTables()
{
    const std::filesystem::path tables = content_ / "tables";
    std::vector<std::filesystem::path> folders = sharedTables(tables);
    folders.insert(folders.end(), {content_ / "texts", content_ / "sounds"});
    // sharedTables leaves these folders out, but their tables are bundled too, so a change in them
    // must change the state.
    for (const std::string language : languages)
        folders.push_back(tables / language);
    // Taken before the tables are read for a bundle: if one changes meanwhile, the next list finds
    // another state and bundles again.
    const std::string state = stateOf(folders);

    // For all servers of this process: many begin in the tests.
    static std::mutex turn;
    static std::shared_ptr<const Bundled> latest;
    std::lock_guard lock(turn);
    if (!latest || latest->state != state)
        latest = std::make_shared<Bundled>(bundleAll(state));
    // Each server holds its own share, so a newer latest doesn't take away the bundles that
    // another one is still handing out.
    bundled_ = latest;
}

ContentServer::Bundled ContentServer::bundleAll(const std::string& state) const
{
    Bundled all{.state = state};
    OrderedJson list = OrderedJson::array();
    for (const std::string language : languages)
    {
        const std::string name = "jsondata_" + language + std::string(bundleExtension);
        // Absolute, because the cache tells bundles apart by this name, and a relative one could
        // mean different folders.
        const std::string place = std::filesystem::absolute(content_ / name);
        const std::string bytes = cachedBundle(place, state, [&] { return bundleOf(content_, language); });
        // The size is read before the entry is added, so indices begin at 1.
        list.push_back(
            {{"AssetBundleIndex", list.size() + 1}, {"AssetBundleVer", versionOf(bytes)}, {"AssetBundleName", name}});
        all.bundles[name] = bytes;
    }
    all.list = writeJson(list);
    return all;
}

} // namespace quillhaven
