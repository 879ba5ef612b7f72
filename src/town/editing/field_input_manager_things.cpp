// How the things in the town answer a press and a tap.
#include <algorithm>
#include <array>
#include <map>

#include "adventures/night_action/night_action_char_script.h"
#include "buildings/ui_building_time.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_object_script.h"
#include "production/ui_product_drag.h"
#include "shops/orders/deliveries.h"
#include "social/friends/friend_care_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_touch_state.h"
#include "town/ground/field_map_manager.h"
#include "town/people/town_walker.h"
#include "town/scenes/field_touch_object.h"
#include "town/scenes/small_models.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

bool IsClear(Cell cell)
{
    return FieldMapManager::Instance()->Get_Map_ATT_FOG_value(cell.column, cell.row) == FOG_CLEAR;
}

void TapFog(Cell cell)
{
    FieldMapManager::Instance()->fieldFogData.SetCurrentTileFog(cell.column, cell.row);
}

// By unit index. All others have the usual one.
const std::map<int, std::vector<int>> unitsOfSound{
    {16, {39,  60,  110, 112, 120, 121, 124, 125, 126, 133, 135, 206,
          241, 242, 244, 245, 246, 247, 250, 251, 252, 255, 256, 257}},
    {17, {310}},
    {18, {41, 215}},
    {19, {42, 217}},
    {20, {38, 43, 219}},
    {21, {13, 45, 111, 131, 136, 207, 225, 229, 272, 273, 314}},
    {22, {35, 227}},
    {23, {130, 233}},
    {26, {167, 168, 169, 170}},
    {27, {37, 88, 89, 90, 91, 92, 93, 97, 119, 122, 123, 134, 163, 248, 249, 253, 254, 259, 260, 311}},
    {36, {22, 243}},
    {37, {8, 216}},
    {38, {31, 226}},
    {39, {75}},
    {40, {33}},
    {41, {127, 218}},
    {42, {78}},
    {43, {50, 222}},
    {47, {158, 266}},
    {87, {12, 58, 132, 234, 235, 315}},
    {89, {34, 209, 224}},
    {90, {128, 223}},
    {91, {51, 230, 286}},
    {92, {129, 232}},
    {93, {263, 264, 309}},
    {100, {301}},
    {101, {302}},
    {102, {303}},
};

bool IsSilent(int unitIndex)
{
    const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(unitIndex).unit_type;
    return type == FIELD_ROAD || type == FIELD_ZOO_HOUSE;
}

int SoundOf(int unitIndex)
{
    constexpr int usual = 24;
    for (const auto& [sound, units] : unitsOfSound)
        if (std::ranges::find(units, unitIndex) != units.end())
            return sound;
    return usual;
}

bool IsBoard(FIELD_UNIT_TYPE type)
{
    return type == FIELD_WHAEL_BOARD || type == FIELD_ELEPHANT_BOARD_1 || type == FIELD_ELEPHANT_BOARD_2 ||
           type == FIELD_ELEPHANT_BOARD_3;
}

// Their balloon is what the player touches.
bool WaitsForBalloon(const FieldUnit& unit)
{
    constexpr std::array silent{FIELD_POTAL,     FIELD_HOUSE,    FIELD_PUBLIC,    FIELD_DECO,
                                FIELD_JOIN_DECO, FIELD_TRAINING, FIELD_EVENT_INFO};
    return HasBalloon(unit) &&
           (IsProducer(unit.unit_type) || std::ranges::find(silent, unit.unit_type) != silent.end());
}

} // namespace

// --- Press

void FieldInputManager::PressTown(vec2 at)
{
    const auto state = StateManager::Instance();
    if (TriesLooks())
        return;
    if (state->activeOutBreakState || state->activeScreenShotState)
        Touch_OutBreak_Down(at);
    else if (!IsOwnTown())
        Touch_Friend_Field_Down(at);
    else if (state->activeFieldEditState)
        PressWhileEditing(at);
    else
        PressNearest(at);
}

// Only who has turned up at night answers.
void FieldInputManager::Touch_OutBreak_Down(vec2 at)
{
    for (const Hit& hit : hitsAlong(mainCamera()->screenRay(at)))
        if (const auto actor = hit.object->get<NightActionCharScript>())
            return actor->CharTouch();
}

// The player can help with the work, and at the boards.
void FieldInputManager::Touch_Friend_Field_Down(vec2 at)
{
    const std::vector<Hit> hits = hitsAlong(mainCamera()->screenRay(at));
    for (const Hit& hit : hits) // also in the middle of a field
        if (const auto actor = hit.object->get<NightActionCharScript>())
            return actor->CharTouch();
    for (const Hit& hit : hits)
    {
        const std::string_view name = hit.object->name;
        const auto touched = hit.owner ? hit.owner->get<FieldUnitObject>() : nullptr;
        const FIELD_UNIT_TYPE type = touched ? touched->fieldUnit->_unit_DB().unit_type : FIELD_NONE;
        if (name.starts_with("work") || name.starts_with("event"))
            return;
        if (IsBoard(type))
            return (void)PressUnit(touched);
        if (IsProducer(type) &&
            FriendCareManager::Instance()->Touch_Care_Unit(touched->fieldUnit->guid, touched->fieldUnit->unit_index))
            return;
    }
}

// Of all that lies under the finger, the first that answers.
void FieldInputManager::PressNearest(vec2 at)
{
    for (const Hit& hit : hitsAlong(mainCamera()->screenRay(at)))
        if (Press(hit))
            return;
    CloseProductDrag();
    ClearEventHud();
}

bool FieldInputManager::Press(const Hit& hit)
{
    const std::string_view name = hit.object->name;
    const auto touched = hit.owner ? hit.owner->get<FieldUnitObject>() : nullptr;
    const auto unit = touched ? PartOf<FieldUnitObject>(touched->fieldUnit) : nullptr; // of a site: its building
    if (name.starts_with("C_") && name.size() > 10)
        return PressCharacter(*hit.object);
    if (unit && unit->is_TouchLock)
        return false;
    if (name.starts_with("unit") && unit)
        return PressUnit(unit);
    if (name.starts_with("work") && unit)
        return PressSite(unit);
    if (name.starts_with("touch") && hit.owner)
        return PressTouchPlay(*hit.owner);
    if (name.starts_with("flag")) // it stands high, and means the woods at its foot
    {
        CloseProductDrag();
        currentTileCoord = cellUnder(hit.object->worldPosition());
        return true;
    }
    return name.starts_with("event") && hit.owner && PressEventObject(*hit.owner);
}

bool FieldInputManager::PressCharacter(const Object& character)
{
    if (IsLed())
        return true;
    CloseProductDrag();
    const auto walker = character.get<TownWalker>();
    const auto actor = character.get<NightActionCharScript>();
    if (walker)
        walker->TouchOnCitizen();
    else if (actor)
        actor->CharTouch();
    return (walker || actor) && EndPress();
}

// It has done all: else its end would tap the woods behind the finger.
bool FieldInputManager::EndPress()
{
    ClearEventHud();
    return selectObj.isPassTouchUp = true;
}

bool FieldInputManager::PressUnit(const Ref<FieldUnitObject>& touched)
{
    const FieldUnit& unit = *touched->fieldUnit;
    if (!TutorialManager::Instance()->TutorialPassByValue(toText(unit.unit_index), &unit))
        return true;
    const auto screens = UiManager::Instance();
    if (screens->GetUIProductDragState())
    {
        const auto products = screens->GetUIProductDragScrt();
        if (!IsSwept(unit._unit_DB().unit_type))
            products->ProductDragHideSet(touched->fieldUnit);
        else if (products->ProductCollectSetPos(touched->fieldUnit))
            return true;
    }
    if (unit._unit_DB().unit_type == FIELD_BOARD && My<Deliveries>().isShipping_DragonStore)
        return EndPress(); // its creature is away
    if (!IsClear({unit.pos_x, unit.pos_z}))
        return false;
    if (const auto model = PartOf<unit_model_script>(touched->fieldUnit); model && model->IsDownAniState())
        return EndPress(); // it has just been put down

    Hold(touched);
    Light(*touched, FieldUnitObject::Selected);
    SelectObject_ANI_TOUCH();
    return true;
}

void FieldInputManager::SelectObject_ANI_TOUCH()
{
    const FieldUnitPtr unit = selectObj.fieldUnitObject->fieldUnit;
    const auto model = PartOf<unit_model_script>(unit);
    if (!model)
        return;
    model->PlayTouch();
    model->Call_CheckAniState(unit, unit_model_script::Resume);
}

bool FieldInputManager::PressSite(const Ref<FieldUnitObject>& touched)
{
    constexpr int atOnce = 4; // seconds: what is built so fast needs no touch
    FieldUnit& unit = *touched->fieldUnit;
    if (!TutorialManager::Instance()->TutorialPassByValue(toText(unit.unit_index), &unit))
        return true;
    CloseProductDrag();
    if (!IsClear({unit.pos_x, unit.pos_z}))
        return false;
    const bool isFinished = unit.pro_state == BUILDING_STATE_COMPLET_TOUCH;
    if (isFinished)
        unit.CompleteBuilding(false);
    if (isFinished || unit.build_time_tot < atOnce)
        return EndPress();
    Hold(touched);
    Light(*touched, FieldUnitObject::Selected);
    touched->ANI_TOUCH_ForStage();
    touched->Call_CheckAniState_ForStage(unit_model_script::Resume);
    return true;
}

// It answers the touch, and lets what is behind it be touched, too.
bool FieldInputManager::PressTouchPlay(const Object& owner)
{
    if (const auto touched = owner.get<FieldTouchObject>(); touched && !IsLed())
    {
        CloseProductDrag();
        touched->TouchOnPlay();
        selectObj.isPassTouchUp = true;
    }
    return false;
}

bool FieldInputManager::PressEventObject(Object& owner)
{
    const auto touched = owner.get<HVEventObjectScript>();
    if (!touched)
        return false;
    CloseProductDrag();
    if (!TutorialManager::Instance()->TutorialPassByValue(toText(touched->eventObjIndex)))
        return true;
    Select(owner, SELECT_OBJ_TYPE::EVENT_OBJECT, e_EditMode::EventObj);
    for (const auto& model : owner.getBelow<event_model_script>())
    {
        model->PlayTouch();
        model->Call_CheckAniState();
    }
    return true;
}

// --- Tap

void FieldInputManager::Tap()
{
    ClearEventHud();
    if (selectObj.editMode == e_EditMode::None)
        TapFog(currentTileCoord);
    else if (selectObj.fieldUnitObject)
        TapUnit();
    else if (selectObj.selectObject)
        TapEventObject();
    else
        Clean_SelectObject(); // it has gone under the finger
}

void FieldInputManager::TapUnit()
{
    const auto touched = selectObj.fieldUnitObject;
    const auto tutorial = TutorialManager::Instance();
    selectObj.editMode = e_EditMode::None;
    HideTouchRing();
    if (tutorial->TutorialState() && tutorial->TutorialPassByValue("ActiveReposition"_lesson))
        return Clean_SelectObject(); // the player learns to hold it
    const FieldUnit& unit = *touched->fieldUnit;
    const bool waitsForSeeds = IsSwept(unit._unit_DB().unit_type) && unit.pro_state == PRODUCT_STATE_NONE;
    if (!waitsForSeeds) // else it stays lit
        Light(*touched, FieldUnitObject::Normal);
    if (unit.build_stage == 0)
        SelectUnit_TouchSound(unit.unit_index);
    OpenUnit(touched->fieldUnit);
}

void FieldInputManager::TapEventObject()
{
    constexpr int whale = 87; // its shop
    const auto touched = selectObj.selectObject->get<HVEventObjectScript>();
    const Cell cell = cellUnder(touched->GetHudTarget()->worldPosition()); // not a corner
    const int fog = FieldMapManager::Instance()->Get_Map_ATT_FOG_value(cell.column, cell.row);
    if (fog != FOG_CLEAR && (fog != FOG_HIDDEN || !Fog_In_eventobject(touched->eventObjType)))
    {
        Clean_SelectObject();
        return TapFog(currentTileCoord);
    }
    if (fog == FOG_CLEAR && touched->eventObjIndex == whale)
        UiManager::Instance()->GetUiMainScript()->UIPanelWhaleShop();
    else
        touched->EventObjectTouch(fog, true);
    TutorialManager::Instance()->TutorialNextStep(toText(touched->eventObjIndex));
}

void FieldInputManager::OpenUnitBuildUI()
{
    enum Kind
    {
        Portal = 1,
        Story = 3,
        OtherStory,
    };
    constexpr int whateverItDoes = 100;
    const auto event = selectObj.selectObject ? selectObj.selectObject->get<HVEventObjectScript>() : nullptr;
    const int kind = event ? event->eventObjType : 0;
    const int conversation = event ? eventObjAllData.find(event->eventObjIndex).conv : 0;
    if ((kind == Story || kind == OtherStory) && conversation > 0)
        return void(OpenTalk(conversation));
    const auto units = FieldUnitManager::Instance();
    if (const auto unit = units->GetUnitObjectForEventType(kind, kind == Portal ? whateverItDoes : 0))
        OpenUnit(unit);
}

void FieldInputManager::OpenUnit(const FieldUnitPtr& unit)
{
    if (WaitsForBalloon(*unit))
        return;
    if (unit->pro_state == BUILDING_STATE_START)
        return UIBuildingTime::StartUIBuildingTime(unit);
    if (!OpenProducer(unit))
        AnswerTap(unit);
}

void FieldInputManager::SelectUnit_TouchSound(int unitIndex)
{
    if (!IsSilent(unitIndex))
        HVSoundManager::Instance()->StartSound(SoundOf(unitIndex));
}

} // namespace quillhaven
