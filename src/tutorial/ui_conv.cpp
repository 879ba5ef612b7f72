#include "tutorial/ui_conv.h"

#include "buildings/shop/ui_building.h"
#include "core/analytics.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "engine/ui/typewriter.h"
#include "events/places/hv_event_objects_manager.h"
#include "guild/chat/socket_io_manager.h"
#include "heroes/hero_requests.h"
#include "production/storehouse/inventory.h"
#include "production/ui_product_drag.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/field_ani_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/save_activity_requests.h"
#include "tutorial/conv_actions.h"
#include "tutorial/conv_reward.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/speaker.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_panel_view_conv.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_loading.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

bool IsGift(const FieldConvData_DB& line)
{
    using enum e_RewardType;
    const e_RewardType kind = line.Reward().reward_kind;
    return kind == Gold || kind == Cash || kind == Exp || kind == Mater || kind == Accessory || kind == MysteryMap ||
           kind == Character;
}

void FadeCastleHud(bool shown)
{
    GetFieldHudGroup(e_FieldBalloonGroup::DungeonHUD)->get<Panel>()->alpha = shown;
}

} // namespace

// --- How it begins

void UIConv::StartOpenConv(int num, CONV_NIGHT_ACTION)
{
    if (gIsCastleConv) // one that nobody has heard to its end
        EndCastleStory();
    Begin(num);
}

void UIConv::StartOpenConvCastleStory(int num, const std::string& title, int bgm)
{
    gIsCastleConv = true;
    gCastleConvBgm = bgm;
    castleStoryTitle->text = title;
    FadeCastleHud(false);
    Begin(num);
    if (const auto black = FindScreen<UIPanelLoading>())
        black->UseBlackScreen(false);
    castleStoryWhite->replay();
    castleStoryTitle->object().get<AlphaTween>()->replay();
}

void UIConv::Begin(int num)
{
    Co_DelayConvCheck.stop();
    giving = {};
    UIConvEndCallBack = nullptr;
    returnValue = reviewState = 0;
    startContNum = num;
    started = Time::clock;

    UiHudActive(false, GetHudGroupName(e_FieldBalloonGroup::TutoStartHUD));
    FieldUnitManager::Instance()->UIConv_BalloonRemove();
    if (UiManager::Instance()->GetUIProductDragState())
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragEnd(); // what the player has swept is theirs
    HideTalk();
    castleStoryWhite->object().setActive(gIsCastleConv);
    castleStoryTitle->object().setActive(gIsCastleConv);
    OpenConv(num);
}

// --- Line by line

const FieldConvData_DB* UIConv::Line() const
{
    return FieldConvManager::Instance()->ConvDataByNum(ConDataNum);
}

void UIConv::OpenConv(int num)
{
    line.stop();
    RewardItemUiEvent(num);
    ConDataNum = num;
    const auto* next = Line();
    if (!next)
        return CloseConvPanel();
    MakeRoom(*next);
    skipBtn->setActive(next->skip_jumpto > 0);
    backImg->object().setActive(false);
    convReward->object().setActive(false);
    if (next->HasScene())
        PlayScene(*next);
    else if (next->ani != 0 || next->ani_only != 0)
        PlayAnimation(*next);
    else
        ConvActive(*next);
}

void UIConv::MakeRoom(const FieldConvData_DB& next)
{
    const auto screens = UiManager::Instance();
    screens->GetUiMainScript()->UiPanelAlpha(0, false);
    Show(SocketIOManager::Instance()->uiChat, false);
    const bool isWithinStory = gIsCastleConv && ConDataNum != startContNum;
    if (next.ui_ok == 0 && !isWithinStory)
        screens->AllPanelCloseNotSelf(e_UiPanel_Conv);
}

void UIConv::PlayScene(const FieldConvData_DB& now)
{
    constexpr double longEnough = 4.5;
    OpenScreen<UIPanelViewConvScript>()->StartUIPanelViewConvScript(now.Prefab, now.Prefab_time);
    if (now.Prefab_time > 0)
        GoOn(now);
    else
        restart(line, ConvActiveCoroutine(longEnough));
}

void UIConv::PlayAnimation(const FieldConvData_DB& now)
{
    if (now.ani != 0)
        FieldAniManager::Instance()->FieldAni_Start(now.conv_num, now.ani);
    if (now.conv_time < 0)
        return CloseConvPanel();
    if (now.ani_only == 0)
        return restart(line, ConvActiveCoroutine(now.conv_time));
    ShowPicture(now);
    if (now.trigger == 0)
        ConvRewardPop(now);
    restart(line, NextConvSearchCoroutine(now.conv_time));
}

Sequence UIConv::ConvActiveCoroutine(double time)
{
    HideTalk();
    co_await seconds(time);
    const auto state = StateManager::Instance();
    if (state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading)
        ConvActive(*Line());
}

Sequence UIConv::NextConvSearchCoroutine(double time)
{
    HideTalk();
    co_await seconds(time);
    const FieldConvData_DB& now = *Line();
    if (now.trigger > 0 || now.reward_kind <= 0) // what the player is given they take with a tap
        GoOn(now);
}

void UIConv::ConvActive(const FieldConvData_DB& now)
{
    if (gIsCastleConv)
        HVSoundManager::Instance()->StartSound(gCastleConvBgm);
    ShowPicture(now);
    if (now.IsSpoken())
        Speak(now);
    else
        HideTalk();
    ConvRewardPop(now);
}

void UIConv::GoOn(const FieldConvData_DB& now)
{
    if (now.trigger > 0)
        CloseConvPanel(now.conv_num);
    else
        OpenConv(now.jumpto);
}

// --- What the player does

// A little scene in the town is seen to its end, and so is the giving of a reward.
bool UIConv::IsHeld() const
{
    const auto* now = Line();
    return !now || (now->ani != 0 && line.lasts()) || Co_DelayConvCheck.lasts() || giving.lasts();
}

void UIConv::NextConvSearch()
{
    if (IsHeld())
        return;
    const FieldConvData_DB& now = *Line();
    TutorialManager::Instance()->tutorialConv = ConDataNum;
    if (talkUiObj->active() && talkText->writes())
        talkText->finish();
    else if (!now.IsQuestion())
        GoOn(now);
}

void UIConv::NextConvSearchUp()
{
    PlayClick();
    Answer(&FieldConvData_DB::choice1_jumpto);
}

void UIConv::NextConvSearchDown()
{
    Answer(&FieldConvData_DB::choice2_jumpto);
}

void UIConv::Answer(int FieldConvData_DB::*next)
{
    if (IsHeld())
        return;
    const FieldConvData_DB& now = *Line();
    if (now.trigger > 0)
        CloseConvPanel(now.conv_num);
    else
        OpenConv(now.*next);
}

void UIConv::SkipNextConvSearch()
{
    PlayClick();
    if (IsHeld())
        return;
    auto values = UserValues();
    values["Conv_index"] = ConDataNum;
    SendAllAnalyticsCustomEvent("CONV_SKIP_COUNT", values);
    TutorialManager::Instance()->tutorialConv = ConDataNum;
    HideTalk();
    OpenConv(Line()->skip_jumpto);
}

// --- What a line gives

void UIConv::ConvRewardPop(const FieldConvData_DB& now)
{
    const s_RewardItemData reward = now.Reward();
    if (reward.reward_kind <= e_RewardType::None)
        return;
    convReward->Show(reward);
    if (!IsGift(now))
        return;
    if (reward.reward_kind == e_RewardType::Character)
    {
        const HeroGift hero{.kind = reward.reward_value, .grade = reward.reward_amount, .conversation = now.conv_num};
        giving = DBSend_GetBuyHeroEvent(hero).Request();
        return;
    }
    Add_SaveActivity_List(reward.reward_kind, reward.reward_amount, reward.reward_value);
    giving = DBSend_Get_SaveActivity(e_SaveActivityType::CONV, {.netLock = true, .saveList = {now.conv_num}})
                 .Then(callOf(this, &UIConv::ConvRewardCallBack, now.conv_num))
                 .Request();
}

// The player may hear a line again; it gives, and says so, only once.
void UIConv::ConvRewardCallBack(int line, bool isPaid)
{
    const auto* paid = FieldConvManager::Instance()->ConvDataByNum(line);
    if (!isPaid || !paid)
        return convReward->object().setActive(false);
    rewardUiEventData = paid->Reward();
    AddInvenItem(rewardUiEventData);
}

void UIConv::RewardItemUiEvent(int next)
{
    const s_RewardItemData reward = std::exchange(rewardUiEventData, {});
    if (reward.reward_kind == e_RewardType::None)
        return;
    if (reward.reward_kind == e_RewardType::Gold)
        SendAnalyticsCustomEventGetCurrency(reward.reward_kind, "튜토리얼 대화 보상", next, 0, reward.reward_amount);
    if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->ResetGoldCash();
    if (const vec3 counter = GetBezierCurveEndWorldPosition(reward.reward_kind); counter != vec3(0))
        FlyReward(convReward->object(), reward, true, counter);
}

// --- How it ends

void UIConv::CloseConvPanel(int lastLine)
{
    restart(Co_DelayConvCheck, DelayConvCheck(lastLine));
}

// Who has started a conversation sets the callback next: it doesn't end in the same frame.
Sequence UIConv::DelayConvCheck(int lastLine)
{
    const auto isSettled = [this] {
        return Time::clock > started && !giving.lasts() && !HVEventObjectsManager::Instance()->eventUpdateState;
    };
    co_await until(isSettled);
    End(lastLine);
}

// Whoever is told may begin the next conversation right here.
void UIConv::End(int lastLine)
{
    const auto screens = UiManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    const auto ended = std::exchange(UIConvEndCallBack, nullptr);
    const ConvEnd end{.reviewState = reviewState, .isAwaited = bool(ended)};
    const std::string first = toText(startContNum);

    if (gIsCastleConv)
        EndCastleStory();
    if (!IsOpen(e_UiPanel_ContinentAdventure))
        FieldUnitManager::Instance()->UIConv_BalloonActive();
    if (IsOpen(e_UiPanel_ViewConv))
        screens->CloseUiPanelGameObj(screens->GetUiPanelArr(e_UiPanel_ViewConv));
    screens->CloseUiPanelGameObj(object());
    if (std::ranges::count(_timeAttackDataList, startContNum, &s_TimeAttackData::_start_conv))
        QuestManager::Instance()->TimeAttackFingerActive();
    if (!tutorial->TutorialState())
        UiHudActive(true, GetHudGroupName(e_FieldBalloonGroup::TutoStartHUD));

    if (ended)
        ended(returnValue);
    if (tutorial->TutorialState())
        tutorial->tutoNextChkLv < 1 ? tutorial->TutorialNextStep(first) : tutorial->TutorialNextLvStep(first);
    if (const auto* last = FieldConvManager::Instance()->ConvDataByNum(lastLine))
        TriggerAction(*last, end);
}

void UIConv::EndCastleStory()
{
    gIsCastleConv = false;
    FadeCastleHud(true);
    const auto sounds = HVSoundManager::Instance();
    sounds->StartSound(1);
    for (const auto kind : {HVSoundManager::Narration, HVSoundManager::Narr_Effect, HVSoundManager::Narr_Effect2})
        sounds->StopSoundByType(kind);
}

Ref<UIConv> OpenTalk(int line, std::function<void()> ended)
{
    const auto talk = OpenScreen<UIConv>();
    if (!talk)
        return {};
    talk->StartOpenConv(line, CONV_NIGHT_ACTION_NONE);
    if (ended)
        talk->UIConvEndCallBack = [ended = std::move(ended)](int) { ended(); };
    return talk;
}

} // namespace quillhaven
