#include "services/ad_manager.h"

#include "engine/services.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "quests/quest_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

void AdManager::Init()
{
    services().rewardedVideos->start([] {});
}

// Each is over at once as long as there are none to play.
void AdManager::ShowRewardBasedVideo(e_AdRewardType reward)
{
    const auto inn = FindOpenScreen<UIPanelHeroHotelScript>();
    if (!inn)
        return;
    QuestManager::Instance()->QuestStateChange(eMissionKind::AD, 0, 1, false, false);
    switch (reward)
    {
    case e_AdRewardType::GoldGacha:
        return inn->GoldOneViewBtnCallback();
    case e_AdRewardType::CashGacha:
        return inn->CashOneViewBtnCallback();
    case e_AdRewardType::InnRefreshHero:
        return inn->RefreshHeroAdCallback();
    default:
        return;
    }
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::AdManager>();
