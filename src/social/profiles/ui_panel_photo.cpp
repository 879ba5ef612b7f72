#include "social/profiles/ui_panel_photo.h"

#include "engine/camera.h"
#include "engine/input.h"
#include "engine/runtime.h"
#include "engine/ui/touch_events.h"
#include "services/device/image_video_pick_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPhoto> photoScreen{e_UiPanel_PhotoEdit, "UIPanelPhoto", {.z = -500}};

void UIPanelPhoto::describe(Class<UIPanelPhoto> c)
{
    using T = UIPanelPhoto;
    c.fields<&T::gCutTrf, &T::gMaskTexture, &T::gOriginalTex, &T::edges, &T::buttons>();
    c.click("gWorkDoneBtn", &T::WorkDone).click("gCancelBtn", &T::WorkCancel).click("gRotationBtn", &T::Rotation);
}

void UIPanelPhoto::on_create()
{
    listenTo(gMaskTexture->object()).onPress.push_back([this](Object&, bool held) { gIsMaskClicked = held; });
    listenTo(gOriginalTex->object()).onPress.push_back([this](Object&, bool held) { gIsTextureClicked = held; });
}

void UIPanelPhoto::StartEditing()
{
    constexpr float margin = 2;
    const TexturePtr image = ImageVideoPickManager::Instance()->ImgTex();
    const vec2 corner = pixelToObject({screenSize().x, 0}, object());
    cut.Begin({image->width(), image->height()}, gMaskTexture->size(), corner - margin);
    gOriginalTex->texture = image;
    gIsMaskClicked = gIsTextureClicked = false;
    SetOnOffObjs(true);
    Show();
}

void UIPanelPhoto::SetOnOffObjs(bool shown)
{
    edges->setActive(shown);
    buttons->setActive(shown);
}

void UIPanelPhoto::Show()
{
    Object& picture = gOriginalTex->object();
    gCutTrf->setPosition(vec3(cut.frame, 0));
    picture.setPosition(vec3(cut.picture, 0));
    picture.setAngles({0, 0, -90.f * float(cut.quarterTurns)});
    gOriginalTex->width = int(cut.size.x);
    gOriginalTex->height = int(cut.size.y);
}

void UIPanelPhoto::on_update()
{
    constexpr float pixelsForNotch = 5;
    const auto& touches = input().touches();
    const auto inUi = [this](vec2 pixel) { return pixelToObject(pixel, object()); };
    if (touches.size() == 2)
    {
        const vec2 now = touches[0].at - touches[1].at, before = now - touches[0].moved + touches[1].moved;
        cut.Resize(glm::length(now) - glm::length(before));
    }
    else if (touches.size() == 1)
    {
        const vec2 way = inUi(touches[0].at) - inUi(touches[0].at - touches[0].moved);
        if (gIsMaskClicked)
            cut.MoveFrame(way);
        else if (gIsTextureClicked)
            cut.MovePicture(way);
    }
    else if (input().wheel() != 0) // who plays with a mouse has no second finger
        cut.Resize(input().wheel() * pixelsForNotch);
    Show();
}

void UIPanelPhoto::Rotation()
{
    PlayClick();
    cut.Turn();
}

void UIPanelPhoto::WorkDone()
{
    PlayClick();
    SetOnOffObjs(false);
    restart(capture, Capture());
}

Sequence UIPanelPhoto::Capture()
{
    co_await frameEnd();
    ImageVideoPickManager::Instance()->SetEditTexture(WhatIsInTheFrame());
    Close();
    if (EditCompleteCallBack)
        EditCompleteCallBack();
}

TexturePtr UIPanelPhoto::WhatIsInTheFrame() const
{
    constexpr int side = 256;
    constexpr float trimmed = 5; // pixels, of the frame's own edge
    const auto corners = gMaskTexture->worldCorners();
    const auto camera = cameraOfLayer(object().layer);
    const vec2 topLeft = camera->worldToScreen(corners[1]) + vec2(trimmed, 0);
    const vec2 size = camera->worldToScreen(corners[3]) - vec2(0, trimmed) - topLeft;
    const TexturePtr screen = runtime().picture();
    const vec2 whole{screen->width(), screen->height()};
    auto result = std::make_shared<Texture>(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            result->setPixel(x, y, screen->sample((topLeft + size * vec2(x, y) / float(side)) / whole));
    return result;
}

void UIPanelPhoto::WorkCancel()
{
    PlayClick();
    SystemCloseCall();
    if (EditCancelCallBack)
        EditCancelCallBack();
}

void UIPanelPhoto::SystemCloseCall()
{
    Close();
}

} // namespace quillhaven
