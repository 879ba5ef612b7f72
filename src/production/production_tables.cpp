#include "production/production_tables.h"
#include "data/table_reading.h"

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_ProductUi::columns(Columns<s_ProductUi>& c)
{
    using R = s_ProductUi;
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("ui_bg", &R::ui_bg);
    c.field("tool", &R::tool);
    c.field("tool_select_img", &R::tool_select_img);
    c.field("tool_use_img", &R::tool_use_img);
    c.field("product_bef_img", &R::product_bef_img);
    c.field("product_aft_img", &R::product_aft_img);
    c.field("slot_img", &R::slot_img);
}
Table<s_ProductUi> productUiAllData({"product_ui", &s_ProductUi::unit_index, Repeated::Malformed, {"0"}});

void s_ProductV2UiData::columns(Columns<s_ProductV2UiData>& c)
{
    using R = s_ProductV2UiData;
    c.field("unitIndex", &R::unitIndex).leadsTo(_fieldUnit_DB, &R::unitIndex);
    c.field("backTextureName", &R::backTextureName);
    c.field("modelName", &R::modelName);
    c.field("slotLockTextureName", &R::slotLockTextureName);
    c.field("foodTextureName", &R::foodTextureName);
    c.field("emotiName", &R::emotiName);
}
Table<s_ProductV2UiData> productV2UiAllData({"FieldProductV2UiData", &s_ProductV2UiData::unitIndex});

void s_PremiumSeed::columns(Columns<s_PremiumSeed>& c)
{
    using R = s_PremiumSeed;
    c.field("premiumSeedIndex", &R::premiumSeedIndex);
    c.field("premiumSeedName", &R::premiumSeedName);
    c.field("premiumSeedMtrlId", &R::premiumSeedMtrlId).leadsTo(materialAllData, &R::premiumSeedMtrlId);
    c.field("premiumSeedUserLv", &R::premiumSeedUserLv);
    c.field("premiumSeedIcon", &R::premiumSeedIcon);
    c.field("premiumSeedCash", &R::premiumSeedCash);
    c.field("premiumSeedTime", &R::premiumSeedTime);
    c.field("premiumSeedXp", &R::premiumSeedXp);
    c.field("premiumSeedHvCnt", &R::premiumSeedHvCnt);
}
Table<s_PremiumSeed> premiumSeedAllData({"premiumseed", &s_PremiumSeed::premiumSeedIndex});

void sExtraStorage::columns(Columns<sExtraStorage>& c)
{
    using R = sExtraStorage;
    c.field("idx", &R::idx);
    c.field("name", &R::name);
    c.field("iconName", &R::iconName);
    c.field("desc", &R::desc);
}
Table<sExtraStorage> gExtraStorageDic({"storagebuff", &sExtraStorage::idx, Repeated::Malformed});

} // namespace quillhaven
