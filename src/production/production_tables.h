// How the places look where things are made, the seeds of the cash store, and what makes the storehouse larger. The
// materials themselves are in material_tables.h.
#pragma once

#include "data/table.h"

namespace quillhaven
{

// Pictures of a workshop's screen.
struct s_ProductUi
{
    int unit_index = 0;
    std::string ui_bg, tool, tool_select_img, tool_use_img;
    std::string product_bef_img, product_aft_img, slot_img;

    static void columns(Columns<s_ProductUi>&);
};
extern Table<s_ProductUi> productUiAllData;

// The same for workshops whose worker feeds animals.
struct s_ProductV2UiData
{
    int unitIndex = 0;
    std::string backTextureName, modelName, slotLockTextureName, foodTextureName, emotiName;

    static void columns(Columns<s_ProductV2UiData>&);
};
extern Table<s_ProductV2UiData> productV2UiAllData;

struct s_PremiumSeed
{
    int premiumSeedIndex = 0;
    std::string premiumSeedName;
    int premiumSeedMtrlId = 0;
    int premiumSeedUserLv = 0; // that the player needs
    std::string premiumSeedIcon;
    int premiumSeedCash = 0;
    int premiumSeedTime = 0; // to grow
    int premiumSeedXp = 0, premiumSeedHvCnt = 0;

    static void columns(Columns<s_PremiumSeed>&);
};
extern Table<s_PremiumSeed> premiumSeedAllData;

struct sExtraStorage
{
    int idx = 0;
    std::string name, iconName, desc;

    static void columns(Columns<sExtraStorage>&);
};
extern Table<sExtraStorage> gExtraStorageDic;

} // namespace quillhaven
