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
    c.needsNames().field("marketType", &R::marketType).mayEnd();
    c.field("clientVer", &R::clientVer);
    c.field("updateType", &R::updateType);
    c.field("miniClientVer", &R::miniClientVer);
    c.field("updateMent", &R::updateMent);
    c.field("marketUrl", &R::marketUrl);
    c.field("serverType", &R::serverType);
    c.field("errMent", &R::errMent);
    c.field("linkUrl", &R::linkUrl);
    c.field("assertfolder", &R::assertfolder);
    c.field("buildType", &R::buildType);
    c.field("updateLinkBtnType", &R::updateLinkBtnType);
    c.field("chkType", &R::chkType);
    c.field("chkLinkBtnType", &R::chkLinkBtnType);
    c.field("chkLinkBtnImage", &R::chkLinkBtnImage);
    c.field("chkEndTime", &R::chkEndTime);
    addTexts(c, "updateTitle_", &R::updateTitle_);
    addTexts(c, "updateMent_", &R::updateMent_);
    addTexts(c, "updateBtn_", &R::updateBtn_);
    addTexts(c, "chkMentTitle_", &R::chkMentTitle_);
    addTexts(c, "chkMent_", &R::chkMent_);
    addTexts(c, "chkMentBtn_", &R::chkMentBtn_);
    c.field("showNetworkCrash", &R::showNetworkCrash);
}

void s_AssetBundleData::columns(Columns<s_AssetBundleData>& c)
{
    c.field("AssetBundleIndex", &s_AssetBundleData::AssetBundleIndex);
    c.field("AssetBundleVer", &s_AssetBundleData::AssetBundleVer);
    c.field("AssetBundleName", &s_AssetBundleData::AssetBundleName);
}

void s_AssetBundleDataMake::columns(Columns<s_AssetBundleDataMake>& c)
{
    c.field("AssetBundleIndex", &s_AssetBundleDataMake::AssetBundleIndex);
    c.field("AssetBundleVer", &s_AssetBundleDataMake::AssetBundleVer);
    c.field("AssetBundleName", &s_AssetBundleDataMake::AssetBundleName);
    c.field("AssetNames", &s_AssetBundleDataMake::AssetNames);
}

std::optional<s_ServerCheckData> GetServerData(const std::string& json)
{
    auto rows = readDownloaded<s_ServerCheckData>("game info", json);
    if (!rows)
        return {};
    const std::string& market = AppClientManager::Instance()->marketPlatform;
    const auto found = std::ranges::find(*rows, market, &s_ServerCheckData::marketType);
    return found == rows->end() ? s_ServerCheckData() : std::move(*found);
}

std::optional<AssetBundleList> GetAssetListData(const std::string& json)
{
    auto rows = readDownloaded<s_AssetBundleData>(bundleList, json);
    if (!rows)
        return {};
    AssetBundleList list;
    if (!rows->empty())
        list.assetBundleVer = rows->front().AssetBundleVer;
    for (s_AssetBundleData& row : *rows)
    {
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
