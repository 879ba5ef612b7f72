#include "dungeon/screens/dg_balloon_script.h"

#include <algorithm>

#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

void DGBalloonScript::FieldHudStartDGBalloon(int board, int eventObj, const Ref<Object>& place)
{
    boardIndex = board;
    fieldEventObjIndex = eventObj;
    follow->target = place->get<HVEventObjectScript>()->GetHudTarget();
    follow->onChange = [this](bool) { FieldHudChack(); };
    FieldHudChack();
}

void DGBalloonScript::FieldHudChack()
{
    const s_MapEventObj place = HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(fieldEventObjIndex);
    balloonGroup->setActive(follow->isVisible() && (place.event_play != 0 || place.event_step_play != 0));
    const auto& notices = DungeonManager::Instance()->shortcutData;
    const auto notice = std::ranges::find(notices, boardIndex, &s_DgShortcutData::boardIndex);
    DGBalloonTypeChange(notice == notices.end() ? e_DgNotice::None : notice->iconType);
}

void DGBalloonScript::DGBalloonTypeChange(e_DgNotice notice)
{
    intoGroup->setActive(notice == e_DgNotice::Enter);
    getItemGroup->setActive(notice == e_DgNotice::Reward);
    helpGroup->setActive(notice == e_DgNotice::Accident);
}

void DGBalloonScript::OnClickBalloon()
{
    const std::string place = toText(fieldEventObjIndex);
    if (IsFriendTown() || StateManager::Instance()->activeFieldEditState ||
        !TutorialManager::Instance()->TutorialPassByValue(place))
        return;
    DungeonManager::Instance()->EventDungeonObjectTouch(fieldEventObjIndex);
    TutorialManager::Instance()->TutorialNextStep(place);
}

const LayoutClasses dgBalloonClass{classOf<DGBalloonScript>};

void DGBalloonScript::describe(Class<DGBalloonScript> c)
{
    using T = DGBalloonScript;
    c.fields<&T::balloonGroup, &T::intoGroup, &T::getItemGroup, &T::helpGroup, &T::follow>();
    c.click("balloonGroup", &T::OnClickBalloon);
}

} // namespace quillhaven
