// The heroes who can work in a building, to choose one of them: the most able first.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"
#include "heroes/popup_grade_box_script.h"
#include "heroes/user_heroes.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

// One of them. A touch tells the screen.
class V3HeroItem : public Touchable
{
public:
    s_UserHeroData userHeroData;

    void itemSet(const s_UserHeroData&, int place, int unitIndex);
    void on_click() override;

    static void describe(Class<V3HeroItem>);

private:
    Ref<GradeBoxPrefabScript> portrait;
    Ref<Label> heroName, useLabel;
    Ref<Object> useMark;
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
