/*
 * Plays a popup that reveals rewards slot by slot and then sends their icons flying, or offers
 * several of which one has to be taken. The Start methods here go through Open or OfferChoice,
 * which first drop what the last show left behind and then set uiType; layout, tooltips, sound and
 * the way of closing depend on it. Open fills the slots with Arrange and runs Reveal, and until
 * that ends exitBtnEnable keeps BackGroudClick from doing anything. Closing ends in ClosePanel,
 * and once hidden the panel forgets its rewards, so whatever needs itemDataList has to run before
 * that.
 */
#include "rewards/ui_panel_dg_reward_script_v2.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "dungeon/dungeon_manager.h"
#include "engine/ui/tween.h"
#include "events/season/season_event_manager.h"
#include "production/storehouse/inventory.h"
#include "quests/levels/level_up_manager.h"
#include "rewards/dg_reward_item_info.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_choice.h"
#include "town/units/unit_requests.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

using enum e_DGRewardPopupType;

constexpr int openSound = 35, continentSound = 50, slotSound = 140;
constexpr int slotsInRow = 4, slotDistance = 400;

// Only y changes; x and z stay as the layout has them.
void SetHeight(Object& group, float y)
{
    group.setPosition({group.position().x, y, group.position().z});
}

} // namespace

const GameScreen<UIPanelDGRewardScriptV2> dgRewardScreen{e_UiPanel_DGReward, "UIPanelDGReward_2"};

void UIPanelDGRewardScriptV2::describe(Class<UIPanelDGRewardScriptV2> c)
{
    using T = UIPanelDGRewardScriptV2;
    c.field<&T::bgSprite>();
    // The tween is bound by the name of the sprite's object, because both sit on it.
    c.field<&T::bgAlpha>("bgSprite");
    c.fields<&T::bgEffectAlpha, &T::topGroup, &T::titleLabel, &T::bottomGroup, &T::bottomBtn>();
    c.field<&T::bottomTweenScale>("bottomBtn");
    c.fields<&T::itemTexture, &T::itemGroupFour, &T::itemGroupFive, &T::itemGroupSix, &T::EventRewardGroup>();
    c.click("bottomBtn", &T::BackGroudClick);
}

void UIPanelDGRewardScriptV2::on_create()
{
    // The flag is ignored, so the button goes back to full size on whatever the listener reports.
    const auto rest = [this](Object&, bool) { StopBeckoning(); };
    listenTo(bottomBtn->object()).onPress = {rest};
    // A choice leaves exitBtnEnable false, so taking a box closes the panel directly and not
    // through BackGroudClick.
    EventRewardGroup->onTaken = callOf(this, &UIPanelDGRewardScriptV2::ClosePanel);
}

// --- What features show

void UIPanelDGRewardScriptV2::StartUIPanelDGDailyReward(const s_RewardItemData& reward)
{
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_DGItemInfo);
    Open(DUNGEON_DAILY, 631, {reward});
    TakeIntoInventory({reward});
}

void UIPanelDGRewardScriptV2::StartUIPanelHeroCollectReward(const s_RewardItemData& reward)
{
    Open(HEROCOLLECT, 632, {reward});
}

void UIPanelDGRewardScriptV2::StartAnimalDungeonReward(const s_RewardItemData& reward)
{
    Open(ANIMALDUNGEON, 263, {reward});
    TakeIntoInventory({reward});
}

void UIPanelDGRewardScriptV2::StartUIWhaleShopReward(const Rewards& rewards)
{
    Open(WHALESHOP, 1447, rewards);
    TakeIntoInventory(rewards);
}

void UIPanelDGRewardScriptV2::StartEventStepReward(EventType type, const Rewards& rewards)
{
    // Only the title depends on the event. The type is MINIGAME for all of them, so that even more
    // than four rewards get the single row.
    constexpr int congratulations = 432, miniGamePrizes = 1372;
    Open(MINIGAME, type == EventType::MiniGame ? miniGamePrizes : congratulations, rewards);
    TakeIntoInventory(rewards);
    AskForBuildings(rewards);
}

void UIPanelDGRewardScriptV2::StartGuildRaidClearReward(const Rewards& rewards)
{
    Open(GUILD_RAID_CLEAR, 1604, rewards);
    TakeIntoInventory(rewards);
}

void UIPanelDGRewardScriptV2::StartGuildRaidParticipateReward(const Rewards& rewards)
{
    Open(GUILD_PARTICIPATE_REWARD, 1008, rewards);
    TakeIntoInventory(rewards);
}

void UIPanelDGRewardScriptV2::StartSeasonEventReward(int step)
{
    Open(SEASONEVENT, 432, {SeasonEventManager::Instance()->GetSeasonEventRewardInfo(step)});
}

void UIPanelDGRewardScriptV2::StartFBInterReward(const s_RewardItemData& reward)
{
    Open(FBINTERWORKING, 432, {reward});
}

void UIPanelDGRewardScriptV2::StartLevelUpContentReward(const Rewards& rewards)
{
    Open(LEVELUPCONTENTREWARD, 432, rewards);
}

void UIPanelDGRewardScriptV2::StartNewbieDailyBonusReward(const s_RewardItemData& reward)
{
    Open(NEWBIE_DAILY_BONUS, 454, {reward});
}

void UIPanelDGRewardScriptV2::StartCtntReward(const Rewards& rewards)
{
    Open(CTNT, 432, rewards);
}

// --- What the player chooses from

void UIPanelDGRewardScriptV2::StartUIPanelEventEndReward(const s_EventStep_RewardData& offer, int chosen)
{
    OfferChoice(EVENT_REWARD_BUILD, offer, chosen);
}

void UIPanelDGRewardScriptV2::StartUIPanelTownSkinReward(const s_EventStep_RewardData& offer, int chosen)
{
    OfferChoice(TOWNSKIN_REWARD, offer, chosen);
}

void UIPanelDGRewardScriptV2::StartUIPanelSelectiveHeroReward(const s_EventStep_RewardData& offer, int chosen)
{
    OfferChoice(SELECTIVE_REWARD_HERO, offer, chosen);
}

void UIPanelDGRewardScriptV2::SelectEventRewardItem(int selBoxIndex)
{
    EventRewardGroup->SelectEventRewardItem(selBoxIndex);
}

void UIPanelDGRewardScriptV2::OfferChoice(e_DGRewardPopupType type, const s_EventStep_RewardData& offer, int chosen)
{
    // ClosePanel still calls PanelCloseCallback, so whoever waits for the choice goes on.
    if (offer.index < 1)
        return ClosePanel(); // nothing could be taken, and so it would never close
    // Forget sets exitBtnEnable to true, and so has to come before the line that locks the exit.
    Forget();
    // A Reveal still running from an earlier show would unlock the exit at its end and let the
    // player leave without choosing.
    steps.stop();
    uiType = type;
    exitBtnEnable = false;
    titleLabel->text = Text(1564);
    HVSoundManager::Instance()->StartSound(openSound);
    bgAlpha->replay();
    ShowChoice(true);
    EventRewardGroup->Offer(type, offer, chosen);
}

// The three item groups go dark either way; Arrange then turns on the one it needs.
void UIPanelDGRewardScriptV2::ShowChoice(bool shown)
{
    EventRewardGroup->object().setActive(shown);
    bottomGroup->setActive(!shown);
    for (const auto& group : {itemGroupFour, itemGroupFive, itemGroupSix})
        group->setActive(false);
}

void UIPanelDGRewardScriptV2::TakeIntoInventory(const Rewards& rewards)
{
    for (const s_RewardItemData& reward : rewards)
        AddInvenItem(reward, {.IsNetLock = true});
}

// --- How it is shown

void UIPanelDGRewardScriptV2::Open(e_DGRewardPopupType type, int title, const Rewards& rewards, int heroBonus)
{
    // Forget empties itemDataList before the copy below, so `rewards` must not be that list
    // itself. It also zeroes boardIndex, so an expedition has to set its own after Open.
    Forget();
    uiType = type;
    itemDataList = rewards;
    exitBtnEnable = false;
    StopBeckoning();
    // Enabled or not, a press has no effect until Reveal has set exitBtnEnable.
    bottomBtn->setEnabled(type == HEROCOLLECT); // one reward follows the other there: it doesn't blink
    titleLabel->text = Text(title);
    HVSoundManager::Instance()->StartSound(type == CTNT ? continentSound : openSound);
    if (type != HEROCOLLECT)
        PlayBurst();
    // Arrange is done before the sequence starts, so every slot is filled and hidden by the time
    // the first one is due. An earlier sequence is replaced.
    restart(steps, Reveal(Arrange(heroBonus)));
}

void UIPanelDGRewardScriptV2::StopBeckoning()
{
    // The tween stops first, then the scale is reset; otherwise the button could stay at whatever
    // size the tween had reached.
    bottomTweenScale->setEnabled(false);
    bottomBtn->object().setScale(vec3(1));
}

void UIPanelDGRewardScriptV2::PlayBurst()
{
    const auto effect = GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Boom_DG");
    // Kept so that Forget can destroy it, should the panel close or show something else while it
    // plays.
    rewardEffectObject = instantiate(effect, object());
}

// Fills the slots and hides them, so that they can appear one by one.
UIPanelDGRewardScriptV2::Slots UIPanelDGRewardScriptV2::Arrange(int heroBonus)
{
    const int count = int(itemDataList.size());
    const bool isRow = count <= slotsInRow || uiType == WHALESHOP || uiType == MINIGAME;
    // Outside the row, 5 rewards take the group of five and 6 the group of six; 7 or more fall
    // back to the group of five.
    const auto& group = isRow ? itemGroupFour : count == 6 ? itemGroupSix : itemGroupFive;
    ShowChoice(false);
    group->setActive(true);
    SetHeight(*topGroup, isRow ? 406 : 451);
    SetHeight(*bottomGroup, isRow ? -374 : -455);

    // Slots left on by an earlier show would otherwise appear at once, and those beyond the number
    // of rewards would stay visible.
    for (const auto& slot : group->children())
        slot->setActive(false);

    Slots slots;
    // Rewards beyond the group's slots get no slot, but stay in itemDataList and so still take
    // part in the flight at closing.
    const int shown = std::min(count, int(group->childCount()));
    for (int i = 0; i < shown; ++i)
    {
        const auto slot = group->child(i);
        // Centres the row on 0. Three rewards stand at -400, 0 and 400, four at -600, -200, 200
        // and 600. As slotDistance is even, the division leaves no remainder.
        if (isRow)
            slot->setPosition({slotDistance * (2 * i + 1 - shown) / 2, 0, 0});
        slots.push_back(slot->get<DGRewardItemInfo>());
        // Only the row passes on the hero bonus; the larger groups get 0.
        slots.back()->SetDGRewardItemInfo(itemDataList[i], TooltipOf(itemDataList[i]), isRow ? heroBonus : 0);
    }
    return slots;
}

// A hero has the hero tooltip only when it comes from HEROCOLLECT; from elsewhere it is explained
// like other items.
e_UITooltipType UIPanelDGRewardScriptV2::TooltipOf(const s_RewardItemData& reward) const
{
    return uiType == HEROCOLLECT && IsHero(reward.reward_kind) ? e_UITooltipType::HERO : e_UITooltipType::USAGE;
}

// The slots are taken by value, because the coroutine outlives the call that starts it and needs
// its own copy across the waits.
Sequence UIPanelDGRewardScriptV2::Reveal(Slots slots)
{
    bgSprite->color.a = 0;
    bgAlpha->replay();
    bgEffectAlpha->replay();
    for (const auto& slot : slots)
    {
        // Each slot waits 0.3 seconds and the end another 0.6, so three rewards keep the panel
        // locked for 1.5 seconds.
        co_await seconds(0.3);
        HVSoundManager::Instance()->StartSound(slotSound);
        slot->object().setActive(true);
        slot->StartRewardAni();
    }
    co_await seconds(0.6);
    exitBtnEnable = true;
    bottomBtn->setEnabled(true);
    bottomTweenScale->replay();
    // Comes after the button is enabled, so that a lesson asking for a press finds one that works.
    if (uiType == DUNGEON || uiType == DUNGEON_DAILY || uiType == HEROCOLLECT)
        TutorialManager::Instance()->TutorialNextStep("RewardAction"_lesson);
}

// --- How it closes

void UIPanelDGRewardScriptV2::BackGroudClick()
{
    // Read before anything closes, because Forget sets boardIndex back to 0.
    const bool isExpedition = boardIndex != 0;
    if (!exitBtnEnable ||
        (isExpedition && !TutorialManager::Instance()->TutorialPassByValue("DungeonStageExit"_lesson)))
        return;
    exitBtnEnable = false; // once, however often it is pressed while the server thinks
    bottomBtn->setEnabled(false);
    StopBeckoning();
    DungeonManager::Instance()->IsStart_FieldReward = false;
    // An expedition settles its stage first, as a sequence in `steps`; other rewards close within
    // this call.
    if (isExpedition)
        restart(steps, SettleStage());
    else
        ExitPanelBoxOpen();
}

void UIPanelDGRewardScriptV2::ExitPanelBoxOpen()
{
    switch (uiType)
    {
    // These three close without any icons flying off.
    case CTNT:
    case GUILD_RAID_CLEAR:
    case GUILD_PARTICIPATE_REWARD:
        return ClosePanel();
    case DUNGEON_DAILY:
        // Has to come before FlyAndClose, since hiding the panel empties the list it reports.
        TellAnalytics("탐험 보물상자", 0);
        return FlyAndClose();
    case ANIMALDUNGEON:
        PlayClick();
        return FlyAndClose();
    default:
        return FlyAndClose();
    }
}

void UIPanelDGRewardScriptV2::TellAnalytics(std::string_view reason, int index) const
{
    // One event for each reward, with its own kind and amount.
    for (const s_RewardItemData& reward : itemDataList)
        SendAnalyticsCustomEventGetCurrency(reward.reward_kind, reason, index, 0, reward.reward_amount);
}

void UIPanelDGRewardScriptV2::FlyAndClose()
{
    // The flight gets its rewards before ClosePanel, after which the list is empty.
    DungeonManager::Instance()->StartRewardItemUiEvent(uiType, itemTexture, itemDataList);
    ClosePanel();
}

// Who is told may show the next rewards right here.
void UIPanelDGRewardScriptV2::ClosePanel()
{
    // Taken out first, because on_hidden clears the callback. It is called last, so that a
    // callback set for the next show isn't wiped by this closing.
    const auto tell = std::exchange(PanelCloseCallback, nullptr);
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
    if (tell)
        tell();
}

void UIPanelDGRewardScriptV2::on_hidden()
{
    // A panel hidden by other means than ClosePanel drops its callback without calling it.
    PanelCloseCallback = nullptr;
    Forget();
}

void UIPanelDGRewardScriptV2::Forget()
{
    // Level-up checks are released only if an expedition held them, and the exchange makes a
    // second Forget do nothing here.
    if (std::exchange(boardIndex, 0) != 0)
        LevelUpManager::Instance()->WaitLvCheck = false;
    itemDataList.clear();
    exitBtnEnable = true;
    if (rewardEffectObject)
        rewardEffectObject->destroy();
}

} // namespace quillhaven
