/*
 * Fills one reusable tooltip for whichever product is pointed at. StartTooltip hides the optional
 * parts and shows name and time, then the type of the building decides whether experience or
 * needed material is added, each along with the stock. The height grows with what is shown, and
 * SetHeight places everything by it. The material and amount kept on the way are what the help
 * button later opens.
 */
#include "production/product_tooltip.h"

#include "buildings/upgrades/ui_upgrade_info.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "production/product_start.h"
#include "production/storehouse/material_stock.h"
#include "rewards/reward_icons.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses tooltipClass{classOf<Tooltip>};

void Tooltip::describe(Class<Tooltip> c)
{
    using T = Tooltip;
    c.fields<&T::titleLabel, &T::timeObj>();
    c.field<&T::timeLabel>("timeObj/timeLabel");
    c.fields<&T::getMtrl, &T::needMtrl, &T::getEx>();
    c.field<&T::getExLabel>("getEx/getExLabel");
    c.fields<&T::mtrlImg, &T::tooltipBack, &T::tailSprite, &T::infoBtn>();
    c.click("infoBtn", &T::UIPanelUpgradeInfoStart);
}

void Tooltip::StartTooltip(const s_Material& product, const FieldUnit& workshop)
{
    // Without a product the tooltip stays just as it was, hidden or not.
    if (product.material_index == 0)
        return;
    object().setActive(true);
    // Hidden first, because an earlier product may have left them on; OffersHelp, too, reads
    // whether the button is active.
    const Ref<Object> parts[] = {mtrlImg->object(), needMtrl->object(), getMtrl->object(), getEx, infoBtn->object()};
    for (const auto& part : parts)
        part->setActive(false);
    // The height for name and time alone; ShowStock sets a greater one where more is shown.
    SetHeight(120);
    titleLabel->text = product.name;
    timeLabel->text = IntSecondToTimeLabel2(product.product_tot_time, -product.product_reduce_time);
    if (workshop.unit_type == FIELD_FACTORY_V1 || workshop.unit_type == FIELD_FACTORY_V10)
        ShowExperience(product, workshop);
    else if (workshop.unit_type == FIELD_FACTORY_V2)
        ShowNeed(product);
}

void Tooltip::ShowExperience(const s_Material& product, const FieldUnit& workshop)
{
    getEx->setActive(true);
    getExLabel->text = toText(product.product_xp + ExpOfLevel(workshop, product.product_xp));
    ShowStock(product, 180);
}

void Tooltip::ShowNeed(const s_Material& product)
{
    const s_Material& food = materialAllData.find(product.craft_material1);
    const int held = MaterialInvenCountByIndex(food.material_index);
    // Kept for the help button, which is clicked long after this product reference is gone.
    material = food.material_index;
    mtrlNeedCount = product.craft_material1_amount;
    const bool isShort = held < mtrlNeedCount;
    IconTextureSetByRewardDate(mtrlImg, {.reward_kind = e_RewardType::Mater, .reward_value = material});
    mtrlImg->object().setActive(true);
    // When too little is held, only that number is coloured differently, and the button appears
    // with it: 2 held of 3 needed is short, 3 of 3 is not.
    needMtrl->text =
        formatText(isShort ? "[ce4f2c]{0}[-] [0a2543]/ {1}[-]" : "[0a2543]{0} / {1}[-]", held, mtrlNeedCount);
    needMtrl->object().setActive(true);
    infoBtn->object().setActive(isShort);
    ShowStock(product, 250);
}

void Tooltip::ShowStock(const s_Material& product, int height)
{
    constexpr int stock = 219;
    getMtrl->text = Text(stock) + toText(MaterialInvenCountByIndex(product.product_id));
    getMtrl->object().setActive(true);
    SetHeight(height);
}

// Its tail points at the product below.
void Tooltip::SetHeight(int height)
{
    constexpr float tail = 150, over = 80;
    // At scale 1 a height of 180 gives a half of 90: the centre stands at 80 + 90 = 170, so the
    // lower edge is at 80 whatever the height. The title is then at 52, the stock at 14 and the
    // time at -46. The tail's 150 to the right cancels the shift of the whole to the left.
    const float half = float(height) / 2, scale = object().scale().x;
    tooltipBack->height = height;
    object().setPosition({-tail * scale, over + half * scale, 0});
    titleLabel->object().setPosition({0, half - 38, 0});
    getMtrl->object().setPosition({0, half - 76, 0});
    timeObj->setPosition({0, 44 - half, 0});
    tailSprite->setPosition({tail, -half, 0});
}

void Tooltip::UIPanelUpgradeInfoStart()
{
    doGuided("MtrlSlotHelp"_lesson + std::to_string(material), [this] {
        // Hidden before the other screen opens, so that it does not stay over it.
        object().setActive(false);
        OpenScreen<UIUpgradeInfo>()->UIUpgradeInfoSet(materialAllData.find(material), mtrlNeedCount);
    });
}

} // namespace quillhaven
