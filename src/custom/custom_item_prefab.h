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

    std::function<void(const s_CharCustomData&)> ItemClickCallBack;
    std::function<void(const s_PackageData&)> PackageDataCallBack;

    void StartCreateCharItem(const s_CharCustomData&, bool selected); // with its price
    void SelectSpriteEnable(bool);
    void ItemClick();
    void on_click() override { ItemClick(); }

    static void describe(Class<CustomItemPrefab>);

private:
    void ShowPrice();
    int Place() const; // in its list of rows of three

    Ref<TextureView> itemTexture;
    Ref<Sprite> priceSprite;
    Ref<Label> itemNameLabel, priceLabel, skillLabel;
    Ref<Object> selectSprite, haveGroup, newMark, priceGroup, nameGroup, skillGroup;
};

} // namespace quillhaven
