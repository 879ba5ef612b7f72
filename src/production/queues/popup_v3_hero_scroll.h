// The heroes who can work in a building, to choose one of them: the most able first.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "heroes/popup_grade_box_script.h"
#include "heroes/user_heroes.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

// One of them, and what they would do for the building. A touch tells the screen.
class V3HeroItem : public Touchable
{
public:
    s_UserHeroData userHeroData;

    void itemSet(const s_UserHeroData&, int unitIndex);
    void SetSelectBox() { TagNewHero->setActive(false); }
    void on_click() override;

    static void describe(Class<V3HeroItem>);

private:
    void ShowRarity(int rare);

    Ref<GradeBoxPrefabScript> portrait;
    Ref<Sprite> heroGradeSprBG, heroGradeSprBox; // the colours of their rarity
    Ref<Label> npcNameLabel, npcJopLabel, useLabel;
    std::vector<Ref<Label>> buffGroup;
    Ref<Object> useMark, buffNotlabel, TagNewHero, TagEventHero;
};

class PopupV3HeroScroll : public CellScroll
{
public:
    UserHeroes userHeroDataList; // that are listed

    // Without the one who works there already. Heroes of the second job can do anything; -1: there are none.
    void StartPopupV3HeroScroll(int job, int exceptIndex, int freePassJob, int unitIndex);
    void V3AutoScroll(int heroKind); // the tutorial points at an idle one of the kind

    static bool CompareByHero(const s_UserHeroData&, const s_UserHeroData&); // the first comes first

    static void describe(Class<PopupV3HeroScroll>);

protected:
    void FillCell(Object& cell, int place) override;

private:
    int cur_unit_index = 0;
    Ref<Object> heroEmptyLabel;
};

} // namespace quillhaven
