#include "events/places/hv_event_object_script.h"

#include <algorithm>

#include "buildings/ui_building_time.h"
#include "buildings/upgrades/ui_panel_view_obj_script.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "dungeon/dungeon_manager.h"
#include "engine/animation/animator.h"
#include "engine/camera.h"
#include "engine/field/field_sprite.h"
#include "engine/field/hit_box.h"
#include "events/places/event_object_requests.h"
#include "events/places/event_object_templates.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/places/place_story.h"
#include "events/places/ui_panel_event_block.h"
#include "production/hv_product_fall_item.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "town/ground/tilemaps_info.h"
#include "town/people/emoticon_prefab_script.h"
#include "town/people/hv_citizen_speech_bubble_script.h"
#include "town/people/hv_hammer_citizen_script.h"
#include "town/scenes/town_camera.h"
#include "town/views/hv_drag_item_balloon_script.h"
#include "tutorial/ui_conv.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int over = 2;       // how far a story has come
constexpr double reads = 3;   // whoever listens
constexpr float aside = 1.1f; // where somebody works, in cells

Ref<Object> CallBuilder(Object& place)
{
    return instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, "HammerCitizen"),
                       place);
}

// Elsewhere it would lie half outside, or beneath the HUD's icons.
bool HasRoomForBalloon(const Object& place)
{
    constexpr vec2 low{0.2f, 0.1f}, high{0.65f, 0.6f}; // shares of the screen
    const vec2 seen(mainCamera()->worldToViewport(place.worldPosition()));
    return glm::all(glm::greaterThan(seen, low)) && glm::all(glm::lessThan(seen, high));
}

bool IsTownQuiet()
{
    return StateManager::Instance()->IsTownQuiet();
}

// Until the player has heard it, nobody works and no treasure flies.
Sequence Discuss(int line)
{
    if (line <= 0)
        co_return;
    co_await until(IsTownQuiet);
    OpenTalk(line);
    co_await until(IsTownQuiet);
}

// Of the step that was begun last.
int TalkAtWork(s_MapEventObj place)
{
    --place.event_step;
    const s_EventObjStepDataSub* step = NextStep(place);
    return step ? step->conv_ing : 0;
}

// One thing at a time calls the player: the place that their level has opened last. The marks of others only wait.
void LetNewestCall(const Object& places)
{
    std::vector<Ref<HVEventObjectScript>> marked = places.getBelow<HVEventObjectScript>();
    std::erase_if(marked, [](const auto& place) { return !place->touchIcon || !place->touchIcon->activeSelf(); });
    const auto opened = [](const Ref<HVEventObjectScript>& place) {
        return std::pair(eventObjAllData.find(place->eventObjIndex).user_level, place->eventObjIndex);
    };
    const auto newest = std::ranges::max_element(marked, {}, opened);
    for (auto place = marked.begin(); place != marked.end(); ++place)
        (*place)->touchIcon->child("Arrow")->get<Animator>()->setFlag("B_calls", place == newest);
}

} // namespace

s_MapEventObj HVEventObjectScript::Place() const
{
    return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(eventObjIndex);
}

void HVEventObjectScript::StartEventObject(const s_EventObjData& kind, const s_MapEventObj& place)
{
    eventObjIndex = kind.event_index;
    eventObjType = kind.event_type;
    userEventObjID = place.object_id;
    touchIcon->setPosition(object().worldPosition() - touchIcon->parent()->worldPosition() +
                           GetHudTarget()->position());
    if (HasStory(kind))
        ShowLook();
    ShowTouchIcon();
    if (place.build_time_state == 1)
        restart(work, WaitForEnd());
}

void HVEventObjectScript::EventObjectTouch(int fogValue, bool playsSound)
{
    const s_EventObjData& kind = eventObjAllData.find(eventObjIndex);
    const s_MapEventObj place = Place();
    if (fogValue == FOG_CLEAR && place.build_time_state == 1)
        return UIBuildingTime::StartEventObjBuildingTime(object(), kind.name, eventObjIndex);
    if (fogValue != FOG_CLEAR || UserDataManager::Instance()->UserLevel() < kind.user_level || IsBefore(kind))
        return OpenScreen<UIPanelEventBlock>()->StartEventBlock(kind);
    if (playsSound)
        HVSoundManager::Instance()->StartSound(kind.sound);
    if (HasStory(kind))
        GoOn(kind);
    else
        DungeonManager::Instance()->EventDungeonObjectTouch(eventObjIndex);
}

// Where there is a story, until that has ended; elsewhere until it is touched.
void HVEventObjectScript::ShowTouchIcon()
{
    if (!touchIcon)
        return;
    const s_MapEventObj place = Place();
    const s_EventObjData& kind = eventObjAllData.find(eventObjIndex);
    if (HasStory(kind))
        touchIcon->setActive(IsOwnTown() && place.event_play != over && place.build_time_state == 0 &&
                             !IsBefore(kind) && UserDataManager::Instance()->UserLevel() >= kind.user_level && !helper);
    else
        touchIcon->setActive(place.touch_mark != 0 && place.event_play == 0);
    LetNewestCall(*object().parent());
}

void HVEventObjectScript::EventObjEffActive(bool shown)
{
    if (effect)
        effect->setActive(shown);
}

Ref<Object> HVEventObjectScript::GetHudTarget()
{
    if (!hudTarget)
    {
        hudTarget = &world().create("HudTarget", &object());
        if (const auto boxes = object().getBelow<HitBox>(); !boxes.empty())
        {
            const HitBox& box = *boxes.front();
            const vec3 top = box.centre + vec3(0, box.size.y / 2, 0);
            hudTarget->setPosition(box.object().worldPosition() + top - object().worldPosition());
        }
    }
    return hudTarget;
}

// --- Its story

void HVEventObjectScript::ShowLook()
{
    const std::string picture = PictureOfPlace(eventObjAllData.find(eventObjIndex).model_name, Place().event_step);
    for (const auto& sprite : object().getBelow<FieldSprite>())
        if (sprite->isShadow || sprite->object().name == "event_frame")
            sprite->picture = picture;
}

void HVEventObjectScript::GoOn(const s_EventObjData& kind)
{
    const s_MapEventObj place = Place();
    if (const int talk = helper ? TalkAtWork(place) : 0; talk > 0 && IsOwnTown())
        return (void)OpenTalk(talk);
    if (!IsOwnTown() || work.lasts() || opening.lasts() || HVEventObjectsManager::Instance()->waitDbSendData)
        return;
    if (place.event_play == over)
        return Speak(kind.end_comment);
    const s_EventObjStepDataSub* step = NextStep(place);
    if (!step)
        return TreasureBoxOpen();
    if (!HasRoomForBalloon(object()))
        FieldCamMoveToTarget(object());
    if (step->material > 0)
        return AskForMaterial();
    EventStepBalloon::Ask(GetHudTarget(), *step,
                          [=] { HVEventObjectsManager::Instance()->PlayStep(place.event_index); });
}

void HVEventObjectScript::AskForMaterial()
{
    const auto made = AddFieldHud(e_FieldBalloonGroup::EventHUD, ResourcePaths::dragItemBalloonPrefab);
    const auto balloon = made ? made->get<HVDragItemBalloonScript>() : nullptr;
    if (!balloon)
        return;
    balloon->SetDragItemBalloon(object(), eventObjIndex);
    balloon->DragItemEnd = callOf(this, &HVEventObjectScript::TakeMaterial);
}

void HVEventObjectScript::TakeMaterial(bool isOwned, int material)
{
    constexpr int notEnough = 79100;
    constexpr float half = 0.5f;
    if (!isOwned)
        return UiTextHud(GetHudTarget(), Text(notEnough));
    const auto falling = AddFieldHud(e_FieldBalloonGroup::ProductFallHUD, ResourcePaths::productFallItemPrefab);
    falling->get<HVProductFallItem>()->StartHVProductFallItem(*this, material, half);
    HVEventObjectsManager::Instance()->PlayStep(eventObjIndex);
}

void HVEventObjectScript::ShowStep(const s_EventObjStepDataSub& step, const s_RewardItemData& reward)
{
    restart(work, Work(step, reward));
}

Sequence HVEventObjectScript::Work(s_EventObjStepDataSub step, s_RewardItemData reward)
{
    constexpr double time = 3;
    constexpr int sound = 28;
    co_await Discuss(step.conv_start);
    helper = CallBuilder(object());
    if (helper)
        helper->get<HVHammerCitizenScript>()->EventObjCleaningAni(object(), aside, 0, time);
    ShowTouchIcon();
    co_await seconds(time);

    helper = nullptr;
    HVSoundManager::Instance()->StartSound(sound);
    Puff();
    ShowLook();
    if (reward.reward_kind != e_RewardType::None)
        FlyReward(GetHudTarget(), reward);
    if (!step.rewardtext.empty())
        Speak(step.rewardtext);
    co_await Discuss(step.conv_end);
    const s_MapEventObj place = Place();
    if (place.build_time_state == 1)
        co_await WaitForEnd();
    else if (!NextStep(place))
        TreasureBoxOpen();
    ShowTouchIcon();
}

// By the server's clock, which may jump. Then the player has to look for themselves.
Sequence HVEventObjectScript::WaitForEnd()
{
    const auto places = HVEventObjectsManager::Instance();
    const auto time = GameTimeManager::Instance();
    helper = CallBuilder(object());
    if (helper)
        helper->get<HVHammerCitizenScript>()->SetAniTarget(object().child("Holder"), aside, 0);
    while (Place().build_time_state == 1 && Place().end > time->g_ServerTime)
        co_await seconds(1);
    if (helper)
        helper->destroy();
    helper = nullptr;
    s_MapEventObj place = Place();
    place.build_time_state = 0;
    places->MapEventObjUpdateByMapEventObjData(place, {}, false, false);
    ShowTouchIcon();
}

void HVEventObjectScript::Puff()
{
    const auto dust = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, "Eff_DownDust");
    if (const auto cloud = instantiate(dust, object().child("Holder")))
        cloud->destroyAfter(2);
}

void HVEventObjectScript::TreasureBoxOpen()
{
    if (!opening.lasts())
        opening = start(OpenTreasure());
}

Sequence HVEventObjectScript::OpenTreasure()
{
    const int reward = eventObjAllData.find(eventObjIndex).reward_index;
    const auto rewards = co_await DBSend_GetTreasureReward(Place().object_id, eventObjIndex, reward);
    Ref<FieldDropItemPrefab> treasure;
    for (const s_RewardItemData& each : rewards)
        treasure = FlyReward(GetHudTarget(), each);
    restart(work, End(treasure));
}

// The place is presented, or says what has happened. Then the player may choose a gift.
Sequence HVEventObjectScript::End(Ref<FieldDropItemPrefab> treasure)
{
    const s_EventObjData& kind = eventObjAllData.find(eventObjIndex);
    if (helper)
        helper->destroy();
    if (kind.comp != "0")
    {
        co_await until(IsTownQuiet);
        OpenScreen<UIPanelViewObjScript>()->StartUIPanelViewObjScriptDropItemDelay(kind, treasure);
    }
    else
    {
        Speak(kind.end_comment);
        co_await seconds(reads);
    }
    co_await until(IsTownQuiet);
    co_await OfferStoryReward(kind.reward_index);
    Leave();
}

// One sentence at a time.
void HVEventObjectScript::Speak(const std::string& text)
{
    if (speech)
        speech->SpeechBubbleDelete();
    speech = Say(GetHudTarget(), text, reads);
}

void HVEventObjectScript::Leave()
{
    HVEventObjectsManager::Instance()->EndStory(eventObjIndex);
}

// --- In scenes

void HVEventObjectScript::Feel(const std::string& icon, const std::string& bubble, int ani)
{
    FeelNoMore();
    emoticon = AddFieldHud(e_FieldBalloonGroup::EmotionHUD, ResourcePaths::uiPrefabUrl + "EmoticonPrefab");
    if (emoticon)
        emoticon->get<EmoticonPrefabScript>()->StartEmoticonPrefab(GetHudTarget(), icon, bubble, ani);
}

void HVEventObjectScript::FeelNoMore()
{
    if (emoticon)
        emoticon->destroy();
}

const LayoutClasses eventObjectClass{classOf<HVEventObjectScript>};

void HVEventObjectScript::describe(Class<HVEventObjectScript> c)
{
    c.fields<&HVEventObjectScript::touchIcon, &HVEventObjectScript::effect>();
}

} // namespace quillhaven
