// How a building comes to stand: its site grows with the time, the player opens it with a touch, and people move in.
#include <algorithm>

#include "buildings/building_requests.h"
#include "buildings/ui_buil_ok_hv_script.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "quests/quest_manager.h"
#include "shops/orders/order_requests.h"
#include "town/units/field_unit_manager.h"
#include "town/units/server_unit.h"
#include "town/units/unit_roles.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Which quarter of it is under way; the last one lasts until the player opens the building.
int StageOf(const FieldUnit& unit)
{
    constexpr int quarters = 4;
    const double done = 1 - unit.timeSpan().totalSeconds() / std::max(unit.build_time_tot, 1);
    return std::clamp(int(done * quarters) + 1, 1, quarters);
}

void ShowStage(const FieldUnitPtr& unit)
{
    const int stage = StageOf(*unit);
    if (std::exchange(unit->build_stage, stage) != stage)
        FieldUnitManager::Instance()->ChangeFieldUnitPrefabForBuild(unit);
}

// In a house people live, for whom the town must have room.
bool HasRoomFor(const FieldUnit& unit)
{
    constexpr int tooFewRooms = 2;
    const auto user = UserDataManager::Instance();
    const int64_t people = user->GetPopulationLimit() + unit._unit_DB().pop_incr;
    const int64_t missing = people - user->GetTotalPopulationLimit();
    if (unit.unit_type != FIELD_HOUSE || missing <= 0)
        return true;
    ShowUserGuide(tooFewRooms, int(missing));
    return false;
}

void Report(const FieldUnit& unit)
{
    using enum eMissionKind;
    const auto quests = QuestManager::Instance();
    if (unit.unit_type != FIELD_ROAD)
    {
        quests->QuestStateChange(BUILDING_BUILD_COUNT, unit.unit_att_type, 1);
        quests->QuestStateChange(BUILDING_HAVE_COUNT, unit.unit_att_type, 1);
        quests->QuestStateChange(BUILDING_SPECIAL_HAVE_COUNT, unit.unit_index, 1);
        quests->QuestStateChange(BUILDING_SPECIAL_LEVEL, unit.unit_index, unit._upgrade_DB().level, true);
        quests->ArchiveStateChange(ARCHIVE_FieldUnitGet, unit.unit_index, unit.unit_att_type, 1);
        quests->ArchiveStateChange(ARCHIVE_FieldUnitHave, unit.unit_index, unit.unit_att_type, 1);
    }
    if (IsRoadOrWall(unit.unit_type))
        return;
    auto values = UserValues();
    values["Building_Index"] = unit.unit_index;
    values["Building_Type"] = unit.unit_att_type;
    SendAllAnalyticsCustomEvent("BUILDING_BUILD_END", values);
}

// What takes no time stands before the server has given it a number.
Sequence VerifyOnceKnown(FieldUnitPtr unit)
{
    const auto isKnown = [&unit] { return unit->Net_Check != e_NET_CHECK::WAIT_DATA; };
    co_await until(isKnown);
    DBSend_Get_VerifyBuild(*unit, BuildEnd::Waited);
}

void BeginFirstWork(const FieldUnitPtr& unit)
{
    const auto behaviour = PartOf<FieldUnitObject>(unit);
    if (unit->unit_type == FIELD_FACTORY_AUTO)
        unit->resetProduct();
    if (unit->unit_type == FIELD_FACTORY_V10)
        behaviour->FieldUnitProductStart(true);
    if (unit->unit_type == FIELD_MERGE)
        behaviour->FieldUnitUpgradeBalloonSet();
    if (TakesOrders(unit->unit_type))
        DBSend_GetNpcOrders(unit->unit_index, true);
    if (unit->unit_type == FIELD_BOARD)
        PartOf<unit_model_script>(unit)->Call_CheckAniState(unit, unit_model_script::Board);
}

} // namespace

void FieldUnit::BuildTimer()
{
    const FieldUnitPtr self = shared_from_this();
    const auto model = PartOf<unit_model_script>(self);
    if (pro_state != BUILDING_STATE_START || (model && model->IsDownAniState())) // it has yet to touch the ground
        return;
    ShowStage(self);
    if (timeSpan() > Duration() || Net_Check == e_NET_CHECK::WAIT_DATA)
        return;
    RemoveLocalPushDataForFieldUnit(*this, -1);
    if (IsBuiltByItself(unit_type))
        return CompleteBuilding(true);
    pro_state = BUILDING_STATE_COMPLET_TOUCH;
    HVSoundManager::Instance()->StopLoopSound();
    ShowBuildOKIcon(self);
    if (cur_CitizenPrefab)
        cur_CitizenPrefab->call("HannerBuildAniEnd");
    TutorialManager::Instance()->TutorialBuildOkChangeData(*this);
    TutorialManager::Instance()->TutorialNextStepTimeJumpto(*this);
}

void FieldUnit::CompleteBuilding(bool unchecked)
{
    constexpr int light = 2, fanfare = 9;
    const FieldUnitPtr self = shared_from_this();
    const auto units = FieldUnitManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    StateManager::Instance()->activeForceMoveLockDrag = false;
    if (!unchecked && (!tutorial->TutorialPassByValue(toText(unit_index)) || !HasRoomFor(*this)))
        return;
    if (BuildOKIcon)
        BuildOKIcon->destroy();
    pro_state = PRODUCT_STATE_NONE;
    const bool tookTime = std::exchange(CompletTime, {}).isSet();
    if (unit_type == FIELD_LAB && IsOwnTown())
        AddLabWork({.unit_guid = std::atoi(guid.c_str()),
                    .unit_index = unit_index,
                    .unit_level = level,
                    .labBuffCompleteTime = GameTimeManager::Instance()->g_ServerTime});
    if (std::exchange(TownSkinChangeDuringBuild, false))
        units->ChangeFieldUnitPrefabForTownSkin(self);
    units->CompleteFieldUnitPrefabForBuild(self, false);
    if (!IsOwnTown())
        return;
    if (tookTime)
        DBSend_Get_VerifyBuild(*this, BuildEnd::Waited);
    else
        WithSession().start(VerifyOnceKnown(self));
    if (tookTime && !IsBuiltByItself(unit_type))
    {
        PartOf<unit_model_script>(self)->CreateEffect(light);
        HVSoundManager::Instance()->StartSound(fanfare);
    }
    Report(*this);
    HandOut(GiftsOf(_unit_DB()), *this);
    BeginFirstWork(self);
    if (!unchecked)
        tutorial->TutorialNextStep("BuildOk"_lesson);
    tutorial->FieldUnitFirstClickFinger(*this); // once the finger that has led here is gone
}

} // namespace quillhaven
