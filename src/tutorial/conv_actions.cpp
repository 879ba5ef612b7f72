#include "tutorial/conv_actions.h"

#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/shop/ui_building.h"
#include "core/app_services.h"
#include "core/session.h"
#include "data/shared_tables.h"
#include "dungeon/dungeon_manager.h"
#include "events/passes/ui_panel_level_reward.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/places/place_story.h"
#include "events/season/season_event_manager.h"
#include "events/season/ui_panel_season_event_help.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "production/storehouse/ui_ware.h"
#include "quests/levels/level_requests.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_tables.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

void OpenShop(int building)
{
    const auto shop = OpenScreen<UIBuilding>();
    shop->StartUIBuilding();
    shop->ActiveTab(_fieldUnitShop_DB.find(building));
}

void OpenStorehouse(int)
{
    const auto storehouse = OpenScreen<UIWare>();
    storehouse->upgradeFieldUnit = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
    storehouse->StartWareUI();
}

void OpenTrainingHall(int)
{
    OpenScreen<UIPanelTrainingMainScript>()->ShowHeroAllTab(true);
}

void TouchExpedition(int object)
{
    DungeonManager::Instance()->EventDungeonObjectTouch(object);
}

void OpenCastle(int)
{
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE), true,
                                                        -1);
}

void OpenLevelRewards(int)
{
    OpenScreen<UIPanelLevelReward>()->ScrollOpen(0);
}

void OpenSeasonHelp(int)
{
    const auto events = SeasonEventManager::Instance();
    const s_SeasonEvent_UIInfo* event = events->GetCurrentSeasonEventUIInfo();
    const auto help = event ? OpenScreen<UIPanelSeasonEventHelp>() : nullptr;
    if (!help)
        return;
    help->StartSeasonEventHelp(*event, 0);
    help->CloseCallback = [events] { events->StartCheckEventSchedule(); };
}

void OfferReward(int row)
{
    WithSession().start(OfferStoryReward(row));
}

// By the kind of what is opened.
constexpr void (*openByKind[])(int value) = {OpenShop,   OpenStorehouse,   OpenTrainingHall, TouchExpedition,
                                             OpenCastle, OpenLevelRewards, OpenSeasonHelp,   OfferReward};

void AskForReview(const FieldConvData_DB& last, int reviewState)
{
    if (const auto page = GetReviewLink(last.trigger_kind))
        OpenURL(*page);
    if (last.trigger_value == 1)
        DBSend_CheckGoodRv(0, 0, 1, false);
    else if (last.trigger_value == 2)
        DBSend_CheckGoodRv(last.conv_num, reviewState, 0, false);
}

void StartTutorial(int step)
{
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialStep = step;
    tutorial->TutorialStart(false);
}

} // namespace

void TriggerAction(const FieldConvData_DB& last, const ConvEnd& end)
{
    constexpr int castle = 5;
    const int kind = last.trigger_kind, value = last.trigger_value;
    switch (last.trigger)
    {
    case 1:
        return QuestManager::Instance()->QuestListAdd(value);
    case 2:
        if (kind >= 1 && kind <= int(std::size(openByKind)) && !(kind == castle && end.isAwaited))
            openByKind[kind - 1](value);
        return;
    case 3:
        return StartTutorial(value);
    case 4:
        return HVEventObjectsManager::Instance()->ForceEventObjStepChangeByEventObjIndex(kind, value);
    case 5:
        return AskForReview(last, end.reviewState);
    }
}

} // namespace quillhaven
