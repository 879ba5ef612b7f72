// Tells of a workshop's product: how long it takes, how much of it there is, and what it brings or takes. Where that is
// too little, a button leads to where more is to be had.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldUnit;
struct s_Material;

class Tooltip : public Component
{
public:
    void StartTooltip(const s_Material& product, const FieldUnit& workshop);
    bool OffersHelp() const { return infoBtn->object().active(); }

    static void describe(Class<Tooltip>);

private:
    void ShowExperience(const s_Material& product, const FieldUnit& workshop);
    void ShowNeed(const s_Material& product);
    void ShowStock(const s_Material& product, int height);
    void SetHeight(int);
    void UIPanelUpgradeInfoStart();

    Ref<Label> titleLabel, timeLabel, getMtrl, needMtrl;
    Ref<Object> timeObj, getEx, tailSprite;
    Ref<Label> getExLabel;
    Ref<TextureView> mtrlImg;
    Ref<Sprite> tooltipBack;
    Ref<Button> infoBtn;
    int material = 0, mtrlNeedCount = 0; // that the product is made of
};

} // namespace quillhaven
