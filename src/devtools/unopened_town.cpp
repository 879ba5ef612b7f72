// What floats over the town and nothing in the game brings up.
#include "data/resource_paths.h"
#include "devtools/developer_page.h"
#include "town/fighters/field_event_manager.h"
#include "town/ground/fog_talk.h"
#include "town/ground/map_tables.h"
#include "town/people/citizen_manager.h"
#include "town/people/vip_info_prefab_script.h"
#include "town/people/visitor_tables.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/field_hud.h"

namespace quillhaven
{

namespace
{

// The kind of balloon and the amount belong together: ForGold reads its price from the gold field,
// here 300.
void OfferToClearWoods()
{
    OpenScreen<UIPanelTalkBalloonScript>()->TalkBalloonOpen(UIPanelTalkBalloonScript::ForGold, {.gold = 300});
}

// Overwrites entry 0 of the shared table and hands back a newly made event. The texts are in place
// before the caller asks the event for a popup, which is why the entries below go through this
// function each time.
FieldEvent Den()
{
    FieldEventManager::Instance()->_eventBalloon_DB[0] = {.type = EventBalloon_DB::Monster,
                                                          .title = "An old den",
                                                          .subject = "Something snores.",
                                                          .button = "Go in",
                                                          .image = "wolf",
                                                          .notice = "It is quiet now."};
    return {};
}

// A touch takes it away.
void ShowResidentsCard()
{
    // The card is added to the floating group of its kind, not opened as a screen, so it needs a
    // building to belong to.
    const auto card = AddFieldHud(e_FieldBalloonGroup::FieldVipInfoHUD, ResourcePaths::fieldVipInfoPrefab)
                          ->get<VipInfoPrefabScript>();
    // The view of the first house serves twice: the camera moves to it and the card is tied to it,
    // so the card comes up where the player is looking.
    const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_HOUSE)->cur_Prefab;
    FieldCamMoveToTarget(house);
    card->ShowVipInfo(house, {.vip_grade = 1, .vip_get_count = 1}, *vipInfoDataList.begin());
    // The card is bound to its own removal, as no screen with a close button surrounds it.
    card->SetClickCallBack(callOf(card, &VipInfoPrefabScript::VipInfoDelete));
}

void ShowWhalesRewards()
{
    constexpr int fountain = 70, bench = 71; // they are only shown
    // The rewards start from the castle's object in the town, not from a screen. Both are
    // buildings, one of each.
    PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE))
        ->WhaleShopRewardPopStart({{e_RewardType::Building, fountain, 1}, {e_RewardType::Building, bench, 1}});
}

} // namespace

const UnopenedScreens unopenedTown{
    {"Clear the woods", OfferToClearWoods},
    {"Find a den", [] { Den().Popup_EventUnlockUI(); }},
    {"Leave a den", [] { Den().Popup_EventDoneUI(); }},
    {"Find a thing", [] { Den().PopupGetItem(); }},
    {"A resident's card", ShowResidentsCard},
    {"The whale's rewards", ShowWhalesRewards},
};

} // namespace quillhaven
