#include "heroes/hv_gacha_manager.h"

#include "events/event_gacha.h"

namespace quillhaven
{

void HVGachaManager::Init()
{
    isFirstSet = false;
}

void HVGachaManager::SetUserGachaData(const s_UserGachaData& data)
{
    userGachaData = data;
    FreeGachaCheck();
}

void HVGachaManager::CountFreeGold()
{
    ++userGachaData.goldFreeUseCount;
}

void HVGachaManager::CountFreeCash()
{
    ++userGachaData.cashFreeUseCount;
}

bool HVGachaManager::FreeGoldGacha() const
{
    return false;
}

bool HVGachaManager::FreeCashGacha() const
{
    return false;
}

void HVGachaManager::FreeGachaCheck()
{}

void HVGachaManager::SetIsResetList(bool isNew)
{
    isResetList = isNew;
}

void HVGachaManager::SetInnHeroResetTime(Instant time)
{
    innHeroResetTime = time;
}

Duration HVGachaManager::RemainInnHeroResetTime() const
{
    return {};
}

void HVGachaManager::StartResetInnHeroTimer()
{}

void HVGachaManager::StopResetInnHeroTimer()
{}

void HVGachaManager::StartInnHeroResetCooltime()
{}

void HVGachaManager::SetEventGachaServerData(const s_EventGachaData&)
{}

void HVGachaManager::UpdateEventGachaRemainigCount(int, int)
{}

std::vector<s_EventGachaData> HVGachaManager::GetActiveEventGachaList() const
{
    return {};
}

void HVGachaManager::on_update()
{}

} // namespace quillhaven
