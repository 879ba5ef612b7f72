#include "heroes/inn/ui_panel_hero_hotel_reward_script.h"

#include "core/lessons.h"
#include "engine/layout.h"
#include "engine/world.h"
#include "heroes/book/hero_collection.h"
#include "heroes/hero_showcase.h"
#include "heroes/hero_tables.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "rewards/reward_icons.h"
#include "tutorial/tutorial_manager.h"
#include "ui/hv_meteor_eff.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_BuyGachaBtnType;

bool IsOneOf(e_BuyGachaBtnType type, std::initializer_list<e_BuyGachaBtnType> types)
{
    return std::ranges::count(types, type) > 0;
}

// Up to five in a row.
vec3 PlaceOf(int number, int count)
{
    constexpr int inRow = 5, left = -600, distance = 300, above = 150;
    const float x = float(left + distance * (number % inRow));
    return {x, count <= inRow ? 0 : number < inRow ? above : -above, 0};
}

} // namespace

const GameScreen<UIPanelHeroHotelRewardScript> heroHotelRewardScreen{e_UiPanel_HeroHotelReward,
                                                                     "UIPanelHeroHotelReward"};

void UIPanelHeroHotelRewardScript::describe(Class<UIPanelHeroHotelRewardScript> c)
{
    using T = UIPanelHeroHotelRewardScript;
    c.fields<&T::okBtn, &T::moreBtn, &T::moreOKBtn, &T::moreBtnTitleLabel, &T::moreBtnLabel, &T::moreBtnTexture,
             &T::mileageFullBalloon, &T::rewardItemGroup, &T::charRewardPanel>();
    c.click("okBtn", &T::OkBtnClick).click("moreBtn", &T::MoreBtnClick);
    c.click("moreOKBtn", &T::MoreOKBtnClick).lesson("More");
    c.click("charRewardPanel/Cover", &T::EndShowcase);
}

void UIPanelHeroHotelRewardScript::StartHeroHotelReward(const std::vector<s_RewardItemData>& rewards,
                                                        e_BuyGachaBtnType type, const std::string& price,
                                                        const std::set<int>& unmet)
{
    panelType = type;
    newKinds = unmet;
    rewardItemGroup->destroyChildren();
    charRewardPanel->object().setActive(false);
    ArrangeButtons(price);
    restart(reveal, EditRewardPrefab(rewards));
}

// --- The buttons

void UIPanelHeroHotelRewardScript::ArrangeButtons(const std::string& price)
{
    enum Texts
    {
        OneMore = 185,
        FiveMore,
    };
    constexpr vec3 left{-160, -390, 0}, middle{0, -390, 0}, right{160, -390, 0};
    const bool isForGold = IsOneOf(panelType, {GOLD_ONCE, GOLD_FIVE});
    const bool hasMore = isForGold || IsOneOf(panelType, {CASH_ONCE, CASH_FIVE, EVENT_ONCE, EVENT_FIVE});

    okBtn->object().setPosition(hasMore ? right : middle);
    for (const auto& button : {moreBtn, moreOKBtn})
        button->object().setPosition(left);
    okBtn->setEnabled(false);
    moreBtn->setEnabled(false);
    AskForMore(false);
    moreBtn->object().setActive(hasMore);
    if (!hasMore)
        return;
    moreBtnTitleLabel->text = Text(IsOneOf(panelType, {GOLD_ONCE, CASH_ONCE, EVENT_ONCE}) ? OneMore : FiveMore);
    moreBtnLabel->text = price;
    IconTextureSetByRewardDate(moreBtnTexture, {.reward_kind = isForGold ? e_RewardType::Gold : e_RewardType::Cash});
}

void UIPanelHeroHotelRewardScript::AskForMore(bool asks)
{
    moreBtn->object().setActive(!asks);
    moreOKBtn->object().setActive(asks);
    mileageFullBalloon->setActive(asks && panelType > GOLD_FIVE && UserDataManager::Instance()->IsGachaMileageFull());
}

void UIPanelHeroHotelRewardScript::MoreBtnClick()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("More"_lesson))
        return;
    PlayClick();
    AskForMore(true);
}

// The stage stays open for the next ones, unless the inn draws none.
void UIPanelHeroHotelRewardScript::MoreOKBtnClick()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (const auto inn = FindOpenScreen<UIPanelHeroHotelScript>())
        inn->Draw(panelType);
    const auto stage = FindOpenScreen<UIPanelHeroHotelRewardEff>();
    if (stage && !stage->IsPlaying())
        stage->PanelClose();
}

void UIPanelHeroHotelRewardScript::OkBtnClick()
{
    doGuided("PopupOk"_lesson, [this] {
        My<HeroBook>().isUpdate_HeroCollection = true;
        PlayClick();
        UiManager::Instance()->CloseUiPanelGameObj(object());
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_HeroHotelRewardEff);
    });
}

void UIPanelHeroHotelRewardScript::ExitBtnClick()
{
    if (!reveal.lasts())
        OkBtnClick();
}

// --- Who has come

Sequence UIPanelHeroHotelRewardScript::EditRewardPrefab(std::vector<s_RewardItemData> rewards)
{
    constexpr double flight = 0.2;
    const int count = int(rewards.size());
    co_await nextFrame();
    for (int i = 0; i < count; ++i)
    {
        const auto item = MakeItem(rewards[size_t(i)]);
        if (count > 1)
        {
            const vec3 place = PlaceOf(i, count);
            item->object().setPosition(place);
            const auto spark = addChild(rewardItemGroup, "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff")->get<HVMeteorEff>();
            spark->StartHVMeteorUiMove(vec3(0), item->object().worldPosition(), float(flight));
            co_await seconds(flight);
        }
        co_await Reveal(item);
    }
    okBtn->setEnabled(true);
    moreBtn->setEnabled(true);
    TutorialManager::Instance()->TutorialNextStep("EditReward"_lesson);
}

Ref<HeroHotelRewardPrefabScript> UIPanelHeroHotelRewardScript::MakeItem(const s_RewardItemData& reward)
{
    const auto item = addChild(rewardItemGroup, "Prefabs/Q_UI_Prefabs/UI_HeroHotel/HeroHotelRewardPrefab")
                          ->get<HeroHotelRewardPrefabScript>();
    item->StartHeroHotelRewardPrefab(reward, IsHero(reward.reward_kind) && newKinds.contains(reward.reward_value));
    item->object().setActive(false);
    return item;
}

Sequence UIPanelHeroHotelRewardScript::Reveal(Ref<HeroHotelRewardPrefabScript> item)
{
    HVSoundManager::Instance()->StartSound(50);
    item->object().setActive(true);
    if (item->IsLegendary())
        co_await RarePanel(item->itemData);
    else
        co_await seconds(0.3);
}

// A tap goes on to the next one.
Sequence UIPanelHeroHotelRewardScript::RarePanel(s_RewardItemData hero)
{
    constexpr double length = 4;
    const double start = Time::game;
    const auto isOver = [this] { return Time::game >= showcaseEnd; };
    const auto isTimeForModel = [this, start] { return Time::game >= std::min(start + 1, showcaseEnd); };

    charRewardPanel->object().setActive(true);
    charRewardPanel->Present(Text(309), hero.reward_value, hero.reward_grade, 1);
    showcaseEnd = start + length;
    co_await until(isTimeForModel);
    HVSoundManager::Instance()->StartSound(32);
    charRewardPanel->ShowModel();
    co_await until(isOver);
    charRewardPanel->object().setActive(false);
}

void UIPanelHeroHotelRewardScript::EndShowcase()
{
    showcaseEnd = Time::game;
}

} // namespace quillhaven
