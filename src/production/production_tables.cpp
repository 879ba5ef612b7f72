#include "production/production_tables.h"
#include "data/table_reading.h"

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_ProductUi::columns(Columns<s_ProductUi>& c)
{
    using R = s_ProductUi;
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.fields<&R::ui_bg, &R::tool, &R::tool_select_img, &R::tool_use_img, &R::product_bef_img, &R::product_aft_img,
             &R::slot_img>();
}
Table<s_ProductUi> productUiAllData({"product_ui", &s_ProductUi::unit_index, Repeated::Malformed, {"0"}});

void s_ProductV2UiData::columns(Columns<s_ProductV2UiData>& c)
{
    using R = s_ProductV2UiData;
    c.keys<&R::unitIndex>(_fieldUnit_DB);
    c.fields<&R::backTextureName, &R::modelName, &R::slotLockTextureName, &R::foodTextureName, &R::emotiName>();
    c.pictures<&R::backTextureName, &R::slotLockTextureName, &R::foodTextureName, &R::emotiName>();
}
Table<s_ProductV2UiData> productV2UiAllData({"FieldProductV2UiData", &s_ProductV2UiData::unitIndex});

void s_PremiumSeed::columns(Columns<s_PremiumSeed>& c)
{
    using R = s_PremiumSeed;
    c.fields<&R::premiumSeedIndex, &R::premiumSeedName>();
    c.keys<&R::premiumSeedMtrlId>(materialAllData);
    c.fields<&R::premiumSeedUserLv, &R::premiumSeedIcon, &R::premiumSeedCash, &R::premiumSeedTime, &R::premiumSeedXp,
             &R::premiumSeedHvCnt>();
    c.pictures<&R::premiumSeedIcon>();
}
Table<s_PremiumSeed> premiumSeedAllData({"premiumseed", &s_PremiumSeed::premiumSeedIndex});

void sExtraStorage::columns(Columns<sExtraStorage>& c)
{
    using R = sExtraStorage;
    c.fields<&R::idx, &R::name, &R::iconName, &R::desc>();
    c.pictures<&R::iconName>();
}
Table<sExtraStorage> gExtraStorageDic({"storagebuff", &sExtraStorage::idx, Repeated::Malformed});

} // namespace quillhaven
