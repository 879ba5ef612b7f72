#include "production/product_manager.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void ProductManager::FarmProductDataLevelSet()
{
    const int level = UserDataManager::Instance()->UserLevel();
    const auto known = std::exchange(farmProductData, {});
    bool hasNext = false;
    for (const s_FieldLevel& row : fieldLevelAllData)
    {
        const bool isNext = row.userLevel > level;
        if (row.productIndex <= 0 || farmProductData.contains(row.productIndex) || (isNext && hasNext))
            continue;
        hasNext |= isNext;
        const s_FarmProduct* before = known.find(row.productIndex);
        farmProductData[row.productIndex] = {row, materialAllData.find(row.productIndex),
                                             before ? before->invenMtrlCount : 0};
    }
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::ProductManager>();
