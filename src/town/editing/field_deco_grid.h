// Around a decoration that the player places: how far its buff reaches, and what each building there gains from it.
#pragma once

#include "core/singletons.h"
#include "engine/field/cell_patches.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class BuildBuff;

class FieldDecoGrid : public NamedManager<FieldDecoGrid>
{
public:
    static constexpr const char* objectName = "FieldDecoGrid";

    // When it is taken up again, the buildings around it already have its buff.
    void MakeGrid(const FieldUnitPtr& decoration, bool reposition);
    void MoveGrid(); // to where the decoration is now
    void HideGrid(bool buffRemoval);

private:
    void Show(bool hasBuff);
    void AddBuffUnitList(const FieldUnitPtr&, bool hasBuff);
    void ClearList(bool buffRemoval);
    Ref<BuildBuff> buffIconSet(FieldUnit& building, const std::string& total) const; // none without a template

    FieldUnitPtr decoration;
    std::vector<FieldUnitPtr> selectUnitList; // the buildings that have its buff
    Ref<CellPatches> squares;
};

} // namespace quillhaven
