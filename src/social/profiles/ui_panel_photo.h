// Cuts the picture that a player has chosen for their profile: a finger moves it or the frame, two change its size.
#pragma once

#include <functional>

#include "engine/ui/sprite.h"
#include "social/profiles/photo_cut.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPhoto : public HVUIPanelInterface
{
public:
    std::function<void()> EditCompleteCallBack, EditCancelCallBack;

    void StartEditing(); // ImageVideoPickManager's picture, in whose place the cut one comes

    void AndroidBackBtnClick() override { WorkCancel(); }
    void SystemCloseCall() override;

    void on_create() override;
    void on_update() override;

    static void describe(Class<UIPanelPhoto>);

private:
    void WorkDone();
    void WorkCancel();
    void Rotation();
    void SetOnOffObjs(bool);
    void Show();
    Sequence Capture();
    Running capture;
    TexturePtr WhatIsInTheFrame() const;

    PhotoCut cut;
    bool gIsMaskClicked = false, gIsTextureClicked = false; // the finger holds the frame, or the picture

    Ref<Object> gCutTrf;      // the frame
    Ref<Widget> gMaskTexture; // in its size
    Ref<TextureView> gOriginalTex;
    Ref<Object> edges, buttons; // seen only while the player works on it
};

} // namespace quillhaven
