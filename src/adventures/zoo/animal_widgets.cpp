#include "adventures/zoo/animal_widgets.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "production/storehouse/material_stock.h"
#include "shops/ui_cash_store.h"
#include "town/units/unit_tables.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses animalWidgetClasses{classOf<AnimalStage>, classOf<AnimalPieceGauge>, classOf<AnimalMealReward>};

// --- Where it lives

void AnimalStage::describe(Class<AnimalStage> c)
{
    c.fields<&AnimalStage::gHabitModel, &AnimalStage::modelParent>();
}

void AnimalStage::Show(const s_AnimalData& animal, int rank)
{
    gHabitModel->spriteName = "habitat_" + _fieldUnit_DB.find(animal.animalFieldUnitIndex).model_name;
    const auto model = ShowFigure(modelParent, GetCharacterPrefabByModelName(animal.ModelAt(rank)));
    gAnimalModel = model ? model->get<zoo_model_script>() : nullptr;
    if (!gAnimalModel)
        return;
    gAnimalModel->SetPlayUI(true);
    gAnimalModel->SetAllEffectScale(0.5f, 1);
}

// --- Its pieces

void AnimalPieceGauge::describe(Class<AnimalPieceGauge> c)
{
    using T = AnimalPieceGauge;
    c.fields<&T::slider, &T::sliderLeftLabel, &T::sliderRightLabel, &T::gMaxSliderSprite>();
}

bool AnimalPieceGauge::Show(const s_AnimalData& animal, int rank)
{
    const int held = MaterialInvenCountByIndex(animal.animalMaterialIndex), needed = animal.PiecesForNextRank(rank);
    const bool isGrown = needed == 0;
    slider->object().setActive(!isGrown);
    gMaxSliderSprite->setActive(isGrown);
    ShowCount(*sliderLeftLabel, held, needed);
    sliderRightLabel->text = isGrown ? "MAX" : toText(needed);
    slider->setValue(std::min(shareOf(held, needed), 1.f));
    return !isGrown && held >= needed;
}

// --- What a meal brings

void AnimalMealReward::describe(Class<AnimalMealReward> c)
{
    c.field<&AnimalMealReward::feedRewardGoldLabel>("gold/feedRewardGoldLabel");
    c.field<&AnimalMealReward::feedRewardExpLabel>("exp/feedRewardExpLabel");
}

void AnimalMealReward::Show(const s_AnimalRankData& meal)
{
    constexpr float left = -70, right = 70; // alone, either stands in the middle
    const auto show = [](const Ref<Label>& label, int amount, float x) {
        const auto group = label->object().parent();
        group->setActive(amount > 0);
        group->setPosition({x, 0, 0});
        label->text = toText(amount);
    };
    show(feedRewardGoldLabel, meal.getUserGold, meal.getUserExp > 0 ? left : 0);
    show(feedRewardExpLabel, meal.getUserExp, meal.getUserGold > 0 ? right : 0);
}

// --- Small things

void OpenGoldStore()
{
    if (TutorialManager::Instance()->TutorialState())
        return;
    PlayClick();
    OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void OpenCashStore()
{
    if (TutorialManager::Instance()->TutorialState())
        return;
    PlayClick();
    OpenScreen<UICashStore>()->StartUICashStore(false);
}

TexturePtr AnimalPicture(const s_AnimalData& animal, int rank)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, animal.PictureAt(rank));
}

void ShowGrade(Sprite& sprite, int animalGrade)
{
    sprite.spriteName = animalGrade == 3   ? "character_legend_3"
                        : animalGrade == 2 ? "character_rare_2"
                                           : "character_normal_1";
}

void ShowCount(Label& label, int64_t held, int64_t needed)
{
    constexpr Color brown{0.33f, 0.14f, 0.05f, 1}, red{1, 0, 0, 1}, white;
    const bool isEnough = held >= needed;
    label.text = toText(held);
    label.color = isEnough ? white : red;
    label.effectColor = isEnough ? brown : white;
}

} // namespace quillhaven
