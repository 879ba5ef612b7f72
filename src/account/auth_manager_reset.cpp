/*
 * Clears what the managers hold for one account, so that the next one doesn't start with it.
 * PrepareRestart calls ResetRestartData before the scene changes; it goes through the managers'
 * singletons and touches no member of AuthManager.
 */
#include "account/auth_manager.h"

#include "adventures/animal_manager.h"
#include "core/game_time_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "events/places/hv_event_objects_manager.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "services/ad_manager.h"
#include "social/friends/social_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_fog_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void ForgetBuildings()
{
    const auto units = FieldUnitManager::Instance();
    units->DeleteAllFieldUnit();
    units->StopUpdateJoindeco();
    units->ClearAsideReplaceSelectObject();

    const auto places = HVEventObjectsManager::Instance();
    // The flag is lowered together with the data, so that the emptied map doesn't pass for a
    // loaded one.
    places->load_EventMapData = false;
    places->eventObjMapData.clear();
    places->ClearAllEventObjets();

    // The animals' coroutines are stopped as well, or they would go on running for units that have
    // been deleted.
    AnimalManager::Instance()->Co_CheckFeedHUD.stop();
    units->ClearAnimalCorutine();
}

} // namespace

void AuthManager::ResetRestartData()
{
    DungeonManager::Instance()->UserDungeonDataClear(true);
    // There may be no main quest yet, and then there is nothing to set back.
    if (const auto quests = QuestManager::Instance()->MainQuest())
        quests->InitQuestItemForPindleRestart();
    GameTimeManager::Instance()->StartGameTimer();
    FieldFogManager::Instance()->ClearFogBox();
    HVCharCustomizeManager::Instance()->CustomCharAllDelete();
    ForgetBuildings();
    UserDataManager::Instance()->couponItemDic.clear();
    FieldInputManager::Instance()->CleanTouchState();
    SocialManager::Instance()->ClearVisitFriendInfo();
    UserDataManager::Instance()->ClearLevelUpContentInfoForRestart();
    UiManager::Instance()->RestStartPopupFlag();
    AdManager::Instance()->ClearNoAdsDataForRestart();
}

} // namespace quillhaven
