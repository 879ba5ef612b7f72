// A tile of the animals' board. Touched, it names its price; bought and confirmed, it turns over.
#pragma once

#include <functional>
#include <optional>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

std::optional<int> CashForNextTile(); // without a key; none: it isn't for sale

class AnimalDungeonStageItem : public Component
{
public:
    std::function<void(int tile)> clickCallback, buyStageCallback;
    std::function<void(int tile, bool isCash)> openCallback;

    void SetAnimalDungeonStageItem(int tile);
    void HideButtons();
    void SetMaskObjState(bool shown); // what an open one looks like
    void OpenStage(bool isCash);
    void Rustle(); // unless it is open

    void on_create() override;

    static void describe(Class<AnimalDungeonStageItem>);

private:
    void StageClick();
    void BuyStageBtnClick();
    void OkBuyStageBtnClick();
    void ShowPrice();
    Sequence TurnOver(bool isCash);

    int stageIndex = 0;
    bool openState = false;
    Ref<Object> rectObj, maskObj, buttonGroup, buyStageBtn, okBuyStageBtn, keyIcon, cashIcon;
    Ref<Label> costLabel;
};

} // namespace quillhaven
