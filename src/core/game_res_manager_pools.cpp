/*
 * Lends out bushes and templates from pools kept by model name. An entry is marked as used when it
 * is added or when Take hands it out, and only the Reset methods free it, a whole pool at a time.
 * FirstUse has to run before ResetBushObject, which hangs the kept bushes below the object that
 * FirstUse sets up.
 */
#include "core/game_res_manager.h"

#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// The first of that model which is free and still there.
template <class Thing>
Thing Take(GameResManager::Pool<Thing>& pool, const std::string& model)
{
    // Uses find because [] would add an empty list for an unknown model, and the pool would no
    // longer count as empty.
    const auto list = pool.find(model);
    if (list == pool.end())
        return {};
    for (auto& [thing, isUsed] : list->second.reusedObjList)
        if (thing && !isUsed)
        {
            isUsed = true;
            return thing;
        }
    return {};
}

template <class Thing>
void FreeAll(GameResManager::Pool<Thing>& pool)
{
    for (auto& [model, list] : pool)
        for (auto& one : list.reusedObjList)
            one.model_use = false;
}

} // namespace

void GameResManager::FirstUse()
{
    // An object of that name is reused, so a second call creates no second one.
    reuseBushObj = world().find("Reuse_BushObj");
    if (reuseBushObj)
        return;
    reuseBushObj = world().create("Reuse_BushObj");
    reuseBushObj->survive();
}

Ref<Object> GameResManager::GetBushObject(const std::string& model)
{
    const auto bush = Take(reusedBushDic, model);
    // A bush that was reset is inactive and still hangs below the holder at y -100, so the caller
    // has to place it anew.
    if (bush)
        bush->setActive(true);
    return bush;
}

void GameResManager::AddUsedBush(const std::string& model, Ref<Object> bush)
{
    bush->setActive(true);
    reusedBushDic[model].reusedObjList.push_back({bush, true});
}

void GameResManager::ResetBushObject()
{
    if (reusedBushDic.empty())
        return;
    for (auto& [model, list] : reusedBushDic)
    {
        // Bushes destroyed in the meantime go first, as the loop below calls into every one that
        // is left.
        std::erase_if(list.reusedObjList, [](const auto& one) { return !one.model_object; });
        for (const auto& one : list.reusedObjList)
        {
            one.model_object->setActive(false);
            one.model_object->setParent(reuseBushObj);
            one.model_object->setPosition({0, -100, 0});
        }
    }
    FreeAll(reusedBushDic);
    UiManager::Instance()->ResetUiObject(false);
}

LayoutPtr GameResManager::GetFunitObject(const std::string& model)
{
    return Take(reusedFunitDic, model);
}

LayoutPtr GameResManager::GetEVunitObject(const std::string& model)
{
    return Take(reusedEVunitDic, model);
}

void GameResManager::AddUsedFunit(const std::string& model, LayoutPtr unit)
{
    reusedFunitDic[model].reusedObjList.push_back({std::move(unit), true});
}

void GameResManager::AddUsedEVunit(const std::string& model, LayoutPtr event)
{
    reusedEVunitDic[model].reusedObjList.push_back({std::move(event), true});
}

void GameResManager::ResetFunitObject()
{
    FreeAll(reusedFunitDic);
    // From here on LoadUnit asks the pool before it loads.
    HaveFunitList = !reusedFunitDic.empty();
}

void GameResManager::ResetEVunitObject()
{
    FreeAll(reusedEVunitDic);
    HaveEVunitList = !reusedEVunitDic.empty();
}

} // namespace quillhaven
