/*
 * Fills a panel with the buildings that FieldUnitManager lists for an upgrade and sends the player
 * on to the one that they pick. StartUICastle writes the castle's level and has the scroll fetch
 * the list, whose rows are then filled through itemCustom. A click on a row climbs from the item
 * to the panel above it, which closes itself and opens the upgrade screen for that building.
 */
#include "buildings/castle/ui_castle.h"

#include "buildings/upgrades/ui_popup_merge.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "engine/text.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UICastle> castleScreen{e_UiPanel_Castle, "UIPanelTown"};
const LayoutClasses castleClasses{classOf<CastleInfoItem>, classOf<CastleInfoScroll>};

void CastleInfoItem::describe(Class<CastleInfoItem> c)
{
    using T = CastleInfoItem;
    c.fields<&T::buildTexture, &T::upgradeBuildName>();
    c.click("Frame", &T::Click);
}

void CastleInfoItem::Show(const FieldUnitPtr& unit)
{
    fieldUnit = unit;
    buildTexture->texture = HousePicture(unit->unit_index, unit->cur_skin_index);
    upgradeBuildName->text = unit->_unit_DB().name;
}

void CastleInfoItem::Click()
{
    object().getAbove<UICastle>()->UpgradeLink(fieldUnit);
}

void CastleInfoScroll::describe(Class<CastleInfoScroll> c)
{
    c.base<VKScroll>();
}

void CastleInfoScroll::startCastleInfoScroll()
{
    fieldUnitUpgradeList = FieldUnitManager::Instance()->FieldUnitUpgradeList();
    ShowRows(int(fieldUnitUpgradeList.size()));
}

void CastleInfoScroll::itemCustom(Object& row, int realIndex)
{
    // Only the distance from 0 counts, so -2 and 2 both give place 2. A row whose place lies past
    // the end of the list is left as it was.
    if (const size_t place = size_t(std::abs(realIndex)); place < fieldUnitUpgradeList.size())
        row.get<CastleInfoItem>()->Show(fieldUnitUpgradeList[place]);
}

void UICastle::describe(Class<UICastle> c)
{
    c.fields<&UICastle::info_castlelv_label, &UICastle::buildings>();
    c.click("exitBtn", &UICastle::ExitBtnClick);
}

void UICastle::StartUICastle(int castleLevel)
{
    info_castlelv_label->text = "LV." + toText(castleLevel);
    buildings->startCastleInfoScroll();
}

void UICastle::UpgradeLink(const FieldUnitPtr& unit)
{
    ExitBtnClick();
    OpenScreen<UIUpgrade>()->UIUpgradeStart(unit, true);
}

} // namespace quillhaven
