#include "minigames/mini_game_use_item_prefab.h"

#include "core/lessons.h"
#include "engine/world.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses miniGameUseItemClass{classOf<MiniGameUseItemPrefab>};

void MiniGameUseItemPrefab::describe(Class<MiniGameUseItemPrefab> c)
{
    using T = MiniGameUseItemPrefab;
    c.fields<&T::labelObj, &T::plusObj, &T::checkObj, &T::haveLabel, &T::itemTexture>();
    c.click("itemBtn", &T::ItemBtnClick).lesson(&T::Lesson);
}

void MiniGameUseItemPrefab::SetMiniGameUseItemPrefab(eMiniItem item)
{
    itemKind = item;
    itemTexture->spriteName = gMiniGameItemDic.find(item).itemTex;
    Choose(false);
}

void MiniGameUseItemPrefab::Choose(bool isChosen)
{
    curItemState = isChosen ? USE_ITEM : NO_HAVE_ITEM;
    SeasonEventManager::Instance()->UpdateMiniGameItemUseState(itemKind, isChosen);
    UpdateItemState();
}

void MiniGameUseItemPrefab::UpdateItemState()
{
    const int count = gMiniGameItemDic.find(itemKind).itemHaveCount;
    if (curItemState != USE_ITEM)
        curItemState = count > 0 ? HAVE_ITEM : NO_HAVE_ITEM;
    labelObj->setActive(curItemState == HAVE_ITEM);
    plusObj->setActive(curItemState == NO_HAVE_ITEM);
    checkObj->setActive(curItemState == USE_ITEM);
    haveLabel->text = std::to_string(count);
}

bool MiniGameUseItemPrefab::ItemBtnClick()
{
    constexpr double hastySecondTap = 0.4;
    if (Time::clock < changedAt + hastySecondTap)
        return false;
    changedAt = Time::clock;
    PlayClick();
    if (curItemState == NO_HAVE_ITEM)
        FindScreen<UIPanelMiniGameManagement>()->OpenStore();
    else
    {
        Choose(curItemState == HAVE_ITEM);
        ItemScaleEff(itemTexture->object());
    }
    return true;
}

std::string MiniGameUseItemPrefab::Lesson() const
{
    return "MiniGameItemClick"_lesson + std::to_string(object().index() + 1);
}

} // namespace quillhaven
