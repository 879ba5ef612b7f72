#include "guild/goods/ui_panel_guild_donation_accessory_script.h"

#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/inventory.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildDonationAccessoryScript> guildDonationAccessoryScreen{
    e_UiPanel_GuildDonationAccessory, "UIPanelGuildDonationAccessory", {.z = -1000}};

void UIPanelGuildDonationAccessoryScript::describe(Class<UIPanelGuildDonationAccessoryScript> c)
{
    using T = UIPanelGuildDonationAccessoryScript;
    c.fields<&T::itemGroup, &T::emptyText, &T::main, &T::sub, &T::subTitle, &T::accessoryCombatPoint, &T::accessoryIcon,
             &T::iconBack>();
    c.click("exitBtn", &T::ExitBtnClick).click("sellBtnObj", &T::SellBtnClick);
}

void UIPanelGuildDonationAccessoryScript::on_create()
{
    itemGroup->onClick = callOf(this, &UIPanelGuildDonationAccessoryScript::ItemClick);
}

void UIPanelGuildDonationAccessoryScript::StartGuildDonationAccessoryScript()
{
    for (const auto& part : {main, sub})
    {
        part->setEnabled(false);
        part->object().setPosition(part->from);
    }
    sub->object().setActive(false);
    ItemListEdit();
}

void UIPanelGuildDonationAccessoryScript::ItemListEdit()
{
    std::vector<int> held;
    for (const s_AccessoryInvenData& entry : My<HeroItems>().userAccessoryInvenList)
        held.push_back(entry.accessor_index);
    selectItemIndex = 0;
    emptyText->setActive(held.empty());
    itemGroup->Show(std::move(held));
}

void UIPanelGuildDonationAccessoryScript::ItemClick(int accessory)
{
    HVSoundManager::Instance()->StartSound(137);
    if (selectItemIndex == 0)
    {
        sub->object().setActive(true);
        main->replay();
        sub->replay();
    }
    selectItemIndex = accessory;
    const s_AccessoryData& item = accessoryAllData.find(accessory);
    subTitle->text = item.name;
    accessoryCombatPoint->text = formatText("+{0}", item.point);
    accessoryIcon->spriteName = item.img;
    iconBack->spriteName = formatText("item_bg_{0}", item.grade);
}

void UIPanelGuildDonationAccessoryScript::SellBtnClick()
{
    const int given = selectItemIndex;
    PlayClick();
    if (given == 0 || !SubAccessoryInvenList(given))
        return;
    main->playReversed();
    sub->playReversed();
    ItemListEdit();
    if (UIPopupWareCallback)
        UIPopupWareCallback({.reward_kind = e_RewardType::Accessory, .reward_value = given, .reward_amount = 1});
}

} // namespace quillhaven
