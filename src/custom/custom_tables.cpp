/*
 * Tells the table reader which columns fill a costume's row, and defines the table of all
 * costumes, whose rows are found by customIndex.
 */
#include "custom/custom_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_CharCustomData::columns(Columns<s_CharCustomData>& c)
{
    using R = s_CharCustomData;
    c.fields<&R::customIndex, &R::customType, &R::sexType, &R::customValue, &R::customName, &R::customImage,
             &R::customPreset, &R::costType, &R::costValue, &R::skillTime, &R::skillType, &R::skillAmount,
             &R::customPoint, &R::sale>();
    // A table may come without these three columns.
    c.fields<&R::customUse, &R::customServerKey, &R::selectItem>().mayLack();
    c.field<&R::desc>();
}
Table<s_CharCustomData> customAllData({"CharCustomData", &s_CharCustomData::customIndex});

} // namespace quillhaven
