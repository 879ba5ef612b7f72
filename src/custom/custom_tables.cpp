#include "custom/custom_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_CharCustomData::columns(Columns<s_CharCustomData>& c)
{
    using R = s_CharCustomData;
    c.field("customIndex", &R::customIndex);
    c.field("customType", &R::customType);
    c.field("sexType", &R::sexType);
    c.field("customValue", &R::customValue);
    c.field("customName", &R::customName);
    c.field("customImage", &R::customImage);
    c.field("customPreset", &R::customPreset);
    c.field("costType", &R::costType);
    c.field("costValue", &R::costValue);
    c.field("skillTime", &R::skillTime);
    c.field("skillType", &R::skillType);
    c.field("skillAmount", &R::skillAmount);
    c.field("customPoint", &R::customPoint);
    c.field("sale", &R::sale);
    c.field("customUse", &R::customUse);
    c.field("customServerKey", &R::customServerKey);
    c.field("selectItem", &R::selectItem);
    c.field("desc", &R::desc);
}
Table<s_CharCustomData> customAllData({"CharCustomData", &s_CharCustomData::customIndex});

} // namespace quillhaven
