/*
 * Runs the popup in which the player picks a material for a dealer to look for. Opening it fills
 * the list with the first kind, and the two tabs refill it. A touched cell hands itself to the
 * popup, which looks up the material, fills the tooltip and remembers the cell, so that each late
 * update can keep the tooltip beside it. The search button closes the popup and passes the
 * material last looked up to the shop screen that opened it.
 */
#include "production/storehouse/ui_popup_ware_npc_shop.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "production/storehouse/material_source.h"
#include "production/storehouse/ware_item.h"
#include "rewards/reward_icons.h"
#include "social/town_shop/npc_shop_person.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "town/units/unit_tables.h"
#include "tutorial/hv_finger_manager.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPopupWareNpcShop> popupWareNpcShopScreen{e_UiPanel_PopupWareNpcShop, "UIPanelPopupWareNpcShop"};
const LayoutClasses popupWareNpcShopScrollClass{classOf<PopupWareNpcShopScroll>};

// The list

void PopupWareNpcShopScroll::describe(Class<PopupWareNpcShopScroll> c)
{
    c.base<CellScroll>();
    c.method<&PopupWareNpcShopScroll::PopupWareAutoScroll>();
}

void PopupWareNpcShopScroll::StartPopupWareNpcShopScroll(int kind)
{
    npcShopMaterialList = NpcShopMaterialListByCategory(kind);
    ShowCells(int(npcShopMaterialList.size()));
    // While the tutorial leads, the list can't be dragged, so a cell it points at stays in its
    // place.
    if (IsLed())
        mScroll->setEnabled(false);
}

// Searches the kind now listed and does nothing if the material isn't among it, so the right kind
// has to be listed first.
void PopupWareNpcShopScroll::PopupWareAutoScroll(int material)
{
    for (size_t place = 0; place < npcShopMaterialList.size(); ++place)
        if (npcShopMaterialList[place].mtrlInfo.material_index == material)
            return ShowCell(int(place), PointAt);
}

void PopupWareNpcShopScroll::FillCell(Object& cell, int place)
{
    const auto& [material, held] = npcShopMaterialList[size_t(place)];
    const auto item = cell.get<WareItem>();
    // With None as the type the cell hides its market bonus, which is shown for SocialShop only.
    item->itemSet({material.material_index, held}, e_PopWareType::None);
    item->onChosen = [this](WareItem& chosen) { wareNpcShop->WareNpcShopMtrlTooTip(chosen); };
}

// The popup

void UIPopupWareNpcShop::describe(Class<UIPopupWareNpcShop> c)
{
    using T = UIPopupWareNpcShop;
    c.field<&T::toggleCrop>("ProductCrop").field<&T::toggleNormal>("ProductNormal");
    c.fields<&T::popupWareScroll, &T::refreshTime, &T::dealer, &T::mtrlTooTip, &T::mtrlTexture, &T::mtrlName,
             &T::itemInfoLabel, &T::itemInfoSubLabel, &T::timeLabel>();
    c.click("popBg", &T::PopBgObjClick).click("exitBtn", &T::ExitBtnClick);
    c.click("searchBtn", &T::SearchMtrl).lesson("MtrlSearchClick");
}

void UIPopupWareNpcShop::on_create()
{
    enum
    {
        // Counted from 0, these two are the very kinds that StartPopupWareNpcShopScroll takes, so
        // their order matters.
        Others,
        OfFields,
    };
    popupWareScroll->wareNpcShop = *this;
    // A drag moves the cells away from under the tooltip, so it is put away just as by a touch on
    // the background.
    popupWareScroll->object().getAbove<ScrollView>()->onDragStart = callOf(this, &UIPopupWareNpcShop::PopBgObjClick);
    const auto open = [this](const Ref<Toggle>& tab, int kind) {
        // A tab runs this when it is turned off as well. That one only plays the click, while the
        // one turned on refills the list and hides the tooltip, whose cell may now show another
        // material.
        tab->onChange = {[this, tab, kind] {
            if (!tab->value())
                return PlayClick();
            mtrlTooTip->setActive(false);
            popupWareScroll->StartPopupWareNpcShopScroll(kind);
        }};
    };
    open(toggleCrop, OfFields);
    open(toggleNormal, Others);
}

void UIPopupWareNpcShop::StartUIPopupWareNpcShop(Ref<UINpcShop> shop)
{
    npcShop = shop;
    mtrlTooTip->setActive(false);
    for (const auto& tab : {toggleCrop, toggleNormal})
        tab->setEnabled(!IsLed());
    toggleCrop->setValue(true);
    // Listed directly, since the tab may already be on from the last time and then has no change
    // to report.
    popupWareScroll->StartPopupWareNpcShopScroll(1);
    dealer->Come(My<NpcShop>().npcShopDealerNum);
    dealer->React(NpcShopPerson::DealerAsks);
}

void UIPopupWareNpcShop::DealerTimerSet(Duration left)
{
    constexpr int h = 25, m = 26, s = 58, over = 28;
    const int64_t whole = left.wholeSeconds();
    // Hours aren't capped at a day: 90000 seconds give 25 of them. The test for minutes looks at
    // the whole time, so they are still written after a full hour, while 59 seconds give the
    // seconds alone.
    const std::string hours = whole >= 3600 ? toText(whole / 3600) + Text(h) : "",
                      minutes = whole >= 60 ? toText(left.minutes()) + Text(m) : "";
    refreshTime->text = left > Duration() ? hours + minutes + toText(left.seconds()) + Text(s) : Text(over);
}

void UIPopupWareNpcShop::WareNpcShopMtrlTooTip(const WareItem& cell)
{
    const int material = cell.wareMtrlInven.material_Inven_Index;
    HVSoundManager::Instance()->StartSound(137);
    // The lesson's name ends in the material's number, so a lesson can ask for one particular
    // material.
    doGuided("NpcShopMtrlSelect"_lesson + std::to_string(material), [&] {
        npcShopMtrlInfo = materialAllData.find(material);
        IconTextureSetByRewardDate(mtrlTexture, {.reward_kind = e_RewardType::Mater, .reward_value = material});
        mtrlName->text = npcShopMtrlInfo.name;
        ShowSource();
        shownCell = cell.object();
        mtrlTooTip->setActive(true);
    });
}

// Places where the material is found go before a building that makes it. With neither, the events
// text is shown; with a building that has no row in the unit table, the text for an unknown one.
// Only a made material gets a time.
void UIPopupWareNpcShop::ShowSource()
{
    constexpr int eventsAndMarkets = 723, treasure = 724, madeHere = 725, unknownBuilding = 726;
    // The building is kept as text, and text that isn't a number counts as 0, which means no
    // building.
    const int building = parseNumber<int>(npcShopMtrlInfo.building).value_or(0);
    const bool isFound = !BoardsOf(npcShopMtrlInfo).empty(), isMade = !isFound && building != 0;
    const FieldUnitData_DB* maker = _fieldUnit_DB.search(building);
    itemInfoLabel->text = isFound   ? PlacesOf(npcShopMtrlInfo)
                          : !isMade ? Text(eventsAndMarkets)
                          : maker   ? maker->name
                                    : Text(unknownBuilding);
    itemInfoSubLabel->text = Text(isMade ? madeHere : treasure);
    timeLabel->text = isMade ? IntSecondToTimeLabel2(SecondsToMake(npcShopMtrlInfo), 0) : "";
}

// To the left of the material, and never outside the window.
void UIPopupWareNpcShop::on_late_update()
{
    constexpr float aside = 320, highest = 240;
    if (!shownCell || !mtrlTooTip->activeSelf())
        return;
    // The cell has another parent, so its place is taken over in world coordinates first and
    // shifted in local ones after. A cell at x 100, y 300 puts the tooltip at x -220, y 240.
    mtrlTooTip->setWorldPosition(shownCell->worldPosition());
    const vec3 place = mtrlTooTip->position();
    mtrlTooTip->setPosition({place.x - aside, std::clamp(place.y, -highest, highest), 0});
}

void UIPopupWareNpcShop::PopBgObjClick()
{
    if (!IsLed())
        mtrlTooTip->setActive(false);
}

void UIPopupWareNpcShop::SearchMtrl()
{
    PlayClick();
    object().get<PopupMotion>()->Close();
    if (npcShop)
        npcShop->SearchNpcShopMtrl(npcShopMtrlInfo);
}

void UIPopupWareNpcShop::Close()
{
    GuidedScreen::Close();
    UiManager::Instance()->ShowChat();
}

} // namespace quillhaven
