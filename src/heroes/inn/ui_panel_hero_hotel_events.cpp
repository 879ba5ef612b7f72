// Draws of events, which have prizes of their own and end.
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "events/gifts/event_gacha.h"
#include "heroes/inn/hero_hotel_widgets.h"
#include "heroes/inn/popup_event_gacha_info.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const s_EventGachaData& UIPanelHeroHotelScript::EventGacha() const
{
    return EventGachaDataTable.find(currentEventGachaIndex);
}

void UIPanelHeroHotelScript::StartEventGachaTap()
{
    const s_EventGachaData& event = EventGacha();
    eventGachaBG->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::EVENT_GACHA, event.backImg);
    eventGachaFrontLabel->text = event.specialFrontMent;
    eventGachaBackLabel->text = event.specialBackMent;
    eventGachaRemainingObj->setPosition(event.remainingCountPos);
    UserAllLabelUpdate();
    if (IsEndTime())
        gachaToggle->Open();
}

void UIPanelHeroHotelScript::UpdateRemainingLabel()
{
    const s_EventGachaData& event = EventGacha();
    eventGachaRemainingObj->setActive(event.specialMentType && event.remainingCount > 0);
    eventGachaRemainingLabel->text = toText(event.remainingCount);
    eventGachaRemainingLabel->fontSize = event.remainingCountFontSize;
}

void UIPanelHeroHotelScript::ShowEventEndTime()
{
    constexpr int timeLeft = 1871;
    const Duration left =
        std::max(GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(EventGacha().endTime), Duration());
    eventGachaEndTimeLabel->text = Text(timeLeft, left.days(), left.hours(), left.minutes());
}

bool UIPanelHeroHotelScript::IsEndTime() const
{
    constexpr int hasEnded = 1732;
    if (GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(EventGacha().endTime) >= 0)
        return false;
    ShowMessage(Text(hasEnded));
    return true;
}

void UIPanelHeroHotelScript::EventGachaDetailInfoBtnClick()
{
    ResetCashCheckBtn();
    PlayClick();
    OpenScreen<UIPanelPopupEventGachaInfo>()->StartPopupEventGachaInfo(currentEventGachaIndex);
}

} // namespace quillhaven
