#include "adventures/night_action/night_action_manager.h"

#include <cmath>

#include "adventures/night_action/main_menu_night_action_btn_group_script.h"
#include "adventures/night_action/night_action_char_script.h"
#include "core/analytics.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/random.h"
#include "engine/text.h"
#include "heroes/character_models.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "social/friends/care_requests.h"
#include "town/people/char_ani_controller.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_area_data.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "tutorial/ui_panel_action_text.h"
#include "ui/hv_meteor_eff.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr double meteorFlight = 0.5, meteorBurst = 0.5;

// "None_Idle01": with which weapon, and what.
void ActAs(Object& character, int charIndex, const std::string& animation, bool loop)
{
    const size_t end = animation.find('_');
    if (end != std::string::npos)
        ControllerOf(character).CharConvAniStart(charIndex, animation.substr(0, end), animation.substr(end + 1), loop);
}

CellArea CellUnder(vec3 place)
{
    return {int(place.x), int(std::abs(place.z)), 1, 1};
}

} // namespace

// --- The tables

s_NightActionData NightActionManager::GetNightActionAllDataByNightActionIndex(int index) const
{
    s_NightActionData action = nightActionAllData.find(index);
    if (action.night_action_index != 0)
        action.nightActionRewardData = GetNightActionRewardAllData(action.night_action_type);
    return action;
}

const s_NightActionRewardData& NightActionManager::GetNightActionRewardAllData(int actionType) const
{
    const int level = nightActionRewardAllData.upTo(UserDataManager::Instance()->UserLevel()).level;
    for (const s_NightActionRewardData* reward : nightActionRewardAllData.findAll(level))
        if (reward->night_action_type == actionType)
            return *reward;
    return nightActionRewardAllData.none();
}

int NightActionManager::GetNightActionPlayIndex(int playerLevel) const
{
    std::vector<int> actions;
    for (const s_NightActionData& action : nightActionAllData)
        if (action.night_action_level <= playerLevel)
            actions.push_back(action.night_action_index);
    return anyOf(actions);
}

// --- The visit

void NightActionManager::StartNightFriend(int actionIndex, int killCnt)
{
    s_NightActionData action = GetNightActionAllDataByNightActionIndex(actionIndex);
    if (action.night_action_type < Trolls || action.night_action_type > Thief)
        return;
    nowNightActionData = std::move(action);
    nowFirstCharKillCount = killCnt;
    playNightAction = true;
    start(FirstEvent());
}

Sequence NightActionManager::FirstEvent()
{
    constexpr double rowSlidesAway = 2.5;
    const int count = nowNightActionData.event_count;
    const bool isNew = nowFirstCharKillCount < count;
    co_await WaitInTown(0);
    GetNightActionBtnGroup()->StartNightActionGroup(nowNightActionData);
    if (nowFirstCharKillCount == 0 && !TutorialManager::Instance()->TutorialState())
    {
        OpenScreen<UIPanelActionText>()->StartUIPanelActionText(nowNightActionData.event_start_character,
                                                                nowNightActionData.event_touch_ment);
        co_await until([] { return !IsOpen(e_UiPanel_ActionText); });
    }
    while (nowFirstCharKillCount < count)
    {
        const int before = nowFirstCharKillCount;
        const auto isDrivenOff = [this, before] { return nowFirstCharKillCount > before; };
        ShowFirstEventPlayChar();
        if (before > 0 && !TutorialManager::Instance()->TutorialState()) // how many are left?
        {
            GetNightActionBtnGroup()->ShowMonNotiGroup(before);
            GetNightActionBtnGroup()->ShowUIMonAction(before);
        }
        co_await until(isDrivenOff);
        co_await seconds(meteorFlight + meteorBurst);
        GetNightActionBtnGroup()->ShowUIMonAction(nowFirstCharKillCount);
        if (nowFirstCharKillCount < count)
            co_await WaitInTown(nowNightActionData.event_cooldown_time - meteorFlight - meteorBurst);
    }
    if (isNew)
    {
        co_await seconds(rowSlidesAway);
        CitizenManager::Instance()->VisibleFieldUserChar(false);
    }
    if (isNew && nowNightActionData.event_start_conv != 0)
    {
        OpenScreen<UIConv>()->StartOpenConv(nowNightActionData.event_start_conv, CONV_NIGHT_ACTION_NONE);
        co_await until([] { return !IsOpen(e_UiPanel_Conv); });
    }
    FirstEventEndCharMake();
}

// Time passes only while the player sees the town and may touch who comes.
Sequence NightActionManager::WaitInTown(double wait)
{
    checkTime = wait;
    do
    {
        co_await nextFrame();
        if (StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME &&
            !TutorialManager::Instance()->TutorialActionState())
            checkTime -= Time::frame;
    } while (checkTime >= 0);
}

void NightActionManager::ShowFirstEventPlayChar()
{
    const auto monster = MakeEventChar();
    if (!monster)
        return;
    const auto tutorial = TutorialManager::Instance();
    monster->add<NightActionCharScript>().StartFirstEventPlayCharScript(nowNightActionData.count_character_emoticon);
    CheckTouchInfoText(true);
    if (nowFirstCharKillCount == 0)
        FieldCamMoveToPosition(monster->worldPosition());
    if (tutorial->TutorialState())
        tutorial->TutorialNightActionFingerSet(monster);
}

Ref<Object> NightActionManager::StartNightHome(int actionIndex)
{
    nowNightActionData = GetNightActionAllDataByNightActionIndex(actionIndex);
    return MakeEventChar();
}

void NightActionManager::EndNightHome(const Ref<Object>& guest)
{
    FieldAreaData::Set_Field_Base_Size_1(CellUnder(guest->worldPosition()), true);
    guest->destroy();
}

Ref<Object> NightActionManager::MakeEventChar()
{
    const int kind = nowNightActionData.event_character;
    const auto monster = AddCharacter(kind);
    if (!monster)
        return {};
    const vec3 place = PlaceForEventChar();
    monster->setWorldPosition(place);
    monster->setAngles({0, randomInt(90, 180), 0});
    FieldAreaData::Set_Field_Base_Size_1(CellUnder(place), false);
    ActAs(*monster, kind, nowNightActionData.event_character_animation, true);
    return monster;
}

Ref<Object> NightActionManager::AddCharacter(int charIndex)
{
    return instantiate(GetCharacterPrefabByCharIndex(charIndex), Ref<Object>(GetNightCharGroup()));
}

vec3 NightActionManager::PlaceForEventChar()
{
    constexpr int anyOfThem = 1;
    const s_NightActionData& action = nowNightActionData;
    if (action.event_location_type == anyOfThem || action.eventWorldLocation.empty())
        return anyOf(action.eventWorldLocation);
    const CellArea first = CellUnder(action.eventWorldLocation.front());
    MakeRegenPosition(first.column, first.row, action.event_location_range);
    const s_FieldRegenPosition drawn = GetMakePosition();
    return drawn.positionIndex ? drawn.position.toVector3() : action.range_over_location.toVector3();
}

void NightActionManager::FirstEventPlayCharTouch(const Ref<Object>& touchCharObj)
{
    const auto hud = GetNightActionBtnGroup();
    const vec3 place = touchCharObj->worldPosition();
    start(RewardSocialPoint(place + vec3(0, 1, 0)));
    if (nowFirstCharKillCount == 0)
        TellPlay("MINIGAME_PLAY_START", nowNightActionData.night_action_type);
    ++nowFirstCharKillCount;
    CheckTouchInfoText(nowFirstCharKillCount < nowNightActionData.event_count);
    ActAs(*touchCharObj, nowNightActionData.event_character, nowNightActionData.dead_animation, false);
    FieldAreaData::Set_Field_Base_Size_1(CellUnder(place), true);
    const vec3 slot = hud->ShowMonNotiGroup(nowFirstCharKillCount);
    if (const auto meteor = addChild(hud->object(), "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff"))
        meteor->get<HVMeteorEff>()->StartHVMeteorFieldMove(place, slot, meteorFlight);
}

Sequence NightActionManager::RewardSocialPoint(vec3 place)
{
    constexpr int fanfare = 9;
    constexpr double flying = 5;
    const s_RewardItemData points =
        co_await DBSend_FriendUnexpectCnt(StateManager::Instance()->visitfriendData.friendUserId, 1);
    if (points.reward_amount <= 0)
        co_return;
    Object& marker = world().create("MonsterPoints"); // where they fly from
    marker.setPosition(place);
    marker.destroyAfter(flying);
    FlyReward(marker, points);
    HVSoundManager::Instance()->StartSound(fanfare);
}

void NightActionManager::FirstEventEndCharMake()
{
    constexpr float towardsViewer = 135;
    const int kind = nowNightActionData.event_start_character;
    if (const auto host = AddCharacter(kind))
    {
        const vec2 place = nowNightActionData.event_start_character_location;
        host->setWorldPosition({place.x, 0, place.y});
        host->setAngles({0, towardsViewer, 0});
        host->add<NightActionCharScript>().StartFirstEventEndCharScript();
        ActAs(*host, kind, "None_Ohgod", true);
        FieldCamMoveToPosition(host->worldPosition());
    }
    GetNightActionBtnGroup()->ShowUIActionPlayBtn();
}

void NightActionManager::CheckTouchInfoText(bool state)
{
    if (playNightAction && btnGroupPrefab)
        btnGroupPrefab->ShowTouchText(state && nowFirstCharKillCount < nowNightActionData.event_count);
}

const SessionEnds nightEnds{{[] { NightActionManager::Instance()->ResetNightActionData(); }}};

void NightActionManager::ResetNightActionData()
{
    constexpr int greets = 1;
    const auto people = CitizenManager::Instance();
    stopSequences();
    people->VisibleFieldUserChar(true);
    people->ChangeAniFieldUserChar(greets);
    ClearCharacters();
    if (btnGroupPrefab)
        btnGroupPrefab->object().destroy();
    playNightAction = false;
}

// --- What both need

Ref<MainMenuNightActionBtnGroupScript> NightActionManager::GetNightActionBtnGroup()
{
    if (!btnGroupPrefab)
    {
        const auto made =
            addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/Q_UI_Prefabs/UI_NightAction/NightActionBtnGroup");
        made->setPosition({0, 620, 0}); // above the screen
        btnGroupPrefab = made->get<MainMenuNightActionBtnGroupScript>();
    }
    return btnGroupPrefab;
}

Object& NightActionManager::GetNightCharGroup()
{
    if (!nightCharGroup)
        nightCharGroup = world().create("NightCharGroup");
    return *nightCharGroup;
}

void NightActionManager::ClearCharacters()
{
    if (nightCharGroup)
        nightCharGroup->destroyChildren();
}

} // namespace quillhaven
