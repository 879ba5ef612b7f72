// A twin lifts the training hall's hero by one grade, and moves on. The panel's button calls the hall's GradeUpSelect.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/sprite.h"
#include "heroes/popup_grade_box_script.h"

namespace quillhaven
{

class TrainHeroGradePanelScript : public Component
{
public:
    void SetHeroGradeInfo(int hero); // nobody is chosen yet

    std::vector<int> selHeroList() const;
    bool UpdateFocusSlotGradeItem(int material); // false: there is one already
    void CancelSelHero(int material);
    void ClearSelHeroSlot();
    void DeleteSelGradeHero(); // it is used up

    void on_create() override;

    static void describe(Class<TrainHeroGradePanelScript>);

private:
    void ClickGradeHeroUse();

    int selHeroIndex = 0;
    Ref<TextureView> heroIcon, heroNextIcon;
    Ref<Object> heroNowStarGroup, heroNextStarGroup;
    Ref<GradeBoxPrefabScript> heroAddOnSlot;
    Ref<Button> select_Cancel;
};

} // namespace quillhaven
