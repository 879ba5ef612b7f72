#include "events/places/place_story.h"

#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "events/places/event_object_requests.h"
#include "events/places/hv_event_objects_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const std::string stepBalloonPrefab = ResourcePaths::uiPrefabUrl + "UI_Event/EventStepBalloon";

} // namespace

bool HasStory(const s_EventObjData& kind)
{
    return kind.upgrade_max > 0 && eventObjStepData.search(kind.event_index);
}

const s_EventObjStepDataSub* NextStep(const s_MapEventObj& place)
{
    const auto& steps = eventObjStepData.find(place.event_index).eventObjStepDataSub;
    const size_t next = size_t(std::max(place.event_step, 0));
    return next < steps.size() ? &steps[next] : nullptr;
}

const LayoutClasses eventStepBalloonClass{classOf<EventStepBalloon>};

void EventStepBalloon::describe(Class<EventStepBalloon> c)
{
    using T = EventStepBalloon;
    c.fields<&T::titleLabel, &T::contentLabel, &T::priceLabel, &T::okLabel, &T::priceGroup>();
    c.click("okBtn", &T::OkBtnClick);
}

void EventStepBalloon::Ask(const Ref<Object>& place, const s_EventObjStepDataSub& step, std::function<void()> agreed)
{
    const auto made = AddFieldHud(e_FieldBalloonGroup::EventHUD, stepBalloonPrefab);
    const auto balloon = made ? made->get<EventStepBalloon>() : nullptr;
    if (!balloon)
        return;
    made->get<UIFollowTargetGapPosition>()->target = place;
    balloon->agreed = std::move(agreed);
    balloon->price = step.gold;
    balloon->titleLabel->text = step.sub_title;
    balloon->contentLabel->text = step.content;
    balloon->priceLabel->text = toText(step.gold);
    balloon->priceGroup->setActive(step.gold > 0);
    balloon->okLabel->object().setActive(step.gold <= 0);
}

void EventStepBalloon::OkBtnClick()
{
    PlayClick();
    if (UserDataManager::Instance()->GetGold() < price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    const auto call = std::exchange(agreed, nullptr);
    object().destroy();
    if (call)
        call();
}

Sequence OfferStoryReward(int row)
{
    using Popup = UIPanelDGRewardScriptV2;
    constexpr void (Popup::*choices[])(const s_EventStep_RewardData&, int) = {&Popup::StartUIPanelEventEndReward,
                                                                              &Popup::StartUIPanelTownSkinReward,
                                                                              &Popup::StartUIPanelSelectiveHeroReward};
    const s_EventStep_RewardData reward = EventStep_RewardData.find(row);
    const size_t type = size_t(reward.reward_type) - 1;
    if (type >= std::size(choices))
        co_return;
    std::string choice;
    do
    {
        const Answer answer = co_await DBSend_EventStepRewardState(row, reward.reward_type);
        choice = answer["choice"].AsText();
        if (choice == "made")
            co_return;
        const auto popup = OpenScreen<Popup>(e_UiPanel_DGReward);
        popup->object().setPosition({0, 0, -3500});
        (*popup.*choices[type])(reward, 0);
        co_await until([] { return StateManager::Instance()->IsTownQuiet(); });
    } while (choice == "open"); // where nobody tells, the player is asked once
}

} // namespace quillhaven
