/*
 * Gathers what the player starts and collects, to send it in batches, and keeps the table of crops
 * that can be sown. Barn work enters through ServerSendProductData and ServerSendHarvestData: each
 * puts an entry in its list and makes sure that a sequence is waiting to send it. The lists hold
 * what is yet to be sent and the flags what is yet to be answered; ProductSendStateChk needs both
 * to be clear.
 */
#include "production/product_manager.h"

#include "buildings/building_tables.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/ui/touch_events.h"
#include "production/product_requests.h"
#include "production/ui_product_drag.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The slot counts from 0 here: the third slot of "a7" is "a7,2", while collectSlotNum calls it 3.
std::string KeyOf(const FieldUnit& barn, int slot)
{
    return barn.guid + ',' + std::to_string(slot);
}

bool IsFingerDown()
{
    return touchEvents().activeTouches() > 0;
}

} // namespace

const SessionEnds productsEnd{{[] { ProductManager::Instance()->ProductInit(); }}};
// The end of a town empties the lists and flags; only ProductInit stops the waiting sequences too.
const TownEnds productsOfTownEnd{{[] { ProductManager::Instance()->ClearSendData(); }}};

void ProductManager::ProductInit()
{
    // Stopped before the lists are emptied, so that neither sequence sends anything after the
    // reset.
    coProductCoroutine.stop();
    coHarvestCoroutine.stop();
    ClearSendData();
    if (UiManager::Instance()->GetUIProductDragState())
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragInit();
}

void ProductManager::ClearSendData()
{
    fieldProductSeedDataList.clear();
    fieldProductOnceDataList.clear();
    fieldProductCollectDataList.clear();
    farmUnitProductStartDataList.clear();
    farmUnitProductCollectDataList.clear();
    fieldProductSeedDataSendChk = fieldProductCollectDataSendChk = false;
    farmUnitProductStartDataSendChk = farmUnitProductCollectDataSendChk = false;
}

// Crops

void ProductManager::FarmProductDataLevelSet()
{
    const int level = UserDataManager::Instance()->UserLevel();
    // The old table is moved out and the new one built from nothing; the old one is still needed
    // for its stock counts.
    const auto known = std::exchange(farmProductData, {});
    bool hasNext = false;
    for (const s_FieldLevel& row : fieldLevelAllData)
    {
        const bool isNext = row.userLevel > level;
        // At level 5, rows for 4, 5, 7 and 9 leave 4, 5 and 7: just one row above the level gets
        // in. The first such row is taken, so the table has to rise by level. A material that
        // comes twice keeps its first row, and a row skipped here does not use up the place of the
        // next crop.
        if (row.productIndex <= 0 || farmProductData.contains(row.productIndex) || (isNext && hasNext))
            continue;
        hasNext |= isNext;
        const s_FarmProduct* before = known.find(row.productIndex);
        // A crop that was not in the old table starts with a count of 0.
        farmProductData[row.productIndex] = {row, materialAllData.find(row.productIndex),
                                             before ? before->invenMtrlCount : 0};
    }
}

std::vector<s_StructNameInfo> ProductManager::GetFarmProductDataLevelList() const
{
    std::vector<s_StructNameInfo> crops;
    // Only rows of exactly this level count; crops of lower levels are left out.
    for (const s_FieldLevel& row : fieldLevelAllData)
        if (row.userLevel == UserDataManager::Instance()->UserLevel() && row.productIndex > 0)
        {
            const s_Material& crop = materialAllData.find(row.productIndex);
            crops.push_back({s_StructNameInfo::good, crop.icon, crop.name, crop.desc, true});
        }
    return crops;
}

bool ProductManager::FarmMtrlProductChk(int material) const
{
    return std::ranges::any_of(FieldUnitManager::Instance()->_fieldUnitList, [material](const FieldUnitPtr& unit) {
        // For this type the first slot alone is looked at.
        return unit->unit_type == FIELD_FACTORY_V0 && unit->pMtrlData[0].material_index == material;
    });
}

// What waits to be sent

bool ProductManager::ProductSendStateChk() const
{
    // Empty lists are not enough, as a request may still be open. Five lists stand against four
    // flags: fieldProductOnceDataList has none of its own here.
    return fieldProductSeedDataList.empty() && fieldProductOnceDataList.empty() &&
           fieldProductCollectDataList.empty() && farmUnitProductStartDataList.empty() &&
           farmUnitProductCollectDataList.empty() && !fieldProductSeedDataSendChk && !fieldProductCollectDataSendChk &&
           !farmUnitProductStartDataSendChk && !farmUnitProductCollectDataSendChk;
}

void ProductManager::SendAll()
{
    FarmFieldProductDataSend();
    DBSend_CollectProdTaskRanch();
    DBSend_SetProdTaskRanch();
}

void ProductManager::FarmFieldProductDataSend()
{
    DBSend_Get_CollectProdTaskField();
    DBSend_SetProdTaskOnce();
    DBSend_Get_SetProdTaskField();
    ReportSowing();
}

void ProductManager::ReportSowing()
{
    // Taken and reset in one step, so a second call reports nothing. A totCnt of 12 is told as one
    // change by 12.
    const auto sown = std::exchange(FieldProductArchiveData, {});
    if (sown.totCnt > 0)
        QuestManager::Instance()->ArchiveStateChange(ARCHIVE_MtrlProduct, sown.FieldUnitIndex, sown.FieldUnitAttType,
                                                     sown.totCnt);
}

void ProductManager::ServerSendProductData(int slot, FieldUnit& barn)
{
    s_Material& begun = barn.pMtrlData[size_t(slot)];
    // One entry for each slot: while one waits, another for the same slot is not added and no
    // sequence is started for it.
    if (!farmUnitProductStartDataList.try_emplace(KeyOf(barn, slot), BeginSlot(barn, begun)).second)
        return;
    // A sequence that still waits serves later slots as well: a sweep over four slots makes four
    // entries and one request.
    if (!coProductCoroutine.lasts())
        coProductCoroutine = start(SendProductCoroutine());
}

bool ProductManager::ServerSendHarvestData(int slot, const FieldUnit& barn)
{
    const s_Material& done = barn.pMtrlData[size_t(slot)];
    const s_fieldProductCollectData harvest{barn.guid, done.material_index, slot + 1, barn.unit_type};
    // The result tells the caller whether this harvest is new, so that a slot touched twice is not
    // counted twice.
    if (!farmUnitProductCollectDataList.try_emplace(KeyOf(barn, slot), harvest).second)
        return false;
    if (!coHarvestCoroutine.lasts())
        coHarvestCoroutine = start(SendHarvestCoroutine());
    return true;
}

Sequence ProductManager::SendProductCoroutine()
{
    // The same lifted finger frees both sequences. The extra frame below puts this one behind
    // SendHarvestCoroutine; without it, the order would depend on which was started first.
    const auto mayLeave = [this] { return !IsFingerDown() || sendSetProdTaskRanchNow; };
    co_await until(mayLeave);
    co_await nextFrame(); // what was gathered leaves first
    // Used up here, so that the next batch waits for the finger again.
    sendSetProdTaskRanchNow = false;
    DBSend_SetProdTaskRanch();
}

Sequence ProductManager::SendHarvestCoroutine()
{
    const auto mayLeave = [this] { return !IsFingerDown() || sendNowCollectProdTaskRanch; };
    co_await until(mayLeave);
    sendNowCollectProdTaskRanch = false;
    DBSend_CollectProdTaskRanch();
}

LayoutPtr ProductManager::GetProductV2Emoticon() const
{
    return findLayout(ResourcePaths::uiPrefabUrl + "ProductV2Emoticon");
}

} // namespace quillhaven

// The header declares this template extern, so the one instantiation has to stand here; without
// it, uses elsewhere would not link.
template const engine::ClassInfo& engine::classOf<quillhaven::ProductManager>();
