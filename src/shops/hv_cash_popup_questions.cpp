// What it can ask, and how that looks.
#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "production/production_tables.h"
#include "production/storehouse/material_tables.h"
#include "shops/catalogue.h"
#include "shops/hv_cash_popup.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/ui_time_sale.h"
#include "town/units/material_requests.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 beforeTheTown{0, 0, -4500};
constexpr float itemDistance = 270;
constexpr vec2 iconSize{150, 150}, slotSize{131, 137}, buildingSize{200, 159};
const std::string gold = "category_gold", cash = "category_cash";

TexturePtr PictureInQuestion(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, name);
}

} // namespace

// --- Parts of a question

void UIPanelHVCashPopupScript::Open(e_PopupType type, Form form, const std::string& title, const std::string& text,
                                    std::any value)
{
    if (!isAsking)
        TellClosed(); // whoever was just closed hears of it first
    ++questions;
    isAsking = true;
    DisableObject();
    PopupType(form, 0);
    Clear_Mtrl_list();
    popupType = type;
    returnValue = std::move(value);
    needCash = needGold = 0;
    titleLabel->text = title;
    subLabel->text = text;
}

void UIPanelHVCashPopupScript::DisableObject()
{
    FillItemGroup(itemGroup, {});
    itemGroup->setActive(false);
    freeLabelObj->setActive(false);
    const Ref<Component> hidden[] = {lineSpriteObj, singleItemSprite, singleItemLabel,
                                     mtrlTexture,   confirmBtnLabel,  confirmBtn};
    for (const auto& component : hidden)
        component->object().setActive(false);
    ShowCashSprite(true);
    okBtn->object().setActive(true);
    subLabel->object().setActive(true);
    UseConfirmBtn = false;
}

void UIPanelHVCashPopupScript::PopupType(Form form, int itemCount)
{
    constexpr int shadowWidth = 64;
    const bool isWide = itemCount > 2, isShort = form == Short, hasPackage = form == WithPackage;
    const float edge = isShort ? 194 : 261;
    mainBackSprite->width = isWide ? 270 * itemCount + 100 : 702;
    mainBackSprite->height = isShort ? 460 : 590;
    lineSpriteObj->width = mainBackSprite->width - 100;
    shadow->width = mainBackSprite->width + shadowWidth;
    shadow->height = mainBackSprite->height + shadowWidth;
    exitBtn->object().setPosition({isWide ? 135 * itemCount : 300, edge, 0});
    titleLabel->object().setPosition({0, edge, 0});
    subLabel->object().setPosition({0, isShort ? 40 : 153, 0});

    const vec3 ok{hasPackage ? -175 : 0, isShort ? -135 : -200, 0};
    okBtn->object().setPosition(ok);
    confirmBtn->object().setPosition(ok);
    packageBtn->object().setActive(hasPackage);
    packageBtn->object().setPosition({175, -200, 0});
}

void UIPanelHVCashPopupScript::AskInCash(int cashCount, const std::string& unit)
{
    needCash = cashCount;
    ShowPrice(cashCount, cash, unit);
}

void UIPanelHVCashPopupScript::ShowPrice(int amount, const std::string& currency, const std::string& unit)
{
    okBtnLabel->text = toText(amount) + (unit.empty() ? "" : " " + unit);
    okBtnCashSprite->spriteName = currency;
    okBtnCashSprite->object().setPosition({-okBtnLabel->printedSize().x / 2, 0, 0});
}

// The sprite and the price share the button's middle.
void UIPanelHVCashPopupScript::ShowCashSprite(bool shown)
{
    okBtnCashSprite->object().setActive(shown);
    okBtnLabel->object().setPosition({shown ? okBtnCashSprite->width / 2 : 0, 0, 0});
}

void UIPanelHVCashPopupScript::AskWithoutPrice()
{
    okBtnLabel->text.clear();
    ShowCashSprite(false);
    confirmBtnLabel->object().setActive(true);
}

void UIPanelHVCashPopupScript::ShowTexture(TexturePtr texture, const std::string& caption)
{
    mtrlTexture->texture = std::move(texture);
    mtrlTexture->object().setActive(true);
    singleItemLabel->text = caption;
    singleItemLabel->object().setActive(!caption.empty());
}

void UIPanelHVCashPopupScript::ShowSprite(e_AtlasType atlas, const std::string& name, vec2 size, float height,
                                          const std::string& caption)
{
    GameResManager::Instance()->SpriteAtlasChange(singleItemSprite, atlas)->spriteName = name;
    singleItemSprite->width = int(size.x);
    singleItemSprite->height = int(size.y);
    singleItemSprite->object().setPosition({0, height, 0});
    singleItemSprite->object().setActive(true);
    singleItemLabel->text = caption;
    singleItemLabel->object().setActive(!caption.empty());
}

std::vector<Ref<HVCashPopupItem>> UIPanelHVCashPopupScript::ShowItems(const NeededItems& needs)
{
    PopupType(Tall, int(needs.size()));
    itemGroup->setActive(true);
    lineSpriteObj->object().setActive(true);
    const auto items = FillItemGroup(itemGroup, needs);
    for (size_t i = 0; i < items.size(); ++i)
        items[i]->MtrlCountLabelDefaltSet(needs[i]);
    ItemGroupReposition(items, itemDistance, 0);
    return items;
}

// --- Materials, also gold among them

void UIPanelHVCashPopupScript::StartCashPopupMaterials(const NeededItems& needs, int cashCount, std::any value)
{
    Open(Buymtrl, Tall, Text(67), Text(68), std::move(value));
    ShowItems(needs);
    for (const s_NeedItemData& need : needs)
        if (need.index == HVCashPopupItem::gold)
            needGold = need.value;
        else
            Add_Mtrl_List(need.index, need.value);
    AskInCash(cashCount);
}

void UIPanelHVCashPopupScript::StartGoldPopupMaterials(const NeededItems& needs, int goldCount, std::any value)
{
    Open(BuymtrlbyGold, Tall, Text(67), Text(68), std::move(value));
    ShowItems(needs);
    for (const s_NeedItemData& need : needs)
        if (need.index != HVCashPopupItem::gold)
            Add_Mtrl_List(need.index, need.value);
    needGold = goldCount;
    ShowPrice(goldCount, gold);
}

void UIPanelHVCashPopupScript::StartFogAreaPopupMaterials(const NeededItems& needs, int cashCount, std::any value)
{
    PlayClick();
    Open(UnlockFogArea, Tall, Text(329), Text(330), std::move(value));
    const auto items = ShowItems(needs);
    for (size_t i = 0; i < needs.size(); ++i)
    {
        items[i]->MtrlCountLabelSet(needs[i], HeldOf(needs[i]));
        Add_Mtrl_List(needs[i].index, needs[i].value);
    }
    UseConfirmBtn = cashCount > 0;
    if (UseConfirmBtn)
        AskInCash(cashCount);
    else
    {
        AskWithoutPrice();
        subLabel->object().setActive(false);
        lineSpriteObj->object().setActive(false); // there is no text to part from
        ItemGroupReposition(items, itemDistance, 45);
    }
    OfferPackage(needs);
}

void UIPanelHVCashPopupScript::StartCashPopupLackGold(int goldCount)
{
    Open(LackGold, Tall, Text(71), Text(72));
    ShowTexture(PictureInQuestion("icon_gold"), formatText("X{0}", goldCount));
    needGold = goldCount;
    AskInCash(std::max(1, TransNeedGoldCash(goldCount)));
}

// The first materials that the player lacks may be in a package. The gold stands last.
void UIPanelHVCashPopupScript::OfferPackage(const NeededItems& needs)
{
    const auto saleOf = [](const s_NeedItemData* need) {
        return need ? gTimeSaleDataList.find(need->index).package_Index : 0;
    };
    std::vector<const s_NeedItemData*> lacking;
    for (const s_NeedItemData& need : needs)
        if (need.index != HVCashPopupItem::gold && HeldOf(need) < need.value)
            lacking.push_back(&need);
    lacking.resize(2);

    packageIndex = lacking[0] ? PackageWith(lacking[0]->index) : 0;
    if (packageIndex)
    {
        PopupType(WithPackage, int(needs.size()));
        packageBtnLabel->text = cashShopPackageList.find(packageIndex).package_name;
    }

    PackageOffers& state = My<PackageOffers>();
    int sale = saleOf(lacking[0]);
    const bool isBought = std::ranges::any_of(
        state.timeSalePackageList, [&](const auto& offer) { return offer._index == sale && offer._isBuy == 1; });
    if (isBought && lacking[1])
        sale = saleOf(lacking[1]);
    if (GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(state.timeSaleTimeData.timesale_endTime) >= 1)
        sale = state.timeSaleTimeData._index; // one at a time
    if (sale)
        gTimeSale = ShowTimeSale(UITimeSale::BUSH, sale, gTimeSaleTrans);
}

// --- Buildings, expeditions and orders

void UIPanelHVCashPopupScript::StartCashPopupSlotOpen(FIELD_UNIT_TYPE unitType, const std::string& guid, int unitIndex,
                                                      int cashCount, int slot)
{
    Open(Unlockslot, Tall, Text(78), Text(79), slot);
    unit_guid = guid;
    const bool isWorkshop = unitType == FIELD_FACTORY_V1;
    if (!isWorkshop && unitType != FIELD_FACTORY_V2 && unitType != FIELD_FACTORY_V3 && unitType != FIELD_ADV_CRAFT)
        return ExitBtnClick(true); // it has no slots
    ShowSprite(e_AtlasType::Task,
               isWorkshop ? productUiAllData.find(unitIndex).slot_img : "task_step1_slot_empty_normal", slotSize, 10,
               "1");
    AskInCash(cashCount, Text(80));
}

void UIPanelHVCashPopupScript::StartCashPopupBilding(int building, int cashCount, std::any value)
{
    const FieldUnitData_DB& unit = _fieldUnit_DB.find(building);
    Open(Verifybuild, Tall, Text(81), Text(82), std::move(value));
    ShowSprite(e_AtlasType::Building, unit.model_name, buildingSize, 10, unit.name);
    AskInCash(cashCount);
}

void UIPanelHVCashPopupScript::StartCashPopupEventBilding(int eventObject, int cashCount, std::any value)
{
    const s_EventObjData& place = eventObjAllData.find(eventObject);
    Open(EventBuilding, Tall, Text(81), Text(82), std::move(value));
    ShowSprite(e_AtlasType::Building, place.img, buildingSize, 10, place.name);
    AskInCash(cashCount);
}

void UIPanelHVCashPopupScript::StartCashPopupOrder(int cashCount, std::any value)
{
    Open(Receiveorder, Tall, Text(83), Text(84), std::move(value));
    ShowSprite(e_AtlasType::Menu, "pop_order_icon", {}, -20, "");
    singleItemSprite->makeNaturalSize();
    AskInCash(cashCount, Text(85));
}

void UIPanelHVCashPopupScript::StartCashPopupDungeonStage(const std::string& boardName, int remainderTime,
                                                          std::any value)
{
    Open(Verifydungeon, Short, boardName, Text(86), std::move(value));
    AskInCash(Get_Instant_Cash3(remainderTime, e_InstatntCashType::DUNGEON));
    const bool isFree = IsLed();
    ShowCashSprite(!isFree);
    freeLabelObj->setActive(isFree);
}

void UIPanelHVCashPopupScript::StartCashPopupDungeonStageDelayTime(const std::string& boardName, int remainderTime,
                                                                   std::any value)
{
    Open(Verifydungeon, Short, boardName, Text(421), std::move(value));
    AskInCash(Get_Instant_Cash3(remainderTime));
}

void UIPanelHVCashPopupScript::CashByRemainderTimeSet(int remainderTime)
{
    if (isAsking && popupType == Verifydungeon)
        AskInCash(Get_Instant_Cash3(remainderTime, e_InstatntCashType::DUNGEON));
}

void UIPanelHVCashPopupScript::StartCashPopupDungeonListReset(int cashCount, std::any value)
{
    Open(Verifydungeon, Short, Text(87), Text(88), std::move(value));
    AskInCash(cashCount, Text(29));
}

void UIPanelHVCashPopupScript::StartBuyAnimalDungeonStage(int cashCount, std::any value)
{
    Open(AnimalDungeon, Short, "동물 탐험지", "동물 탐험지 캐시 구매", std::move(value));
    AskInCash(cashCount);
}

// --- Lists that can be made new

void UIPanelHVCashPopupScript::StartCashPopUpMarketOrNpcShop(eCashMarketOrNpcShop place, int cashCount)
{
    const bool isMarket = place == eCashMarketOrNpcShop::MARKET_MAP;
    Open(MarketMap_NpcShop, Short, Text(isMarket ? 1243 : 1244), Text(isMarket ? 1239 : 1245));
    AskInCash(cashCount);
}

void UIPanelHVCashPopupScript::StartCashPopUpHeroHotelRefresh(int cashCount)
{
    Open(HeroHotelRefresh, Short, Text(1246), Text(1247), cashCount);
    AskInCash(cashCount);
}

// --- The market

void UIPanelHVCashPopupScript::StartPopupMarketItemBuy(int goldCount)
{
    Open(MarketItemBuy, Tall, Text(73), Text(74));
    object().setPosition(beforeTheTown);
    ShowSprite(e_AtlasType::Market, "market_sell_building_1", iconSize, 0, formatText("X{0}", goldCount));
    needGold = goldCount;
    AskWithoutPrice();
}

void UIPanelHVCashPopupScript::StartCashPopupSellMtrlCancel(int cashCount, int material, int wareCount, std::any value)
{
    PlayClick();
    Open(Cancelsellmtrl, Tall, Text(75), Text(76), std::move(value));
    object().setPosition(beforeTheTown);
    ShowTexture(PictureInQuestion(materialAllData.find(material).icon), formatText("X{0}", wareCount));
    AskInCash(cashCount, Text(77));
}

// --- Without a price

void UIPanelHVCashPopupScript::StartFbPhotoLoad(TexturePtr photo)
{
    PlayClick();
    Open(Cancelsellmtrl, Tall, Text(1263), "[7A3517]" + Text(1264) + "[-]", photo);
    object().setPosition(beforeTheTown);
    ShowTexture(photo, "");
    AskWithoutPrice();
}

void UIPanelHVCashPopupScript::StartCouponSucess()
{
    Open(CouponSuccess, Short, Text(912), Text(1644));
    AskWithoutPrice();
}

} // namespace quillhaven
