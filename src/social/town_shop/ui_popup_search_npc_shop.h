// A dealer is back: three offers of what the player wanted, of which they can buy one.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_tables.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AskTwice;
class NpcShopPerson;
class UINpcShop;

class NpcShopOffer : public Component
{
public:
    Ref<TextureView> mtrlIcon;
    Ref<AskTwice> searchBtn;

    void Show(int material, int count, const std::string& price);

    static void describe(Class<NpcShopOffer>);

private:
    void SearchBtnClick();

    Ref<Label> mtrlCount, mtrlPrice;
};

class UIPopupSearchNpcShop : public GuidedScreen
{
public:
    void StartUIPopupSearchNpcShop(Ref<UINpcShop>, const s_Material&);
    void NpcShopSearchMtrlAdd(NpcShopOffer&);

    void ExitBtnClick() override { LeaveWithClick(); }

    static void describe(Class<UIPopupSearchNpcShop>);

private:
    Sequence SearchMtrl();
    void ShowDecoy(NpcShopOffer&) const;
    bool Pay(int price) const;
    void OtherSearchNpcShop();

    Ref<UINpcShop> npcShop;
    s_Material npcShopMtrlInfo; // that was wanted
    Ref<NpcShopPerson> dealer;
    std::vector<Ref<NpcShopOffer>> gNpcShopItemList;
    size_t randomCountIndex = 0; // so many offers are revealed
    Running search;
};

} // namespace quillhaven
