/*
 * Shows the finished slots of a unit as icons in a balloon and lets touches collect them one by
 * one. ShowProductBalloon makes the balloon or refreshes the one that the unit has, and
 * ResetItemBalloon rebuilds the icons from the slots. FinishedIn sets the order for both drawing
 * and collecting, so the icon in front is the one that a touch takes.
 */
#include "production/product_item_balloon_script.h"

#include <array>

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/tween.h"
#include "production/slot_work.h"
#include "town/editing/field_input_manager.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/number_texts.h"

namespace quillhaven
{

namespace
{

constexpr std::array<vec3, FieldUnit::slotCount> itempos{
    {{0, 0, 0}, {-60, 30, 0}, {-30, 60, 0}, {0, 90, 0}, {30, 60, 0}, {60, 30, 0}}};

// Those that are done, the earliest first.
std::vector<const s_Material*> FinishedIn(const FieldUnit& unit)
{
    std::vector<const s_Material*> finished;
    // A slot counts if it holds a material and has exactly no time left.
    for (const s_Material* slot : unit.pMtrlDropData())
        if (slot->material_index > 0 && slot->MtrlTimeSpan() == Duration())
            finished.push_back(slot);
    // Slots done at the same moment keep the order of pMtrlDropData.
    std::ranges::stable_sort(finished, {}, &s_Material::MtrlCompletTime);
    return finished;
}

bool HasScreen(const FieldUnit& unit) // where its products are taken
{
    return unit.unit_type == FIELD_FACTORY_V2 || unit.unit_type == FIELD_FACTORY_V3 ||
           unit.unit_type == FIELD_ADV_CRAFT;
}

} // namespace

const LayoutClasses productItemBalloonClass{classOf<ProductItemBalloonScript>};

void ProductItemBalloonScript::describe(Class<ProductItemBalloonScript> c)
{
    using T = ProductItemBalloonScript;
    c.field<&T::ItemImg>(FieldUnit::slotCount);
    c.field<&T::mtrlCountLabel>();
}

void ProductItemBalloonScript::SetItemBalloon(std::shared_ptr<FieldUnit> unit)
{
    _fieldUnit = std::move(unit);
    object().get<UIFollowTargetGapPosition>()->target = _fieldUnit->cur_Prefab->child(size_t(0));
    ResetItemBalloon();
}

void ProductItemBalloonScript::ResetItemBalloon()
{
    constexpr double glide = 0.3;
    const auto finished = FinishedIn(*_fieldUnit);
    // Past this point there is at least one entry, which front() below relies on.
    if (finished.empty())
        return object().destroy();
    // The exchange stores the new count and gives back the old one: from 3 to 2 something was
    // taken, from 2 to 3 it was not. The first call compares with 0 and so never counts as a
    // taking.
    const bool wasTaken = finished.size() < std::exchange(productCompleteCount, finished.size());
    for (size_t place = 0; place < itempos.size(); ++place)
    {
        // With six slots, place 0, the earliest, gets ItemImg[5].
        Sprite& icon = *ItemImg[itempos.size() - 1 - place]; // the last is drawn on top
        icon.object().setActive(place < finished.size());
        if (place >= finished.size())
            continue;
        icon.atlas = GameResManager::Instance()->GetProductMtrlIconAts(finished[place]->atsKey);
        icon.spriteName = finished[place]->icon;
        // After a taking each icon starts one place further on: the first glides from {-60, 30, 0}
        // to {0, 0, 0}, and the remainder brings the last place round to the first. Otherwise
        // start and goal are the same and nothing moves.
        icon.object().setPosition(itempos[wasTaken ? (place + 1) % itempos.size() : place]); // all move up
        PositionTween::begin(icon.object(), glide, itempos[place]);
    }
    const s_Material& next = *finished.front();
    // The number is that of the first entry alone, with its bonus: 3 and 1 make 4.
    mtrlCountLabel->text =
        HasScreen(*_fieldUnit) ? "" : CountText(next.product_material + next.product_bonus_mtrl_amount);
}

// How it is touched

void ProductItemBalloonScript::DirectClickItemBalloon()
{
    // These tests hold for the player's own touch; a direct call of ClickItemBalloon passes them
    // by.
    const auto state = StateManager::Instance();
    if (IsOwnTown() && !state->activeFullDragUI() && !state->activeFieldEditState &&
        TutorialManager::Instance()->TutorialPassByValue(toText(_fieldUnit->unit_index)))
        ClickItemBalloon();
}

void ProductItemBalloonScript::ClickItemBalloon()
{
    if (StateManager::Instance()->activeFullUI())
        return;
    const auto town = FieldInputManager::Instance();
    town->SelectUnit_TouchSound(_fieldUnit->unit_index);
    if (HasScreen(*_fieldUnit))
        return (void)town->OpenProducer(_fieldUnit);
    // Worked out anew, since the slots may have changed after the icons were drawn.
    const auto finished = FinishedIn(*_fieldUnit);
    if (finished.empty())
        return;
    // The distance from the start of pMtrlData is the slot's number, 2 for the third entry. This
    // needs the pointers of pMtrlDropData to lead into that array. An item drops only if
    // CollectSlot gives a result.
    if (const auto done = CollectSlot(_fieldUnit, int(finished.front() - _fieldUnit->pMtrlData.data())))
        PartOf<FieldUnitObject>(_fieldUnit)->DropItem(*done);
}

void ShowProductBalloon(const FieldUnitPtr& unit)
{
    // Refreshed without the tests below: if nothing is finished any more, the reset removes the
    // balloon.
    if (unit->ProductItemBalloon)
        return unit->ProductItemBalloon->get<ProductItemBalloonScript>()->ResetItemBalloon();
    if (!IsOwnTown() || FinishedIn(*unit).empty())
        return;
    // Stored in the unit, so that the next call finds this balloon instead of adding another.
    unit->ProductItemBalloon = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::productItemBalloonPrefab);
    if (unit->ProductItemBalloon)
        unit->ProductItemBalloon->get<ProductItemBalloonScript>()->SetItemBalloon(unit);
}

} // namespace quillhaven
