// The works that heroes do for the castle, side by side, and the heroes who could do one.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"
#include "heroes/popup_grade_box_script.h"
#include "heroes/user_heroes.h"
#include "ui/widgets/cell_scroll.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

// `work_state` of a work
enum TownWorkState
{
    WORK_BEHIND_DOOR,
    WORK_LOCKED = 10,
    WORK_WAITS, // for a hero
    WORK_GOES_ON,
};

// One of them. A touch tells the castle's screen, or opens the door once the castle is large enough.
class TownWorkPrefabScript : public Touchable
{
public:
    s_UserTownWork userTownWork;

    void SetHeroIcon(const s_UserTownWork&, int castleLevel);
    void on_click() override;
    void ClickWorkHelp();

    static void describe(Class<TownWorkPrefabScript>);

private:
    void ShowWanted();
    Sequence CheckWorkingTime();
    Sequence OpenLockDoor();

    Ref<Object> lockDoor, workStateReady, workStateLock, heroModelFrame, gradeMarkGroup;
    Ref<Label> workTitle, openLabel, timeText, buffText, jobLabel, lockTextLabel, lockValueLabel;
    Running timer, door;
};

class TownWorkWrapContent : public VKScroll
{
public:
    std::vector<s_UserTownWork> userWorkList;

    void SetWorkGroup(std::vector<s_UserTownWork>, int castleLevel);
    void UpdateWorkView(int castleLevel); // a work has changed

    static void describe(Class<TownWorkWrapContent> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    int cur_castle_lv = 0;
};

// A hero in the list
class TownHeroItem : public Touchable
{
public:
    void Show(const s_UserHeroData&);
    void on_click() override;

    static void describe(Class<TownHeroItem>);

private:
    int hero = 0;
    Ref<GradeBoxPrefabScript> portrait;
    Ref<Label> npcNameLabel, npcJopLabel;
};

class TownHeroSelectWrapContent : public CellScroll
{
public:
    void SetHeroGroup(UserHeroes);

    static void describe(Class<TownHeroSelectWrapContent> c) { c.base<CellScroll>(); }

private:
    void FillCell(Object& cell, int place) override;

    UserHeroes heroes;
};

} // namespace quillhaven
