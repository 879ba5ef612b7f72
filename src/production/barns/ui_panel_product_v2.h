// The inside of a barn. The player drags food over its animals, and takes what they give with a touch or a sweep; a
// touch on one that still eats offers to have it done at once, for cash or with a coupon. Arrows lead to the other
// barns.
#pragma once

#include <memory>
#include <set>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_tables.h"
#include "tutorial/guided_screen.h"
#include "user/records/small_records.h"

namespace quillhaven
{

class FinishOffer;
class ProductV2DragDropItem;
class ProductV2SlotPregfab;
struct FieldUnit;

class UIPanelProductV2 : public GuidedScreen
{
public:
    std::shared_ptr<FieldUnit> fieldUnit; // the barn

    void StartUIPanelProductV2(std::shared_ptr<FieldUnit>);
    void RightArrowBtnClick() { Browse(1); }
    void LeftArrowBtnClick() { Browse(-1); }

    void ExitBtnClick() override;
    void BlockObjClick();

    // --- What slots report

    void StartProductProductV2(ProductV2SlotPregfab&);
    void HarvestMatlProductV2(ProductV2SlotPregfab&);
    void EndProductProductV2(ProductV2SlotPregfab&); // it has finished
    void OpenSlotProductV2(ProductV2SlotPregfab&);   // the player buys it

    bool IsFeeding() const;      // the player carries food
    bool HasFood() const;        // for the next animal
    void SlotDragOver(int slot); // a finger has come there. A quick one has also crossed those in between
    void SlotDragEnd();
    std::set<int> BuffSkillTypeSet() const; // of the heroes whose research is for this barn

    void CashCompleteProductV2(ProductV2SlotPregfab&); // offers to finish it at once
    void CloseOffer();

    void on_create() override;
    void on_update() override;
    void on_focus(bool) override;

    static void describe(Class<UIPanelProductV2>);

private:
    void Close() override;
    void MakeSlots();
    void Browse(int step);
    void UserMaterialCountReset();
    void MakeMaterialServerSend(ProductV2SlotPregfab&);
    bool IsOpen(const ProductV2SlotPregfab&) const; // on the server, too

    void Finish(eCouponItem);

    s_Material startMtrl, endMtrl; // what they eat, and what they give
    std::vector<Ref<ProductV2SlotPregfab>> slots;

    // The last slot that the finger on the screen has crossed; -1: none yet
    struct s_DragSlotV2Info
    {
        double dragSlotTime = 0;
        int dragSlotNum = -1;
    } dragSlotV2Info;

    Ref<ProductV2DragDropItem> baseItem;
    Ref<Sprite> baseSprite, productSprite, backTexture;
    Ref<Label> titleLabel, masteryLabel, baseCountLabel, productCountLabel;
    Ref<Object> blockObj, slotGroup, masteryGroup, buffStartObj;
    Ref<FinishOffer> cashCompleteGroup;
};

} // namespace quillhaven
