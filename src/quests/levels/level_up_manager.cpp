#include "quests/levels/level_up_manager.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "events/gifts/gift_requests.h"
#include "events/gifts/popup_notice.h"
#include "events/places/hv_event_objects_manager.h"
#include "net/db_send_manager.h"
#include "quests/levels/level_requests.h"
#include "quests/levels/reward_popup_item.h"
#include "quests/levels/ui_level_mid_script.h"
#include "quests/levels/ui_level_up_script.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "town/ground/field_map_manager.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int fanfare = 11;

bool IsTownFree()
{
    return StateManager::Instance()->IsNotActiveUIWork();
}

bool IsNothingOpen()
{
    return UiManager::Instance()->ActivePanelCount() == 0;
}

// The server knows of all that the player has gained.
bool IsServerUpToDate()
{
    const auto server = DBSendManager::Instance();
    return server->exp_call_count <= 0 && server->post_reward_call_count <= 0;
}

template <e_UiPanel popup>
bool IsClosed()
{
    return !IsOpen(popup);
}

template <class Popup>
Ref<Popup> OpenFeast(e_UiPanel type)
{
    HVSoundManager::Instance()->StartSound(fanfare);
    return OpenScreen<Popup>(type);
}

// The server's answer credits it.
void Fly(const RewardPopupItem& shown, std::string_view reason)
{
    const s_RewardItemData& reward = shown.Reward();
    const int level = UserDataManager::Instance()->UserLevel();
    SendAnalyticsCustomEventGetCurrency(reward.reward_kind, reason, 0, level, reward.reward_amount);
    FlyReward(shown.object(), reward, true);
}

void AskForBoards()
{
    constexpr int fight = 115;
    AskForOpenBoards();
    if (UserDataManager::Instance()->UserLevel() == GameDataManager::dgShotcoutBtnLevel)
        DungeonManager::Instance()->FieldCombatSetting(fight);
}

void OpenWhatTheLevelBrings()
{
    const auto user = UserDataManager::Instance();
    const auto hud = UiManager::Instance()->GetUiMainScript();
    user->UpdateLevel();
    user->UpdateExp();
    HVEventObjectsManager::Instance()->UserLevelUpTouchIconCheck();
    if (IsOwnTown())
    {
        AskForBoards();
        hud->ShowLevelButtons();
        hud->LeftIconSort();
        hud->FirstMoveMotivationObj();
    }
    CheckPopupNotice(false);
    FieldMapManager::Instance()->fieldFogData.MakeTagFog();
    user->CheckLevelUpContentReward();
    hud->CheckShowInviteFriend();
    QuestManager::Instance()->QuestListByLevel(user->UserLevel());
}

void TellOfTheTop()
{
    constexpr int isTop = 1173;
    if (UserDataManager::Instance()->UserLevel() == GameDataManager::Instance()->user_max_level)
        ShowMessage(Text(isTop));
}

} // namespace

const LevelUp_Data& LevelUpManager::GetLevelUp_DataByLevel(int level) const
{
    const LevelUp_Data* data = _LevelUp_Data_DB.search(level);
    return data ? *data : _LevelUp_Data_DB.find(int(_LevelUp_Data_DB.size()) - 1);
}

int LevelUpManager::getMidMaxExp(int level) const
{
    const auto& marks = _LevelUp_Data_DB.find(level).mid_reward_list;
    const size_t taken = size_t(UserDataManager::Instance()->UserLevelupMid());
    return taken < marks.size() ? marks[taken].midlevel_xp : 0;
}

const SessionEnds levelUpEnds{{[] { LevelUpManager::Instance()->LevelUpInit(); }}};

void LevelUpManager::LevelUpInit()
{
    stopSequences();
    _LevelUp_List.clear();
    WaitLvCheck = Is_Cheat_LV = false;
}

// --- A new level

void LevelUpManager::AddLevelUP(int level, int exp, int maxExp, int before)
{
    _LevelUp_List.push_back({level, exp, maxExp, before});
    if (!coRunLevelup.lasts())
        coRunLevelup = start(RunLevelup());
}

Sequence LevelUpManager::RunLevelup()
{
    co_await seconds(1); // what has brought it flies to the HUD first
    while (!_LevelUp_List.empty())
    {
        const s_ExpSaveData level = _LevelUp_List.front();
        _LevelUp_List.pop_front();
        co_await Celebrate(level);
    }
    OpenWhatTheLevelBrings();
}

Sequence LevelUpManager::Celebrate(s_ExpSaveData level)
{
    co_await until(IsTownFree);
    UserDataManager::Instance()->ShowLevelUp_Value(level.sav_level, level.sav_exp, level.sav_exp_max);
    const LevelUp_Data& data = GetLevelUp_DataByLevel(level.sav_level);
    OpenFeast<UILevelUpScript>(e_UiPanel_LevelUp)
        ->ShowLevelUp(data, FieldUnitManager::Instance()->LevelUpBuildingNameInfoList(level.sav_level));
    TutorialManager::Instance()->TutorialLevelupChangeData(UserDataManager::Instance()->UserLevel());
    co_await until(IsClosed<e_UiPanel_LevelUp>);
    co_await until(IsServerUpToDate);
    DBSend_Get_UserLevelUp();
    Teach(level);
}

void LevelUpManager::CloseLevelUpUI()
{
    const auto popup = FindOpenScreen<UILevelUpScript>();
    UserDataManager::Instance()->levelupChkStart = false;
    if (!popup || !popup->HideLevelUp())
        return;
    for (const auto& reward : popup->Rewards())
        Fly(*reward, "레벨업 보상");
}

void LevelUpManager::Teach(s_ExpSaveData level)
{
    const auto tutorial = TutorialManager::Instance();
    const auto user = UserDataManager::Instance();
    int lesson = 0;
    for (int gained = level.before + 1; gained <= level.sav_level; ++gained)
        if (const int step = GetLevelUp_DataByLevel(gained).tutorial; step > 0)
            lesson = step;
    if (IsOwnTown())
        start(TeachAndTalk(level, lesson));
    else if (lesson > 0)
    {
        UiManager::Instance()->GetUiMainScript()->MyHome();
        restart(coTutorial, LevelUpTutoStartCor(lesson));
    }
    tutorial->tutoNextChkLv = 0;
    tutorial->TutorialNextStep("UserLevelUpOk"_lesson + std::to_string(user->UserLevel()));

    constexpr int firstPeople = 5;
    if (IsOwnTown() && user->UserLevel() == firstPeople)
    {
        CitizenManager::Instance()->SetVisibleMyNpc(true);
        CitizenManager::Instance()->InstanceCitizenObjects();
    }
    DBSend_RouletteInfo();
    TellOfTheTop();
}

// The lesson has a talk of its own. What else the levels have to say can wait.
Sequence LevelUpManager::TeachAndTalk(s_ExpSaveData level, int lesson)
{
    if (lesson > 0)
    {
        const auto isTime = [] { return IsNothingOpen() && !IsLed(); };
        NoteTutorial(lesson);
        co_await until(isTime); // the quest that has brought the level may have a talk, too
        StartTutorial(lesson);
    }
    const auto isFree = [] { return IsNothingOpen() && IsTownFree() && !IsLed(); };
    for (int gained = level.before + 1; gained <= level.sav_level; ++gained)
        if (const int talk = GetLevelUp_DataByLevel(gained).conv; talk > 0)
        {
            co_await until(isFree);
            OpenTalk(talk);
        }
}

void LevelUpManager::NoteTutorial(int step)
{
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialStep = step;
    tutorial->tutorialSubStep = 1;
    tutorial->tutorialRunState = TutorialManager::UnderWay;
    DBSend_Set_Tutorial();
}

void LevelUpManager::StartTutorial(int step)
{
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialStep = step;
    tutorial->TutorialStart(false);
    tutorial->TutorialLevelUpStepChk();
}

// On the way home from a friend.
Sequence LevelUpManager::LevelUpTutoStartCor(int step)
{
    const auto isHome = [] {
        const auto state = StateManager::Instance();
        return state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading && IsOwnTown() && IsTownFree();
    };
    co_await seconds(0.1);
    co_await until(isHome);
    NoteTutorial(step);
    StartTutorial(step);
    co_await seconds(1);
    TutorialManager::Instance()->TutorialNextStep("UserLevelUpOk"_lesson +
                                                  std::to_string(UserDataManager::Instance()->UserLevel()));
}

// --- On the way to the next one

void LevelUpManager::RewardMidLevel()
{
    if (!coRunMidLevel.lasts())
        coRunMidLevel = start(RunMidLevel());
}

Sequence LevelUpManager::RunMidLevel()
{
    const auto user = UserDataManager::Instance();
    const auto isTime = [] { return IsTownFree() && IsServerUpToDate(); };
    co_await seconds(1);
    co_await until(isTime);
    const auto& steps = GetLevelUp_DataByLevel(user->UserLevel()).mid_reward_list;
    if (user->UserMidMaxExp() == 0 || user->GetExp() < user->UserMidMaxExp())
        co_return; // a new level has come first
    const s_Midlevel_Reward_Info& step = steps[size_t(user->UserLevelupMid())];
    OpenFeast<UILevelMidScript>(e_UiPanel_LevelMid)
        ->ShowLevelMidReward({step.midlevel_rewardKind, step.midlevel_rewardValue, step.midlevel_rewardAmount});
    co_await until(IsClosed<e_UiPanel_LevelMid>);
    user->UpdateExp();
    ++user->UserLevelupMid();
    user->UpdateMidMaxExp(); // the next gain is counted against the next mark
    DBSend_Get_UserLevelMidReward();
}

void LevelUpManager::CloseMidRewardUI()
{
    const auto popup = FindOpenScreen<UILevelMidScript>();
    if (popup && popup->HideLevelUp())
        Fly(*popup->Reward(), "중간 레벨 보상");
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::LevelUpManager>();
