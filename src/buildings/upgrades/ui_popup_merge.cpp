/*
 * Asks the player to confirm the house a manor is about to take in. UIMerge fills it through
 * MergeAlert and sets merge, through which both the answer and the closing are passed back.
 */
#include "buildings/upgrades/ui_popup_merge.h"

#include "buildings/upgrades/ui_merge.h"
#include "core/game_res_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPopupMerge> popupMergeScreen{e_UiPanel_PopupMerge, "UIPanelPopupMerge", {.z = -1000}};

void UIPopupMerge::describe(Class<UIPopupMerge> c)
{
    using T = UIPopupMerge;
    c.fields<&T::buildTex, &T::buildName>();
    c.click("okBtn", &T::PopupConfirm).click("exitBtn", &T::ExitBtnClick);
}

void UIPopupMerge::MergeAlert(int house, int townSkin)
{
    buildTex->texture = HousePicture(house, townSkin);
    buildName->text = _fieldUnitShop_DB.find(house).name;
}

void UIPopupMerge::PopupConfirm()
{
    // The popup leaves first, and then the manor's screen goes on with its own check.
    ExitBtnClick();
    if (merge)
        merge->UpgardeItemInsertCheck();
}

void UIPopupMerge::Close()
{
    // The camera was moved to the house for the question, so it goes back to the manor however the
    // player answers.
    if (merge)
        merge->LookBack();
    HVUIPanelInterface::Close();
}

TexturePtr HousePicture(int house, int townSkin)
{
    const s_TownSkinData* worn = townSkinTable.search(townSkin);
    // An unknown skin, or one with releaseOption set, falls back on the picture of the building's
    // own model.
    const bool isUsual = !worn || worn->releaseOption;
    return GameResManager::Instance()->LoadTextureResAssetBundle(
        e_ResourceType::ICON_BUILD, isUsual ? _fieldUnitShop_DB.find(house).model_name : worn->modelName);
}

} // namespace quillhaven
