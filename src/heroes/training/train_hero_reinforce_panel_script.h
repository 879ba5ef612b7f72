// Up to five heroes teach the training hall's hero what they know, and move on. The panel shows how far that brings the
// hero, and what it costs; its button calls the hall's ReinforceSelect.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_skill_item.h"
#include "heroes/popup_grade_box_script.h"

namespace quillhaven
{

struct s_UserHeroData;

class TrainHeroReinforcePanelScript : public Component
{
public:
    void SetHeroReinforceInfo(int hero, bool isCleared); // keeps who was chosen unless it is cleared

    bool UpdateFocusSlotReinforceItem(int material); // false: there is no need of it
    void FocusBox(int box);                          // the next one chosen goes there
    void CancelSelHero(int material);
    void ClearSelReinforceHero(); // gives all back

    void DeleteSelReinforceHero(); // they are used up; their pictures stay for the show
    bool IsHeroGradeMax() const;

    // While the hall shows what the training brings
    Ref<Object> heroIcon, heroNowStarGroup;
    Ref<Object> BoxObject(int box) const;
    void HideSelHero(int box);
    void UpdateHeroPointGauge(int pointsSoFar);
    void GradeMarkSetHide(int grade);
    void PlayGradeMark(int grade, int size, int star);

    void on_create() override;
    void on_shown() override { ClearSelReinforceHero(); } // each time it begins with empty boxes

    static void describe(Class<TrainHeroReinforcePanelScript>);

private:
    int Sum(int ReinforceBoxPrefabScript::*value) const; // of all boxes
    int Reached() const;                                 // of the grade's points, with theirs
    void ShowGain();
    void FocusOnEmptyBoxSlot();
    void BoxClick(size_t box);
    void ClickReinforceHeroUse();
    void ClearSelReinforceItemSlot();

    int selHeroIndex = 0, focusReinforceBoxIndex = 0;
    int selHeroNowAtkPoint = 0;                           // all that the hero had when the panel was filled
    int selHeroAtkPointAdded = 0, selHeroMaxAtkPoint = 1; // of those in its grade, and all that this one has

    std::vector<Ref<ReinforceBoxPrefabScript>> boxes;
    std::vector<Ref<HeroSkillItem>> heroSkillGroup;
    Ref<Object> heroAtkGroup;                   // the power that fighters have
    Ref<Sprite> heroAtkGauge, heroAtkGauge_now; // with what they teach, and without
    Ref<Label> heroAtkLabel, heroAtkLabelNew, totalGoldLabel;
    Ref<Button> select_Cancel;
};

} // namespace quillhaven
