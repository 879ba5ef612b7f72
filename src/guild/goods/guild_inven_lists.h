// What lies in the guild's storehouse, in rows: goods, and what heroes can carry.
#pragma once

#include <functional>

#include "data/reward_item.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

struct s_AccessoryData;

// A cell for one good. It passes itself to onClick, so the receiver can read itemData and reach
// the object.
class GuildInvenMaterialPrefabScript : public Touchable
{
public:
    s_RewardItemData itemData;
    // Has to be set before the first touch, as calling an empty std::function throws;
    // GuildMaterialList::FillCell copies its own in.
    std::function<void(GuildInvenMaterialPrefabScript&)> onClick;

    void StartGuildInvenMaterialPrefab(const s_RewardItemData&);

    void on_click() override { onClick(*this); }

    static void describe(Class<GuildInvenMaterialPrefabScript>);

private:
    Ref<TextureView> icon;
    Ref<Label> countLabel;
};

// A cell with two touches: one on the cell goes to onClick, which carries no argument, and one on
// the button goes to AccessoryGetCallback with the accessory's index.
class GuildInvenAccessoryPrefabScript : public Touchable
{
public:
    std::function<void()> onClick;
    std::function<void(int accessory)> AccessoryGetCallback;

    void StartGuildInvenAccessoryPrefabScript(const s_AccessoryData&);
    void GetBtnVisible(bool shown); // in the place of what it is worth

    void on_click() override { onClick(); }

    static void describe(Class<GuildInvenAccessoryPrefabScript>);

private:
    void GetBtnClick() { AccessoryGetCallback(accessoryIndex); }

    int accessoryIndex = 0;
    Ref<Sprite> boxSprite, itemSprite;
    Ref<Object> weaponGrade, infoGroup, getBtn;
    Ref<Label> nameLabel, attackLabel;
};

class GuildMaterialList : public CellScroll
{
public:
    std::function<void(GuildInvenMaterialPrefabScript&)> onClick;
    // Called without a check when the cells move, so the list's user has to set it before that.
    std::function<void()> onMove;

    void Show(std::vector<s_RewardItemData>);

    static void describe(Class<GuildMaterialList>);

private:
    void FillCell(Object& cell, int place) override;
    void ItemOnMove() override { onMove(); }

    std::vector<s_RewardItemData> lines;
};

class GuildAccessoryList : public CellScroll
{
public:
    std::function<void(int accessory)> onClick, onTake; // one of them: with the second, a touch leads to a button

    void Show(std::vector<int> accessories);

    static void describe(Class<GuildAccessoryList>);

private:
    void FillCell(Object& cell, int place) override;
    void Choose(int place);

    // What Show has kept of the list handed to it, so there may be fewer; a place is an index into
    // this.
    std::vector<int> accessories;
    // -1 matches no place, so no cell shows its button.
    int chosen = -1; // place
};

} // namespace quillhaven
