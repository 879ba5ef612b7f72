#include "town/editing/placing_requests.h"

#include "adventures/animal_tables.h"
#include "buildings/three_day_tree.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "town/editing/laid_in_rows.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes placeModes{
    {"place", Script::Funit, DBCallBack_Get_Place},
    {"selllandscape", Script::Funit, DBCallBack_Sell_DecoUnit},
};

namespace
{

constexpr int change = 1; // where a request tells what changes, as lists by their kind

int LookOf(const FieldUnit& unit)
{
    return IsRoadOrWall(unit.unit_type) ? unit.level : unit.rotate_y / 90;
}

PostValue RowOf(const FieldUnit& unit)
{
    return {unit.guid, unit.pos_x, unit.pos_y, unit.pos_z, LookOf(unit)};
}

// The n-th building of some kinds takes a time of its own. This one is already counted.
int TimeNumber(const FieldUnit& unit, PriceKind price)
{
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unit.unit_index);
    return price == PriceKind::Gold && offer.build_time.size() > 1 ? offer.buildCount - 1 : 0;
}

std::vector<const FieldUnit*> AllThatGoAlong(const FieldUnit& unit)
{
    std::vector<const FieldUnit*> all;
    for (const FieldUnitPtr& piece : FieldUnitManager::Instance()->_replace_SelectList)
        all.push_back(piece.get());
    if (all.empty())
        all.push_back(&unit);
    return all;
}

// In this order: what costs gold takes no cash.
UnitPrice PriceOf(int unitIndex, int gold, int cash)
{
    const int points = _fieldUnitShop_DB.find(unitIndex).build_socialpoint;
    if (points > 0)
        return {PriceKind::SocialPoint, points};
    if (gold > 0)
        return {PriceKind::Gold, gold};
    if (cash > 0)
        return {PriceKind::Cash, cash};
    const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(unitIndex);
    if (animal.animalMaterialAmount.empty())
        return {};
    return {PriceKind::Free, animal.animalMaterialAmount.front(), animal.animalMaterialIndex};
}

} // namespace

UnitPrice PriceOf(const FieldUnit& unit)
{
    return PriceOf(unit.unit_index, unit.build_gold, unit.build_cash);
}

UnitPrice PriceOf(const FieldUnitShopData_DB& offer)
{
    return PriceOf(offer.unit_index, offer.OfNext(offer.build_gold_arr), offer.build_cash);
}

int64_t OwnedMoney(PriceKind kind)
{
    const auto user = UserDataManager::Instance();
    switch (kind)
    {
    case PriceKind::Cash:
        return user->GetCash();
    case PriceKind::SocialPoint:
        return user->GetSocialPoint();
    case PriceKind::Mileage:
        return user->GetCustomMileage();
    default:
        return user->GetGold();
    }
}

void TakeMoney(PriceKind kind, int64_t amount)
{
    const auto user = UserDataManager::Instance();
    switch (kind)
    {
    case PriceKind::Gold:
        return (void)user->SpendGold(amount);
    case PriceKind::Cash:
        return (void)user->SpendCash(amount);
    case PriceKind::SocialPoint:
        return user->AddSocialPoint(-amount);
    case PriceKind::Mileage:
        return user->AddCustomMileage(-amount);
    default:
        return;
    }
}

const char* IconOf(PriceKind kind)
{
    switch (kind)
    {
    case PriceKind::Cash:
        return "category_cash";
    case PriceKind::SocialPoint:
        return "category_sp";
    case PriceKind::Mileage:
        return "mileage_icon";
    default:
        return "category_gold";
    }
}

void TellOfLack(const UnitPrice& due)
{
    constexpr int lacksMileage = 1023;
    if (due.kind == PriceKind::SocialPoint)
        return OpenScreen<UIPanelHVMaterialCashPopup>()->StartSocialpointCashPopup(due.amount -
                                                                                   int(OwnedMoney(due.kind)));
    if (due.kind == PriceKind::Free) // an animal's house: its track is found, not bought
        return;
    if (due.kind == PriceKind::Mileage)
        return ShowMessage(Text(lacksMileage));
    const auto popup = OpenScreen<UIPopupLackGoldCash>();
    due.kind == PriceKind::Cash ? popup->UIPopupLackCash() : popup->UIPopupLackGold();
}

std::string StoredGuid(int unitIndex)
{
    const auto game = GameDataManager::Instance();
    const auto stored = game->buildingInvenAllData.find(unitIndex);
    return stored == game->buildingInvenAllData.end() ? "" : stored->second.guidList.front();
}

PendingAnswer DBSend_Get_Place(PlaceMode mode, const FieldUnit& unit, const PlaceOptions& options)
{
    PostDataMaker data{UserDataManager::Instance()->CurrentMap()};
    auto add = [&data, next = std::map<std::string, int>()](const char* kind, const PostValue& row) mutable {
        data.Add(std::to_string(change), kind, std::to_string(next[kind]++), row);
    };
    switch (mode)
    {
    case PlaceMode::Buy:
        add("buy", {unit.unit_index, unit.pos_x, unit.pos_y, unit.pos_z, LookOf(unit), 0, options.price,
                    unit.reduece_b_time, options.eventObject, TimeNumber(unit, options.price), int(options.isReward)});
        break;
    case PlaceMode::In:
        add("in", {options.stored, unit.pos_x, unit.pos_y, unit.pos_z, LookOf(unit)});
        break;
    case PlaceMode::Move:
        for (const FieldUnit* moved : AllThatGoAlong(unit))
            add("move", RowOf(*moved));
        break;
    case PlaceMode::Out:
    case PlaceMode::Sell:
        for (const FieldUnit* removed : AllThatGoAlong(unit))
            add(mode == PlaceMode::Out ? "out" : "sell", removed->guid);
        break;
    }
    if (IsRoadOrWall(unit.unit_type))
        for (const FieldUnitPtr& neighbour : FieldUnitManager::Instance()->_reverse_FindList)
            if (neighbour->Net_Check != e_NET_CHECK::WAIT_DATA)
                add("move", RowOf(*neighbour));
    // Only who buys a building waits for the answer.
    const bool isWaitedFor = mode == PlaceMode::Buy && !IsLaidInRows(unit.unit_type);
    return SendInTurn("place", data, {.ping = {unit.local_guid}, .netLock = isWaitedFor});
}

void DBSend_Get_Place_Inven(int unitIndex)
{
    constexpr int nowhere = -1;
    PostDataMaker data{nowhere};
    data.Add(std::to_string(change), "buy", "0",
             {unitIndex, nowhere, nowhere, nowhere, nowhere, 0, PriceKind::Free, 0, 0, 0, 1});
    Send("place", data, {.ping = {0}});
}

// A piece that was laid beside it meanwhile has changed its look.
static void TellNewLook(const FieldUnit& unit, int known)
{
    if (!IsRoadOrWall(unit.unit_type) || LookOf(unit) == known)
        return;
    PostDataMaker data{UserDataManager::Instance()->CurrentMap()};
    data.Add(std::to_string(change), "move", "0", RowOf(unit));
    SendInTurn("place", data, {.ping = {0}, .netLock = false});
}

// It begins when the server hears of it, however long that has taken.
static void TakeEnd(FieldUnit& site, const Answer& end)
{
    const Instant time = readInstant(end.AsText());
    if (site.pro_state == BUILDING_STATE_START && time.isSet())
        site.CompletTime = time;
}

void DBCallBack_Get_Place(const Answer& answer)
{
    constexpr size_t look = 7, constructionEnd = 8;
    const auto units = FieldUnitManager::Instance();
    const int local_guid = Number(answer["pong"][1]);
    for (const size_t placedOrMoved : {0, 1})
        for (const Answer& row : answer["data"][placedOrMoved])
        {
            const bool isStored = row[4].AsInt() == -1 && row[5].AsInt() == -1 && row[6].AsInt() == -1;
            TutorialManager::Instance()->TutorialNextStep("CloseEditUIOK"_lesson);
            if (isStored && local_guid == 0)
                BuildingInvenAddData(Number(row[1]), row[0].AsText());
            else
                units->UpdateFieldUnitNew(local_guid, row[0].AsText());
            if (placedOrMoved == 0 && row[1].AsInt() == threeDayTree)
                DBSend_ThreeEvent();
            if (const FieldUnitPtr placed = units->FieldUnitByGuid(row[0].AsText()); placed && placedOrMoved == 0)
            {
                if (local_guid != 0) // else this is the answer to that
                    TellNewLook(*placed, Number(row[look]));
                TakeEnd(*placed, row[constructionEnd]);
            }
        }
    units->BuildShopDecoAddCountSet();
}

PendingAnswer DBSend_Sell_DecoUnit(const std::string& guid)
{
    return Send("selllandscape", {guid});
}

void DBCallBack_Sell_DecoUnit(const Answer& answer)
{
    const Answer& sold = answer["data"];
    BuildingInvenRemoveData(Number(sold[0]), sold[1].AsText());
    UserDataManager::Instance()->AddGold(sold[2].AsInt());
    FieldUnitManager::Instance()->BuildShopDecoAddCountSet();
}

} // namespace quillhaven
