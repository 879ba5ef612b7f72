/*
 * Lays out the loading of a town as a table of stages, each with an optional readiness check, an
 * optional piece of work and an optional next stage. Work that is not finished at once reports
 * through flags: one stage clears a flag and starts the making, and a later stage waits for the
 * flag. The first load and the reload after a change of language are separate paths that meet at
 * LOAD_USER_DATA_10. Near the end HasCharacter() decides whether the town opens directly or the
 * screen that makes a character comes first.
 */
#include "game/town_stages.h"

#include "account/auth_manager.h"
#include "core/analytics.h"
#include "core/field_load_manager.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/new_day.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "core/video_player_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "custom/ui_panel_create_char.h"
#include "data/local_json_call_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "net/app_client_manager.h"
#include "net/network_crash_log_manager.h"
#include "net/server_clock_requests.h"
#include "quests/quest_manager.h"
#include "services/ad_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/field_ani_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/planned_units.h"
#include "tutorial/field_conv_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_loading.h"
#include "ui/word_filter_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Without one a player makes a character before the town opens.
bool HasCharacter()
{
    // A friend's town counts as having one, so a visit does not open the screen that makes a
    // character.
    return HVCharCustomizeManager::Instance()->userData || IsFriendTown();
}

// The tables are read on the workers from here on: those of the map must know their area by then.
void Begin()
{
    const auto clock = GameTimeManager::Instance();
    NetworkCrashLogManager::Instance()->ClearMsgList();
    SendAllAnalyticsCustomEvent("GameScene_loading_Start");
    // LOAD_DATA_10 waits for firstTimeLoad. While it is not set the timer has to be started here,
    // before that stage is reached.
    if (!clock->firstTimeLoad)
        clock->StartGameTimer();
    AuthManager::Instance()->StartPreLoadPlacement();
    FieldMapManager::Instance()->Init();
    FieldMapManager::Instance()->LoadFieldFogData();
    LocalJsonCallManager::Instance()->LoadTables();
    // The row of this work names LOAD_DATA_10 as next; writing the stage here leads to the reload
    // rows instead. The flag stays set until RELOAD_JSON_DATA_1000, the end of that path.
    if (StateManager::Instance()->isReloadLocalizationFiles)
        StateManager::Instance()->game_Load_Stage = RELOAD_JSON_DATA_100;
}

// Begin starts the reading, and both paths wait for it before UpdateMidMaxExp. Rows above those
// two may run while the tables are still being read, so work that needs them belongs behind this
// check.
bool AreTablesReady()
{
    return LocalJsonCallManager::Instance()->AreTablesReady();
}

void AddOwnOffers()
{
    if (!IsOwnTown())
        return;
    constexpr int weekendFair = 34;
    const auto units = FieldUnitManager::Instance();
    const auto events = SeasonEventManager::Instance();
    // A copy, since the planned list is changed for a moment. With units 12 and 34 planned and the
    // fair closed, 34 is taken out, 12 is added to the town, and then both are planned again.
    const std::vector<int> all = My<PlannedUnits>().userADUnitData;
    // Must run before OperEventIsOpen is read, or the decision would rest on an old state.
    events->CheckOperEvent();
    if (!events->OperEventIsOpen)
        units->Sub_ADUnit(weekendFair);
    units->Add_ADUnit();
    My<PlannedUnits>().userADUnitData = all; // the next fair may begin before the next sign-in
    HVEventObjectsManager::Instance()->MakeDirectAddEventUnitData();
}

// The wild land around the town, which grows with it.
void CreateNature()
{
    const auto map = FieldMapManager::Instance();
    // The count is raised to at least 1: a count of 0 gives map_nature_1 and a count of 3 gives
    // map_nature_3.
    const std::string name = formatText("map_nature_{0}", std::max(UserDataManager::Instance()->Have_map_count(), 1));
    // The land is kept when the town has not grown since. The object is checked too, because the
    // name is also remembered when nothing could be loaded.
    if (map->worldMapGObj && map->worldMapName == name)
        return;
    if (map->worldMapGObj)
        map->worldMapGObj->destroy();
    if (const auto nature = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::BUSH, name))
        map->worldMapGObj = instantiate(nature, nullptr);
    map->worldMapName = name;
}

void CreateUnits()
{
    const auto units = FieldUnitManager::Instance();
    // Cleared before the making starts. Cleared afterwards, a completion reported in between would
    // be lost, and CREATE_DATA_EVENT would wait without end.
    units->create_Unit_OK = false;
    units->InstanceUnitObjects();
    // Without a character the loading background stays, as the screen that makes one is still to
    // come.
    if (HasCharacter())
        FieldLoadManager::Instance()->gLoadingUI->ShowLoadingBG(false);
}

void CreateEventUnits()
{
    const auto objects = HVEventObjectsManager::Instance();
    const auto events = SeasonEventManager::Instance();
    events->ShowMood();
    events->MakeCurrentEventObjData();
    // Cleared before its making starts, as with the units; CREATE_DATA_NPC waits for it through
    // IsTownMade.
    objects->create_EventOK = false;
    objects->InstanceEventObjects();
    FieldUnitManager::Instance()->CreateSeasonEventUint(); // on ground that these leave free
}

// People need both: the units and the event objects have to stand before anyone moves in.
bool IsTownMade()
{
    return FieldUnitManager::Instance()->create_Unit_OK && HVEventObjectsManager::Instance()->create_EventOK;
}

// People move in at level 5; later the tutorial brings them.
void CreatePeople()
{
    constexpr int firstLevel = 5;
    const auto people = CitizenManager::Instance();
    const int level = UserDataManager::Instance()->UserLevel();
    // At level 5 people come even while the player is led; above it only when the player is not.
    // So level 4 brings nobody, level 5 always does, level 8 only without a lesson, and a friend's
    // town never.
    const bool come = IsOwnTown() && level >= firstLevel && (level == firstLevel || !IsLed());
    // CREATE_DATA_FOG_TAG waits for this flag. When nobody comes it is set at once, or the loading
    // would stand still; when people come it starts as false and the stage waits for them.
    people->create_FirstCitizenSetting = !come;
    if (come)
    {
        people->SetVisibleMyNpc(true);
        people->InstanceCitizenObjects();
    }
    people->MakeVip(false);
    if (HasCharacter())
        FieldLoadManager::Instance()->gLoadingUI->LoadingFadeStart();
}

void OpenCharacterCreation()
{
    // Done for everyone, so it stands before the return for those who have a character.
    FieldMapManager::Instance()->fieldFogData.MakeTagFog();
    if (HasCharacter())
        return;
    // The loading screen is made transparent so that it does not cover the one opened next.
    // ShowTown sets the alpha back to 1.
    FieldLoadManager::Instance()->gLoadingUI->SetAlpha(0);
    OpenScreen<UIPanelCreateChar>()->StartUIPanelCreateChar();
}

// IsTownTold is asked for a second time on this path, now after AskForBuiltTown. An intro film or
// a dungeon reward still in progress holds the town back too.
bool IsTownReady()
{
    return IsTownTold() && !VideoPlayerManager::Instance()->isPlayIntro &&
           !DungeonManager::Instance()->rewarding.lasts();
}

void ShowTown()
{
    const auto loading = FieldLoadManager::Instance()->gLoadingUI;
    UiManager::Instance()->ResetUiObject(true);
    loading->SetAlpha(1);
    // With a character the stage is written here, past the row's CREATE_CHAR_WAIT. LOAD_DATA_FINAL
    // goes on while isLoadFxEnd is false, and the fade is started under that same value.
    if (HasCharacter())
    {
        StateManager::Instance()->game_Load_Stage = LOAD_DATA_FINAL;
        if (loading->object().active() && !FieldLoadManager::Instance()->isLoadFxEnd)
            loading->LoadingFadeStart(); // which has waited for the player's character
        return;
    }
    // Without a character the stage is left alone, so the row's CREATE_CHAR_WAIT applies. The
    // alpha set to 1 above goes back to 0, and the character screen stays in view.
    loading->ShowFogFx();
    loading->SetAlpha(0);
}

} // namespace

// The order of the rows matters, since later work relies on what earlier rows made or waited for.
// A row with only a stage has nothing to check and nothing to do. CREATE_CHAR_WAIT and
// LOAD_DATA_END have no row: the first is left when the character screen goes on, the second
// closes the loading.
const std::vector<TownStage> townStages = {
    {.stage = LOAD_DATA_START, .work = Begin, .next = LOAD_DATA_10},

    // The first town of a run waits for the tables...
    {.stage = LOAD_DATA_10, .ready = [] { return GameTimeManager::Instance()->firstTimeLoad; }},
    {.stage = LOAD_DATA_100},
    {.stage = LOAD_DATA_200},
    {.stage = LOAD_DATA_205},
    {.stage = LOAD_DATA_210},
    {.stage = LOAD_DATA_211, .work = [] { FieldConvManager::Instance()->Clear(); }},
    {.stage = LOAD_DATA_220},
    {.stage = LOAD_DATA_230},
    {.stage = LOAD_DATA_240, .work = [] { QuestManager::Instance()->Init(); }},
    {.stage = LOAD_DATA_250},
    {.stage = LOAD_DATA_260},
    {.stage = LOAD_DATA_270},
    {.stage = LOAD_DATA_280},
    {.stage = LOAD_DATA_290},
    {.stage = LOAD_DATA_300},
    {.stage = LOAD_DATA_310},
    {.stage = LOAD_DATA_450},
    {.stage = LOAD_DATA_550, .work = Thread_GetWordFilterTableForChat},
    {.stage = LOAD_DATA_610},
    {.stage = LOAD_DATA_650, .ready = AreTablesReady, .work = [] { UserDataManager::Instance()->UpdateMidMaxExp(); }},
    {.stage = LOAD_DATA_700},
    {.stage = LOAD_DATA_760},
    {.stage = LOAD_DATA_800},
    {.stage = LOAD_DATA_810},
    {.stage = LOAD_DATA_820},
    {.stage = LOAD_DATA_850},
    {.stage = LOAD_DATA_860},
    {.stage = LOAD_DATA_900},
    {.stage = LOAD_DATA_1000,
     .work =
         [] {
             // Only the first path comes through here; the reload path joins after it, at
             // LOAD_USER_DATA_10, and does neither of these two steps.
             DBSend_Get_ServerInfo(true);
             GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_DownDust");
         },
     .next = LOAD_USER_DATA_10},

    // ...and so does one after a change of language.
    {.stage = RELOAD_JSON_DATA_100},
    {.stage = RELOAD_JSON_DATA_200},
    {.stage = RELOAD_JSON_DATA_210, .work = [] { AdManager::Instance()->ClearNoAdsDataForRestart(); }},
    {.stage = RELOAD_JSON_DATA_220},
    {.stage = RELOAD_JSON_DATA_230, .work = [] { FieldConvManager::Instance()->Clear(); }},
    {.stage = RELOAD_JSON_DATA_240},
    {.stage = RELOAD_JSON_DATA_250, .work = [] { QuestManager::Instance()->Init(); }},
    {.stage = RELOAD_JSON_DATA_260},
    {.stage = RELOAD_JSON_DATA_270},
    {.stage = RELOAD_JSON_DATA_300},
    {.stage = RELOAD_JSON_DATA_310},
    {.stage = RELOAD_JSON_DATA_610,
     .ready = AreTablesReady,
     .work = [] { UserDataManager::Instance()->UpdateMidMaxExp(); }},
    {.stage = RELOAD_JSON_DATA_700},
    {.stage = RELOAD_JSON_DATA_710},
    {.stage = RELOAD_JSON_DATA_730},
    {.stage = RELOAD_JSON_DATA_760},
    {.stage = RELOAD_JSON_DATA_820},
    {.stage = RELOAD_JSON_DATA_860},
    {.stage = RELOAD_JSON_DATA_1000,
     .work = [] { StateManager::Instance()->isReloadLocalizationFiles = false; },
     .next = LOAD_USER_DATA_10},

    {.stage = LOAD_USER_DATA_5}, // a friend's town

    // What the player has.
    {.stage = LOAD_USER_DATA_10,
     .work =
         [] {
             // Both paths meet here. AskForTown has to go out in this row, because
             // LOAD_USER_DATA_14 waits for its answer through IsTownTold.
             FieldInputManager::Instance()->Init();
             WatchForNewDay();
             AskForTown();
         }},
    {.stage = LOAD_USER_DATA_13},
    {.stage = LOAD_USER_DATA_14,
     .ready = IsTownTold,
     .work =
         [] {
             // The area name is joined on only after IsTownTold holds. An area named "2" would
             // give fog_area_map2.
             FieldMapManager::Instance()->CreateFieldMap("fog_area_map" + AppClientManager::Instance()->map_area_name);
         }},
    {.stage = LOAD_USER_DATA_15, .work = [] { FieldAniManager::Instance()->ClearfieldAniCharList(); }},
    {.stage = LOAD_USER_DATA_16, .work = [] { FieldMapManager::Instance()->LoadFieldTile(); }},
    {.stage = LOAD_USER_DATA_17},
    {.stage = LOAD_USER_DATA_20},
    {.stage = LOAD_USER_DATA_30},
    {.stage = LOAD_USER_DATA_40},
    {.stage = LOAD_USER_DATA_50},
    {.stage = LOAD_USER_DATA_51},
    {.stage = LOAD_USER_DATA_52},
    {.stage = LOAD_USER_DATA_70, .work = [] { UserDataManager::Instance()->InitSlotData(); }},
    {.stage = LOAD_USER_DATA_80},
    {.stage = LOAD_USER_DATA_90},
    {.stage = LOAD_USER_DATA_91},
    {.stage = LOAD_USER_DATA_100},

    // What stands in the town.
    {.stage = CREATE_DATA_START, .work = AddOwnOffers},
    {.stage = CREATE_DATA_NATURE, .work = CreateNature},
    {.stage = CREATE_DATA_FOG, .work = [] { FieldMapManager::Instance()->Generate_Fog(); }},
    {.stage = CREATE_DATA_UNIT, .work = CreateUnits},
    {.stage = CREATE_DATA_EVENT,
     .ready = [] { return FieldUnitManager::Instance()->create_Unit_OK; },
     .work = CreateEventUnits},
    {.stage = CREATE_DATA_NPC, .ready = IsTownMade, .work = CreatePeople},
    {.stage = CREATE_DATA_FOG_TAG,
     .ready = [] { return CitizenManager::Instance()->create_FirstCitizenSetting; },
     .work =
         [] {
             // CreatePeople brings nobody to a friend's town and sets the awaited flag at once, so
             // this work follows without delay there.
             if (IsFriendTown())
                 CitizenManager::Instance()->MakeFieldUserChar();
         }},

    // Who the player knows, and what they trade.
    {.stage = GET_FRIEND_CARE, .work = AskForBuiltTown},
    {.stage = GET_GUILD_DATA},
    {.stage = GET_BLOCK_TRADE_DATA},
    {.stage = GET_GACHA_DATA},
    {.stage = GET_ACHIEVE_DATA},
    {.stage = GET_COLLECT_DATA},
    {.stage = GET_SOCIALSHOP_DATA},
    {.stage = GET_POST_DATA},
    {.stage = GET_FRIEND_LIST},
    {.stage = CREATE_DATA_COMPLETE, .work = OpenCharacterCreation},
    {.stage = LOAD_DUNGEON_BORAD},
    {.stage = LOAD_DUNGEON_TYPE_THREE},
    {.stage = LOAD_DUNGEON_TYPE_FOUR},
    {.stage = LOAD_DUNGEON_FIELD_COMBAT},
    {.stage = LOAD_DUNGEON_TYPE_MAGIC},
    {.stage = CHECK_INTRO_MOVIE, .ready = IsTownReady},

    {.stage = CREATE_CHAR, .work = ShowTown, .next = CREATE_CHAR_WAIT}, // the screen that makes a character goes on
    {.stage = LOAD_DATA_FINAL, .ready = [] { return !FieldLoadManager::Instance()->isLoadFxEnd; }},
    {.stage = LOAD_DATA_FINAL_FX, .work = [] { FieldLoadManager::Instance()->FinishTown(); }, .next = LOAD_DATA_END},
};

} // namespace quillhaven
