// The player's heroes in boxes: with portrait and grade, alone or some in a row. Panels of the training hall collect
// heroes in them.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_UserHeroData;

std::string PowerText(const s_UserHeroData&); // "80(+33)", with that of their gear

class GradeBoxPrefabScript : public Component
{
public:
    int heroUserIndex = 0; // 0: it is empty

    void SetHeroIcon(int heroUserIndex);
    void ShowEmpty(int grade, int like = 0); // for somebody of the grade, or for a twin of this hero, shown pale

    void on_create() override;

    static void describe(Class<GradeBoxPrefabScript>);

private:
    void Hold(int hero);
    void ShowPortrait(int hero, float alpha);
    void ShowGrade(int grade, bool isEmpty);

    Ref<TextureView> heroTexture;
    Ref<Object> gradeMarkGroup;
    Ref<Label> heroGradeLabel; // in words, where there is no portrait
};

// Somebody who strengthens another hero.
class ReinforceBoxPrefabScript : public GradeBoxPrefabScript
{
public:
    int totalAtkpoint = 0, reinforceGold = 0; // what the other one gains, and what that costs

    void SetHeroIcon(int heroUserIndex);
    void SetSelectBox(bool isNext); // the next one chosen goes here

    static void describe(Class<ReinforceBoxPrefabScript>);

private:
    Ref<Object> selectBox;
    Ref<Label> heroPointLabel;
};

// To send somebody to a work: with name and power.
class GradeBoxTownHeroScript : public GradeBoxPrefabScript
{
public:
    void SetHeroIcon(int heroUserIndex);

    static void describe(Class<GradeBoxTownHeroScript>);

private:
    Ref<Label> heroName, heroAtkLabel;
};

// Of boxes that collect heroes

template <class Box>
std::vector<int> HeroesIn(const std::vector<Ref<Box>>& boxes)
{
    std::vector<int> heroes;
    for (const auto& box : boxes)
        if (box->heroUserIndex > 0)
            heroes.push_back(box->heroUserIndex);
    return heroes;
}

// The place of the one with the hero, or of the first empty one for 0; as many as there are boxes when there is none.
template <class Box>
size_t BoxWith(int hero, const std::vector<Ref<Box>>& boxes)
{
    size_t place = 0;
    while (place < boxes.size() && boxes[place]->heroUserIndex != hero)
        ++place;
    return place;
}

class PopupGradeBoxScript : public Component
{
public:
    void SetHeroIconChild(int box, int heroUserIndex); // 0: the box stays as it is
};

} // namespace quillhaven
