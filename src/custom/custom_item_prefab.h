// A costume in a list: its picture, its name, and what it costs or brings.
#pragma once

#include <functional>

#include "custom/costumes.h"
#include "data/packages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

const char* CurrencyIcon(int costType); // none for what isn't a currency

class CustomItemPrefab : public Touchable
{
public:
    s_CharCustomData customData;
    s_PackageData packageData;
    bool sellCheck = false; // marked to be sold
    int place = 0;          // in its list

    std::function<void(const s_CharCustomData&)> ItemClickCallBack;
    std::function<void(const s_PackageData&)> PackageDataCallBack;

    void StartCreateCharItem(const s_CharCustomData&, bool selected); // with its price
    void StartCreateCharItemPackage(const s_PackageData&, bool selected);
    void StartCreateCharItemInven(const s_CharCustomData&, bool selected);     // the player has it
    void StartCreateCharItemInvenSell(const s_CharCustomData&, bool selected); // with what it would bring
    void StartBuyCustomItem(const s_CharCustomData&);                          // on a bill
    void StartBuyCustomPakageItem(const s_CharCustomData&);                    // the same, as a part of a package
    void CustomItemPriceUpdate();                                              // it isn't a gift any more
    void SelectSpriteEnable(bool);
    void ItemClick();
    void on_click() override { ItemClick(); }

    static void describe(Class<CustomItemPrefab>);

private:
    void ShowItem(const std::string& name, const std::string& picture);
    void ShowPrice(int costType, int64_t price);
    void ShowPoints(int points);

    Ref<TextureView> itemTexture;
    Ref<Sprite> priceSprite;
    Ref<Label> itemNameLabel, priceLabel, skillLabel;
    Ref<Object> selectSprite, haveGroup, newMark, priceGroup, nameGroup, skillGroup;
};

} // namespace quillhaven
