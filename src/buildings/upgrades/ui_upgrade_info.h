// Tells of a material that something needs: what there is of it, where more is to be had, and what the rest costs.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_tables.h"
#include "tutorial/guided_screen.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

// A building that makes it, or a place in the town that leads to it.
struct MaterialSource
{
    int building = 0, eventObject = 0;
};

class UIUpgradeInfoItem : public Component
{
public:
    void Show(MaterialSource);
    void Click(); // leads there

    static void describe(Class<UIUpgradeInfoItem>);

private:
    MaterialSource source;
    Ref<TextureView> picture;
    Ref<Label> nameLabel, moveLabel;
};

class UpgradeInfoScroll : public VKScroll
{
public:
    void StartUpgradeInfoScroll(const s_Material&);

    static void describe(Class<UpgradeInfoScroll>);

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<MaterialSource> sources;
};

class UIUpgradeInfo : public GuidedScreen
{
public:
    std::function<void()> onBought; // what was missing is there; once

    void UIUpgradeInfoSet(const s_Material&, int needed = 0); // 0: nothing asks for it just now
    void UpgradeMtrlBuyOk();
    void MoveUIProduct(MaterialSource);
    void ExitBtnClick() override { LeaveWithClick(); }

    static void describe(Class<UIUpgradeInfo>);

private:
    void ShowCount();
    void Bought();

    int material = 0, mtrlComCount = 0;
    Ref<TextureView> icon;
    Ref<Label> nameLabel, descLabel, buyMtrlItemCount;
    Ref<Button> mtrlBuyBtn;
    Ref<UpgradeInfoScroll> sourceList;
};

} // namespace quillhaven
