#include "game/town_stages.h"

#include "account/account_requests.h"
#include "account/auth_manager.h"
#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "buildings/town_skin_manager.h"
#include "buildings/town_skin_requests.h"
#include "core/analytics.h"
#include "core/field_load_manager.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/new_day.h"
#include "core/state_manager.h"
#include "core/video_player_manager.h"
#include "custom/custom_requests.h"
#include "custom/hv_char_customize_manager.h"
#include "custom/ui_panel_create_char.h"
#include "data/game_data_manager.h"
#include "data/local_json_call_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/stamina.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "events/places/event_object_requests.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "guild/guild_requests.h"
#include "heroes/book/hero_collection.h"
#include "heroes/hero_requests.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/inn_hiring.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/training/hero_item_requests.h"
#include "heroes/user_heroes.h"
#include "minigames/towerstack/tower_game_requests.h"
#include "net/app_client_manager.h"
#include "net/network_crash_log_manager.h"
#include "net/server_clock_requests.h"
#include "net/status_check_requests.h"
#include "production/product_requests.h"
#include "quests/achievements/achievement_requests.h"
#include "quests/levels/level_requests.h"
#include "quests/quest_manager.h"
#include "quests/quest_requests.h"
#include "services/ad_manager.h"
#include "services/ad_requests.h"
#include "shops/buy_history.h"
#include "shops/orders/order_requests.h"
#include "shops/piggy_bank_requests.h"
#include "social/friends/care_requests.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/friend_help_manager.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_manager.h"
#include "social/mail/mail_requests.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/trade_house/block_trade_requests.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/fog_requests.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/scenes/field_ani_manager.h"
#include "town/scenes/touch_play_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/planned_units.h"
#include "town/units/unit_requests.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_loading.h"
#include "ui/word_filter_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const s_FriendData& Host()
{
    return StateManager::Instance()->visitfriendData;
}

// What the town can't do without. A later stage waits until all of it is there.
std::vector<PendingAnswer> awaited;

void Await(PendingAnswer answer)
{
    awaited.push_back(std::move(answer));
}

bool IsAllTold()
{
    std::erase_if(awaited, [](const PendingAnswer& answer) { return answer.IsHere(); });
    return awaited.empty();
}

// Without one a player makes a character before the town opens.
bool HasCharacter()
{
    return HVCharCustomizeManager::Instance()->userData || IsFriendTown();
}

// The tables are read on the workers from here on: those of the map must know their area by then.
void Begin()
{
    const auto clock = GameTimeManager::Instance();
    NetworkCrashLogManager::Instance()->ClearMsgList();
    SendAllAnalyticsCustomEvent("GameScene_loading_Start");
    if (!clock->firstTimeLoad)
        clock->StartGameTimer();
    AuthManager::Instance()->StartPreLoadPlacement();
    FieldMapManager::Instance()->Init();
    FieldMapManager::Instance()->LoadFieldFogData();
    LocalJsonCallManager::Instance()->LoadTables();
    if (StateManager::Instance()->isReloadLocalizationFiles)
        StateManager::Instance()->game_Load_Stage = RELOAD_JSON_DATA_100;
}

bool AreTablesReady()
{
    return LocalJsonCallManager::Instance()->AreTablesReady();
}

void AskForDungeons()
{
    const auto dungeons = DungeonManager::Instance();
    dungeons->IsStart_FieldReward = false;
    if (IsOwnTown())
    {
        Await(DBSend_GetUserDungeonPlayData());
        My<StaminaGauge>().StartHealthGage();
        DBSend_GetUserMarketMap(true);
    }
    else
        dungeons->UserDungeonDataClear(false);
    FieldMapManager::Instance()->LoadFieldTile();
}

void AskForTutorial()
{
    if (IsOwnTown())
        Await(DBSend_Get_Tutorial(false));
}

void AskForQuests()
{
    if (!IsOwnTown())
        return;
    QuestManager::Instance()->Init();
    Await(DBSend_GetMyQuest());
}

void AskForAnimalDungeon()
{
    if (UserDataManager::Instance()->UserLevel() >= GameDataManager::animalDungeonLevel)
        Await(DBSend_GetUserAnimalDungeonInfo(0));
}

void AddOwnOffers()
{
    if (!IsOwnTown())
        return;
    constexpr int weekendFair = 34;
    const auto units = FieldUnitManager::Instance();
    const auto events = SeasonEventManager::Instance();
    const std::vector<int> all = My<PlannedUnits>().userADUnitData;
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
    const std::string name = formatText("map_nature_{0}", std::max(UserDataManager::Instance()->Have_map_count(), 1));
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
    units->create_Unit_OK = false;
    units->InstanceUnitObjects();
    if (HasCharacter())
        FieldLoadManager::Instance()->gLoadingUI->ShowLoadingBG(false);
}

void CreateEventUnits()
{
    const auto objects = HVEventObjectsManager::Instance();
    const auto events = SeasonEventManager::Instance();
    events->ShowMood();
    events->MakeCurrentEventObjData();
    objects->create_EventOK = false;
    objects->InstanceEventObjects();
    FieldUnitManager::Instance()->CreateSeasonEventUint(); // on ground that these leave free
}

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
    const bool come = IsOwnTown() && level >= firstLevel && (level == firstLevel || !IsLed());
    people->create_FirstCitizenSetting = !come;
    if (come)
    {
        people->SetVisibleMyNpc(true);
        people->InstanceCitizenObjects();
    }
    people->MakeVip(false);
    if (IsOwnTown())
        DBSend_NoAdsInfo("");
    if (HasCharacter())
        FieldLoadManager::Instance()->gLoadingUI->LoadingFadeStart();
}

void AskForCare()
{
    const auto care = FriendCareManager::Instance();
    const auto help = FriendHelpManager::Instance();
    care->Init_CareData();
    if (!IsFriendTown())
        return Await(DBSend_GetHomeCareList());

    help->is_Help = help->is_Normal = false;
    if (Host().careType == 1)
        return Await(DBSend_GetFriendCareInfo(Host().friendUserId, 0, false));
    care->Init_FriendCare();
    if (Host().burstType == 1)
        return Await(DBSend_GetFriendCareInfo(Host().friendUserId, 1, true));
    (Host().shopList.empty() ? help->is_Normal : help->is_Help) = true;
}

void AskForInn()
{
    if (!IsOwnTown())
        return;
    HVGachaManager::Instance()->Init();
    DBSend_GetGachaData(SmallAmountUserHeroJobIndex(0), true);
    DBSend_ResetInnHeroBuyList(INN_RESET_TIME);
}

void AskForCollection()
{
    if (IsFriendTown())
        ClearCollectData();
    else
        DBSend_GetMyHeroCollect();
}

void OpenCharacterCreation()
{
    FieldMapManager::Instance()->fieldFogData.MakeTagFog();
    if (HasCharacter())
        return;
    FieldLoadManager::Instance()->gLoadingUI->SetAlpha(0);
    OpenScreen<UIPanelCreateChar>()->StartUIPanelCreateChar();
}

// A board in the town brings its expeditions; the last stage waits for all that were asked for.
template <DungeonManager::e_LoadDungeonState board, int eventObject, int boardIndex>
void AskForBoard()
{
    const auto dungeons = DungeonManager::Instance();
    dungeons->LoadDungeonState |= board;
    if (!IsOwnTown() || !HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(eventObject).event_play)
        return;
    dungeons->LoadDungeonState &= ~board;
    DBSend_GetUserDungeonBoardData(boardIndex, false, true, false);
}

bool AreBoardsThere()
{
    const auto dungeons = DungeonManager::Instance();
    return !VideoPlayerManager::Instance()->isPlayIntro && dungeons->LoadDungeonState == DungeonManager::ALL &&
           !dungeons->rewarding.lasts();
}

void ShowTown()
{
    const auto loading = FieldLoadManager::Instance()->gLoadingUI;
    UiManager::Instance()->ResetUiObject(true);
    loading->SetAlpha(1);
    if (HasCharacter())
    {
        StateManager::Instance()->game_Load_Stage = LOAD_DATA_FINAL;
        if (loading->object().active() && !FieldLoadManager::Instance()->isLoadFxEnd)
            loading->LoadingFadeStart(); // which has waited for the player's character
        return;
    }
    loading->ShowFogFx();
    loading->SetAlpha(0);
}

} // namespace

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

    {.stage = LOAD_USER_DATA_5, // a friend's town
     .work =
         [] {
             DBSend_GetFriendInfo(Host().friendUserId, 0, 0);
             SocialManager::Instance()->AddVisitFriendInfo(Host().friendUserId);
         }},

    // What the player has.
    {.stage = LOAD_USER_DATA_10,
     .work =
         [] {
             FieldInputManager::Instance()->Init();
             WatchForNewDay();
             awaited.clear(); // of a loading that was broken off
             Await(DBSend_GetFieldFog_User());
         }},
    {.stage = LOAD_USER_DATA_13, .work = [] { Await(DBSend_EventInfo(true, false)); }},
    {.stage = LOAD_USER_DATA_14,
     .ready = IsAllTold,
     .work =
         [] {
             Await(DBSend_GetUserCustomData(false, CallForTown));
             DBSend_MyGoodsCnt();
             FieldMapManager::Instance()->CreateFieldMap("fog_area_map" + AppClientManager::Instance()->map_area_name);
         }},
    {.stage = LOAD_USER_DATA_15,
     .work =
         [] {
             FieldAniManager::Instance()->ClearfieldAniCharList();
             Await(DBSend_GetMyHero());
             DBSend_GetMyHeroItem();
             DBSend_GetMyStrStone();
         }},
    {.stage = LOAD_USER_DATA_16, .ready = IsAllTold, .work = AskForDungeons},
    {.stage = LOAD_USER_DATA_17,
     .ready = IsAllTold,
     .work =
         [] {
             const int64_t host = IsFriendTown() ? Host().friendUserId : UserDataManager::Instance()->UserGuid();
             Await(DBSend_GetMyTownSkin(host, false, TownSkinNews::WholeTown));
             Await(DBSend_GetCastleSkinInfo());
         }},
    {.stage = LOAD_USER_DATA_20,
     .ready = IsAllTold,
     .work =
         [] {
             HVEventObjectsManager::Instance()->load_EventMapData = false;
             Await(DBSend_Get_EventUnit());
         }},
    {.stage = LOAD_USER_DATA_30, .ready = IsAllTold, .work = [] { Await(DBSend_Get_Funit()); }},
    {.stage = LOAD_USER_DATA_40, // the people depend on the season
     .ready = IsAllTold,
     .work =
         [] {
             DBSend_GetUserInventory();
             Await(DBSend_MyPeople());
         }},
    {.stage = LOAD_USER_DATA_50,
     .ready = IsAllTold,
     .work =
         [] {
             Await(DBSend_Get_Mtrl());
             DBSend_Get_InstantItem();
             Await(DBSend_TowerGameInfo(TowerNews::LoadTown));
         }},
    {.stage = LOAD_USER_DATA_51, .ready = IsAllTold, .work = [] { Await(DBSend_EventBWInfo()); }},
    {.stage = LOAD_USER_DATA_52,
     .ready = IsAllTold,
     .work =
         [] {
             TouchPlayManager::Instance()->Init_TouchPlay();
             DBSend_UIStatusCheck(StatusKind::Everything, true, 0, true);
         }},
    {.stage = LOAD_USER_DATA_70,
     .work =
         [] {
             UserDataManager::Instance()->InitSlotData();
             Await(DBSend_GetMarketInfo(1));
         }},
    {.stage = LOAD_USER_DATA_80, .ready = IsAllTold, .work = AskForTutorial},
    {.stage = LOAD_USER_DATA_90, .ready = IsAllTold, .work = AskForQuests},
    {.stage = LOAD_USER_DATA_91, .ready = IsAllTold, .work = AskForAnimalDungeon},
    {.stage = LOAD_USER_DATA_100,
     .ready = IsAllTold,
     .work = [] { DBSend_FacebookInterwork(AskForOffer, AuthManager::Instance()->FacebookUID()); }},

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
             if (IsFriendTown())
                 CitizenManager::Instance()->MakeFieldUserChar();
         }},

    // Who the player knows, and what they trade.
    {.stage = GET_FRIEND_CARE, .work = AskForCare},
    {.stage = GET_GUILD_DATA,
     .ready = IsAllTold,
     .work =
         [] {
             DBSend_PiggyBankData();
             DBSend_GetUserGuildData(GuildDataFor::Town);
         }},
    {.stage = GET_BLOCK_TRADE_DATA, .work = DBSend_BlockTradeInfo},
    {.stage = GET_GACHA_DATA, .work = AskForInn},
    {.stage = GET_ACHIEVE_DATA, .work = [] { DBSend_GetMyAchieve(); }},
    {.stage = GET_COLLECT_DATA, .work = AskForCollection},
    {.stage = GET_SOCIALSHOP_DATA, .work = [] { Await(DBSend_GetNpcOrders(0)); }},
    {.stage = GET_POST_DATA,
     .ready = IsAllTold,
     .work =
         [] {
             DBSend_GetPostBoxStat();
             DBSend_PostCommunityStat();
         }},
    {.stage = GET_FRIEND_LIST, .work = [] { DBSend_GetFriendsList(); }},
    {.stage = CREATE_DATA_COMPLETE, .work = OpenCharacterCreation},
    {.stage = LOAD_DUNGEON_BORAD, .work = AskForBoard<DungeonManager::DUNGEON_BOARD, 103, 3>},
    {.stage = LOAD_DUNGEON_TYPE_THREE, .work = AskForBoard<DungeonManager::DUNGEON_TYPE_THREE, 2, 1>},
    {.stage = LOAD_DUNGEON_TYPE_FOUR, .work = AskForBoard<DungeonManager::DUNGEON_TYPE_FOUR, 96, 2>},
    {.stage = LOAD_DUNGEON_FIELD_COMBAT, .work = AskForBoard<DungeonManager::DUNGEON_FIELD_COMBAT, 115, 4>},
    {.stage = LOAD_DUNGEON_TYPE_MAGIC, .work = AskForBoard<DungeonManager::DUNGEON_TYPE_MAGIC, 226, 11>},
    {.stage = CHECK_INTRO_MOVIE, .ready = AreBoardsThere},

    {.stage = CREATE_CHAR, .work = ShowTown, .next = CREATE_CHAR_WAIT}, // the screen that makes a character goes on
    {.stage = LOAD_DATA_FINAL, .ready = [] { return !FieldLoadManager::Instance()->isLoadFxEnd; }},
    {.stage = LOAD_DATA_FINAL_FX, .work = [] { FieldLoadManager::Instance()->FinishTown(); }, .next = LOAD_DATA_END},
};

} // namespace quillhaven
