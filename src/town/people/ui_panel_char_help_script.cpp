#include "town/people/ui_panel_char_help_script.h"

#include "buildings/upgrades/upgrade_costs.h"
#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "heroes/hero_widgets.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/material_tables.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/ui_time_sale.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/units/material_requests.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelCharHelpScript> charHelpScreen{e_UiPanel_VipCharHelp, "UIPanelCharHelp"};

void UIPanelCharHelpScript::describe(Class<UIPanelCharHelpScript> c)
{
    using T = UIPanelCharHelpScript;
    c.fields<&T::heroModelFrame, &T::charName, &T::mtrl_name, &T::time, &T::count_1, &T::count_2, &T::helpLevelLabel,
             &T::helpTotLabel, &T::rewardGoldLabel, &T::rewardExpLabel, &T::mtrl_img, &T::gaugeSlider, &T::helpSlider,
             &T::couponButton, &T::couponButton_2, &T::skin_top, &T::operEventItemTexture, &T::gaugeGroup,
             &T::gTimeSaleTrans>();
    c.click("helpButton", &T::ClickProductHelp).click("closeBtn", &T::ExitBtnClick);
    c.click("Cover", &T::ExitBtnClick);
    c.click("couponButton", &T::UseCoupon).click("couponButton_2", &T::UseCoupon_2);
}

void UIPanelCharHelpScript::StartUICharHelp(const Ref<VipController>& who)
{
    resident = who;
    ShowRequest();
    ShowGrade();
    ShowEvent();
    couponButton->Offer(eCouponItem::MTRL);
    couponButton_2->Offer(eCouponItem::CITIZEN_MTRL);
    const s_VipInfoData& kind = vipInfoDataList.find(Resident().vip_index);
    charName->text = kind.name;
    if (const auto figure = ShowHeroFigure(heroModelFrame, Resident().char_index))
        ControllerOf(*figure).CitizenFieldAniStart(kind.ani_ui_type, kind.ani_ui_name);
    OfferTimeSale();
}

const s_VipData& UIPanelCharHelpScript::Resident() const
{
    return CitizenManager::Instance()->GetVipData(resident ? resident->Resident() : 0);
}

void UIPanelCharHelpScript::ShowRequest()
{
    constexpr int please = 1174;
    constexpr Color white, red{1, 0, 0}, brown{85 / 255.f, 32 / 255.f, 4 / 255.f};
    const s_VipAskData& request = Resident().vipAskData;
    const s_Material& good = materialAllData.find(request.mtrl);
    const int held = MaterialInvenCountByIndex(request.mtrl);
    const bool isEnough = held >= request.amount;
    mtrl_name->text = good.name + Text(please);
    mtrl_img->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, good.icon);
    count_1->text = toText(held);
    count_1->color = isEnough ? white : red;
    count_1->effectColor = isEnough ? brown : white;
    count_2->text = "/" + toText(request.amount);
    rewardGoldLabel->text = toText(request.gold);
    rewardExpLabel->text = toText(request.xp);
    time->CountTo(request.ask_time, IntSecondToTimeStringForLab);
}

void UIPanelCharHelpScript::ShowGrade()
{
    const s_VipData& who = Resident();
    const bool isHighest = who.vip_grade < 1 || who.vip_grade >= s_VipInfoData::grades;
    const int needed = std::max(who.Grade().up_count, 1);
    const int given = std::min(who.vip_get_count, needed);
    helpLevelLabel->text = toText(who.vip_grade);
    helpTotLabel->text = isHighest ? "MAX" : formatText("{0}/{1}", given, needed);
    helpSlider->setValue(isHighest ? 1 : float(given) / float(needed));
}

// A season's guest decorates the window, and has no gauges. The others add a gift during the operation event.
void UIPanelCharHelpScript::ShowEvent()
{
    const auto events = SeasonEventManager::Instance();
    const auto pictures = GameResManager::Instance();
    const bool isGuest = Resident().event_vip;
    const s_SeasonEvent_UIInfo* season = isGuest ? events->GetCurrentSeasonEventUIInfo() : nullptr;
    skin_top->texture = season ? pictures->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, season->charHelpDeco,
                                                                     0, season->folder)
                               : nullptr;
    gaugeSlider->object().setActive(!isGuest);
    gaugeGroup->setActive(!isGuest || events->CurrentSeasonEventData.type != 0);
    const int gift = isGuest ? 0 : GiftOfOperationEvent();
    operEventItemTexture->object().setActive(gift > 0);
    if (gift > 0)
        operEventItemTexture->texture =
            pictures->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, materialAllData.find(gift).icon);
}

// A season's guest asks for things that are hard to come by. A sale that is on shows here, too, wherever it began.
void UIPanelCharHelpScript::OfferTimeSale()
{
    const s_VipAskData& request = Resident().vipAskData;
    const s_TimeSaleTimeCheck& running = My<PackageOffers>().timeSaleTimeData;
    if (Resident().event_vip && IsTimeSaleOn())
        gTimeSale = ShowTimeSale(UITimeSale::eSaleType(running._type), running._index, gTimeSaleTrans);
    else if (Resident().event_vip && MaterialInvenCountByIndex(request.mtrl) < request.amount)
        gTimeSale = ShowTimeSale(UITimeSale::EVENT, gTimeSaleDataList.find(request.mtrl).package_Index, gTimeSaleTrans);
}

void UIPanelCharHelpScript::on_update()
{
    const s_VipAskData& request = Resident().vipAskData;
    const double left = GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(request.ask_time).totalSeconds();
    gaugeSlider->setValue(float(std::max(left, 0.) / std::max(request.ask_full_time, 1)));
}

void UIPanelCharHelpScript::ExitBtnClick()
{
    if (resident)
        resident->HelpIsClosed();
    resident = nullptr;
    CloseTimeSale(gTimeSale);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIPanelCharHelpScript::ClickProductHelp()
{
    if (IsFriendTown())
        return;
    PlayClick();
    couponButton->Ask(false);
    couponButton_2->Ask(false);
    const s_VipData& who = Resident();
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::CHAR, who.vip_index, who.vip_guid);
    const NeededItems missing = MissingOf({{.index = who.vipAskData.mtrl, .value = who.vipAskData.amount}});
    if (missing.empty())
        return AskMtrlItemOK();
    OfferForCash(missing, callOf(this, &UIPanelCharHelpScript::AskMtrlItemOK));
}

// Time may have run out while the player was buying: then the goods stay in the storehouse.
void UIPanelCharHelpScript::AskMtrlItemOK()
{
    const s_VipData& who = Resident();
    if (who.vipAskData.state == RequestState::Open)
    {
        auto values = UserValues();
        values["User_Current_Exp"] = UserDataManager::Instance()->GetExp();
        values[who.event_vip ? "Event_Produce_Index" : "Field_char_Index"] =
            who.event_vip ? who.vipAskData.mtrl : who.vip_index;
        SendAllAnalyticsCustomEvent(who.event_vip ? "EVENT_REQUEST_STATS" : "FIELDCHAR_REQUEST_STATS", values);
        resident->SetCallBackIdle(DBSend_MtrlPeopleReward(who.vip_guid, false, who.vip_index));
    }
    ExitBtnClick();
}

void UIPanelCharHelpScript::CouponUse(CouponButton& pressed, CouponButton& other)
{
    PlayClick();
    other.Ask(false);
    if (!pressed.Press())
        return;
    const s_VipData& who = Resident();
    const eCouponItem coupon = pressed.coupon;
    const s_RewardItemData goods{.reward_kind = e_RewardType::Mater,
                                 .reward_value = who.vipAskData.mtrl,
                                 .reward_amount = who.vipAskData.amount};
    Clear_Mtrl_list();
    Add_Mtrl_List(who.vipAskData.mtrl, who.vipAskData.amount);
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::CHAR, int(coupon), who.vip_guid);
    const auto take = [coupon, goods] {
        UserDataManager::Instance()->AddCoupon(coupon, -1, false);
        AddInvenItem(goods);
    };
    start(GiveBought(DBSend_Get_BuyMtrl(1, MaterialPrice::InCash, int(coupon)).Then(take)));
}

Sequence UIPanelCharHelpScript::GiveBought(PendingAnswer goods)
{
    co_await goods;
    AskMtrlItemOK();
}

} // namespace quillhaven
