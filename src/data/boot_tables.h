// What the start scene downloads before there are any tables: how the game stands today, and which bundles there are.
// A text that is wrong is reported and gives nothing.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/ordered_map.h"
#include "engine/time_values.h"

namespace quillhaven
{

template <class Record>
class Columns;

using TextByLanguage = std::array<std::string, 13>; // languages are counted from 1, as QHLOCALE does

// One market's row of the game-info file.
struct s_ServerCheckData
{
    std::string marketType;
    std::string clientVer, updateType, miniClientVer, updateMent, marketUrl;
    std::string serverType, errMent, linkUrl, assertfolder, buildType;
    std::string updateLinkBtnType, chkType, chkLinkBtnType, chkLinkBtnImage, chkEndTime;
    TextByLanguage updateTitle_, updateMent_, updateBtn_;
    TextByLanguage chkMentTitle_, chkMent_, chkMentBtn_;
    std::string showNetworkCrash;

    static void columns(Columns<s_ServerCheckData>&);
};

// When the maintenance ends, and how to tell how long that is.
struct s_ServerCheckInfo
{
    Instant end_DateTime;
    std::string rest_format, rest_format_m; // with hours and minutes, with minutes alone
};

struct s_AssetBundleData
{
    int AssetBundleIndex = 0, AssetBundleVer = 0;
    std::string AssetBundleName;

    static void columns(Columns<s_AssetBundleData>&);
};

struct s_AssetBundleDataMake : s_AssetBundleData
{
    std::string AssetNames;

    static void columns(Columns<s_AssetBundleDataMake>&);
};

struct AssetBundleList
{
    OrderedMap<std::string, s_AssetBundleData> assetBundleDataTable; // by name
    int assetBundleVer = 0;                                          // the first row's
};

// The row of this client's market; an empty one when the file has none.
std::optional<s_ServerCheckData> GetServerData(const std::string& json);

std::optional<AssetBundleList> GetAssetListData(const std::string& json);
std::optional<std::vector<s_AssetBundleDataMake>> GetAssetListDataMake(const std::string& json);

} // namespace quillhaven
