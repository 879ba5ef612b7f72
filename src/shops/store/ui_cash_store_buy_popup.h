// Asks before gold or gems are bought.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shops/store_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GoodsPrice;

class UICashStoreBuyPopup : public HVUIPanelInterface
{
public:
    void UICashStoreBuyPopupStart(const s_CashStore&);
    void ExitBtnClick() override;

    static void describe(Class<UICashStoreBuyPopup>);

private:
    void CashStoreItemBuyOk();

    s_CashStore cashStoreData;
    bool gIsClosing = false;
    Ref<TextureView> itemTexture;
    Ref<Label> storeItemTitle;
    Ref<Sprite> currency;
    Ref<GoodsPrice> price;
};

} // namespace quillhaven
