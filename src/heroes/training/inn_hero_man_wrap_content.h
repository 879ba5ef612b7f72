// The player's heroes in a long list, two side by side. A cell tells at a glance who they are, how strong, and whether
// they are free; a finger that rests on one is told what that hero can do.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/user_heroes.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

// Whom a list is for.
enum class HeroCells
{
    Heroes = 1, // to look at: the one who is shown is marked
    Work,       // to send one to a work: with names in place of trades, and how much better it will go
    Materials,  // to use them up: the chosen ones are marked, whoever must stay is barred
};

bool CanBeUsedUp(const s_UserHeroData&); // neither busy nor locked

class InnHeroManPrefabScript : public Component
{
public:
    int heroUserIndex = 0;
    std::function<void(int hero)> onChosen;

    void SetHeroIcon(HeroCells, const s_UserHeroData&, int workGrade = 0);

    void on_create() override;

    static void describe(Class<InnHeroManPrefabScript>);

private:
    void Click();

    Ref<TextureView> heroTexture;
    Ref<Label> heroNameLabel, atkLabel, TagDungeonLabel, LabelPlusBuff;
    Ref<Object> TagDungeon, TagPlusBuff, TagNewHero;
    Ref<Object> SelectSlotBase, SelectSlotObj; // a veil for the chosen and the barred, and the mark of the former
    Ref<Sprite> heroGradeSprBG, heroGradeSprBox;
    Ref<Object> heroGrade, lockSprite;
};

class InnHeroManWrapContent : public CellScroll
{
public:
    std::function<void(int hero)> onChosen;

    void SetHeroGroup(HeroCells, const UserHeroes&, int workGrade = 0);
    void HeroAutoScroll(int hero);
    void HeroTutorialAutoScroll(int heroKind); // the tutorial points at an idle one of the kind

    static void describe(Class<InnHeroManWrapContent>);

private:
    void FillCell(Object& cell, int place) override;

    std::vector<int> heroes;
    HeroCells cells = HeroCells::Heroes;
    int workGrade = 0;
};

} // namespace quillhaven
