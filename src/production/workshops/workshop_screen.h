// The older inside of a workshop: its slots in a row, above what it makes. The town offers the work on panels over its
// buildings; only developers come here.
#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class ProductBox;
class ProductItem;
class Tooltip;
struct FieldUnit;

class WorkshopScreen : public GuidedScreen
{
public:
    std::shared_ptr<FieldUnit> _fieldUnit; // the workshop

    virtual void SelectBuilding(std::shared_ptr<FieldUnit>);
    void TooltipSet(const ProductItem&, bool pressed);
    void ExitBtnClick() override { Leave("BackArea"); }
    void ProductUpgrade(); // the workshop's next level

    void on_update() override;

    static void describe(Class<WorkshopScreen>);

protected:
    std::vector<Ref<ProductBox>> SlotGroup;

private:
    void Close() override;

    Ref<Label> titleLabel;
    Ref<Tooltip> tooltip; // of the product that was touched last
};

} // namespace quillhaven
