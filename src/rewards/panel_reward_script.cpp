#include "rewards/panel_reward_script.h"

#include "core/lessons.h"
#include "core/state_manager.h"
#include "heroes/hero_requests.h"
#include "production/storehouse/inventory.h"
#include "rewards/dg_reward_item_info.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_flights.h"
#include "services/ad_manager.h"
#include "social/friends/care_requests.h"
#include "social/friends/social_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

int TitleOf(e_RewardType kind)
{
    constexpr int forYou = 304, learnt = 307, newFriend = 309;
    return kind == Exp ? learnt : kind == Character ? newFriend : forYou;
}

void Give(const s_RewardItemData& reward, const InvenGain& gain)
{
    if (reward.reward_kind == Character)
        DBSend_GetBuyHeroEvent({.kind = reward.reward_value});
    else
        AddInvenItem(reward, gain);
}

void CountVideo(int64_t caredFriend)
{
    int& left = SocialManager::Instance()->AdView_CareCount;
    if (left < 1)
        return;
    --left;
    DBSend_GetFriendCareCnt(caredFriend, 1, 1);
}

} // namespace

const GameScreen<PanelRewardScript> rewardScreen{e_UiPanel_PopupReward, "UIPanelReward"};

void PanelRewardScript::describe(Class<PanelRewardScript> c)
{
    using T = PanelRewardScript;
    c.fields<&T::convRewardTitleLabel, &T::item, &T::adButton, &T::okButton>();
    c.click("adButton", &T::AdView).click("okButton", &T::OkClick);
}

void PanelRewardScript::ShowRewardPop(e_RewardType _reward_kind, int _reward_value, int _reward_amount, bool _update,
                                      e_UiPanel _panelType, int care_num, bool _show_ad)
{
    constexpr int opening = 33;
    constexpr float height = -300, beside = 200;
    HVSoundManager::Instance()->StartSound(opening);
    itemData = {_reward_kind, _reward_value, _reward_amount};
    target_panelType = _panelType;
    convRewardTitleLabel->text = Text(TitleOf(_reward_kind));
    item->SetDGRewardItemInfo(itemData, e_UITooltipType::ACQUISITION);
    item->StartRewardAni();
    adButton->setActive(_show_ad);
    adButton->setPosition({_show_ad ? beside : 0, height, 0});
    okButton->setPosition({_show_ad ? -beside : 0, height, 0});
    Give(itemData,
         {.IsUpdateServer = _update, .IsNetLock = true, .saveType = e_SaveActivityType::CARE, .saveList = {care_num}});
}

void PanelRewardScript::AdView()
{
    PlayClick();
    watched = itemData;
    Save_friendUserId = StateManager::Instance()->visitfriendData.friendUserId;
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::FriendCare);
}

// The player may have gone on meanwhile, even to another reward.
void PanelRewardScript::ServerViewBtnCallback(int _type)
{
    constexpr int isWatched = 1;
    const s_RewardItemData more = std::exchange(watched, {});
    if (_type == isWatched && more.reward_kind != None)
    {
        CountVideo(Save_friendUserId); // whereupon the server gives it again
        Give(more, {.IsNetLock = true});
        if (!object().active() || more != itemData)
            return RewardItemUiEvent(more);
        itemData.reward_amount *= 2;
    }
    OkClick();
}

void PanelRewardScript::OkClick()
{
    if (!object().active())
        return;
    doGuided("RewardPopEnd"_lesson, [this] {
        RewardItemUiEvent(itemData);
        UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
    });
}

void PanelRewardScript::RewardItemUiEvent(const s_RewardItemData& reward)
{
    const e_RewardType kind = reward.reward_kind;
    if (IsHero(kind) || kind == RouletteStar)
        return;
    const bool isMoney = kind == Gold || kind == Cash || kind == Stamina;
    const auto board = isMoney && target_panelType != e_UiPanel_Main ? FindOpenPanel(target_panelType) : nullptr;
    FlyReward(item->object(), reward, true, board ? board->worldPosition() : GetBezierCurveEndWorldPosition(kind));
}

} // namespace quillhaven
