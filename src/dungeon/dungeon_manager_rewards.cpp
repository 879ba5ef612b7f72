// What parties win: how well they do, how much that brings, and how it flies to the HUD.
#include <algorithm>

#include "adventures/board/ui_panel_animal_dungeon.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "data/resource_paths.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/stage_rules.h"
#include "engine/random.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/reward_item_ui_event.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void DropCurveAllEnd(const s_RewardItemData& reward)
{
    UserDataManager::Instance()->UiUpdate(false);
    if (const auto board = FindOpenBoard())
        board->DgBoardItemEff(reward.reward_kind);
}

void FlyAsCoin(const Ref<TextureView>& from, vec3 end, const s_RewardItemData& reward, bool toMailbox)
{
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefabEndPosition(from->object(), reward, true, end, true, toMailbox);
    flight->ItemBezierCurveAllEndCallBack = DropCurveAllEnd;
}

void FlyAsIcon(const Ref<TextureView>& from, vec3 end, const s_RewardItemData& reward, bool toMailbox)
{
    const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
    icon->get<RewardItemUiEvent>()->StartRewardItemUiEvent(IconTextureSetByRewardDate(from, reward), end, reward,
                                                           toMailbox);
}

enum Concept // of a stage
{
    Boss = 1,
    Special,
};

// The rank counts for as much as the last one that the lists know.
template <class T>
T OfRank(const std::vector<T>& list, int rank)
{
    return list.empty() ? T() : list[std::min(size_t(std::max(rank, 0)), list.size() - 1)];
}

Ref<Object> Destination(e_RewardType kind, bool toMailbox)
{
    const auto board = FindOpenBoard();
    const auto animals = FindOpenScreen<UIPanelAnimalDungeon>();
    if (const auto counter = board     ? board->RewardUiItemEndPosition(kind)
                             : animals ? animals->RewardUiItemEndPosition(kind)
                                       : nullptr)
        return counter;
    const auto counter = HudCounter(kind);
    return counter && toMailbox ? UiManager::Instance()->GetUiMainScript()->mailboxGObj : counter;
}

Sequence FlyRewards(Ref<TextureView> from, std::vector<s_RewardItemData> rewards, bool toMailbox)
{
    for (const s_RewardItemData& reward : rewards)
    {
        const e_RewardType kind = reward.reward_kind;
        const auto destination = Destination(kind, toMailbox);
        if (IsHero(kind) || kind == e_RewardType::RouletteStar || !destination || !from)
            co_return;
        const vec3 end = destination->worldPosition();
        if (kind == e_RewardType::Gold || kind == e_RewardType::Cash || kind == e_RewardType::Exp)
            FlyAsCoin(from, end, reward, toMailbox);
        else
            FlyAsIcon(from, end, reward, toMailbox);
        co_await seconds(0.3);
    }
}

} // namespace

// How well a party does

bool DungeonManager::IsBlessed() const
{
    constexpr int blessedFloor = 5;
    const auto guild = HVGuildManager::Instance();
    const auto end = parseInstant(guild->GetUserFloorDataByFloorIndex(blessedFloor).nextPlayEndTime);
    return guild->gGuildDonationPercent != 0 && guild->userGuildData.guildIndex != 0 && end &&
           *end > GameTimeManager::Instance()->g_ServerTime;
}

int DungeonManager::GetRewardRateIndex(int power, int needed) const
{
    return RankOnStage(power, needed, IsBlessed() ? HVGuildManager::Instance()->gGuildDonationPercent : 0,
                       GameDataManager::Instance()->rewardStepPercent);
}

const char* DungeonManager::GetRewardRateName(int rank)
{
    return rank == 2 ? "SS" : rank == 1 ? "S" : "A";
}

int DungeonManager::GetRewardBoxCheckGuildBless(int board, int slot) const
{
    return GetUserDungeonBoardStageDataBySlotIndex(board, slot).rewardRank;
}

// What that brings

const s_DGRewardInfo& DungeonManager::RatesOf(int board, int conceptType) const
{
    static const s_DGRewardInfo none;
    constexpr int boards = 3;
    const size_t category = conceptType == Special          ? 5
                            : conceptType == Boss           ? 4
                            : board >= 1 && board <= boards ? size_t(board) - 1
                                                            : boards;
    const auto& rewards = dgRewardRateListInfo.upTo(UserDataManager::Instance()->UserLevel()).rewardInfoList;
    return category < rewards.size() ? rewards[category] : none;
}

int DungeonManager::GetRewardBoxAmount(int board, int rank, int conceptType, bool isSeasonEvent) const
{
    return isSeasonEvent ? rank + 1 : OfRank(RatesOf(board, conceptType).rewardBoxAmountList, rank);
}

std::pair<float, float> DungeonManager::GetRewardExpRateList(int board, int rank, int conceptType) const
{
    const s_DGRewardInfo& rates = RatesOf(board, conceptType);
    return {OfRank(rates.minExpRateList, rank), OfRank(rates.maxExpRateList, rank)};
}

std::pair<int, int> DungeonManager::GetRewardRewardRateList(int board, int rank, int conceptType) const
{
    const s_DGRewardInfo& rates = RatesOf(board, conceptType);
    return {OfRank(rates.minRewardRateList, rank), OfRank(rates.maxRewardRateList, rank)};
}

size_t DungeonManager::GetRewardCount(const s_UserDungeonStageData& stage, int board, int rank, int conceptType) const
{
    constexpr int withSeason = 2;
    const bool isSeason = dungeonBoardAllDataTable.find(board).isOfSeason();
    const int count =
        isSeason ? rank + withSeason : GetRewardBoxAmount(board, rank, conceptType, false) + (stage.requireIndex == 0);
    return std::min(size_t(std::max(count, 0)), stage.rewardItemList.size());
}

std::vector<std::string> DungeonManager::GetRewardRateList(const s_UserDungeonStageData& stage, int board,
                                                           int conceptType) const
{
    const bool isSeason = dungeonBoardAllDataTable.find(board).isOfSeason();
    const int rank = stage.rewardRank;
    const auto [leastExp, mostExp] = GetRewardExpRateList(board, rank, conceptType);
    const auto [least, most] = GetRewardRewardRateList(board, rank, conceptType);
    std::vector<std::string> rates;
    for (size_t i = 0; i < GetRewardCount(stage, board, rank, conceptType); ++i)
        if (stage.rewardItemList[i].reward_kind == e_RewardType::Exp)
            rates.push_back(formatText("{0:F2}", randomFloat(leastExp, mostExp)));
        else
            rates.push_back(isSeason ? "1" : toText(randomInt(least, most + 1)));
    return rates;
}

// Their way to the HUD

void DungeonManager::StartRewardItemUiEvent(e_DGRewardPopupType source, Ref<TextureView> from,
                                            const std::vector<s_RewardItemData>& rewards)
{
    restart(rewardFlights, FlyRewards(from, rewards, source == e_DGRewardPopupType::NEWBIE_DAILY_BONUS));
}

} // namespace quillhaven
