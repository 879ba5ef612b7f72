/*
 * Shows the storehouse screen, opened by a tap on the building: the goods under their tabs, how
 * full it is, and the ways to enlarge it. The tap sets upgradeFieldUnit before StartWareUI,
 * because the labels, the upgrade check and the upgrade link all read it. A chosen good opens the
 * tooltip, and confirming runs Sell as a sequence that refreshes labels, upgrade sign and list at
 * its end. While it lasts, choosing, selling again, upgrading and the exit button do nothing.
 */
#include "production/storehouse/ui_ware.h"

#include "buildings/upgrades/ui_upgrade.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "production/storehouse/ware_buff.h"
#include "production/storehouse/ware_info.h"
#include "production/storehouse/ware_tool_tip.h"
#include "rewards/reward_icons.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit.h"
#include "town/units/material_requests.h"
#include "town/views/unit_taps.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIWare> wareScreen{e_UiPanel_Ware, "UIPanelWare"};
const LayoutClasses wareBuffItemClass{classOf<WareBuffItem>};

const UnitTaps storageTaps{{FIELD_STORAGE, [](const FieldUnitPtr& storage) {
                                const auto screen = OpenScreen<UIWare>();
                                screen->upgradeFieldUnit = storage;
                                screen->StartWareUI();
                            }}};

void UIWare::describe(Class<UIWare> c)
{
    using T = UIWare;
    c.field<&T::wareToggle>(4);
    c.fields<&T::wareItems, &T::wareTooltip, &T::goldLabel, &T::cashLabel, &T::wareVolume, &T::extraWareVolume,
             &T::wareVolumeSlider, &T::upgradeBtn, &T::upgradeBtnLabel>();
    // The button's object carries the tween too, so both fields are bound to the same name.
    c.field<&T::upgradeTweenScale>("upgradeBtn");
    c.fields<&T::gExtraStorageBtn, &T::gExtraStorageCloseBtn, &T::gExtraStorageDescObj, &T::gExtraStorageScroll>();

    c.click("exitBtn", &T::ExitBtnClick).click("upgradeBtn", &T::UIUpgradeLink).lesson();
    c.click("backObj", &T::HideTooTip).click("scrollObj", &T::HideTooTip);
    c.click("gExtraStorageBtn", &T::ExtraStorageDesc).click("gExtraStorageCloseBtn", &T::ExtraStorageClose);
}

void UIWare::on_create()
{
    wareItems->onChosen = [this](WareItem& chosen) { SellMtrlItem(chosen); };
    wareItems->onMove = [this] { HideTooTip(); };
    for (const Ref<Toggle>& tab : wareToggle)
        tab->onChange = {[this, tab] {
            // Silent for the tab that is turned off, and while StartWareUI sets the first tab
            // itself.
            if (tab->value() && !firstState)
                PlayClick();
            wareItems->ClickItem(*tab);
        }};
}

void UIWare::StartWareUI()
{
    constexpr int enlarge = 234, largest = 1755;

    Clear_Mtrl_list();
    HideTooTip();
    GoldCashLabelSet();
    upgradeBtnLabel->text = Text(upgradeFieldUnit->IsUpgrage() ? enlarge : largest);
    upgradeBtn->setEnabled(upgradeFieldUnit->IsUpgrage());
    UpgradeCheck();

    // Has to be set before setValue, which runs the tab's handler, and cleared after it, or the
    // player's own choice of a tab would stay silent.
    firstState = true;
    // A tab that is already on has no change to report, so its goods are listed here instead of by
    // its handler.
    if (const auto& all = wareToggle[WARE_CATEGORY_ALL]; all->value())
        wareItems->StartWareScroll();
    else
        all->setValue(true); // lists them, too
    firstState = false;
    // While the tutorial leads, the player can't switch to another list.
    for (const Ref<Toggle>& tab : wareToggle)
        tab->setEnabled(!IsLed());

    ExtraStorageClose();
    gExtraStorageBtn->setActive(!My<WareBuffs>().gExtraStroageDBList.empty());
}

// The text names the building's own room and the buffs apart, while the bar counts both together.
// With room for 200, a buff of 50 and 210 goods, it reads "210/200" and "+ 50", and the bar stands
// at 210 / 250 = 0.84.
void UIWare::GoldCashLabelSet()
{
    const auto user = UserDataManager::Instance();
    const int fill = MaterialInvenFullCount(), room = upgradeFieldUnit->_upgrade_DB().warehouse_capa;
    const int extra = My<WareBuffs>().gExtraWareVolume;
    goldLabel->text = toText(user->GetGold());
    cashLabel->text = toText(user->GetCash());
    wareVolume->text = formatText("{0}/{1}", fill, room);
    ShowStock(*wareVolumeSlider);
    extraWareVolume->text = extra != 0 ? formatText("+ {0}", extra) : "";
}

// What the player sells

void UIWare::HideTooTip()
{
    // A guided step may need the tooltip, so touches beside it and moves of the list leave it open
    // then.
    if (!IsLed())
        wareTooltip->object().setActive(false);
}

void UIWare::SellMtrlItem(const WareItem& cell)
{
    if (!selling.lasts())
        doGuided("WarehouseMtrl"_lesson + std::to_string(cell.wareMtrlInven.material_Inven_Index),
                 [&] { wareTooltip->SetWareToolTip(cell); });
}

void UIWare::SellMtrlItemOk()
{
    // A second touch during a sale would otherwise start another one for the same goods.
    if (selling.lasts())
        return;
    doGuided("WarehouseSell"_lesson, [this] {
        PlayClick();
        // Keeping the running sequence is what makes selling.lasts() true for the other methods.
        selling = start(Sell());
    });
}

Sequence UIWare::Sell()
{
    // The tooltip's own sale has to end first; only then are the labels and the list read anew.
    // The list is also sorted again, since a smaller stack may belong further down.
    co_await wareTooltip->Sell();
    wareTooltip->object().setActive(false);
    GoldCashLabelSet();
    UpgradeCheck();
    wareItems->StartWareScroll();
}

// How it grows

void UIWare::UpgradeCheck()
{
    // Stopping the tween midway leaves the button at whatever size it had, so the scale is put
    // back to 1 before the tween may start again.
    upgradeTweenScale->setEnabled(false);
    upgradeBtn->object().setScale(vec3(1));
    if (IsReadyToUpgrade(*upgradeFieldUnit))
        upgradeTweenScale->replay();
}

void UIWare::UIUpgradeLink()
{
    // Leaving now would close the screen under a sale that still has to refresh it.
    if (selling.lasts())
        return;
    PlayClick();
    FieldCamMoveToTarget(upgradeFieldUnit->cur_Prefab);
    OpenScreen<UIUpgrade>()->UIUpgradeStart(upgradeFieldUnit, 1);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIWare::ExtraStorageDesc()
{
    gExtraStorageDescObj->setActive(true);
    gExtraStorageCloseBtn->setActive(true);
    const auto& buffs = My<WareBuffs>().gExtraStroageDBList;
    // The rows hold a copy of the list. The live one loses buffs as they end, and a row filled
    // later could then reach past its end.
    gExtraStorageScroll->onInitializeItem = [buffs](Object& row, int, int index) {
        // The sign of the index is dropped, so -3 and 3 both stand for the fourth buff.
        row.get<WareBuffItem>()->SetItem(buffs[size_t(std::abs(index))]);
    };
    gExtraStorageScroll->ShowRows(int(buffs.size()));
}

void UIWare::ExtraStorageClose()
{
    gExtraStorageDescObj->setActive(false);
    gExtraStorageCloseBtn->setActive(false);
}

void UIWare::ExitBtnClick()
{
    if (!selling.lasts())
        LeaveWithClick();
}

void UIWare::Close()
{
    Clear_Mtrl_list();
    GuidedScreen::Close();
}

// A buff

void WareBuffItem::describe(Class<WareBuffItem> c)
{
    c.fields<&WareBuffItem::gIconTex, &WareBuffItem::gAddBuffLabel, &WareBuffItem::gRemainTimeLabel>();
}

void WareBuffItem::SetItem(const sExtraStorageDBData& buff)
{
    constexpr int daysLeft = 611;
    // Despite its name, remainTime is the moment the buff ends, so what is left is worked out
    // here. That happens once, as the row is filled; the label doesn't count down by itself.
    const Duration left = GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(buff.remainTime);
    IconTextureSetByRewardDate(gIconTex, {.reward_kind = e_RewardType::WareBuff, .reward_value = buff.idx});
    gAddBuffLabel->text = formatText("+ {0}", buff.addBuffVolume);
    gRemainTimeLabel->text = Text(daysLeft, GameTimeManager::ReturnTimeOneFormat(left, DAYS, CEIL));
}

} // namespace quillhaven
