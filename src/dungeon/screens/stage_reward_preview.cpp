/*
 * Shows which reward rank the chosen heroes reach and what that rank can bring. Begin must name
 * the board and slot first, since the contents are looked up by them. SetRewardNRankInfo then
 * takes each new rank: negative ones show a hint instead of a reward, others start a sequence that
 * fades the old rank out and fills in the new one. Ordinary boards get a box whose tooltip lists
 * the gains, season boards a single prize with an amount for each rank.
 */
#include "dungeon/screens/stage_reward_preview.h"

#include <algorithm>
#include <cmath>

#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "events/season/season_event_manager.h"
#include "heroes/hero_tables.h"
#include "production/storehouse/material_tables.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

std::string Range(int low, int high)
{
    // 5 and 5 read "5", 5 and 8 read "5~8".
    return low == high ? toText(low) : formatText("{0}~{1}", low, high);
}

std::string NameOf(const s_RewardItemData& hero, int grade)
{
    constexpr int beginner = 1234; // and the next grades
    // Grades 1 to 3 take the texts 1234 to 1236. Lower or higher grades use the nearest of these.
    return GetCharAllDataByCharIndex(hero.reward_value).name + " " + Text(beginner + std::clamp(grade, 1, 3) - 1);
}

} // namespace

const LayoutClasses stageRewardPreviewClass{classOf<StageRewardPreview>};

void StageRewardPreview::describe(Class<StageRewardPreview> c)
{
    using T = StageRewardPreview;
    c.fields<&T::rewardObj, &T::emptyHeroLabel, &T::tooWeakLabel, &T::rewardBox, &T::eventTooltipGroup,
             &T::rankRateLabel, &T::rankBoxSprite, &T::rewardTitleLabel, &T::rewardTooltipObj,
             &T::rewardTooltipBackground>();
    c.field<&T::lines>(6);
}

void StageRewardPreview::on_create()
{
    listenTo(*rewardBox).onPress = {[this](Object&, bool isPressed) { RewardBoxPressed(isPressed); }};
}

void StageRewardPreview::Begin(int boardIndex, int slotIndex)
{
    board = boardIndex;
    slot = slotIndex;
    rewardTooltipObj->setActive(false);
    SetRewardNRankInfo(noRank);
}

void StageRewardPreview::SetRewardNRankInfo(int rank)
{
    emptyHeroLabel->setActive(rank == noRank);
    tooWeakLabel->setActive(rank == tooWeak);
    // The sequence has to stop here, or it would switch rewardObj on again after its wait.
    if (rank < 0)
    {
        Co_ShowRewardNRankInfo.stop();
        rewardObj->setActive(false);
    }
    else if (rank != rewardIndex)
        restart(Co_ShowRewardNRankInfo, CoShowRewardNRankInfo());
    // Stored last, because the comparison above needs the former rank. The sequence reads it only
    // after its first wait and so finds the new one. The same rank twice does not replay the
    // animation.
    rewardIndex = rank;
}

// The former rank gives way first.
Sequence StageRewardPreview::CoShowRewardNRankInfo()
{
    constexpr double fading = 0.15;
    // After a negative rank nothing is visible that could fade, but the wait is the same.
    if (rewardObj->active())
        AlphaTween::begin(*rewardObj, fading, 0);
    co_await seconds(fading);

    // The tables in ShowBox have three entries, so the rank must lie between 0 and 2 before it is
    // used as an index.
    const int rank = std::clamp(rewardIndex, 0, 2);
    rankRateLabel->text = DungeonManager::GetRewardRateName(rank);
    const bool isSeason = dungeonBoardAllDataTable.find(board).isOfSeason();
    rewardBox->setActive(!isSeason);
    eventTooltipGroup->setActive(isSeason);
    if (isSeason)
        ShowSeasonPrize(rank);
    else
        ShowBox(rank);
    rewardObj->setActive(true);
    AlphaTween::begin(*rewardObj, fading, 1);
    rewardObj->setScale(vec3(1.3f));
    ScaleTween::begin(*rewardObj, fading, vec3(1));
}

void StageRewardPreview::ShowBox(int rank)
{
    constexpr const char* boxes[] = {"reward_a_icon", "reward_s_icon", "reward_ss_icon"};
    constexpr int titles[] = {1035, 1034, 1033};
    rankBoxSprite->spriteName = boxes[rank];
    rewardTitleLabel->text = Text(titles[rank]);
    ShowGains(GainsOf(DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(board, slot), rank));
}

// All ranks win the same in a season, but the better ones more of it.
void StageRewardPreview::ShowSeasonPrize(int rank)
{
    constexpr int mayWin = 1313;
    const s_Material& prize = SeasonEventManager::Instance()->GetCurrentDungeonRewardInfo();
    rewardTitleLabel->text = Text(mayWin, prize.name);
    rankBoxSprite->spriteName = prize.icon;
    // The children stand in the order of the ranks: rank 1 shows the second and hides the others.
    // All of them get the icon of the prize, even the hidden ones.
    for (int i = 0; const auto& amount : eventTooltipGroup->children())
    {
        amount->setActive(i++ == rank);
        for (const auto& picture : amount->getBelow<Sprite>(true))
            picture->spriteName = prize.icon;
    }
}

// What the chest will hold: how much of it is left to chance.
std::vector<StageRewardPreview::Gain> StageRewardPreview::GainsOf(const s_UserDungeonStageData& stage, int rank) const
{
    const auto dungeons = DungeonManager::Instance();
    const int conceptType = dungeonStageAllDataTable.find(stage.stageIndex).stageConceptType;
    // These rates multiply the amounts of the stage: an amount of 10 with rates 2 and 3 reads
    // "20~30".
    const auto [least, most] = dungeons->GetRewardRewardRateList(board, rank, conceptType);
    const auto [leastExp, mostExp] = dungeons->GetRewardExpRateList(board, rank, conceptType);
    std::vector<Gain> gains;
    // The count depends on the rank too, so a stage may list more rewards than are shown here.
    for (size_t i = 0; i < dungeons->GetRewardCount(stage, board, rank, conceptType); ++i)
    {
        const s_RewardItemData& line = stage.rewardItemList[i];
        const auto amount = float(line.reward_amount);
        // Experience has rates of its own and is rounded up: 25 at rates of 1.5 and 2 gives
        // "38~50", from 37.5 and 50. For a hero the lower rate is not a factor but the grade that
        // is named.
        if (line.reward_kind == e_RewardType::Exp)
            gains.push_back({line, Range(int(std::ceil(leastExp * amount)), int(std::ceil(mostExp * amount)))});
        else if (IsHero(line.reward_kind))
            gains.push_back({line, NameOf(line, least)});
        else
            gains.push_back({line, IconNameByRewardDate(line, false) + " " +
                                       Range(line.reward_amount * least, line.reward_amount * most)});
    }
    return gains;
}

void StageRewardPreview::ShowGains(const std::vector<Gain>& gains)
{
    constexpr int lineHeight = 64, border = 44;
    // Three gains need 3 * 64 + 44 = 236.
    rewardTooltipBackground->height = int(gains.size()) * lineHeight + border;
    // Runs over the lines and not the gains, so that lines left from a longer list are emptied.
    // Gains beyond the last line are not shown.
    for (size_t i = 0; i < lines.size(); ++i)
    {
        const bool isUsed = i < gains.size();
        lines[i].icon->object().setActive(isUsed);
        lines[i].text->text = isUsed ? gains[i].text : "";
        if (isUsed)
            IconTextureSetByRewardDate(lines[i].icon, gains[i].reward);
    }
}

void StageRewardPreview::RewardBoxPressed(bool isPressed)
{
    // Letting go hides the tooltip whatever the rank is. A press opens it only when there is a
    // rank to tell about.
    rewardTooltipObj->setActive(isPressed && rewardIndex >= 0);
}

} // namespace quillhaven
