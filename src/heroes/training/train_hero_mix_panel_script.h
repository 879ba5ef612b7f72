// Three heroes of a grade become a new one, mostly of the next grade. The panel takes the gold, shows how they are
// mixed, and calls the training hall's MixUpSelect at the end.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "heroes/popup_grade_box_script.h"

namespace quillhaven
{

class TrainHeroMixPanelScript : public Component
{
public:
    void SetHeroMixInfo(); // with whom was chosen before

    std::vector<int> selHeroList() const;
    bool IsNotMaxCount() const;
    bool IsEqualsHeroGrade(int grade) const; // that of the others, if there are any
    void ShowMixTitle(int text);
    bool UpdateFocusSlotMixItem(int material); // false: there are three already
    void CancelSelHero(int material);
    void ClearSelHeroSlot();
    void DeleteSelMixHero(); // they are used up

    void on_create() override;
    void on_shown() override;  // each time it begins with empty boxes
    void on_hidden() override; // who is interrupted has paid nothing

    static void describe(Class<TrainHeroMixPanelScript>);

private:
    int GetGrade() const; // of the chosen; 0: there are none
    int Price() const;
    void EmptyBoxes();
    void BoxClick(size_t box);
    void ClickMixHeroUse();
    void Mix();
    Sequence PlayMixing();

    int paid = 0; // until the server is asked
    std::vector<Ref<GradeBoxPrefabScript>> boxes;
    Ref<Label> mixTiteleInfo, startInfoLabel, mixBtnLabel;
    Ref<Object> heroNextStarGroup, mixGlow;
    Ref<Button> mixBtn;
};

} // namespace quillhaven
