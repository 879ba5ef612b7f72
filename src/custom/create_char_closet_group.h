// Hair, clothes and skins from which a new character can choose.
#pragma once

#include "custom/custom_item_prefab.h"
#include "engine/ui/toggle.h"

namespace quillhaven
{

class CreateCharClosetGroup : public Component
{
public:
    // Called after the marks have moved; may be left empty.
    std::function<void(const s_CharCustomData&)> chosen;

    void AddPresetList(const std::vector<s_CharCustomData>& presets, int sex, const std::vector<int>& worn);
    void ToggleHeadClick() { OpenTab(HeadCostume); }
    void ToggleBodyClick() { OpenTab(BodyCostume); }
    void ItemClickCallback(const s_CharCustomData&);

    void on_create() override;

    static void describe(Class<CreateCharClosetGroup>);

private:
    void OpenTab(int type);
    void MakeItems();
    void SkinSelect(size_t button);
    // An index that no button has takes the mark from all of them.
    void MarkSkin(size_t button);

    Ref<Object> itemGroup;
    Ref<Toggle> toggleHead, toggleBody;
    std::vector<Ref<Sprite>> skinSelect;

    std::vector<s_CharCustomData> itemHeadList, itemBodyList, itemSkinList;
    // The customIndex of each costume worn when AddPresetList was called; MakeItems marks its
    // cells by it.
    std::vector<int> nowCustomList;
    // After AddPresetList it is HeadCostume or BodyCostume; MakeItems treats whatever isn't the
    // head as the body.
    int nowSelectToggle = 0; // the type that is shown
};

} // namespace quillhaven
