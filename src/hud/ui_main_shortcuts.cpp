// Icons that come and go with levels, offers and events. The features switch most of them on when their answers arrive.
#include "ui/ui_main.h"

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/screens/main_dg_shotcut_script.h"
#include "engine/animation/particles.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/season/event_picture.h"
#include "events/season/main_season_event_shortcut_script.h"
#include "events/season/season_event_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/guild_cowork_info.h"
#include "quests/main_quest.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_requests.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "social/friends/invitation.h"
#include "town/people/citizen_manager.h"
#include "town/people/visitor_tables.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The one that is offered at the player's level and has not been bought; none is 0.
int OfferedStarterPackage()
{
    const auto user = UserDataManager::Instance();
    for (const auto& [number, alarm] : My<PackageOffers>().StarterPackageAlarmAllData)
        if (alarm.minLevel <= user->UserLevel() && user->UserLevel() <= alarm.maxLevel &&
            !user->CheckFirstBuyGoods(alarm.index) && IsToBeHad(gAllPackageDataList.find(alarm.index).billing_index))
            return alarm.index;
    return 0;
}

} // namespace

void UIMain::DescribeShortcuts(Class<UIMain>& c)
{
    using T = UIMain;
    c.fields<&T::todayMission, &T::battlePass>();
    c.field<&T::battlePassNewSeason>("battlePass/Animated/NewSeason");
    c.field<&T::battlePassRedDot>("battlePass/Animated/RedDot");
    c.field<&T::battlePassMark>("battlePass/Animated/Mark");
    c.fields<&T::gBattlePassIconSprite, &T::gBattlePassRewardCountObj, &T::gBattlePassRewardLabel,
             &T::gBattlePassTimeLabel, &T::dailyAdObj, &T::dailyAdTimeObj, &T::dailyAdTimeLabel, &T::dailyAdRewardObj,
             &T::dailyAdRewardTexture>();

    c.fields<&T::threeDayEvent, &T::newbieDailyObj, &T::inviteFriendBtn>();
    c.field<&T::inviteFriendTag>("inviteFriendBtn/Tag");
    c.fields<&T::levelUpContentRewardIconObj, &T::motivationParticles>();

    c.fields<&T::periodPackageTr, &T::periodPackageObj, &T::periodPackageBtn, &T::periodPackageAniObj,
             &T::periodTimeObj, &T::periodPackageLabel, &T::periodPackageTexture, &T::starterPackageObj,
             &T::starterPackageTexture, &T::gTimeSaleTrf, &T::gTimeSaleObj, &T::gTimeSaleBtn, &T::gTimeSaleLabel>();

    c.fields<&T::guildMissionObj, &T::gFixedChargeIconObj, &T::fbInterGObj, &T::fbInterParticles>();
    c.field<&T::seasonEventMainTexture>("Event/seasonEventMainTexture");
    c.field<&T::seasonEventProgress>("Event/seasonEventProgress");
}

// The reward for levels, and what stands beside it

void UIMain::LevelRewardCheck()
{
    const auto user = UserDataManager::Instance();
    const bool isDue = user->IsShowLevelRewardUI();
    if (isDue)
        user->CheckLevelUpContentReward();
    SetMotivationObj(isDue);
}

void UIMain::SetMotivationObj(bool on)
{
    gResPosTrf.gMotivation->setActive(on);
    ThreeDayIconInit();
}

void UIMain::ThreeDayIconInit()
{
    SetNewbieDailyIcon(UserDataManager::Instance()->IsShowNewbieDailyBonus());
}

void UIMain::SetNewbieDailyIcon(bool on)
{
    newbieDailyObj->setActive(on && IsOwnTown());
    CheckShowInviteFriend();
}

void UIMain::CheckShowInviteFriend()
{
    constexpr int firstInvitation = 3;
    const auto user = UserDataManager::Instance();
    const s_InviteData& invite = My<InviteInfo>().InviteData;
    inviteFriendBtn->setActive(IsOwnTown() && My<InviteInfo>().isLoad_InviteInfo &&
                               user->UserLevel() >= firstInvitation);
    inviteFriendTag->setActive((invite.use_invite_code == 0 && invite.use_invite_code_flag) ||
                               user->Can_InviteReward());
}

// The first time a star brings it.
void UIMain::FirstMoveMotivationObj()
{
    const bool isNew = UserDataManager::Instance()->IsShowLevelRewardUI() && !gResPosTrf.gMotivation->activeSelf();
    isNew ? mainQuest->LevelRewardEffect() : LevelRewardCheck();
}

void UIMain::SetActiveLevelUpContentReward(bool on)
{
    levelUpContentRewardIconObj->setActive(on);
}

// Packages

void UIMain::ShowShotcutPeriodPackage(bool on)
{
    periodPackageObj->setActive(IsOwnTown() && (on || starterPackageObj->activeSelf()));
    periodPackageAniObj->setActive(on);
    periodTimeObj->setActive(on);
}

void UIMain::ShowShotcutStarterPackage(bool on)
{
    periodPackageObj->setActive(IsOwnTown() && (on || periodPackageAniObj->activeSelf()));
    starterPackageObj->setActive(on);
}

// Three or more have a screen of their own.
void UIMain::SetShotcutPeriodPackage(const std::vector<const s_ConditionalPeriodData*>& current)
{
    const bool isShown = !current.empty() && current.size() < 3;
    ShowShotcutPeriodPackage(isShown);
    if (isShown)
        periodPackageTexture->texture = EventPicture(current.front()->shotcut_icon);
}

void UIMain::SetShortcutStarterPackage()
{
    ShowShotcutStarterPackage(false);
    const int offered = OfferedStarterPackage();
    if (offered == 0)
        return;
    const s_PackageData& package = gAllPackageDataList.find(offered);
    ShowShotcutStarterPackage(true);
    starterPackageTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(
        e_ResourceType::ICON_ITEM, formatText("{0}_icon", package.package_img));
}

// The guild's mission

void UIMain::SetMyMissionUI(bool isOwnTown)
{
    const auto guild = HVGuildManager::Instance();
    const bool isShown = isOwnTown && guild->userGuildData.guildIndex >= 1 && !guild->IsGuildMissionCalculating() &&
                         guild->myCoworkMissionUserData.cm_MarkedUserID >= 1;
    guildMissionObj->setActive(isShown);
    if (isShown)
        guildMissionObj->get<GuildCoworkInfo>()->ShowMyMissionInfo();
}

void UIMain::HideMyMissionBubble()
{
    guildMissionObj->get<GuildCoworkInfo>()->HideMyMissionBubble();
}

// Expeditions and the event of the season

void UIMain::UpdateDGShortcut()
{
    mainDgShortcutScript->ShortcutListCheck();
    UIPanelSeasonEventShortcutUpdate();
}

void UIMain::HideDGShortcut()
{
    mainDgShortcutScript->HideShotcutIcon();
    HideEventShortcut();
}

void UIMain::HideEventShortcut()
{
    mainSeasonEventShortcutScript->HideShotcutIcon();
}

// A place has changed: it may have become an entrance.
void UIMain::ResetDGShortcutFirstSetState()
{
    UpdateDGShortcut();
}

void UIMain::UIPanelSeasonEventShortcutUpdate()
{
    const auto events = SeasonEventManager::Instance();
    seasonEventObj->setActive(events->UIShortCutState());
    bool hasReward = true; // a mini-game always has some
    if (events->IsActiveSeasonEvent() && events->CurrentEventIndex > 0)
    {
        if (const s_SeasonEvent_UIInfo* look = events->GetCurrentSeasonEventUIInfo())
            seasonEventMainTexture->texture = EventPicture(look->shortcut_mainUI, look->folder);
        hasReward = events->CurrentSeasonEventType == 0 && ShowVisitorProgress();
    }
    else if (events->IsActiveMiniGame() && events->CurrentMiniGameIndex > 0)
    {
        const s_MiniGameEventData& game = events->CurrentMiniGameData;
        seasonEventMainTexture->texture = EventPicture(game.shortcut_main, game.folder);
    }
    else
        return;
    mainSeasonEventShortcutScript->ShortcutListCheck(hasReward);
}

// A visitor came for the event: the ring shows how much they still want. True when the player has won something.
bool UIMain::ShowVisitorProgress()
{
    constexpr float empty = 0.3873f, full = 0.82f; // of the picture: the rest is its frame
    const auto events = SeasonEventManager::Instance();
    const s_VipData visitor =
        CitizenManager::Instance()->GetVipDataByIndex(events->CurrentSeasonEventData.fieldCharacter);
    const s_VipInfoData* info = visitor.vip_index != 0 ? vipInfoDataList.search(visitor.vip_index) : nullptr;
    if (!info)
        return false;

    const bool hasReward = !events->acquiredRewardList.empty();
    const int step = events->CurrentEventStep, steps = int(events->CurrentSeasonEventData.rewardData.size());
    if ((hasReward && visitor.vip_get_count == 0 && step > 1) || step > steps)
    {
        seasonEventProgress->fillAmount = full;
        return hasReward;
    }
    const size_t grade = size_t(std::max(visitor.vip_grade - 1, 0));
    if (grade < info->grade_data.size() && info->grade_data[grade].up_count > 0)
        seasonEventProgress->fillAmount =
            float(visitor.vip_get_count) / float(info->grade_data[grade].up_count) * 0.4327f + empty;
    return hasReward && step > 1;
}

// Others

void UIMain::DailyAdTimeCheck(Duration left)
{
    const auto ads = AdManager::Instance();
    if (!IsOwnTown() || UserDataManager::Instance()->UserLevel() < ads->DailyAdUserLevel)
        return dailyAdObj->setActive(false);
    const bool isOver = ads->IsExceededLimit(), waits = left > Duration();
    dailyAdObj->setActive(!isOver);
    dailyAdTimeObj->setActive(waits);
    dailyAdRewardObj->setActive(!waits);
    if (waits)
        dailyAdTimeLabel->text = IntSecondToTwoDigitTimeString(int(left.wholeSeconds()));
    else if (!isOver)
        IconTextureSetByRewardDate(dailyAdRewardTexture, ads->GetCurrentDailyAdRewardItemData());
}

void UIMain::SetBattlePassRewardCount()
{
    const auto quests = QuestManager::Instance();
    const s_BattlePassData& pass = quests->battlePassData;
    const int rewards = quests->BattlePassRewardCount();
    gBattlePassRewardCountObj->setActive(rewards != 0);
    if (rewards != 0)
    {
        gBattlePassRewardLabel->text = toText(rewards);
        battlePassRedDot->setActive(false);
    }
    const s_BattlePass* season = bpDataList.search(pass.season_mission_index);
    const bool isBought = pass.bettle_pass_buy_state == 1;
    gBattlePassIconSprite->spriteName = !season    ? ""
                                        : isBought ? season->bp_premium_main_icon
                                                   : season->bp_free_main_icon;
}

void UIMain::BpIconActive(bool on)
{
    battlePassRedDot->setActive(on);
    if (!on)
        QuestManager::Instance()->BpIconChk();
    SetBattlePassRewardCount();
}

void UIMain::SetBattlePassTime()
{
    const Instant end = QuestManager::Instance()->battlePassData.season_mission_end_timedate;
    gBattlePassTimeLabel->text =
        GetStringTimeSpan_HM(GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end), true);
}

void UIMain::SetFixedChargeIcon()
{
    const s_FixedCharge& offers = My<Subscriptions>().gFixedChargePackge;
    gFixedChargeIconObj->setActive(
        !offers.fixedChargeList.empty() &&
        std::ranges::any_of(offers.subscribeFixedChargeList, &s_FixedChargeData::isSubscribing));
}

void UIMain::SetShotcutFBInterBtnState(bool on)
{
    const auto user = UserDataManager::Instance();
    fbInterGObj->setActive(on && IsOwnTown() && user->UserLevel() >= GameDataManager::friendBtnLevel &&
                           user->ShowFBInterState && !user->DoNotShowFBInterState);
}

void UIMain::SetPopupNoticeOnOff(bool on)
{
    if (IsOwnTown())
        gPopupNoticeBtn->setActive(on);
}

} // namespace quillhaven
