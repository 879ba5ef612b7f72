/*
 * Turns downloaded JSON texts into records before any table exists. Each public function hands its
 * text to readDownloaded, which reads it by the columns of the record type; a fault there is
 * reported and becomes an empty optional. The rows that were read are then searched for this
 * client's market, indexed by bundle name, or returned as they are.
 */
#include "data/boot_tables.h"
#include "data/table_reading.h"

#include "data/table.h"
#include "engine/report.h"
#include "net/app_client_manager.h"

namespace quillhaven
{

namespace
{

// "updateTitle_Kor" and its eleven sisters
void addTexts(Columns<s_ServerCheckData>& c, const std::string& name, TextByLanguage s_ServerCheckData::*texts)
{
    // The suffixes stand in the order of the language numbers. The count goes up before it is
    // used, so "Kor" fills field 1, "ChiT" fills field 12, and field 0 stays empty. A text that
    // the row lacks leaves its field as it was.
    c.row(name, [=](const Json& row, s_ServerCheckData& check) {
        int language = 0;
        for (const char* suffix :
             {"Kor", "Eng", "Jap", "Ger", "Fre", "Ita", "Por", "Rus", "Spa", "Tha", "ChiS", "ChiT"})
        {
            const auto text = row.find(name + suffix);
            std::string& field = (check.*texts)[++language];
            if (text != row.end())
                readCell(*text, field);
        }
    });
}

// The rows of a text that nobody could have checked before.
template <class Row>
std::optional<std::vector<Row>> readDownloaded(const std::string& source, const std::string& json)
try
{
    return readRecords<Row>(json, {});
}
catch (const std::exception& fault)
{
    report(source, ": ", fault.what());
    return {};
}

constexpr const char* bundleList = "AssetListData.json";

} // namespace

void s_ServerCheckData::columns(Columns<s_ServerCheckData>& c)
{
    using R = s_ServerCheckData;
    // A row without its market ends the reading, and the whole text gives nothing. A column keeps
    // the flags of the moment it is added, so needsNames must come before this field and mayEnd
    // after it.
    c.needsNames().field<&R::marketType>();
    c.mayEnd();
    c.fields<&R::clientVer, &R::updateType, &R::miniClientVer, &R::updateMent, &R::marketUrl, &R::serverType,
             &R::errMent, &R::linkUrl, &R::assertfolder, &R::buildType, &R::updateLinkBtnType, &R::chkType,
             &R::chkLinkBtnType, &R::chkLinkBtnImage, &R::chkEndTime>();
    addTexts(c, "updateTitle_", &R::updateTitle_);
    addTexts(c, "updateMent_", &R::updateMent_);
    addTexts(c, "updateBtn_", &R::updateBtn_);
    addTexts(c, "chkMentTitle_", &R::chkMentTitle_);
    addTexts(c, "chkMent_", &R::chkMent_);
    addTexts(c, "chkMentBtn_", &R::chkMentBtn_);
    c.field<&R::showNetworkCrash>();
}

void s_AssetBundleData::columns(Columns<s_AssetBundleData>& c)
{
    c.fields<&s_AssetBundleData::AssetBundleIndex, &s_AssetBundleData::AssetBundleVer,
             &s_AssetBundleData::AssetBundleName>();
}

void s_AssetBundleDataMake::columns(Columns<s_AssetBundleDataMake>& c)
{
    using R = s_AssetBundleDataMake;
    // Columns are not inherited, so those of the base are named again.
    c.fields<&R::AssetBundleIndex, &R::AssetBundleVer, &R::AssetBundleName, &R::AssetNames>();
}

std::optional<s_ServerCheckData> GetServerData(const std::string& json)
{
    auto rows = readDownloaded<s_ServerCheckData>("game info", json);
    if (!rows)
        return {};
    const std::string& market = AppClientManager::Instance()->marketPlatform;
    const auto found = std::ranges::find(*rows, market, &s_ServerCheckData::marketType);
    // An unknown market gives a record of empty texts, which a caller can tell from the empty
    // optional of an unreadable file.
    return found == rows->end() ? s_ServerCheckData() : std::move(*found);
}

std::optional<AssetBundleList> GetAssetListData(const std::string& json)
{
    auto rows = readDownloaded<s_AssetBundleData>(bundleList, json);
    if (!rows)
        return {};
    AssetBundleList list;
    // Without rows the version stays 0.
    if (!rows->empty())
        list.assetBundleVer = rows->front().AssetBundleVer;
    for (s_AssetBundleData& row : *rows)
    {
        // One repeated name discards the entire list, not just the second row.
        if (list.assetBundleDataTable.contains(row.AssetBundleName))
        {
            report(bundleList, ": \"", row.AssetBundleName, "\" is there twice");
            return {};
        }
        list.assetBundleDataTable[row.AssetBundleName] = row;
    }
    return list;
}

std::optional<std::vector<s_AssetBundleDataMake>> GetAssetListDataMake(const std::string& json)
{
    return readDownloaded<s_AssetBundleDataMake>(bundleList, json);
}

} // namespace quillhaven
