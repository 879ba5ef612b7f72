/*
 * Plays the steps of little scenes in the town, one table row at a time. FieldAni_Start points the
 * view, then Play either passes the row to the manager for things, camera, sound or HUD, or finds
 * the character it names and lets Act move, pose or seat them. The characters made for scenes are
 * kept in fieldAniCharList and looked up by their CharIndex through GetFieldAniChar. That lookup
 * also tidies the list, changes clothes and shows the character, so it is more than a search.
 */
#include "town/scenes/field_ani_manager.h"

#include "core/state_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/text.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/character_models.h"
#include "town/editing/field_input_manager.h"
#include "town/people/char_ani_controller.h"
#include "town/people/citizen_manager.h"
#include "town/people/hv_sub_char_position.h"
#include "town/scenes/action_cam_manager.h"
#include "town/scenes/town_camera.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_panel_loading.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

// These are the values of actionIndex in the table. Names without a number follow from the one
// above, so a name put in between would shift the meaning of later rows.
enum Step // of a scene
{
    Comes = 1,
    Goes,
    Walks,
    Runs,
    ActsOn = s_FieldAniData::again,
    Acts = s_FieldAniData::once,
    Feels,
    FeelsNoMore,
    ShowsEffect,
    EndsEffect = 11,
    ThingActs, // an event object
    ThingAsksForTouch,
    GroundShakes,
    SoundPlays,
    HudShows,
    ThingGoesOn = 18,
    JoinsThing,
    SitsDown,
    CameraPlays,
    CameraReturns,
    ThingFeels,
    ThingFeelsNoMore,
    Appears, // elsewhere
    BlackScreenEnds = 30,
};

// MakeChar and RemoveChar treat this index apart: the citizen is hidden while the scene has its
// own copy, and shown again afterwards.
constexpr int player = 1003; // who also walks through the town as one of its citizens

float Number(const std::string& text)
{
    return readNumber<float>(text);
}

int Whole(const std::string& text)
{
    return readNumber<int>(text);
}

// The second value is depth with its sign turned, and the third is height: "5", "3", "0" gives (5,
// 0, -3).
vec3 PlaceOf(const s_FieldAniData& row)
{
    return {Number(row.actionValue1), Number(row.actionValue3), -Number(row.actionValue2)};
}

// "None_Hello": what it carries, and what it does.
std::pair<std::string, std::string> Split(const std::string& animation)
{
    // Only the first underscore divides, so "A_B_C" gives "A" and "B_C". Without one, the whole
    // text is the first part and the second is empty; the limits keep substr from starting beyond
    // the end, where it would throw.
    const size_t end = std::min(animation.find('_'), animation.size());
    return {animation.substr(0, end), animation.substr(std::min(end + 1, animation.size()))};
}

// Otherwise the row has put something into the hands of a dressed character.
bool TakesOwnWeapon(const Ref<Object>& character, const s_FieldAniData& row)
{
    return HVCharCustomizeManager::Instance()->CustomCharFieldAniWeaponCheck(character, row);
}

void Move(const Ref<Object>& character, const s_FieldAniData& row, float speed)
{
    // A "0" in the table stands for the plain walk, for runners too; they differ from walkers in
    // speed.
    const auto [type, clip] = row.actionValue4 == "0" ? std::pair("None", "Walk") : Split(row.actionValue4);
    ControllerOf(*character)
        .CharMoveStartByCharIndex(row.characterIndex, PlaceOf(row), type, clip, row.actionRotation, speed,
                                  TakesOwnWeapon(character, row));
}

void ShowHud(bool shown)
{
    // The order matters: the one named part is switched on again after the HUD as a whole has
    // gone.
    UiHudActive(shown);
    if (!shown)
        UiHudActive(true, "EmotionHUD");
}

} // namespace

void FieldAniManager::FieldAni_Start(int /*line*/, int fieldAniIndex)
{
    // An index of 0 marks a row that was not found, and then neither the view nor the scene
    // changes.
    const s_FieldAniData& row = fieldAniAllData.find(fieldAniIndex);
    if (row.fieldAniIndex == 0)
        return;
    Look(row);
    Play(row);
}

void FieldAniManager::Look(const s_FieldAniData& row)
{
    const auto hand = FieldInputManager::Instance();
    // Zoom and place are independent, so a row may change one and keep the other.
    if (row.focusZoom != 0)
    {
        FieldCamZoomSpeed(2);
        hand->ZoomDistanceFree(row.focusZoom);
    }
    // A 0 in either coordinate means that the view stays, so a row can't aim at a point on one of
    // the axes.
    if (row.focusX == 0 || row.focusY == 0)
        return;
    FieldCamScrollSpeed(3);
    // The sign of the depth is turned as in PlaceOf, so both use the same coordinates from the
    // table.
    FieldCamMoveToPosition({row.focusX, 0, -row.focusY});
    StateManager::Instance()->activeFieldEditState = false;
    hand->obj_move_flag = false;
}

void FieldAniManager::Play(const s_FieldAniData& row)
{
    const auto things = HVEventObjectsManager::Instance();
    const auto camera = ActionCamManager::Instance();
    // The cases up to the default need no character on stage beforehand. Others, unknown numbers
    // included, look one up first, and the step is dropped without a word if nobody has that
    // index.
    switch (row.actionIndex)
    {
    case Comes:
        return MakeChar(row);
    case Goes:
        return RemoveChar(row.characterIndex);
    case ThingActs:
        return things->EventObjAniByFieldAniData(row);
    case ThingAsksForTouch:
        return things->EventObjTouchIconByFieldAniData(row);
    case ThingGoesOn:
        return things->ForceEventObjStepChangeByEventObjIndex(Whole(row.actionValue1), Whole(row.actionValue2));
    case ThingFeels:
        return things->EventObjMakeEmoti(row);
    case ThingFeelsNoMore:
        return things->EventObjDelEmoti(row);
    case GroundShakes:
        // A time of 0 or less falls back to a short shake with fixed values, and the row's second
        // value is then not read.
        if (const float time = Number(row.actionValue1); time > 0)
            return FieldInputManager::Instance()->RunPanCamera(time, Number(row.actionValue2));
        return FieldInputManager::Instance()->RunPanCamera(0.2f, 1);
    case SoundPlays:
        return HVSoundManager::Instance()->StartSound(Whole(row.actionValue1));
    case HudShows:
        return ShowHud(Whole(row.actionValue1) == 1);
    case CameraPlays:
        // A second value other than 0 goes on from the shot before; 0 begins with the player's
        // view.
        return camera->PlayActionCamera(Whole(row.actionValue1), Whole(row.actionValue2) != 0);
    case CameraReturns:
        return camera->MoveToActiveFieldCamera(Whole(row.actionValue1));
    case BlackScreenEnds:
        if (const auto screen = FindScreen<UIPanelLoading>())
            screen->UseBlackScreen(false);
        return;
    default:
        if (const auto character = GetFieldAniChar(row.characterIndex))
            Act(character, row);
    }
}

void FieldAniManager::Act(const Ref<Object>& character, const s_FieldAniData& row)
{
    constexpr float walk = 1, run = 3; // cells a second
    // The character is known to exist here, because Play calls this only after a successful
    // lookup.
    CharAniController& controller = ControllerOf(*character);
    switch (row.actionIndex)
    {
    case Walks:
    case Runs:
        return Move(character, row, row.actionIndex == Runs ? run : walk);
    // Both go the same way; FieldAni_CharAni reads actionIndex again to tell whether the clip goes
    // on.
    case ActsOn:
    case Acts:
        return FieldAni_CharAni(character, row);
    case Feels:
        return controller.MakeEmoticon(row.actionValue1, row.actionValue2, Whole(row.actionValue3));
    case FeelsNoMore:
        return controller.DeleteEmoticon();
    case ShowsEffect:
        return controller.MakeEffect(row.actionValue1);
    case EndsEffect:
        return controller.DeleteEffect();
    case JoinsThing:
        // The wardrobe gets the character before the thing takes them over.
        HVCharCustomizeManager::Instance()->FieldAni_AddChar(character, row);
        return HVEventObjectsManager::Instance()->EventObjAddChar(row, character);
    case SitsDown:
        return SitDown(character, row);
    case Appears:
        character->setPosition(PlaceOf(row));
    }
}

void FieldAniManager::FieldAni_CharAni(const Ref<Object>& character, const s_FieldAniData& row)
{
    if (!character)
        return;
    const auto [type, clip] = Split(row.actionValue1);
    ControllerOf(*character)
        .CharFieldAniStart(row.characterIndex, type, clip, row.actionRotation, row.actionIndex == ActsOn,
                           TakesOwnWeapon(character, row));
}

void FieldAniManager::SitDown(const Ref<Object>& character, const s_FieldAniData& row)
{
    // The first value is the index of the character who offers the seat. If they are not in the
    // scene, nothing happens, and the one to be seated isn't changed either.
    const auto other = GetFieldAniChar(Whole(row.actionValue1));
    if (!other)
        return;
    HVCharCustomizeManager::Instance()->FieldAni_AddChar(character, row);
    // Not every character has places for others, so a missing component leaves this one where they
    // stand.
    if (const auto seat = other->get<HVSubCharPosition>())
        seat->AddChar(*character, Number(row.actionValue4));
}

Ref<Object> FieldAniManager::GetFieldAniChar(int charIndex)
{
    // Destroyed characters stay in the list as empty references until the next lookup. They have
    // to go first, as the search below dereferences each entry.
    std::erase_if(fieldAniCharList, [](const auto& character) { return !character; });
    const auto isMeant = [charIndex](const auto& character) { return ControllerOf(*character).CharIndex == charIndex; };
    const auto found = std::ranges::find_if(fieldAniCharList, isMeant);
    if (found == fieldAniCharList.end())
        return {};
    // The entry itself is replaced, so later lookups find the newly dressed character and not the
    // destroyed one. Whoever is found is then made active, which brings back a character that
    // RemoveChar had only hidden.
    if (HVCharCustomizeManager::Instance()->FieldCharPartsChange(charIndex))
        *found = Redress(**found, charIndex);
    (*found)->setActive(true);
    return *found;
}

// Puts somebody in other clothes into their place.
Ref<Object> FieldAniManager::Redress(Object& former, int charIndex)
{
    // Made before the former one goes: if that fails, the scene keeps the character it has. Make
    // doesn't touch the list, so the caller has to store the result.
    const auto made = Make(charIndex);
    if (!made)
        return former;
    made->setPosition(former.position());
    made->setAngles(former.angles());
    made->setScale(former.scale());
    former.destroy();
    return made;
}

Ref<Object> FieldAniManager::Make(int charIndex)
{
    // The group is looked up by name and created when there is none, so the scene's characters
    // share one parent.
    constexpr const char* name = "FieldAniCharGroup";
    const auto group = world().find(name);
    const auto made =
        instantiate(GetCharacterPrefabByCharIndex(charIndex), group ? group : Ref<Object>(world().create(name)));
    if (!made)
        return {};
    ChangeLayersRecursively(*made, "Default");
    // GetFieldAniChar searches by this number, so it must be set before the character enters the
    // list.
    ControllerOf(*made).CharIndex = charIndex;
    return made;
}

void FieldAniManager::MakeChar(const s_FieldAniData& row)
{
    // Hides the citizen first, so that the player isn't seen twice.
    if (row.characterIndex == player)
        CitizenManager::Instance()->SetVisibleMyNpc(false);
    if (const auto former = GetFieldAniChar(row.characterIndex))
    {
        // Anybody else who is already there stays as they are, and the row's place, angle and size
        // are not applied.
        if (row.characterIndex != player)
            return;
        former->destroy(); // and comes as they are dressed now
    }
    const auto made = Make(row.characterIndex);
    if (!made)
        return;
    made->setAngles({0, row.actionRotation, 0});
    made->setPosition(PlaceOf(row));
    // An empty text or "0" keeps the prefab's own size; "1.5" sets that scale on all three axes.
    if (!row.actionValue4.empty() && row.actionValue4 != "0")
        made->setScale(vec3(Number(row.actionValue4)));
    // From here on other rows can find the character by index.
    fieldAniCharList.push_back(made);
    if (const auto wardrobe = HVCharCustomizeManager::Instance(); wardrobe->CharCustomCheck(row.characterIndex))
        wardrobe->CustomCharDefultFieldAni(made, row);
}

void FieldAniManager::RemoveChar(int charIndex)
{
    // Looked up before the citizen is shown and before the check, so the citizen comes back even
    // if the scene has no copy of the player.
    const auto character = GetFieldAniChar(charIndex);
    if (charIndex == player)
        CitizenManager::Instance()->SetVisibleMyNpc(true);
    if (!character)
        return;
    // The player's copy is only hidden and stays in the list; MakeChar replaces it when the player
    // comes again. Others are destroyed, and their entries are dropped by the next lookup.
    if (charIndex == player)
        character->setActive(false);
    else
        character->destroy();
}

} // namespace quillhaven
