// Fields, barns and workshops: what can be sown, and what the player has started or gathered and the server has yet to
// hear of.
//
// A sweep over many fields is told in one request of each kind. What is gathered leaves first, so that a slot is empty
// on the server before it is filled again.
#pragma once

#include <map>
#include <set>

#include "core/singletons.h"
#include "engine/layout.h"
#include "engine/ordered_map.h"
#include "production/product_start.h"
#include "production/storehouse/material_tables.h"
#include "quests/levels/new_contents.h"

namespace quillhaven
{

// What the player can sow, or will at a level to come.
struct s_FarmProduct
{
    s_FieldLevel fieldLevel;
    s_Material productMtrl;
    int invenMtrlCount = 0;
};

struct s_fieldProductCollectData
{
    std::string collectFieldUnitGuid;
    int collectMtrlNum = 0, collectSlotNum = 0; // from 1
    int collectFieldUnitType = 0;
};

// The last sowing, for achievements.
struct s_fieldProductArchiveData
{
    int FieldUnitIndex = 0, FieldUnitAttType = 0; // of the first field
    int totCnt = 0;
};

class ProductManager : public HVSingleton<ProductManager>
{
public:
    void ProductInit();   // back at the title
    void ClearSendData(); // what was sown or gathered and is not sent yet

    int storehouseFill = 0; // pieces that lie there: counted as they come and go, see inventory.h

    // --- Crops

    OrderedMap<int, s_FarmProduct> farmProductData; // by material
    void FarmProductDataLevelSet();                 // all crops of the player's level, and the next one
    std::vector<s_StructNameInfo> GetFarmProductDataLevelList() const; // those that this level has opened
    bool FarmMtrlProductChk(int material) const;                       // it grows somewhere

    // --- What waits to be sent

    using Starts = std::map<std::string, s_fieldProductSeedData>;
    Starts fieldProductSeedDataList; // by guid
    Starts fieldProductOnceDataList; // gathered and begun anew
    std::set<std::string> fieldProductCollectDataList;
    Starts farmUnitProductStartDataList; // of barns, by "guid,slot"
    std::map<std::string, s_fieldProductCollectData> farmUnitProductCollectDataList;

    // Asked, and not answered yet.
    bool fieldProductSeedDataSendChk = false, fieldProductCollectDataSendChk = false;
    bool farmUnitProductStartDataSendChk = false, farmUnitProductCollectDataSendChk = false;
    bool ProductSendStateChk() const; // nothing waits, and all is answered

    void SendAll();
    void FarmFieldProductDataSend(); // of fields, and of what never rests
    s_fieldProductArchiveData FieldProductArchiveData;
    void ReportSowing(); // to the achievements

    // Those of barns leave when the finger lifts, or at once when the player turns to another barn.
    bool sendNowCollectProdTaskRanch = false, sendSetProdTaskRanchNow = false;
    void ServerSendProductData(int slot, FieldUnit&);
    bool ServerSendHarvestData(int slot, const FieldUnit&); // false: it is on its way already
    LayoutPtr GetProductV2Emoticon() const;

private:
    Sequence SendProductCoroutine();
    Sequence SendHarvestCoroutine();

    Running coProductCoroutine, coHarvestCoroutine;
};

inline Ref<ProductManager> Products()
{
    return ProductManager::Instance();
}

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::ProductManager>();
