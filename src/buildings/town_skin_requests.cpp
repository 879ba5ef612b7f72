#include "buildings/town_skin_requests.h"

#include "buildings/building_tables.h"
#include "buildings/town_skin_manager.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "rewards/reward_flights.h"
#include "town/editing/placing_requests.h"
#include "ui/field_hud.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes townSkinModes{
    {"mytownskin", Script::SkinChange, DBCallBack_GetMyTownSkin, {.beginsWith = NoId}},
    {"buytownskin", Script::SkinChange, DBCallBack_BuyTownSkin},
    {"changetownskin", Script::SkinChange, DBCallBack_ChangeTownSkin},
    {"swaptownskin", Script::SkinChange, nullptr, {.isOurs = true}},
};

namespace
{

PendingAnswer AskForTownSkins()
{
    const int64_t host = IsFriendTown() ? StateManager::Instance()->visitfriendData.friendUserId
                                        : UserDataManager::Instance()->UserGuid();
    return DBSend_GetMyTownSkin(host, false, TownSkinNews::WholeTown);
}

} // namespace

const TownNews skinNews{{.mode = "mytownskin", .ask = AskForTownSkins}};

PendingAnswer DBSend_GetMyTownSkin(int64_t user, bool netLock, TownSkinNews news)
{
    return Send("mytownskin", {user}, {.ping = {int(news)}, .netLock = netLock});
}

void DBCallBack_GetMyTownSkin(const Answer& answer)
{
    const auto skins = TownSkinManager::Instance();
    skins->paysForSecond = answer["paysForSecond"].AsInt() != 0;
    const bool isWholeTown = TownSkinNews(answer["pong"][1].AsInt()) == TownSkinNews::WholeTown;
    if (isWholeTown)
        skins->InitTownSkinUserInfo();
    for (const Answer& row : answer["data"])
    {
        const int skin = Number(row[0]);
        skins->userTownSkinHash.insert(skin);
        if (!isWholeTown || row[1].AsInt() != 1)
            continue;
        skins->UpdateCurTownSkinIndex(0, skin);
        UserDataManager::Instance()->AddHappyPoint(townSkinTable.find(skin).hp_point);
    }
}

void DBSend_BuyTownSkin(int skin, int worn, bool isReward)
{
    const auto skins = TownSkinManager::Instance();
    const s_TownSkinData& look = townSkinTable.find(skin);
    const s_RewardItemData price{.reward_kind = e_RewardType(look.costType), .reward_amount = look.costAmount};
    if (!skins->IsHaveTownSkin(skin))
        Send("buytownskin", {skin, worn, int(isReward)}, {.ping = {worn, int(isReward)}});
    else if (isReward && skins->paysForSecond)
        Send("swaptownskin", {skin}).Then([price] { GetItemEffect(GetHudRoot(), price); });
}

void DBCallBack_BuyTownSkin(const Answer& answer)
{
    const auto skins = TownSkinManager::Instance();
    const Answer &data = answer["data"], &pong = answer["pong"];
    const int skin = Number(data[0]);
    const bool isReward = pong[2].AsInt() == 1;
    if (!isReward)
        TakeMoney(PriceKind(data[1].AsInt()), data[2].AsInt());
    skins->userTownSkinHash.insert(skin);
    skins->ChangeTownSkin(Number(pong[1]), skin, true);
}

void DBSend_ChangeTownSkin(int skin, int worn)
{
    Send("changetownskin", {skin, worn});
}

void DBCallBack_ChangeTownSkin(const Answer& answer)
{
    const Answer& data = answer["data"];
    TownSkinManager::Instance()->ChangeTownSkin(Number(data[1]), Number(data[0]), false);
}

} // namespace quillhaven
