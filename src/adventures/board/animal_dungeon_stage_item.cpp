#include "adventures/board/animal_dungeon_stage_item.h"

#include "adventures/animal_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/tween.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses animalTileClass{classOf<AnimalDungeonStageItem>};

std::optional<int> CashForNextTile()
{
    constexpr int soldFrom = 8;
    const s_AnimalDungeonServerData& board = AnimalManager::Instance()->userAnimalDungeonInfo;
    const int place = board.openAmount - soldFrom;
    if (place < 0 || place >= int(board.cashCostList.size()))
        return {};
    return board.cashCostList[size_t(place)];
}

void AnimalDungeonStageItem::describe(Class<AnimalDungeonStageItem> c)
{
    using T = AnimalDungeonStageItem;
    c.fields<&T::rectObj, &T::maskObj, &T::buttonGroup, &T::buyStageBtn, &T::okBuyStageBtn, &T::keyIcon, &T::cashIcon,
             &T::costLabel>();
    c.click("buyStageBtn", &T::BuyStageBtnClick).click("okBuyStageBtn", &T::OkBuyStageBtnClick);
}

void AnimalDungeonStageItem::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &AnimalDungeonStageItem::StageClick)};
}

void AnimalDungeonStageItem::SetAnimalDungeonStageItem(int tile)
{
    stageIndex = tile;
    openState = AnimalManager::Instance()->userAnimalDungeonInfo.openStageList.contains(tile);
    HideButtons();
    rectObj->setActive(!openState);
    maskObj->setScale(vec3(1));
    SetMaskObjState(true);
}

void AnimalDungeonStageItem::HideButtons()
{
    buttonGroup->setActive(false);
}

void AnimalDungeonStageItem::SetMaskObjState(bool shown)
{
    maskObj->setActive(shown && openState);
}

void AnimalDungeonStageItem::Rustle()
{
    constexpr int leaves = 63021;
    if (openState)
        return;
    rectObj->get<RotationTween>()->replay();
    HVSoundManager::Instance()->StartSound(leaves);
}

// --- Buying

void AnimalDungeonStageItem::StageClick()
{
    PlayClick();
    clickCallback(stageIndex);
    if (openState)
        return;
    ShowPrice();
    buttonGroup->setActive(true);
    buttonGroup->get<ScaleTween>()->replay();
    buttonGroup->get<AlphaTween>()->replay();
    buyStageBtn->setActive(true);
    okBuyStageBtn->setActive(false);
}

void AnimalDungeonStageItem::ShowPrice()
{
    const bool hasKey = AnimalManager::Instance()->userAnimalDungeonInfo.keyAmount > 0;
    const std::optional<int> cash = CashForNextTile();
    if (!hasKey && !cash)
        return;
    costLabel->text = toText(hasKey ? 1 : *cash);
    keyIcon->setActive(hasKey);
    cashIcon->setActive(!hasKey);
}

void AnimalDungeonStageItem::BuyStageBtnClick()
{
    PlayClick();
    buyStageBtn->setActive(false);
    okBuyStageBtn->setActive(true);
}

void AnimalDungeonStageItem::OkBuyStageBtnClick()
{
    PlayClick();
    HideButtons();
    if (!openState)
        buyStageCallback(stageIndex);
}

void AnimalDungeonStageItem::OpenStage(bool isCash)
{
    start(TurnOver(isCash));
}

Sequence AnimalDungeonStageItem::TurnOver(bool isCash)
{
    rectObj->setActive(false);
    maskObj->setActive(true);
    maskObj->get<ScaleTween>()->replay();
    co_await nextFrame();
    openState = true;
    AnimalManager::Instance()->OpenAnimalDungeonStage(stageIndex);
    openCallback(stageIndex, isCash);
}

} // namespace quillhaven
