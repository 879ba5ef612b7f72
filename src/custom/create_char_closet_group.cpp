/*
 * Lets a new character pick hair, clothes and a skin from a list of presets. AddPresetList sorts
 * the presets into three lists, fills the skin buttons and opens the first tab; OpenTab then has
 * MakeItems build the cells for that tab. A click on a cell or a skin button moves the mark and
 * hands the costume to chosen; the choice itself isn't kept here.
 */
#include "custom/create_char_closet_group.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses createCharClosetClass{classOf<CreateCharClosetGroup>};

void CreateCharClosetGroup::describe(Class<CreateCharClosetGroup> c)
{
    using T = CreateCharClosetGroup;
    c.fields<&T::itemGroup, &T::toggleHead, &T::toggleBody>().field<&T::skinSelect>(3);
    c.click("toggleHead", &T::ToggleHeadClick).click("toggleBody", &T::ToggleBodyClick);
}

void CreateCharClosetGroup::on_create()
{
    // The index is captured by value, so each button remembers its own place, which is also the
    // place of its skin in itemSkinList.
    for (size_t i = 0; i < skinSelect.size(); ++i)
        listenTo(skinSelect[i]->object()).onClick.push_back([this, i](Object&) { SkinSelect(i); });
}

void CreateCharClosetGroup::AddPresetList(const std::vector<s_CharCustomData>& presets, int sex,
                                          const std::vector<int>& worn)
{
    // Hair and clothes must match the sex exactly; skins are taken whatever their sexType is.
    const auto choose = [&](int type) {
        std::vector<s_CharCustomData> costumes;
        std::ranges::copy_if(presets, std::back_inserter(costumes), [=](const s_CharCustomData& each) {
            return each.customType == type && (type == SkinCostume || each.sexType == sex);
        });
        return costumes;
    };
    itemHeadList = choose(HeadCostume);
    itemBodyList = choose(BodyCostume);
    itemSkinList = choose(SkinCostume);
    nowCustomList = worn;
    for (size_t i = 0; i < skinSelect.size(); ++i)
    {
        // With two skins the third button is hidden, which keeps SkinSelect from reading past the
        // end of the list.
        const bool isThere = i < itemSkinList.size();
        skinSelect[i]->object().setActive(isThere);
        if (isThere)
            skinSelect[i]->object().child("Icon")->get<TextureView>()->texture =
                GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR,
                                                                      itemSkinList[i].customImage);
    }
    const auto isWorn = [this](const s_CharCustomData& skin) {
        return std::ranges::count(nowCustomList, skin.customIndex) > 0;
    };
    // If no skin is worn, the index is the size of the list, which marks no visible button: with
    // two skins it is 2, a hidden one.
    MarkSkin(size_t(std::ranges::find_if(itemSkinList, isWorn) - itemSkinList.begin()));
    // 0 is no costume type, so OpenTab can't take the head tab for one that is already open and
    // builds its cells from the new lists.
    nowSelectToggle = 0;
    OpenTab(HeadCostume);
}

void CreateCharClosetGroup::OpenTab(int type)
{
    if (nowSelectToggle == type)
        return;
    PlayClick();
    (type == HeadCostume ? toggleHead : toggleBody)->setValue(true);
    // Has to come before MakeItems, which chooses its list by it.
    nowSelectToggle = type;
    MakeItems();
}

void CreateCharClosetGroup::MakeItems()
{
    // Costumes after the sixth get no cell.
    constexpr size_t most = 6, inRow = 3;
    constexpr float across = 200, down = 266;
    itemGroup->destroyChildren();
    const auto& costumes = nowSelectToggle == HeadCostume ? itemHeadList : itemBodyList;
    for (size_t i = 0; i < std::min(costumes.size(), most); ++i)
    {
        const auto made = addChild(itemGroup, "Prefabs/Q_UI_Prefabs/UI_CharCustomize/CreateCharItem");
        // Whole-number division gives the row: costume 4 is in column 1 of row 1, at (200, -266).
        made->setPosition({across * float(i % inRow), -down * float(i / inRow), 0});
        const auto item = made->get<CustomItemPrefab>();
        // Set before StartCreateCharItem, which looks at the place to tell whether the cell is a
        // gift.
        item->place = int(i);
        item->StartCreateCharItem(costumes[i], std::ranges::count(nowCustomList, costumes[i].customIndex) > 0);
        item->ItemClickCallBack = [this](const s_CharCustomData& costume) { ItemClickCallback(costume); };
    }
}

void CreateCharClosetGroup::ItemClickCallback(const s_CharCustomData& costume)
{
    PlayClick();
    for (const auto& item : itemGroup->getBelow<CustomItemPrefab>())
        item->SelectSpriteEnable(item->customData.customIndex == costume.customIndex);
    if (chosen)
        chosen(costume);
}

void CreateCharClosetGroup::SkinSelect(size_t button)
{
    PlayClick();
    MarkSkin(button);
    if (chosen)
        chosen(itemSkinList[button]);
}

void CreateCharClosetGroup::MarkSkin(size_t button)
{
    constexpr Color orange{1, 0.784f, 0, 1};
    for (size_t i = 0; i < skinSelect.size(); ++i)
    {
        skinSelect[i]->color = i == button ? orange : Color{};
        skinSelect[i]->object().child("Select_Sprite")->setActive(i == button);
    }
}

} // namespace quillhaven
