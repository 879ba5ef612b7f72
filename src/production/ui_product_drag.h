// Stands beside a field or a workshop that was tapped, and offers what the player drags from there over the town: crops
// to sow, the product of a workshop, or the sickle. A sweep takes every building that the finger crosses and that this
// is for; the server hears of it when the finger lifts.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_tables.h"

namespace engine
{
class ScaleTween;
class UIFollowTargetGapPosition;
} // namespace engine

namespace quillhaven
{

class PendingAnswer;
class ProductV1DragDropItem;
struct FieldUnit;

class UIProductDrag : public Component
{
public:
    std::shared_ptr<FieldUnit> fieldUnit; // the tapped one
    s_Material productItem;               // what begins where the sweep passes
    bool collectState = false;            // offers the sickle
    bool productDragState = false;        // a sweep is under way

    // --- Opening and closing

    void StartProductDrag(const std::shared_ptr<FieldUnit>&, bool collect);
    void ProductDragDelete(); // not while the tutorial is teaching it
    void ProductDragHideSet(const std::shared_ptr<FieldUnit>& /*touched*/) { ProductDragDelete(); }
    void ProductDragInit(); // always

    // --- A sweep

    void ProductItemSet(int crop);                                          // 0 for all but fields
    bool Serves(const FieldUnit&) const;                                    // it can be swept over, as it is now
    bool ProductDragCheck(const std::shared_ptr<FieldUnit>&, bool collect); // the sweep takes this one
    bool ProductCollectSetPos(const std::shared_ptr<FieldUnit>& touched);   // true: a sweep begins right there
    void ProductCollectDirectMove(vec2 pixel);                              // the sickle follows the finger
    void ProductDragEnd();                                                  // tells the server; whoever lets go

    // --- Crops, five on a page

    int farmPageIndex = 0;
    void FarmPageSet();
    void FarmPageNext();
    void NeedBuyFarmMtrl(ProductV1DragDropItem&); // asked twice
    void ShowTooltip(const Ref<Object>& item);    // of what is about to begin
    void HideTooltip();

    void on_create() override;
    void on_late_update() override; // after it has followed its field

    static void describe(Class<UIProductDrag>);

private:
    Sequence ShowBought(PendingAnswer seeds);
    void ShowCrops();
    void ShowOne();
    void ShowTool();
    void FarmDotSet();
    void BeginDrag();
    void Close();
    bool HasManyCrops() const;
    vec2 Inside(vec2 place) const;
    void BringIntoView();

    std::vector<Ref<ProductV1DragDropItem>> productDrag;
    std::vector<Ref<Sprite>> dotSprite;
    Running buying; // seeds
    Ref<UIFollowTargetGapPosition> follow;
    bool directDrag = false; // on the field itself, not from the panel

    Ref<ScaleTween> productDragTweenScale, dragBack;
    Ref<Sprite> v0Back, v1Back;
    Ref<Object> items, farmPageInfo, productTooltip, AcademyRank;
    Ref<Label> academyLabel, tooltipName, tooltipProductTime, tooltipProductInvenCount, tooltipProductNeedPrice;
};

} // namespace quillhaven
