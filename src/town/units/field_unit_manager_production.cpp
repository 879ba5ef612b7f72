#include "core/local_push.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

// The slot may have been emptied or filled anew while the answer was under way.
void FieldUnitManager::UpdateMaterialState(const s_Material_Server& told, int request)
{
    const FieldUnitPtr unit = FieldUnitByGuid(told.unit_guid);
    if (!unit || told.slot_index < 0 || told.slot_index >= FieldUnit::slotCount)
        return;
    s_Material& slot = unit->pMtrlData[size_t(told.slot_index)];
    if (slot.material_index != told.material_index || slot.started_by != request)
        return;
    slot.started_by = 0;
    slot.MtrlCompletTime = told.MtrlCompletTime;
    AddLocalPushDataForFieldUnit(*unit, told.slot_index);
    unit->ProductReActive();
}

} // namespace quillhaven
