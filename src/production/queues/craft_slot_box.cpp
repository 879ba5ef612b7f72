/*
 * Draws one slot of the queue and turns touches on it into finishing or collecting. SlotStateCheck
 * builds a Look from the slot, or from a previewed recipe, and compares it with the last one, so
 * it can be called often and changes little. The common parts are drawn here, while the derived
 * boxes supply the face and the extras through FaceOf and ShowState. Collecting goes through the
 * panel, whose dragStartState is shared by its boxes, so that one swipe can empty several.
 */
#include "production/queues/craft_slot_box.h"

#include "engine/animation/particles.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "production/queues/craft_panel.h"
#include "production/slot_work.h"
#include "production/workshops/recipe_drag_drop_items.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

using enum e_CraftSlot;

std::string WordsFor(e_CraftSlot state)
{
    constexpr int done = 192, empty = 194, waiting = 833;
    // A working slot shows its time instead, so it gets no words here.
    return state == Finished ? Text(done) : state == Empty ? Text(empty) : state == Waiting ? Text(waiting) : "";
}

} // namespace

// What it shows

void CraftSlotBox::SetSlotItemData(int slot, CraftPanel& panel)
{
    slotIndex = slot;
    parentScript = panel;
    previewed = 0;
    // Forgets the last look, so the box is drawn in full even if the new slot happens to look the
    // same.
    shown.reset();
    object().setActive(PriceOfCraftSlot(*panel.fieldUnit, slot) == 0);
    SlotStateCheck();
}

const s_Material& CraftSlotBox::Made() const
{
    return parentScript->fieldUnit->pMtrlData[size_t(slotIndex)];
}

void CraftSlotBox::SlotStateCheck()
{
    // Until SetSlotItemData has given the box its panel there is nothing to read.
    if (!parentScript || !parentScript->fieldUnit)
        return;
    const s_Material& made = Made();
    // A preview counts as an empty slot with a material in it, so it shows the picture but neither
    // time nor price.
    const Look look = previewed > 0 ? Look{Empty, previewed}
                                    : Look{CraftSlotOf(*parentScript->fieldUnit, slotIndex), made.material_index,
                                           made.MtrlTimeSpan().wholeSeconds()};
    if (shown == look)
        return;
    // When just the seconds change, say from 61 to 60, the content stays as it is, and running
    // effects are not disturbed.
    if (!shown || shown->state != look.state || shown->material != look.material)
        ShowContent(look, made);
    // Has to follow ShowContent, which clears the time, and ShowState, which may reset the labels
    // of the price.
    if (look.state == Working)
    {
        timeLabel->text = IntSecondToTimeString(int(look.seconds));
        ShowPrice(PriceToFinish(*parentScript->fieldUnit, slotIndex));
    }
    shown = look;
}

void CraftSlotBox::ShowContent(const Look& look, const s_Material& made)
{
    object().get<Sprite>()->spriteName = FaceOf(look.state);
    itemTexture->setActive(look.material > 0);
    itemTexture->get<Sprite>()->spriteName = materialAllData.find(look.material).icon;
    completeMark->setActive(look.state == Finished);
    // A preview has the state Empty, but the words for an empty slot would not fit beside its
    // picture.
    boxLabel->text = previewed > 0 ? "" : WordsFor(look.state);
    timeLabel->text.clear();
    ShowState(look.state, made);
}

void CraftSlotBox::ShowPrice(int cash)
{
    cashLabel->text = toText(cash);
}

void CraftSlotBox::InsertMaterialSprite(int material)
{
    constexpr double growing = 0.2;
    previewed = material;
    SlotStateCheck();
    // Shrunk only after the redraw has shown the picture, which then grows from nothing to full
    // size.
    itemTexture->setScale(vec3(0));
    ScaleTween::begin(*itemTexture, growing, vec3(1));
}

void CraftSlotBox::InsertMakeMaterial()
{
    DeleteMaterialSprite();
}

void CraftSlotBox::DeleteMaterialSprite()
{
    // Even if the slot now holds the very material that was previewed, its state is no longer
    // Empty, so the comparison sees a change and redraws.
    previewed = 0;
    SlotStateCheck();
}

// How it is touched

void CraftSlotBox::on_click()
{
    // Asked from the unit, since the last drawn look may be behind the time.
    const e_CraftSlot state = CraftSlotOf(*parentScript->fieldUnit, slotIndex);
    if (state == Working)
        parentScript->OfferToFinish(*this);
    else if (state == Finished)
        Collect();
}

void CraftSlotBox::Collect()
{
    constexpr int harvestSound = 5;
    if (parentScript->MakeMaterialComplete(slotIndex))
        HVSoundManager::Instance()->StartSound(harvestSound);
    else
        parentScript->dragStartState = false;
}

void CraftSlotBox::on_drag_start()
{
    const auto recipes = object().getAbove<RecipeCarrier>();
    // A recipe dragged across the boxes must not collect, and a swipe has to begin on a finished
    // slot.
    parentScript->dragStartState =
        !(recipes && recipes->dregItem) && CraftSlotOf(*parentScript->fieldUnit, slotIndex) == Finished;
    if (parentScript->dragStartState)
        Collect(); // a quick finger has left it by now
}

void CraftSlotBox::on_drag_over(Object&)
{
    // Runs for a box that the swipe reaches. The state is asked again, so a box that has been
    // emptied is passed over.
    if (parentScript->dragStartState && CraftSlotOf(*parentScript->fieldUnit, slotIndex) == Finished)
        Collect();
}

void CraftSlotBox::on_drag_end()
{
    parentScript->dragStartState = false;
}

const LayoutClasses craftSlotBoxClasses{classOf<AdvCraftProductBottomItemPrefabScript>,
                                        classOf<ThirdProductBottomItemPrefabScript>};

// In mills, bakeries and their like

void ThirdProductBottomItemPrefabScript::describe(Class<ThirdProductBottomItemPrefabScript> c)
{
    using T = ThirdProductBottomItemPrefabScript;
    CraftSlotBox::describe(c);
    c.fields<&T::cashPriceObj, &T::freeLabelObj>();
    c.field<&T::buffIcon>("buffIconGroup", 4);
}

const char* ThirdProductBottomItemPrefabScript::FaceOf(e_CraftSlot state) const
{
    return state == Working    ? "task_step1_slot_start_normal"
           : state == Finished ? "task_step1_slot_empty_complete"
                               : "task_step1_slot_empty_normal";
}

void ThirdProductBottomItemPrefabScript::ShowState(e_CraftSlot state, const s_Material& made)
{
    // Prepares for ShowPrice, which follows for a working slot and picks between the price and the
    // label for free.
    cashPriceObj->setActive(state == Working);
    freeLabelObj->setActive(false);
    // A flight still under way would go on moving the icons after they have been placed anew.
    flight.stop();
    // An empty slot, and so a preview too, passes a blank product and gets no icons.
    PlaceBuffIcons(state == Empty ? s_Material() : made);
}

void ThirdProductBottomItemPrefabScript::ShowPrice(int cash)
{
    // A price of 0 swaps the number for the label that it is free.
    CraftSlotBox::ShowPrice(cash);
    cashPriceObj->setActive(cash > 0);
    freeLabelObj->setActive(cash == 0);
}

// Picks the signs for a product, sets up the icons and returns just those in use, which
// BuffIconSet sends on their flight.
std::vector<Ref<Object>> ThirdProductBottomItemPrefabScript::PlaceBuffIcons(const s_Material& made)
{
    constexpr float apart = 46;
    enum // skills of heroes
    {
        Quick = 3,
        Double = 4,
        Wise = 5,
        QuickAll = 7,
        WiseAll = 9,
    };
    const s_UserHeroData manager = GetUserHeroDataByUserIndex(parentScript->fieldUnit->cur_hero_user_index);
    // A sign needs both an effect on the product and a matching skill of the hero who is there
    // now, so another hero can change the signs of a running product.
    const auto has = [&](int one, int other) {
        return std::ranges::any_of(manager.own_skillList, [&](int skill) {
            const int type = skillAllData.find(skill).type;
            return type == one || type == other;
        });
    };
    std::vector<const char*> signs;
    if (made.product_reduce_time > 0 && has(Quick, QuickAll))
        signs.push_back("common_icon_time_inn");
    // This skill has a single type, which therefore fills both places.
    if (made.is_bouns && has(Double, Double))
        signs.push_back("upgrade_icon_00");
    if (made.product_bonus_exp > 0 && has(Wise, WiseAll))
        signs.push_back("xp");
    // The event's bonus does not depend on a skill.
    if (made.is_event_hero_bouns)
        signs.push_back("store_iconEvent");

    std::vector<Ref<Object>> icons;
    for (size_t i = 0; i < buffIcon.size(); ++i)
    {
        icons.push_back(buffIcon[i]->object());
        icons[i]->setActive(i < signs.size());
        // An interrupted flight may have left the icon at another size.
        icons[i]->setScale(vec3(1));
        buffIcon[i]->spriteName = i < signs.size() ? signs[i] : "";
    }
    LineUp(icons, apart);
    // Four signs at most and four icons, so this only cuts off the hidden ones.
    icons.resize(signs.size());
    return icons;
}

void ThirdProductBottomItemPrefabScript::BuffIconSet(const s_Material& begun)
{
    // The icons are placed before the flight starts, as it takes their positions then as its
    // goals. A later change of state or material stops it through ShowState.
    restart(flight, ShowBuffIcon(PlaceBuffIcons(begun)));
}

// They appear over the workshop, large, and fly to their places on the box.
Sequence ThirdProductBottomItemPrefabScript::ShowBuffIcon(std::vector<Ref<Object>> icons)
{
    constexpr double beat = 0.2, flying = 0.4;
    constexpr float apart = 170;
    std::vector<vec3> places;
    for (const auto& icon : icons)
    {
        // places.size() is the number of the current icon, so it is read before the push. Three
        // icons get -1, 0 and 1, two get -0.5 and 0.5, which puts them at -85 and 85.
        const float side = float(places.size()) - float(icons.size() - 1) / 2;
        // The goal is saved before the icon is moved over the workshop.
        places.push_back(icon->position());
        icon->setWorldPosition(parentScript->object().toWorld({side * apart, 0, 0}));
        icon->setScale(vec3(0));
        ScaleTween::begin(*icon, beat, vec3(3.5f));
    }
    co_await seconds(beat);
    // After growing to 3.5 they settle at 3, and then shrink to 1 while they fly.
    for (const auto& icon : icons)
        ScaleTween::begin(*icon, beat, vec3(3));
    co_await seconds(beat);
    for (size_t i = 0; i < icons.size(); ++i)
    {
        PositionTween::begin(*icons[i], flying, places[i]);
        ScaleTween::begin(*icons[i], flying, vec3(1));
    }
}

// Where crafts are made without a hero

void AdvCraftProductBottomItemPrefabScript::describe(Class<AdvCraftProductBottomItemPrefabScript> c)
{
    using T = AdvCraftProductBottomItemPrefabScript;
    CraftSlotBox::describe(c);
    c.fields<&T::itemDouble, &T::effObj, &T::completeButton>();
}

const char* AdvCraftProductBottomItemPrefabScript::FaceOf(e_CraftSlot state) const
{
    return state == Working ? "task_steb_boxeff02" : state == Finished ? "task_steb_boxeff03" : "task_steb_boxeff01";
}

void AdvCraftProductBottomItemPrefabScript::ShowState(e_CraftSlot state, const s_Material& made)
{
    constexpr Color green{0.16863f, 1, 0.62353f}, blue{0.10980f, 0.56471f, 0.94118f};
    // The doubling is shown once the product is finished, not while it is still being made.
    itemDouble->setActive(state == Finished && made.is_bouns);
    completeButton->object().setActive(state == Working);
    completeButton->Ask(false);
    effObj->setActive(state == Working || state == Finished);
    // The same particles serve both states, green while working and blue when finished. In the
    // other states they are hidden, so the colour does not matter.
    effObj->get<Particles>()->startColor = state == Working ? green : blue;
}

} // namespace quillhaven
