// What the player owns, and how a value shows that it has changed.
#include "ui/ui_main.h"

#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "data/reward_item.h"
#include "dungeon/screens/main_dg_shotcut_script.h"
#include "engine/animation/particles.h"
#include "engine/report.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "events/season/main_season_event_shortcut_script.h"
#include "quests/quest_manager.h"
#include "social/friends/social_manager.h"
#include "social/profiles/ui_panel_user_info.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Of happiness, from 0, the lowest; none for a value between two bands.
std::optional<size_t> BandOf(int64_t happiness)
{
    const auto& bands = GameDataManager::Instance()->happyPointDataList;
    for (size_t i = bands.size(); i-- > 0;)
    {
        const bool isTop = i + 1 == bands.size();
        if ((i == 0 || happiness >= bands[i].point_dn) && (isTop || happiness <= bands[i].point_up))
            return i;
    }
    return {};
}

// What the bar and its bubble show, and what the bonus follows.
int64_t ShownHappiness()
{
    constexpr int64_t most = 100;
    const auto& bands = GameDataManager::Instance()->happyPointDataList;
    const int64_t least = bands.empty() ? 0 : bands.front().point_dn;
    return std::max(std::min(UserDataManager::Instance()->GetHappyPoint(), most), least);
}

} // namespace

void UIMain::DescribeValues(Class<UIMain>& c)
{
    using T = UIMain;
    c.field<&T::goldGObj>("Gold").field<&T::goldSprite>("Gold/Sprite_Gold");
    c.field<&T::cashGObj>("Ruby").field<&T::cashSprite>("Ruby/Sprite_Cash");
    c.field<&T::spGObg>("SocialPoint").field<&T::spSprite>("SocialPoint/Sprite_Sp");
    c.fields<&T::goldLabel, &T::cashLabel, &T::socialPointLabel, &T::cubeLabel, &T::cashFx>();

    c.field<&T::expObj>("Exp");
    c.fields<&T::userNameGObj, &T::lvlLavel, &T::expUISlider, &T::expLabel, &T::expBalloonLabel>();

    c.field<&T::populationGObj>("Population");
    c.fields<&T::popUISlider, &T::populationLabel, &T::popToolTip, &T::populationBalloonLabel>();

    c.field<&T::happyPointGObj>("Happiness");
    c.fields<&T::happySprite, &T::happyUISlider, &T::happyPointLabel, &T::happyToolTip, &T::ToolTipHappyUISlider,
             &T::ToolTipHappyLabel, &T::ToolTipHappyMaxLabel, &T::ToolTipHappyMyPoint, &T::ToolTipHappyGrade>();
}

// Currencies

void UIMain::SetGold()
{
    if (!goldLateUpdate)
        goldLabel->text = toText(UserDataManager::Instance()->GetGold());
}

void UIMain::SetCash()
{
    if (!cashLateUpdate)
        cashLabel->text = toText(UserDataManager::Instance()->GetCash());
}

void UIMain::SetSocialPoint()
{
    socialPointLabel->text = toText(UserDataManager::Instance()->GetSocialPoint());
}

void UIMain::SetCube()
{
    cubeLabel->text = toText(UserDataManager::Instance()->GetCube());
}

void UIMain::GoldLabelUpdate()
{
    const auto user = UserDataManager::Instance();
    goldLateUpdate = false;
    CountUp(*goldLabel, user->GetGold(), user->GoldLabelCallBack, user->GoldUiItemMoveEndCallBack);
}

void UIMain::CashLabelUpdate()
{
    const auto user = UserDataManager::Instance();
    cashLateUpdate = false;
    CountUp(*cashLabel, user->GetCash(), user->CashLabelCallBack, user->CashUiItemMoveEndCallBack);
}

void UIMain::SpLabelUpdate()
{
    const auto user = UserDataManager::Instance();
    CountUp(*socialPointLabel, user->GetSocialPoint(), user->SpLabelCallBack, user->SpUiItemMoveEndCallBack);
}

// An open screen with a label of its own hears of it. The callbacks are copies: they may take their leave.
void UIMain::CountUp(Label& label, int64_t value, std::function<void(int64_t)> told, std::function<void()> landed)
{
    const int64_t shown = parseNumber<int64_t>(label.text).value_or(0);
    if (told)
        guarded("A label of the open screen", [&] { told(value); });
    if (object().active())
        LabelStepUpdate(label, shown, value);
    else
    {
        label.text = toText(value);
        UserDataManager::Instance()->UiUpdate(false);
    }
    if (landed)
        guarded("The open screen", landed);
}

void UIMain::LabelEffUpdate(e_RewardType type)
{
    if (!object().active())
        return;
    switch (type)
    {
    case e_RewardType::Gold:
        GoldLabelUpdate();
        return ItemScaleEff(goldSprite->object());
    case e_RewardType::Cash:
        CashLabelUpdate();
        return ItemScaleEff(cashSprite->object());
    case e_RewardType::SocialPoint:
        SpLabelUpdate();
        return ItemScaleEff(spSprite->object());
    case e_RewardType::CastellanCostume:
        return ItemScaleEff(*customizeButton);
    case e_RewardType::Exp:
    case e_RewardType::HappyPoint:
        for (const auto& group : {expObj, populationGObj, userNameGObj, happyPointGObj})
            ItemScaleEff(*group);
        return;
    default:
        return;
    }
}

void UIMain::BuildTweenAction()
{
    const auto tween = buildGObj->get<ScaleTween>();
    tween->resetToBeginning();
    tween->playForward();
}

// Level and experience

void UIMain::SetLevel()
{
    SetLevel(UserDataManager::Instance()->UserLevel());
}

void UIMain::SetLevel(int level)
{
    lvlLavel->text = toText(level);
}

void UIMain::SetExp()
{
    const auto user = UserDataManager::Instance();
    ShowExp(Text(1), user->GetExp(), user->GetExpMax(), user->UserLevel());
}

void UIMain::SetExpFriend()
{
    const s_UserInfoData& visited = SocialManager::Instance()->hostData;
    const int max = UserDataManager::Instance()->GetExpMaxLevel(visited.friendLevel);
    ShowExp(Text(1), visited.friendExp, max, visited.friendLevel);
}

void UIMain::SetExpTemp(int exp, int max)
{
    ShowExp("{0}/{1}", exp, max, UserDataManager::Instance()->UserLevel());
}

// At the highest level the bar stays empty.
void UIMain::ShowExp(const std::string& format, int64_t exp, int64_t max, int level)
{
    expLabel->text = formatText(format, exp, max);
    expBalloonLabel->text = Text(3);
    expUISlider->setValue(level < GameDataManager::Instance()->user_max_level ? shareOf(exp, max) : 0);
}

void UIMain::ExpPress()
{
    const auto state = StateManager::Instance();
    const bool isOwn = state->curRunFieldState == RUN_MY_FIELD;
    if (state->IsTownCovered() || (isOwn && QuestManager::Instance()->QusetCompleteChk(false)))
        return;
    doGuided("MyInfoIcon"_lesson, [&] {
        PlayClick();
        const auto screen = OpenScreen<UIPanelUserInfo>();
        screen->object().setPosition({0, 0, 0});
        if (isOwn)
            screen->StartUIPanelUserLevel();
        else
            screen->StartUIPanelUserInfo(state->visitfriendData.friendUserId, 1);
    });
}

void UIMain::ShowExpIconStart()
{
    start(ShowExpIcon());
}

Sequence UIMain::ShowExpIcon()
{
    const vec3 full(1), large(1.2f);
    expObj->setScale(full);
    ScaleTween::begin(*expObj, 0.2, large);
    co_await seconds(0.2);
    ScaleTween::begin(*expObj, 0.2, full);
    co_await seconds(0.2);
}

// Population

void UIMain::SetPopulation()
{
    constexpr float least = 0.1f;
    const auto user = UserDataManager::Instance();
    const int64_t people = user->GetPopulationLimit(), room = user->GetTotalPopulationLimit();
    populationLabel->text = toText(people) + "/" + toText(room);
    populationBalloonLabel->text = Text(4, people, room);
    popUISlider->setValue(std::max(shareOf(people, room), least));
}

// Happiness

void UIMain::SetHappyPoint()
{
    constexpr size_t faces = 5; // "happy1" is the happiest
    const int64_t happiness = ShownHappiness();
    const auto band = BandOf(happiness);
    if (band)
        ToolTipHappyUISlider->setValue(float(*band) / (faces - 1));
    happySprite->spriteName = "happy" + toText(faces - std::min(band.value_or(0), faces - 1));
    happyUISlider->setValue(float(happiness) / 100);
    happyPointLabel->text = toText(happiness);
}

void UIMain::SetHappyToolTip()
{
    const auto user = UserDataManager::Instance();
    const auto& bands = GameDataManager::Instance()->happyPointDataList;
    ToolTipHappyMyPoint->text = toText(user->GetHappyPoint());
    if (const auto back = ToolTipHappyMyPoint->object().parent()->get<Sprite>())
        back->width = int(ToolTipHappyMyPoint->size().x);
    user->ComputeHappyPercent();
    ToolTipHappyLabel->text = "+" + toText(user->GetHappyPercent()) + "%";
    for (size_t i = 0; i < std::min(bands.size(), ToolTipHappyGrade.size()); ++i)
        ToolTipHappyGrade[i]->text = toText(bands[i].point_dn);
    ToolTipHappyMaxLabel->text = Text(1593, bands.empty() ? 0 : bands.back().bonus);
}

// The tooltip stays after the press that showed it; the next one hides it.
void UIMain::HappyPress()
{
    if (gHappyToolTipCnt != Hidden)
        return;
    doGuided("HappinessGuage"_lesson, [this] {
        SetHappyToolTip();
        happyToolTip->setActive(true);
        gHappyToolTipCnt = Held;
    });
}

void UIMain::HappyRelease()
{
    if (gHappyToolTipCnt == Held)
        gHappyToolTipCnt = Released;
    else
        HappyHide();
}

void UIMain::HappyHide()
{
    if (gHappyToolTipCnt != Released)
        return;
    happyToolTip->setActive(false);
    gHappyToolTipCnt = Hidden;
}

bool UIMain::PutAwayBubble()
{
    if (mainDgShortcutScript->showShotcutType == ShortcutPanel::Open ||
        mainSeasonEventShortcutScript->showShotcutType == ShortcutPanel::Open)
    {
        HideDGShortcut();
        return true;
    }
    for (const auto& bubble : {happyToolTip, popToolTip, gTimeAttackBubbleObj})
        if (bubble->active())
        {
            bubble->setActive(false);
            gHappyToolTipCnt = Hidden;
            return true;
        }
    return false;
}

void UIMain::ListenToGauges()
{
    listenTo(*populationGObj).onPress.push_back([this](Object&, bool pressed) { popToolTip->setActive(pressed); });
    listenTo(*happyPointGObj).onPress.push_back([this](Object&, bool pressed) {
        pressed ? HappyPress() : HappyRelease();
    });
    listenTo(*expObj).onPress.push_back([this](Object&, bool pressed) {
        if (pressed)
            ExpPress();
    });
}

// Gold and cash sparkle while nothing covers the HUD.
void UIMain::UIGoldCashEffect(bool on)
{
    Co_GoldCashShow.stop();
    if (!on)
    {
        cashFx->setActive(false);
        IconEffectAlphaSet(false);
    }
    else if (UiManager::Instance()->ActivePanelCount() == 0)
        Co_GoldCashShow = start(PlayGoldCahsEffect());
}

Sequence UIMain::PlayGoldCahsEffect()
{
    co_await seconds(1);
    cashFx->setActive(true);
    IconEffectAlphaSet(true);
}

void UIMain::IconEffectAlphaSet(bool on)
{
    for (const auto& sparkles : {fbInterParticles, motivationParticles})
        sparkles->startColor = {1, 1, 1, on ? 1.f : 0.f};
}

} // namespace quillhaven
