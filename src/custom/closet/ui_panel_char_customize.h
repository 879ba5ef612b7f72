// The player's wardrobe: a closet with their own clothes and a shop with others, before one mirror.
#pragma once

#include "custom/closet/closet_widgets.h"
#include "custom/closet/fitting.h"
#include "custom/custom_char_script.h"
#include "engine/ui/toggle.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class CustomItemPrefab;
template <class Record>
class Pending;

class UIPanelCharCustomize : public GuidedScreen
{
public:
    void StartUIPanelCharCustomize();
    void ShowCostumes(std::vector<s_CharCustomData> all); // the player's, and those that they can buy

    // Cells of the list
    void MakeItemPrefab(CustomItemPrefab&, const s_CharCustomData&);
    void MakeItemPackagePrefab(CustomItemPrefab&, const s_PackageData&);

    void TabBoxActive(const std::string& step); // the tutorial lets the player touch a tab

    void on_create() override;

    static void describe(Class<UIPanelCharCustomize>);

private:
    Sequence UIPanelCharCustomizeServerCallback();
    void Close() override;
    void TabBoxActiveSet(bool always);

    // Closet and shop
    void ShowCustomInven() { ShowFace(Fitting::Closet); }
    void ShowCustomShop() { ShowFace(Fitting::Shop); }
    void ShowFace(Fitting::Face);
    bool SetShopList();
    void SetInvenList();
    void ShowAlertPopup();
    void AlertPopupCallbackOk();
    void AlertPopupCallbackCancel();

    // Tabs
    void ToggleHeadClick() { TabClick(HeadCostume); }
    void ToggleBodyClick() { TabClick(BodyCostume); }
    void ToggleSetClick() { TabClick(Fitting::setTab); }
    void TabClick(int tab);
    void OpenTab(int tab);
    void FillList();

    // The mirror
    void MakeFigure();
    void ShowTriedOn();
    void ShowFigure();
    void ShowCards();
    void ShowSkins();
    void ItemClickCallback(const s_CharCustomData&);
    void PackageDataCallBack(const s_PackageData&);
    void PackageDataInfoCallBack();
    void InfoItemDeleteClick(const s_CharCustomData&);
    Sequence CoBuyCharAni();

    // A man or a woman
    void MaleBtnClick() { GenderToggleEvent(1); }
    void FemaleBtnClick() { GenderToggleEvent(2); }
    void GenderToggleEvent(int sex);
    void GenderBuyApply(int sex);
    void ShowGenderToggle();

    void ApplyBtnClick();
    void CustomCharChangeParts();
    void CustomBuyPopup();
    void CustomBuyPopupOk();
    void CustomBuyPopupCancel() { isClosetNext = false; }
    Sequence ShowBought(Pending<std::vector<s_CharCustomData>> all, int points, bool isSet = false);

    // Selling
    void SellBtnClick();
    void ShopBtnCheck();
    void SellPopupCall();
    void SellPopupOk(int64_t gold);
    Sequence ShowSold(std::vector<int> sold);

    void MileageLabelUpdate(int64_t amount);
    void GuideBtnClick();
    void GoldClick() { CashStoreClick(true); }
    void CashClick() { CashStoreClick(false); }
    void CashStoreClick(bool gold);

    Fitting fitting;
    bool isClosetNext = false; // after it
    Ref<CustomCharScript> customChar;
    Running Co_BuyCharAni;
    float rotateDuration = 1, rotatePerSec = 1, lightPerSec = 5;

    Ref<Toggle> toggleInven, toggleShop, toggleHead, toggleBody, toggleSet, toggleMale, toggleFemale;
    Ref<CustomItemScroll> itemScroll;
    Ref<Object> closetBGSprite, shopBGSprite;  // an empty list
    std::vector<Ref<CustomInfoItem>> infoItem; // the head, the body
    Ref<CustomInfoSetItem> setItemGroup;
    std::vector<Ref<CustomSkinItem>> skinItemArr;
    Ref<Object> charParent, dragObj, lightObj, effectObj;

    Ref<Button> applyBtn, sellBtn;
    Ref<Label> applyLabel, sellBtnLabel, listTitleLabel, infoLabel;
    Ref<Object> sellBtnObj, sellCancelBtnObj, sellTextGroup, noticePlace, bottomToggleGroup;

    Ref<Label> goldLabel, cashLabel, mileageLabel;
    Ref<Object> goldObj, cashObj, mileageObj;
};

} // namespace quillhaven
