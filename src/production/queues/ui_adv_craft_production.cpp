/*
 * Finishes what a workshop without a hero is making, for cash and on the box itself: first the
 * money is checked, then the box's own button must be pressed until it agrees.
 */
#include "production/queues/ui_adv_craft_production.h"

#include "core/lessons.h"
#include "production/queues/craft_recipe_row.h"
#include "production/queues/craft_slot_box.h"
#include "production/slot_work.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIAdvCraftProduction> advCraftProductionScreen{e_UiPanel_AdvCraftProduction, "UIPanelCraftProduction"};

void UIAdvCraftProduction::describe(Class<UIAdvCraftProduction> c)
{
    c.base<CraftPanel>();
    c.field("advItemGroup", &UIAdvCraftProduction::recipes);
}

void UIAdvCraftProduction::OfferToFinish(CraftSlotBox& touched)
{
    // Unchecked: it holds as long as SlotLayout names a layout with boxes of this class.
    auto& box = static_cast<AdvCraftProductBottomItemPrefabScript&>(touched);
    PlayClick();
    // Checked before the button is pressed; cash equal to the price is enough.
    if (UserDataManager::Instance()->GetCash() < PriceToFinish(*fieldUnit, box.slotIndex))
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (box.completeButton->Press())
        FinishFront(box.slotIndex);
    else
        TutorialManager::Instance()->TutorialNextStep("PopupConfirm"_lesson);
}

} // namespace quillhaven
