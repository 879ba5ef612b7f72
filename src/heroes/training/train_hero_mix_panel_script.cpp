#include "heroes/training/train_hero_mix_panel_script.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/training/lost_trades.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses trainHeroMixPanelClass{classOf<TrainHeroMixPanelScript>};

void TrainHeroMixPanelScript::describe(Class<TrainHeroMixPanelScript> c)
{
    using T = TrainHeroMixPanelScript;
    c.field<&T::boxes>(3);
    c.fields<&T::heroNextStarGroup, &T::mixTiteleInfo, &T::startInfoLabel, &T::mixBtn, &T::mixBtnLabel, &T::mixGlow>();
    c.click("mixBtn", &T::ClickMixHeroUse);
}

void TrainHeroMixPanelScript::on_create()
{
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->object().get<Button>()->onClick = {callOf(this, &TrainHeroMixPanelScript::BoxClick, i)};
}

void TrainHeroMixPanelScript::on_shown()
{
    constexpr float apart = 250;
    std::vector<Ref<Object>> places;
    for (const auto& box : boxes)
    {
        box->object().setScale(vec3(1));
        places.push_back(box->object());
    }
    LineUp(places, apart);
    mixGlow->setActive(false);
    ClearAllTargetHero();
    EmptyBoxes();
}

void TrainHeroMixPanelScript::on_hidden()
{
    if (const int price = std::exchange(paid, 0))
        UserDataManager::Instance()->AddGold(price, true, false, GoldFrom::Refunds);
}

// --- Who is chosen

std::vector<int> TrainHeroMixPanelScript::selHeroList() const
{
    return HeroesIn(boxes);
}

int TrainHeroMixPanelScript::GetGrade() const
{
    const std::vector<int> chosen = selHeroList();
    return chosen.empty() ? 0 : GetUserHeroDataByUserIndex(chosen.front()).grade;
}

int TrainHeroMixPanelScript::Price() const
{
    return GetGrade() * int(selHeroList().size()) * GameDataManager::Instance()->syntehsis_gold;
}

bool TrainHeroMixPanelScript::IsNotMaxCount() const
{
    return selHeroList().size() < boxes.size();
}

bool TrainHeroMixPanelScript::IsEqualsHeroGrade(int grade) const
{
    return GetGrade() == 0 || GetGrade() == grade;
}

void TrainHeroMixPanelScript::ShowMixTitle(int text)
{
    mixTiteleInfo->text = Text(text);
}

void TrainHeroMixPanelScript::SetHeroMixInfo()
{
    constexpr int whom = 520, threeOfAGrade = 519, oneNewComes = 521, starSize = 48;
    const std::vector<int> chosen = selHeroList();
    const int grade = GetGrade();
    const int first = chosen.empty() ? 0 : GetUserHeroDataByUserIndex(chosen.front()).heroIndex;

    if (chosen.empty())
        ShowMixTitle(whom);
    startInfoLabel->text = Text(chosen.empty() ? threeOfAGrade : oneNewComes);
    ShowStars(*heroNextStarGroup, std::min(grade + 1, GetCharAllDataByCharIndex(first).gradeMax), starSize);
    for (const auto& box : boxes)
        if (box->heroUserIndex == 0)
            box->ShowEmpty(grade);
    mixBtn->setEnabled(!IsNotMaxCount());
    mixBtnLabel->text = toText(Price());
}

bool TrainHeroMixPanelScript::UpdateFocusSlotMixItem(int material)
{
    const size_t box = BoxWith(0, boxes);
    if (box == boxes.size())
        return false;
    boxes[box]->SetHeroIcon(material);
    SetHeroMixInfo();
    return true;
}

void TrainHeroMixPanelScript::CancelSelHero(int material)
{
    const size_t box = BoxWith(material, boxes);
    if (box < boxes.size())
        boxes[box]->heroUserIndex = 0;
    SetHeroMixInfo();
}

void TrainHeroMixPanelScript::EmptyBoxes()
{
    for (const auto& box : boxes)
        box->heroUserIndex = 0;
    SetHeroMixInfo();
}

void TrainHeroMixPanelScript::ClearSelHeroSlot()
{
    EmptyBoxes();
    TrainingHallOf(*this)->ResetAllMixListPanel();
}

void TrainHeroMixPanelScript::DeleteSelMixHero()
{
    for (const auto& box : boxes)
        box->heroUserIndex = 0;
}

void TrainHeroMixPanelScript::BoxClick(size_t box)
{
    PlayClick();
    TrainingHallOf(*this)->MixBoxSelectToggle(boxes[box]->heroUserIndex);
}

// --- They are mixed

// Whoever is the last who knows their work goes only when the player says so.
void TrainHeroMixPanelScript::ClickMixHeroUse()
{
    constexpr int cancel = 517, areMissed = 56253;
    PlayClick();
    const std::string lost = TellLostTrades(selHeroList());
    if (lost.empty())
        return Mix();
    Ask({.text = lost + Text(areMissed), .no = Text(cancel)}).then(callOf(this, &TrainHeroMixPanelScript::Mix));
}

void TrainHeroMixPanelScript::Mix()
{
    if (!UserDataManager::Instance()->SpendGold(Price()))
        return;
    paid = Price();
    start(PlayMixing());
}

Sequence TrainHeroMixPanelScript::PlayMixing()
{
    constexpr double glowing = 1, melting = 0.9;
    constexpr int magic = 122;
    TrainingHallOf(*this)->SetPlayAniState(true);
    HVSoundManager::Instance()->StartSound(magic);
    mixGlow->setActive(true);
    for (const auto& box : boxes)
        ScaleTween::begin(box->object(), glowing, vec3(1.15f));
    co_await seconds(glowing);
    for (const auto& box : boxes)
    {
        PositionTween::begin(box->object(), melting, vec3(0));
        ScaleTween::begin(box->object(), melting, vec3(0.1f));
    }
    co_await seconds(melting);
    paid = 0;
    TrainingHallOf(*this)->MixUpSelect();
}

} // namespace quillhaven
