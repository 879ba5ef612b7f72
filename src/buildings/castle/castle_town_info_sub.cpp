/*
 * Fills a window with one cell for each building shop offer of a group, in rows of three. The old
 * cells are removed first, so the window can be started again for another group.
 */
#include "buildings/castle/castle_town_info_sub.h"

#include "buildings/castle/castle_upgrade_build_info.h"
#include "data/resource_paths.h"
#include "engine/layout.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelCastleTownInfoSubScript> castleTownInfoSubScreen{e_UiPanel_CastleTownInfoSub,
                                                                         "UIPanelCastleTownInfoSub"};

void UIPanelCastleTownInfoSubScript::describe(Class<UIPanelCastleTownInfoSubScript> c)
{
    using T = UIPanelCastleTownInfoSubScript;
    c.fields<&T::titleLabel, &T::itemGroup, &T::scrollView>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelCastleTownInfoSubScript::StartUIPanelCastleTownInfoSubScript(int groupIndex)
{
    constexpr int beforeTitles = 36, inRow = 3, inWindow = 9;
    constexpr float distance = 200;
    // The titles lie one after another in the texts: group 1 has text 37, group 6 has 42.
    titleLabel->text = Text(beforeTitles + groupIndex);
    itemGroup->destroyChildren();
    int count = 0;
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
    {
        if (offer.group != groupIndex)
            continue;
        const auto cell = addChild(itemGroup, ResourcePaths::uiPrefabUrl + "UnlockCell");
        // Cells run left to right, then down: the fifth, with count 4, stands at x 200, y -200.
        cell->setPosition({distance * float(count % inRow), -distance * float(count / inRow), 0});
        cell->get<UIPanelCastleUpgradeBuildInfo>()->SetBuildInfo(offer);
        ++count;
    }
    // Nine cells, three rows, fit in the window; scrolling is switched on from the tenth.
    scrollView->setEnabled(count > inWindow);
    scrollView->resetPosition();
}

} // namespace quillhaven
