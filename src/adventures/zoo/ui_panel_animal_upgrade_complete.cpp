/*
 * Shows an animal's rise to a new rank, with the old and new values side by side and the news
 * revealed piece by piece. StartUIPanelAnimalUpgradePopup fills in the labels at once and then
 * starts StartCompleteAni, which hides the stars and rewards and brings them back in timed steps.
 * The OK button stays off during that sequence, so ExitBtnClick, which needs the house kept in
 * fieldUnit, comes after it.
 */
#include "adventures/zoo/ui_panel_animal_upgrade_complete.h"

#include "adventures/animal_manager.h"
#include "adventures/zoo/animal_widgets.h"
#include "engine/ui/tween.h"
#include "town/units/field_unit_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

void PlayTweens(Object& widget)
{
    // The widget is switched on first, then each tween below it starts over, so a widget that has
    // played before plays in full again.
    widget.setActive(true);
    for (const auto& tween : widget.getBelow<Tween>())
        tween->replay();
}

} // namespace

const GameScreen<UIPanelAnimalUpgradeComplete> animalUpgradeCompleteScreen{e_UiPanel_AnimalUpgradeComplete,
                                                                           "UIPanelAnimalUpgradeComplete"};

void UIPanelAnimalUpgradeComplete::describe(Class<UIPanelAnimalUpgradeComplete> c)
{
    using T = UIPanelAnimalUpgradeComplete;
    c.fields<&T::stage, &T::okBtn, &T::uAnimalName, &T::uFriendShipBeforeMaxLevel, &T::uFriendShipAfterMaxLevel,
             &T::mealBefore, &T::mealAfter, &T::starObj, &T::foodRewardObjs, &T::foodFriendShipObjs>();
    c.click("okBtn", &T::ExitBtnClick);
}

void UIPanelAnimalUpgradeComplete::StartUIPanelAnimalUpgradePopup(const FieldUnitPtr& house)
{
    fieldUnit = house;
    // The stored rank has to be the new one by now, since the old values are read one rank below
    // it: rank 3 is compared with rank 2.
    const int rank = AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(house->unit_index).animalRank;
    const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(house->unit_index);
    const s_AnimalRankData &before = animal.AtRank(rank - 1), &now = animal.AtRank(rank);
    HVSoundManager::Instance()->StartSound(10);
    stage->Show(animal, rank);
    uAnimalName->text = animal.animalName;
    mealBefore->Show(before);
    mealAfter->Show(now);
    uFriendShipBeforeMaxLevel->text = std::to_string(before.animalMaxLevel);
    uFriendShipAfterMaxLevel->text = std::to_string(now.animalMaxLevel);
    start(StartCompleteAni(rank));
}

Sequence UIPanelAnimalUpgradeComplete::StartCompleteAni(int rank)
{
    // The pause is picked by a widget's place in its list, so a list can hold up to three. With
    // three in both lists the whole sequence takes 0.5 + 0.3 + 2 * 1.2 = 3.2 seconds.
    constexpr double pauses[] = {0.6, 0.3, 0.3};
    okBtn->setEnabled(false);
    for (const auto* hidden : {&starObj, &foodRewardObjs, &foodFriendShipObjs})
        for (const auto& widget : *hidden)
            widget->setActive(false);
    co_await seconds(0.5);
    StarAni(rank);
    co_await seconds(0.3);
    for (const auto* revealed : {&foodRewardObjs, &foodFriendShipObjs})
        for (size_t i = 0; i < revealed->size(); ++i)
        {
            PlayTweens(*(*revealed)[i]);
            co_await seconds(pauses[i]);
        }
    okBtn->setEnabled(true);
}

// Those that it had are there, and the new one falls into its place.
void UIPanelAnimalUpgradeComplete::StarAni(int rank)
{
    constexpr int chime = 82;
    GradeMarkReposition(*starObj.front()->parent(), rank, 110, 0);
    // Ranks count from 1 and stars from 0, so rank 3 plays starObj[2]. A rank without a star of
    // its own gets no chime and no leap of the animal either.
    if (rank < 1 || rank > int(starObj.size()))
        return;
    PlayTweens(*starObj[size_t(rank - 1)]);
    HVSoundManager::Instance()->StartSound(chime);
    if (stage->gAnimalModel)
        stage->gAnimalModel->ActionEvent(); // out of joy
}

void UIPanelAnimalUpgradeComplete::ExitBtnClick()
{
    PlayClick();
    FieldUnitManager::Instance()->CreateFireWork(fieldUnit->cur_Prefab);
    Close();
}

} // namespace quillhaven
