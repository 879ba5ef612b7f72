// Asks whether a house may be taken into another one.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIMerge;

class UIPopupMerge : public HVUIPanelInterface
{
public:
    Ref<UIMerge> merge; // that asks

    void MergeAlert(int house, int townSkin);
    void PopupConfirm();
    void Close() override;

    static void describe(Class<UIPopupMerge>);

private:
    Ref<TextureView> buildTex;
    Ref<Label> buildName;
};

TexturePtr HousePicture(int house, int townSkin); // 0: it wears none

} // namespace quillhaven
