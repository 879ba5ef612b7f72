#include "adventures/night_action/night_action_manager.h"

#include <numeric>

#include "adventures/night_action/main_menu_night_action_btn_group_script.h"
#include "adventures/night_action/night_action_char_script.h"
#include "adventures/night_action/ui_panel_night_action_end_script.h"
#include "adventures/night_action/ui_panel_night_action_kraken_end_script.h"
#include "adventures/night_action/ui_panel_night_action_kraken_play_script.h"
#include "adventures/night_action/ui_panel_night_action_script.h"
#include "core/analytics.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/field/field_sprite.h"
#include "engine/json.h"
#include "engine/random.h"
#include "engine/text.h"
#include "heroes/character_models.h"
#include "quests/quest_manager.h"
#include "rewards/hv_drop_item_new_script.h"
#include "social/friends/care_requests.h"
#include "social/friends/social_manager.h"
#include "town/effects.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/game_light_manager.h"
#include "town/units/event_units.h"
#include "town/units/field_unit_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

bool IsNamed(const std::string& effect)
{
    return !effect.empty() && effect != "0";
}

// Dusk can't be turned back halfway.
Sequence EndNight(Ref<GameLightManager> light)
{
    const auto hasFallen = [light] { return light->field_light != LIGHT_SUN_TO_MOON; };
    co_await until(hasFallen);
    light->SetLight(true);
}

// As bright at night as by day.
void StandOut(const Object& monster)
{
    for (const auto& part : monster.getBelow<FieldSprite>())
        part->material.colors["_TintColor"] = {1.9f, 1.9f, 1.6f, 1};
}

} // namespace

// --- It begins

void NightActionManager::StartSecondEventPlay()
{
    const auto state = StateManager::Instance();
    const s_NightActionData& action = nowNightActionData;
    const int64_t host = state->visitfriendData.friendUserId;
    if (state->activeOutBreakState)
        return;
    stopSequences();
    ClearCharacters();
    GetNightActionBtnGroup()->HidenUIActionPlayBtn();
    GameLightManager::Instance()->SetLight(false);
    state->activeOutBreakState = true;
    actionTime = std::accumulate(action.levelActionTimeList.begin(), action.levelActionTimeList.end(), 0);
    if (action.night_action_type == Trolls)
        playScreen = OpenScreen<UIPanelNightActionScript>();
    else
        playScreen = OpenScreen<UIPanelNightActionKrakenPlayScript>();
    playScreen->StartPlay(action);
    SocialManager::Instance()->FriendBurstUpdate(host);
    DBSend_NightActionStart(host);
}

void NightActionManager::SecondNightActionPlay()
{
    constexpr int around = 5; // cells
    const s_NightActionData& action = nowNightActionData;
    const auto [x, z] = action.action_start_position;
    regenCharModel = nullptr;
    monstarCountList.assign(action.night_action_type == Trolls ? action.charactorData.size() : 1, 0);
    MakeRegenPosition(x, z, around);
    StartNightActionLevel(1);
    QuestManager::Instance()->QuestStateChange(eMissionKind::NIGHT_ACTION, action.night_action_index, 1);
}

// --- Its levels

void NightActionManager::StartNightActionLevel(int level)
{
    stopSequences();
    start(PlayLevel(level));
}

Sequence NightActionManager::PlayLevel(int level)
{
    const double end = actionTime - nowNightActionData.levelActionTimeList.at(size_t(level - 1));
    const double pause = nowNightActionData.charactorData.at(size_t(level - 1)).regentime;
    BeginLevel(level);
    for (double next = pause; actionTime >= end; actionTime -= Time::frame, next -= Time::frame)
    {
        if (next <= 0)
        {
            Stir(level);
            next = pause;
        }
        ShowTimeLeft();
        co_await nextFrame();
    }
    actionTime = end;
    ShowTimeLeft();
    if (nowNightActionData.night_action_type == Trolls)
        ClearCharacters();
    playScreen->LevelTimeOut(level);
}

void NightActionManager::BeginLevel(int level)
{
    if (nowNightActionData.night_action_type == Trolls)
    {
        for (s_FieldRegenPosition& place : regenPosition)
            place.use = false;
        playScreen->DeleteScoreUpdate(level, 0);
        return Stir(level);
    }
    if (!regenCharModel)
        MakeFieldKraken();
    if (nowNightActionData.night_action_type == Kraken)
        MoveFieldKraken(level);
    else
        MoveFieldGoblin();
    EnableFieldKraken(true);
    EnableFieldKrakenCollider(true);
}

// More trolls come, the thief jumps. The kraken stays.
void NightActionManager::Stir(int level)
{
    if (nowNightActionData.night_action_type == Thief)
        return MoveFieldGoblin();
    if (nowNightActionData.night_action_type == Trolls)
        for (int i = 0; i < nowNightActionData.charPopCount; ++i)
            MakeFieldChar(level);
}

void NightActionManager::ShowTimeLeft() const
{
    const int hundredths = std::max(int(actionTime * 100), 0);
    playScreen->PlayTimeUpdate(toText(hundredths / 100), formatText("{0:D2}", hundredths % 100));
}

// --- Its monsters

void NightActionManager::MakeFieldChar(int regenLevel)
{
    const s_FieldRegenPosition place = GetMakePosition();
    if (place.positionIndex)
        AddPlayChar(regenLevel, place);
}

void NightActionManager::MakeFieldKraken()
{
    s_FieldRegenPosition start;
    start.position = nowNightActionData.action_start_position;
    regenCharModel = AddPlayChar(1, start);
}

Ref<NightActionCharScript> NightActionManager::AddPlayChar(int regenLevel, const s_FieldRegenPosition& place)
{
    const s_NightActionCharactorData& kind = nowNightActionData.charactorData.at(size_t(regenLevel - 1));
    const auto monster = instantiate(GetCharacterPrefabByModelName(kind.model), Ref<Object>(GetNightCharGroup()));
    if (!monster)
        return {};
    monster->setWorldPosition(place.position.toVector3());
    monster->setAngles({0, anyOf(nowNightActionData.rotateList), 0});
    monster->setScale(vec3(1.3f));
    StandOut(*monster);
    auto& script = monster->add<NightActionCharScript>();
    script.StartNightActionCharScript(regenLevel, kind, place.positionIndex);
    return script;
}

void NightActionManager::MoveFieldKraken(int regenLevel)
{
    if (!regenCharModel)
        return;
    const auto [x, z] = nowNightActionData.charactorData.at(size_t(regenLevel - 1)).position;
    regenCharModel->object().setWorldPosition({x, 0, -z});
    regenCharModel->object().setAngles({0, anyOf(nowNightActionData.rotateList), 0});
}

// Where there is nowhere to go, it stays.
void NightActionManager::MoveFieldGoblin()
{
    const s_FieldRegenPosition next = regenCharModel ? GetMakePosition() : s_FieldRegenPosition();
    if (!next.positionIndex)
        return;
    Object& thief = regenCharModel->object();
    if (IsNamed(nowNightActionData.hit_model_move_eff))
        PlayEffect(nowNightActionData.hit_model_move_eff, thief.worldPosition());
    DisablePosition(regenCharModel->positionIndex);
    regenCharModel->positionIndex = next.positionIndex;
    thief.setWorldPosition(next.position.toVector3());
    thief.setAngles({0, anyOf(nowNightActionData.rotateList), 0});
    regenCharModel->Act("T_Appear");
}

void NightActionManager::EnableFieldKraken(bool shown)
{
    if (regenCharModel)
        regenCharModel->object().setActive(shown);
}

void NightActionManager::EnableFieldKrakenCollider(bool touchable)
{
    if (regenCharModel)
        regenCharModel->SetTouchable(touchable);
}

void NightActionManager::NightCharTouchCount(int regenLevel)
{
    if (playScreen)
        playScreen->TouchScoreUpdate(regenLevel, monstarCountList.at(size_t(regenLevel - 1)));
}

void NightActionManager::NightCharDeleteCount(int regenLevel)
{
    const int count = ++monstarCountList.at(size_t(regenLevel - 1));
    if (playScreen)
        playScreen->DeleteScoreUpdate(regenLevel, count);
}

void NightActionManager::MakeTouchEff(const Ref<Object>& touched)
{
    if (IsNamed(nowNightActionData.hit_model_eff))
        PlayEffect(nowNightActionData.hit_model_eff, touched->worldPosition());
    if (nowNightActionData.night_action_type != Thief)
        return;
    const s_RewardItemData coin{.reward_kind = e_RewardType::Gold}; // it only looks so
    for (int i = 0; i < 2; ++i)
        if (const auto icon = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::dropItemNewPrefab))
        {
            icon->get<HVDropItemNewScript>()->StartDropItem(touched, coin, HVDropItemNewScript::EndsBeside);
            icon->setScale(vec3(0.5f));
        }
}

void NightActionManager::MakeTouchEndEff(vec3 position)
{
    if (IsNamed(nowNightActionData.hit_model_last_eff))
        PlayEffect(nowNightActionData.hit_model_last_eff, position);
}

// --- Their places

void NightActionManager::MakeRegenPosition(int positionX, int positionZ, int regenDistance)
{
    constexpr size_t enough = 12;
    const auto add = [this](int x, int z) { regenPosition.emplace_back(x, z, int(regenPosition.size())); };
    const auto map = FieldMapManager::Instance();
    regenPosition.clear();
    for (int x = positionX - regenDistance; x <= positionX + regenDistance; ++x)
        for (int z = positionZ - regenDistance; z <= positionZ + regenDistance; ++z)
            if (map->Get_Map_Is_MON_STAND(x, z) && !IsHidden({x, z}))
                add(x, z);
    if (regenPosition.size() >= enough)
        return;
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList) // or on the roofs of workshops
        if (unit->unit_type == FIELD_FACTORY_V0)
            for (const auto& [x, z] : {std::pair(0, 0), {1, 0}, {0, 1}, {1, 1}})
                add(unit->pos_x + x, unit->pos_z + z);
}

s_FieldRegenPosition NightActionManager::GetMakePosition()
{
    std::vector<s_FieldRegenPosition*> free;
    for (s_FieldRegenPosition& place : regenPosition)
        if (!place.use && place.positionIndex)
            free.push_back(&place);
    s_FieldRegenPosition* const drawn = anyOf(free);
    if (!drawn)
        return {};
    drawn->use = true;
    return *drawn;
}

void NightActionManager::DisablePosition(int positionIndex)
{
    if (positionIndex > 0 && size_t(positionIndex) <= regenPosition.size())
        regenPosition[size_t(positionIndex - 1)].use = false;
}

// --- It ends

void NightActionManager::NightActionPlayEnd()
{
    FinishPlay();
    playScreen->ExitUIPanelNightAction();
    TellPlay("MINIGAME_PLAY_COMP", nowNightActionData.night_action_type);
    const auto result = OpenScreen<UIPanelNightActionEndScript>();
    result->PanelCloseCallback = [this] { ResetNightActionData(); };
    result->StartNightActionEndPanel(nowNightActionData, monstarCountList);
}

void NightActionManager::NightActionPlayKrakenEnd(int touchCount)
{
    FinishPlay();
    playScreen->ExitUIPanelNightAction();
    const auto result = OpenScreen<UIPanelNightActionKrakenEndScript>();
    result->PanelCloseCallback = [this] { ResetNightActionData(); };
    result->StartNightActionEndPanel(nowNightActionData, touchCount);
}

void NightActionManager::NightActionPlayBreak()
{
    FinishPlay();
    ResetNightActionData();
}

void NightActionManager::FinishPlay()
{
    stopSequences();
    ClearCharacters();
    const auto light = GameLightManager::Instance();
    light->start(EndNight(light));
    StateManager::Instance()->activeOutBreakState = false;
}

void NightActionManager::TellPlay(std::string_view event, int kind)
{
    OrderedJson values = UserValues();
    values["Minigame_Type"] = kind == Kraken ? "크라켄" : kind == Thief ? "괴도루팡" : "트롤";
    SendAllAnalyticsCustomEvent(event, values);
}

} // namespace quillhaven
