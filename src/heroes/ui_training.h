// One character after the other of those who work and fight in the town: what they can do, and what they could become.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct FieldNpc;

class UITraining : public HVUIPanelInterface
{
public:
    void StartTraining() { CharChange(); }
    void PrevHero() { Turn(-1); }
    void NextHero() { Turn(1); }
    void JopChange();        // shows the work that the hero could change to
    void JopChangeConfirm(); // until the game ends
    void ClickSkillUpgrade();
    void ItemScollExit();

    static void describe(Class<UITraining>);

private:
    void CharChange();
    void Turn(int step);
    FieldNpc* Hero() const; // null when the player has nobody

    size_t index = 0;
    Ref<Object> charObj, stat, ItemScoll, Skill, CharUpgrade, jopChange, skillUpgrade;
    Ref<Sprite> JopSymbol, upgradeIcon;
    Ref<Label> Title, JopTitle, Level, Attack, Hp, Sp, Def, Cont1, Cont2, upgradeName, upgradeText;
};

// A new skill: arrows lead from what the hero was to what the hero is.
class UISkillUpgrade : public Component
{
public:
    void StartUISkillUpgrade(int job);
    void ClickSkillUpgrade();

    static void describe(Class<UISkillUpgrade>);

private:
    Sequence SkillCountTime();
    void LightArrow(int which);

    Ref<Object> SkillBefore, SkillAfter, ArrowBig, ArrowSmall, effect;
    Ref<Label> skillLabel;
    Ref<Object> hero; // as it will be
    Running show;
};

// Over a building that is ready to be opened.
class UINewHeroScript : public Touchable
{
public:
    Ref<Object> Cur_Prefab; // the building

    void NewHeorIconTouch();
    void on_click() override { NewHeorIconTouch(); }
};

} // namespace quillhaven
