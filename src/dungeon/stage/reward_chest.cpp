/*
 * Runs the chest of a won stage from its drop to the reward window. StartRewardBoxAni either lets
 * a chest fall and wait or, if nothing is left to give, goes straight to EndStage. BoxClick checks
 * for room, and Open sends the request and hands the rest to ShowRewards, which outlives the
 * chest. DungeonManager's rewardBoxOpen is shared by all chests, while isOpening remembers which
 * one has set it. However a chest goes, LetTouchesIn has to run, or the others would stay locked.
 */
#include "dungeon/stage/reward_chest.h"

#include "buildings/upgrades/ui_upgrade.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "core/session.h"
#include "data/reward_item.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "engine/animation/particles.h"
#include "engine/text.h"
#include "heroes/hero_slots.h"
#include "heroes/user_heroes.h"
#include "quests/quest_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "social/trade_house/block_trade.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// BoxClick asks whether this step may pass and ShowRewards completes it, so both must use the same
// name.
const std::string lesson = "DungeonBoxOpen";

} // namespace

void RewardChest::describe(Class<RewardChest> c)
{
    c.field<&RewardChest::boxPositionObj>();
}

void RewardChest::StartRewardBoxAni(int board, const s_UserDungeonStageData& stage)
{
    boardIndex = board;
    userData = stage;
    const Rewards rewards = RewardsWithin();
    // No chest is made here, so rewardBox stays empty and BoxClick ignores touches while the stage
    // is being ended.
    if (rewards.empty())
        return (void)start(EndStage());
    ShowCount(rewards.size());
    rewardBox = ChestOfRank();
    start(Wait());
}

// Those that were given already stay out. Who was interrupted then has only the stage to end.
RewardChest::Rewards RewardChest::RewardsWithin() const
{
    Rewards rewards;
    // Rewards and rates belong together by their place in the lists. Where one list is longer, its
    // surplus is left out.
    for (size_t i = 0; i < std::min(userData.rewardItemList.size(), userData.rewardRateList.size()); ++i)
        if (s_RewardItemData reward = userData.rewardItemList[i]; reward.rewardKey == 0)
        {
            // An amount of 10 with the rate "2" becomes 20. A rate that is no number counts as 1.
            // The change is made to a copy, so calling this again doesn't multiply twice.
            reward.reward_amount *= parseNumber<int>(userData.rewardRateList[i]).value_or(1);
            rewards.push_back(reward);
        }
    return rewards;
}

Ref<Object> RewardChest::ChestOfRank() const
{
    static const std::string chests[] = {"Stage_Obj_RewardTreasureBox_001", "Stage_Obj_RewardTreasureBox_002",
                                         "Stage_Obj_RewardTreasureBox_003"};
    const int rank = DungeonManager::Instance()->GetRewardBoxCheckGuildBless(boardIndex, userData.slotIndex);
    // Ranks 0 and 1 take the first and second chest. Any other value, be it 2 or 7, takes the
    // third, so the index can't leave the array.
    const std::string& name = chests[rank == 0 || rank == 1 ? rank : 2];
    const auto chest = instantiate(
        GameResManager::Instance()->LoadFieldObjectRes_Sub(e_ResourceType::DG_STAGE, "Common", name), boxPositionObj);
    if (chest)
        chest->setLayers(object().layer);
    return chest;
}

Sequence RewardChest::Wait()
{
    const double drop = PlayClip(*rewardBox, "Treasurebox_down");
    // PlayClip returns the length of the clip. Without this wait the shaking would cut off the
    // fall.
    co_await seconds(drop);
    PlayClip(*rewardBox, "Treasurebox_shake");
}

// Touched

void RewardChest::BoxClick()
{
    const auto dungeons = DungeonManager::Instance();
    // The flag of the manager covers all chests: while one is opening, a touch on another does
    // nothing.
    if (!rewardBox || dungeons->rewardBoxOpen || dungeons->BossAniPlay ||
        !TutorialManager::Instance()->TutorialPassByValue(lesson))
        return;
    // Goods are checked first, and the second check is skipped if they don't fit. So the player is
    // told of one obstacle at a time, and nothing has been sent yet.
    if (!HasRoomForGoods() || !HasRoomForHeroes())
        return;
    dungeons->rewardBoxOpen = isOpening = true;
    // This stops Wait. A chest touched while it still falls would otherwise begin to shake over
    // its opening.
    stopSequences();
    Open();
}

bool RewardChest::HasRoomForGoods() const
{
    constexpr int noStorehouse = 34, storehouseFull = 35;
    int goods = 0;
    // Only materials take up room in the storehouse. Rewards of 30 and 20 need 50 free places:
    // with 50 the chest opens, with 49 it doesn't.
    for (const s_RewardItemData& reward : RewardsWithin())
        goods += reward.reward_kind == e_RewardType::Mater ? reward.reward_amount : 0;
    const auto storehouse = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
    if (goods == 0 || IsLed() || (storehouse && WareMaterialRestCount() >= goods))
        return true;
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    if (!storehouse)
        popup->HVPopupSetting(Text(noStorehouse));
    else
    {
        popup->PopupWareVolume(Text(storehouseFull));
        // The callback keeps the board and the storehouse but not the chest, which may be gone by
        // the time the player agrees.
        popup->OkBtnCallback = [board = boardIndex, storehouse] {
            DungeonManager::Instance()->DungeonBoardUIClose(board);
            OpenScreen<UIUpgrade>()->UIUpgradeStart(storehouse, true);
        };
    }
    return false;
}

bool RewardChest::HasRoomForHeroes() const
{
    const auto heroes = std::ranges::count_if(RewardsWithin(), IsHero, &s_RewardItemData::reward_kind);
    return FindRoomForHeroes(int(heroes),
                             [board = boardIndex] { DungeonManager::Instance()->DungeonBoardUIClose(board); });
}

// It is the player's before they see it: who leaves now finds the same in the storehouse, and no other chest.
void RewardChest::Open()
{
    const PendingAnswer given = DBSend_GetStageBoxReward(boardIndex, userData.slotIndex, userData.rewardRateList, 0)
                                    .IfEnded([chest = Ref(this)] { LeaveToPost(chest); });
    PlayClip(*rewardBox, "Treasurebox_open");
    for (const auto& sparks : rewardBox->getBelow<Particles>())
        sparks->play();
    HVSoundManager::Instance()->StartSound(32);
    // It runs on the session and not on this object, since a sequence of the chest would end with
    // it and the player would never see the rewards. For the same reason the board and the stage
    // are passed along as copies.
    WithSession().start(ShowRewards(this, given, boardIndex, userData));
}

// Its festival may end while it opens, and the chest go with it.
Sequence RewardChest::ShowRewards(Ref<RewardChest> chest, PendingAnswer given, int board, s_UserDungeonStageData stage)
{
    constexpr double amazement = 0.9;
    // The request is already on its way, so both waits overlap. An answer after 0.3 seconds still
    // shows the window at 0.9, one after 2 seconds shows it then.
    co_await seconds(amazement);
    co_await given;
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartUIPanelDGReward(board, stage);
    if (chest)
    {
        // The callback moves to the window before Close destroys the chest that holds it.
        popup->PanelCloseCallback = chest->RewardBoxExitCallback;
        chest->Close();
    }
    TutorialManager::Instance()->TutorialNextStep(lesson);
}

// The end

Sequence RewardChest::EndStage()
{
    constexpr int boss = 1;
    const auto dungeons = DungeonManager::Instance();
    const int board = boardIndex, slot = userData.slotIndex;
    if (!dungeons->rewarding.lasts()) // else the server is about to end it
        DBSend_GetRewardStageData(board, slot, false, false, true);
    // The request may be this one or one that was already under way. Either way the stage is
    // judged only after it has ended.
    const auto isAnswered = [dungeons] { return !dungeons->rewarding.lasts(); };
    co_await until(isAnswered);
    if (PlayOf(dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, slot)) == e_StagePlay::Succeeded)
        co_return; // it was refused
    // The stage number comes from the chest's own copy, because the live record may have changed
    // with the answer.
    if (dungeonStageAllDataTable.find(userData.stageIndex).stageConceptType == boss)
        QuestManager::Instance()->ArchiveStateChange(ARCHIVE_DungeonBossKill, board, 0, 1);
    Close();
    // Without an owner's callback the manager ends the stage itself, so exactly one of the two
    // does it.
    if (RewardBoxExitCallback)
        RewardBoxExitCallback();
    else
        dungeons->DungeonStagePlayEnd(board, slot, true);
    dungeons->DungeonBoardGageUpdate(board);
}

// The season was over: what it holds comes by post.
void RewardChest::LeaveToPost(const Ref<RewardChest>& chest)
{
    DungeonManager::Instance()->IsStart_FieldReward = false;
    if (chest)
        chest->Close();
}

void RewardChest::Close()
{
    // The lock goes first, then the heroes become free and their list is renewed. The object is
    // destroyed last, since the steps before it still use its members.
    LetTouchesIn();
    UnUseDungeonHeroListByUserIndex(userData.heroIndexList);
    RenewHeroListAll();
    DungeonManager::Instance()->ShortcutCheck();
    object().destroy();
}

void RewardChest::LetTouchesIn()
{
    // Only the chest that set the lock may lift it. Another one destroyed in the meantime has
    // isOpening false and changes nothing. The exchange also makes the second call, from
    // on_destroy after Close, harmless.
    if (std::exchange(isOpening, false))
        DungeonManager::Instance()->rewardBoxOpen = false;
}

} // namespace quillhaven
