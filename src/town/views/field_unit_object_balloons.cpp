// What waits at a building floats over it, for the player to touch.
#include "adventures/animal_manager.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "events/season/season_event_manager.h"
#include "heroes/character_models.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "social/town_shop/town_shop.h"
#include "town/editing/field_input_manager.h"
#include "town/people/char_ani_controller.h"
#include "town/views/field_unit_object.h"
#include "town/views/item_balloon_unit.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/slots.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const std::string upgradeIcon = "icon_upgrade"; // and the type

Ref<ItemBalloonUnit> BalloonOf(const FieldUnit& unit)
{
    const Ref<Object>& balloon = unit.ItemBalloonBack_Prefab;
    return balloon ? balloon->get<ItemBalloonUnit>() : nullptr;
}

// The first buildings are improved only when the tutorial says so.
bool LearnsToBuild()
{
    constexpr int lastLevel = 4;
    return IsLed() && UserDataManager::Instance()->UserLevel() <= lastLevel;
}

// The boards' creatures take orders only at home.
bool IsAtHome(const FieldUnit& board)
{
    return board.pro_state == PRODUCT_STATE_NONE || board.pro_state == MOVE_STATE_BACK ||
           board.pro_state == MOVE_STATE_FINISH;
}

// Of the town's shop, the most tempting first; none when nothing waits there.
std::string IconOfShop(const std::array<int, 3>& state)
{
    enum
    {
        NewGoods,
        NoDealer,
        Discount,
    };
    return state[Discount] > 0   ? "icon_npcshop02"
           : state[NewGoods] > 0 ? "icon_npcshop01"
           : state[NoDealer] > 0 ? "icon_npcshop03"
                                 : "";
}

} // namespace

void FieldUnitObject::SetBalloonVisible(bool shown)
{
    for (const auto& balloon : {fieldUnit->UpgradeArrow, fieldUnit->ItemBalloonBack_Prefab})
        if (balloon)
            balloon->setActive(shown);
}

void FieldUnitObject::DeleteBalloonVisible()
{
    if (HasItemBalloon())
        fieldUnit->ItemBalloonBack_Prefab->destroy();
}

// The one that is there, or a new one. None without a HUD, nor over a building site: nothing waits there yet.
Ref<ItemBalloonUnit> FieldUnitObject::MakeBalloon()
{
    if (!HasItemBalloon() && !IsSite(*fieldUnit))
        fieldUnit->ItemBalloonBack_Prefab =
            AddFieldHud(e_FieldBalloonGroup::FieldUnitInfoHUD, ResourcePaths::fieldObjectPrefabUrl + "ItemBalloonUnit");
    SetBalloonVisible(true);
    return BalloonOf(*fieldUnit);
}

void FieldUnitObject::ChangeBalloon(const std::string& icon, const std::string& back)
{
    if (const auto balloon = MakeBalloon())
        balloon->SetItemBalloon(fieldUnit, icon, back);
}

void FieldUnitObject::ShowBalloon(const std::string& icon, const std::string& back)
{
    if (IsFriendTown())
        return;
    if (HasItemBalloon())
        SetBalloonVisible(true);
    else
        ChangeBalloon(icon, back);
}

// Its next level

void FieldUnitObject::ShowReadyUpgrade(int type)
{
    ShowBalloon(upgradeIcon + std::to_string(type));
}

// What else waits at the building keeps its balloon.
void FieldUnitObject::FieldUnitUpgradeBalloonSet()
{
    static const std::map<FIELD_UNIT_TYPE, int> types{
        {FIELD_CASTLE, 1}, {FIELD_STORAGE, 2}, {FIELD_LAB, 4}, {FIELD_MERGE, 5}};
    const auto type = types.find(fieldUnit->unit_type);
    if (type == types.end())
        return;
    if (!LearnsToBuild() && IsReadyToUpgrade(*fieldUnit))
        ShowReadyUpgrade(type->second);
    else if (const auto balloon = BalloonOf(*fieldUnit); balloon && balloon->icon().starts_with(upgradeIcon))
        DeleteBalloonVisible();
}

// Boards. What a friend has delivered comes before what the player could deliver.

void FieldUnitObject::ShowReadySellIcon()
{
    if (IsFriendTown())
        return;
    if (IsAtHome(*fieldUnit))
        ChangeBalloon("icon_check");
    else
        SetBalloonVisible(true);
}

void FieldUnitObject::ShowFriendHelpIcon(int64_t user, const std::string& photo)
{
    if (IsFriendTown())
        return;
    const auto balloon = IsAtHome(*fieldUnit) ? MakeBalloon() : nullptr;
    if (balloon)
        balloon->SetFriendHelpIconBalloon(fieldUnit, user, photo);
    else
        SetBalloonVisible(true);
}

// Trade

void FieldUnitObject::ShowMarketHelpIcon()
{
    if (IsFriendTown())
        ChangeBalloon("icon_help", "common_icon_bubble2");
}

void FieldUnitObject::ShowReadyNpcShop(int mark, int state, bool reset)
{
    if (IsFriendTown())
        return;
    auto& marks = My<NpcShop>().npcShopState;
    if (!reset)
        marks.at(size_t(mark)) = state;
    const std::string icon = IconOfShop(marks);
    if (icon.empty())
        DeleteBalloonVisible();
    else
        ChangeBalloon(icon);
}

// Games and animals

void FieldUnitObject::ShowReadyGameTowerIcon()
{
    if (HasItemBalloon() || fieldUnit->pro_state == PRODUCT_STATE_NONE)
        ShowBalloon();
}

void FieldUnitObject::ShowMiniGameTicketIconBallon(int type)
{
    const int ticket = SeasonEventManager::Instance()->CurrentMiniGameData.ticket_index;
    if (type == 0)
        ShowBalloon(materialAllData.find(ticket).icon);
    else
        ShowBalloon();
}

void FieldUnitObject::ShowAnimalIconBalloon()
{
    if (IsFriendTown() || StateManager::Instance()->game_Load_Stage != LOAD_DATA_END)
        return;
    if (HasItemBalloon())
        return SetBalloonVisible(true);
    if (const auto balloon = MakeBalloon())
        balloon->SetAnimalIconBalloon(fieldUnit);
}

void FieldUnitObject::DeleteAnimalIconBallon()
{
    if (HasItemBalloon())
        AnimalManager::Instance()->DeleteAnimalItemBallon(fieldUnit);
    DeleteBalloonVisible();
}

void FieldUnitObject::ShowFeeling(const std::string& icon, int bubble)
{
    constexpr int pops = 100;
    if (!fieldUnit->cur_CitizenPrefab)
        return;
    CharAniController& feels = ControllerOf(*fieldUnit->cur_CitizenPrefab);
    feels.MakeLabEmoticon(icon, pops, bubble);
    feels.SetTouchCallBack([unit = fieldUnit] { FieldInputManager::Instance()->OpenUnit(unit); });
}

// The inn

void FieldUnitObject::ShowNewHeroVisit()
{
    const auto inn = HVGachaManager::Instance();
    if (IsFriendTown() || IsSite(*fieldUnit))
        return;
    if (!inn->isResetList && !inn->HasFreeDraw())
        return DeleteNewHeroVisit();
    inn->InnBallonType = inn->isResetList ? HVGachaManager::NewHeroes : HVGachaManager::FreeDraw;
    Ref<Object>& visitor = fieldUnit->cur_CitizenPrefab;
    if (const auto model = PartOf<unit_model_script>(fieldUnit); model && !visitor)
        visitor = instantiate(GetCharacterPrefabByModelName("C_el_wizard_t001_004"), model->GetCharPostion());
    if (visitor)
        ControllerOf(*visitor).CharAniStartByModelType("None", "Comp", true);
    ShowFeeling(inn->isResetList ? "40" : "43");
    if (!visitor)
        return;
    constexpr int usualDraws = 0; // an event's tab would hide what the visitor tells of
    const int tab = inn->isResetList ? UIPanelHeroHotelScript::toHire : usualDraws;
    ControllerOf(*visitor).SetTouchCallBack([unit = fieldUnit, tab] {
        FieldInputManager::Instance()->OpenUnit(unit);
        if (const auto hotel = FindOpenScreen<UIPanelHeroHotelScript>(); hotel && !IsLed())
            hotel->TurnTo(tab);
    });
}

void FieldUnitObject::DeleteNewHeroVisit()
{
    HVGachaManager::Instance()->InnBallonType = HVGachaManager::None;
    DeleteBalloonVisible();
    if (fieldUnit->cur_CitizenPrefab)
        fieldUnit->cur_CitizenPrefab->destroy();
}

} // namespace quillhaven
