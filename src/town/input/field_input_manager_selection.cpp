// What the player has selected in the town, and how it answers.
#include <map>

#include "engine/camera.h"
#include "production/ui_ware.h"
#include "town/input/action_cam.h"
#include "town/input/field_input_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// By unit index. All others have the usual one.
const std::map<int, std::vector<int>> unitsOfSound{
    {16, {39,  60,  110, 112, 120, 121, 124, 125, 126, 133, 135, 206,
          241, 242, 244, 245, 246, 247, 250, 251, 252, 255, 256, 257}},
    {17, {310}},
    {18, {41, 215}},
    {19, {42, 217}},
    {20, {38, 219}},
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
    constexpr int firstRoad = 16, lastRoad = 20;
    const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(unitIndex).unit_type;
    return (unitIndex >= firstRoad && unitIndex <= lastRoad) || type == FIELD_ROAD || type == FIELD_ZOO_HOUSE;
}

int SoundOf(int unitIndex)
{
    constexpr int usual = 24;
    for (const auto& [sound, units] : unitsOfSound)
        if (std::ranges::find(units, unitIndex) != units.end())
            return sound;
    return usual;
}

std::optional<e_UiPanel> ScreenFor(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_CASTLE:
        return e_UiPanel_CastleUpgrade;
    case FIELD_STORAGE:
        return e_UiPanel_Ware;
    case FIELD_CRAFT:
        return e_UiPanel_Crafting;
    case FIELD_INN:
        return e_UiPanel_HeroHotel;
    case FIELD_TRAINING:
        return e_UiPanel_Training;
    case FIELD_ACHIEVE:
        return e_UiPanel_AchieveHV;
    case FIELD_BOARD:
        return e_UiPanel_SellNotice;
    case FIELD_WHAEL_BOARD:
        return e_UiPanel_WhaleShop;
    case FIELD_COLLECT:
        return e_UiPanel_HeroCollect;
    case FIELD_ELEPHANT_BOARD_1:
    case FIELD_ELEPHANT_BOARD_2:
    case FIELD_ELEPHANT_BOARD_3:
        return e_UiPanel_ElephantShop;
    default:
        return {};
    }
}

} // namespace

void FieldInputManager::Select(Object& root, SELECT_OBJ_TYPE type, e_EditMode mode)
{
    selectObj = {.selectObject = root, .isTouch = true, .editMode = mode, .object_type = type};
    selectObj.oriPosition = root.worldPosition();
}

void FieldInputManager::Hold(const Ref<FieldUnitObject>& touched)
{
    Select(touched->object(), SELECT_OBJ_TYPE::UNIT_OBJECT, e_EditMode::Touching);
    selectObj.fieldUnitObject = touched;
    ActiveTouchRing();
}

void FieldInputManager::Clean_SelectObject()
{
    if (HeldUnit())
        return; // only the player puts it down
    if (selectObj.fieldUnitObject)
        Light(*selectObj.fieldUnitObject, FieldUnitObject::Normal);
    selectObj = {};
    HideTouchRing();
}

// What is being built shows its site.
void FieldInputManager::Light(FieldUnitObject& unit, FieldUnitObject::Look look)
{
    if (unit.fieldUnit->pro_state == BUILDING_STATE_START)
        unit.ChangeShaderForStage(look);
    else
        unit.ChangeShader(look);
}

// Over the middle of what is held, and larger from nearby.
void FieldInputManager::ActiveTouchRing()
{
    const auto camera = mainCamera(), uiCamera = cameraOfLayer(touchRingUI_SC->object().layer);
    Object& ring = touchRingUI_SC->object();
    const auto frame = selectObj.selectObject->child(0);
    const vec3 place = frame ? frame->worldPosition() : selectObj.oriPosition;
    if (uiCamera)
        ring.setWorldPosition(vec3(vec2(uiCamera->viewportToWorld(camera->worldToViewport(place))), 0));
    ring.setScale(vec3(3 - ViewCam()->cam_dist));
    ring.setActive(true);
    touchRingUI_SC->On_Touch();
}

void FieldInputManager::HideTouchRing()
{
    if (!touchRingUI_SC)
        return;
    touchRingUI_SC->Off_Touch();
    touchRingUI_SC->object().setActive(false);
}

void FieldInputManager::SelectUnit_TouchSound(int unitIndex)
{
    if (!IsSilent(unitIndex))
        HVSoundManager::Instance()->StartSound(SoundOf(unitIndex));
}

void FieldInputManager::OpenUnit(const FieldUnitPtr& unit)
{
    const auto screen = ScreenFor(unit->_unit_DB().unit_type);
    if (!screen || unit->pro_state == BUILDING_STATE_START)
        return;
    const auto panel = UiManager::Instance()->GetUIPanelGameObjectActive(*screen);
    if (const auto ware = ScreenOf<UIWare>(panel))
    {
        ware->upgradeFieldUnit = unit;
        ware->StartWareUI();
    }
}

} // namespace quillhaven
