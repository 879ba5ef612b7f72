/*
 * Runs the screen on which a manor grows by taking in a finished house. UIMergeStart opens it for
 * the tapped manor and shows its level, people and costs. The upgrade button does not raise the
 * manor at once: it opens a popup that names the house while the camera looks at it, and the popup
 * calls back into this screen when the player agrees. Raise then merges the house into the manor.
 */
#include "buildings/upgrades/ui_merge.h"

#include "buildings/upgrades/ui_popup_merge.h"
#include "engine/text.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIMerge> mergeScreen{e_UiPanel_Merge, "UIPanelMerge"};

const UnitTaps manorTaps{
    {FIELD_MERGE, [](const FieldUnitPtr& manor) { OpenScreen<UIMerge>()->UIMergeStart(manor, true); }}};

void UIMerge::describe(Class<UIMerge> c)
{
    using T = UIMerge;
    c.base<UpgradeScreen>();
    c.fields<&T::mainTitle, &T::titleBuildLv, &T::beforePeople, &T::afterPeople, &T::levelUpMark, &T::maxLevelLabel,
             &T::mergeLabel>();
    c.click("guideBtn", &T::GuideBtnClick);
}

void UIMerge::UIMergeStart(const FieldUnitPtr& manor, bool zoom)
{
    HVSoundManager::Instance()->StartSound(1);
    Open(manor, zoom, 0.7f);
    const std::string& name = manor->_unit_DB().name;
    const bool canGrow = manor->IsUpgrage();
    // A manor of level 2 that can still grow gets its level in the title and "Lv. 3" below; at the
    // top it keeps the bare name and "Lv. MAX".
    mainTitle->text = canGrow ? LevelText(manor->level) + " " + name : name;
    titleBuildLv->text = canGrow ? "Lv. " + toText(manor->level + 1) : "Lv. MAX";
    maxLevelLabel->setActive(!canGrow);
    mergeLabel->setActive(canGrow);
    ShowPeople();
    ShowCosts(UITimeSale::NONE);
}

// Of the houses that have joined it, now and with the next one.
void UIMerge::ShowPeople()
{
    constexpr vec3 middle{30, 0, 0}, behindArrow{196, 0, 0};
    const bool canGrow = fieldUnit->IsUpgrage();
    const auto [now, next, most] =
        UpgradeMaxPeopleCnt(fieldUnit->unit_index, fieldUnit->level, fieldUnit->upgrade_max_level);
    beforePeople->text = formatText("{0}/{1}", now, most);
    afterPeople->text = formatText("{0}/{1}", next, most);
    beforePeople->object().setActive(canGrow);
    levelUpMark->setActive(canGrow);
    // When the manor cannot grow, the first count and the arrow are hidden, and the remaining
    // count moves into the middle.
    afterPeople->object().setPosition(canGrow ? behindArrow : middle);
}

FieldUnitPtr UIMerge::House() const
{
    // The manor's current level names the kind of house it needs. The result is null when no
    // completed one is found, so callers have to check it.
    return FieldUnitManager::Instance()->CompletedFieldUnitByIndex(fieldUnit->_upgrade_DB().merge_unit_index);
}

void UIMerge::UpgragePopupAlert()
{
    const auto house = House();
    if (upgradeBtnHide || !house)
        return;
    const auto popup = OpenScreen<UIPopupMerge>();
    popup->MergeAlert(house->unit_index, house->cur_skin_index);
    popup->merge = this;
    // Closing the popup turns the camera back through LookBack.
    LookAt(*house);
}

void UIMerge::LookAt(const FieldUnit& unit)
{
    FieldCamMoveToUpgradeTarget(unit.cur_Prefab, fieldUnit->unit_type, false, 0);
}

void UIMerge::Raise(const s_UpgradeData& next)
{
    // The house is looked up again here, not kept from the popup. CanBeRaised asks for one as
    // well.
    PartOf<FieldUnitObject>(fieldUnit)->FieldUnitMerge(next, House());
}

void UIMerge::GuideBtnClick()
{
    constexpr int aboutMerging = 85;
    PlayClick();
    OpenGuide(aboutMerging);
}

} // namespace quillhaven
