// What the zoo's screens show of an animal: the animal itself where it lives, what a meal brings, and how many of its
// pieces the player has.
#pragma once

#include "adventures/animal_tables.h"
#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "town/views/zoo_model_script.h"

namespace quillhaven
{

// It rests there, as grand as its rank makes it.
class AnimalStage : public Component
{
public:
    Ref<zoo_model_script> gAnimalModel;

    void Show(const s_AnimalData&, int rank);

    static void describe(Class<AnimalStage>);

private:
    Ref<Sprite> gHabitModel;
    Ref<Object> modelParent;
};

// Of those that its next rank takes.
class AnimalPieceGauge : public Component
{
public:
    bool Show(const s_AnimalData&, int rank); // true: the player has them all

    static void describe(Class<AnimalPieceGauge>);

private:
    Ref<Slider> slider;
    Ref<Label> sliderLeftLabel, sliderRightLabel;
    Ref<Object> gMaxSliderSprite; // in the slider's place once it has grown up
};

class AnimalMealReward : public Component
{
public:
    void Show(const s_AnimalRankData& meal);

    static void describe(Class<AnimalMealReward>);

private:
    Ref<Label> feedRewardGoldLabel, feedRewardExpLabel; // each stands in its group
};

void OpenGoldStore();
void OpenCashStore();

TexturePtr AnimalPicture(const s_AnimalData&, int rank);
void ShowGrade(Sprite&, int animalGrade);
void ShowCount(Label&, int64_t held, int64_t needed); // red when it falls short

} // namespace quillhaven
