#include "heroes/inn_requests.h"

#include "data/game_data_manager.h"
#include "events/hv_event_objects_manager.h"
#include "heroes/hv_gacha_manager.h"
#include "net/db_send_manager.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int64_t UserGuid()
{
    return UserDataManager::Instance()->UserGuid();
}

} // namespace

const std::vector<ServerMode> innModes = {
    {"inninfo"}, {"buygacha"}, {"buygachaevent"}, {"herobuylist"}, {"herobuyone"}, {"guildupdate"},
};

void DBSend_GetGachaData(e_ServerPHPType script, const std::vector<int>& jobs, bool noPanel)
{
    Send(script, "inninfo", {UserGuid(), jobs}, {.ping = {int(noPanel)}});
}

void DBSend_BuyGacha(e_ServerPHPType script, e_GachaPrice price, int count, bool isFree)
{
    Send(script, "buygacha", {UserGuid(), price, count, int(isFree), int(TutorialManager::Instance()->TutorialState())},
         {.ping = {price, int(isFree)}});
}

void DBSend_EventGacha(int eventGacha, int count, int remainingCount)
{
    constexpr int unused = 0;
    Send(e_ServerPHPType::Inn, "buygachaevent", {UserGuid(), eventGacha, count, unused},
         {.ping = {eventGacha, std::max(remainingCount, 0)}});
}

bool DBSend_ResetInnHeroBuyList(e_ServerPHPType script, e_InnReset reset, bool fromEventObject)
{
    constexpr int innGarden = 49, done = 2;
    const auto places = HVEventObjectsManager::Instance();
    if (UserDataManager::Instance()->UserLevel() < GameDataManager::dgShotcoutBtnLevel)
        return false;
    if (!fromEventObject && places->MapEventObjDataByEventObjID(innGarden).event_play != done)
        return false;
    Send(script, "herobuylist", {UserGuid(), reset});
    return true;
}

void DBSend_BuyInnHero(e_ServerPHPType script, int slot)
{
    Send(script, "herobuyone", {UserGuid(), slot});
}

void DBSend_GetGuildUpdate(e_ServerPHPType script, int cash)
{
    const s_InnCharData& offer = UserDataManager::Instance()->userInnCharData;
    Send(script, "guildupdate", {UserGuid(), cash, toText(offer.rest_DateTime), offer.hero_index});
}

} // namespace quillhaven
