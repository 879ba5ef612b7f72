// Floats over a visitor who lives in the town: how well they know the player, and what they would like to have.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

struct s_VipData;
struct s_VipInfoData;

class VipInfoPrefabScript : public Touchable
{
public:
    void ShowVipInfo(const Ref<Object>& target, const s_VipData&, const s_VipInfoData&);
    void SetClickCallBack(std::function<void()> call) { clicked = std::move(call); }
    void VipInfoDelete() { object().destroy(); }

    void OnTouchClick();
    void on_click() override { OnTouchClick(); }

    static void describe(Class<VipInfoPrefabScript>);

private:
    Ref<Label> vipName, vipLevel, vipNeedCount, vipNeedTime, vipMtrlNeedCount;
    Ref<TextureView> mtrlTexture;
    Ref<Slider> vipSlider;
    std::function<void()> clicked;
};

} // namespace quillhaven
