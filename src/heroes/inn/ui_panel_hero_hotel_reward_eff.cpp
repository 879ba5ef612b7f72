#include "heroes/inn/ui_panel_hero_hotel_reward_eff.h"

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/sprite.h"
#include "engine/world.h"
#include "heroes/book/hero_collection.h"
#include "heroes/inn/gacha_ani_script.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_script.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr int stageSound = 71;

void PlayAnew(Animator& animator, const std::string& clip)
{
    animator.forget();
    animator.play(clip);
}

} // namespace

const GameScreen<UIPanelHeroHotelRewardEff> heroHotelRewardEffScreen{e_UiPanel_HeroHotelRewardEff,
                                                                     "UIPanelHeroHotelRewardEff"};

void UIPanelHeroHotelRewardEff::describe(Class<UIPanelHeroHotelRewardEff> c)
{
    using T = UIPanelHeroHotelRewardEff;
    c.field<&T::gachaAni>();
    c.field<&T::charPositionAni>("gachaAni");
    c.fields<&T::birdMoveAni, &T::mainBackTexture, &T::skipBtn>();
    c.click("skipBtn", &T::SkipBtnClick);
}

void UIPanelHeroHotelRewardEff::on_create()
{
    gachaAni->BoxCallback = [this](bool isSkipped) { GachaBoxOpen(isSkipped); };
}

void UIPanelHeroHotelRewardEff::StartUIPanelHeroHotelRewardEff(int boxType)
{
    isGoldBox = boxType == 1;
    restart(stage, WaitLoadBackground());
}

void UIPanelHeroHotelRewardEff::UIPanelHeroHotelRewardData(std::vector<s_RewardItemData> itemDataList,
                                                           e_BuyGachaBtnType type, const std::string& moreBtnLabel,
                                                           int mileage)
{
    std::set<int> newKinds; // by the time that they are shown, the book has them
    for (const s_RewardItemData& item : itemDataList)
        if (IsHero(item.reward_kind) && !IsCollectedHero(item.reward_value))
            newKinds.insert(item.reward_value);
    drawn = Drawn{std::move(itemDataList), type, moreBtnLabel, std::move(newKinds)};
    gachaMileage = mileage;
}

Sequence UIPanelHeroHotelRewardEff::Summon(Pending<std::vector<s_RewardItemData>> heroes)
{
    constexpr int crystalBox = 2;
    StartUIPanelHeroHotelRewardEff(crystalBox);
    UIPanelHeroHotelRewardData(co_await heroes, e_BuyGachaBtnType::MILEAGE, "", 0);
}

Sequence UIPanelHeroHotelRewardEff::WaitLoadBackground()
{
    constexpr double rewardWaitTime = 7;
    const auto isOver = [this] { return Time::game >= stageEnd && drawn; };

    Co_BoxOpen.stop();
    SetBackground("Gacha_1");
    skipBtn->object().setActive(true);
    HVSoundManager::Instance()->PauseBgmSound();
    HVSoundManager::Instance()->StartSound(stageSound);
    gachaAni->GachaAniScriptStartInit(isGoldBox);
    PlayAnew(*charPositionAni, "U_portal_Ani");
    PlayAnew(*birdMoveAni, "U_Portal_bird_Ani");
    stageEnd = Time::game + rewardWaitTime;
    co_await until(isOver);
    StartHeroHotelRewardPanel();
}

void UIPanelHeroHotelRewardEff::SetBackground(const std::string& picture)
{
    mainBackTexture->texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, picture);
}

// The light of the precious box fills the sky.
void UIPanelHeroHotelRewardEff::GachaBoxOpen(bool isSkipped)
{
    Co_BoxOpen.stop();
    if (!isGoldBox)
        Co_BoxOpen = later(isSkipped ? 0 : 1.2, [this] { SetBackground("Gacha_2"); });
}

void UIPanelHeroHotelRewardEff::SkipBtnClick()
{
    stageEnd = Time::game;
    skipBtn->object().setActive(false);
    charPositionAni->play("End");
    birdMoveAni->play("End");
    gachaAni->SkipRewardAni();
    HVSoundManager::Instance()->StopEffectSound(stageSound);
}

void UIPanelHeroHotelRewardEff::StartHeroHotelRewardPanel()
{
    const Drawn shown = std::move(*drawn);
    drawn.reset();
    skipBtn->object().setActive(false);
    OpenScreen<UIPanelHeroHotelRewardScript>()->StartHeroHotelReward(shown.itemDataList, shown.rewardType,
                                                                     shown.moreBtnLabel, shown.newKinds);
}

void UIPanelHeroHotelRewardEff::AndroidBackBtnClick()
{
    if (!IsPlaying())
        PanelClose();
}

void UIPanelHeroHotelRewardEff::PanelClose()
{
    const auto tell = std::exchange(OkCallbackBool, nullptr);
    const auto tellMileage = std::exchange(OkCallbackInt, nullptr);
    HVSoundManager::Instance()->StopEffectSound(stageSound);
    HVSoundManager::Instance()->StartBgmSound();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (tell)
        tell(true);
    if (tellMileage)
        tellMileage(gachaMileage);
}

} // namespace quillhaven
