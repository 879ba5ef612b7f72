// Something that helps in a play. A tap takes it along, or leads to the store where there is none.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

class MiniGameUseItemPrefab : public Component
{
public:
    void SetMiniGameUseItemPrefab(eMiniItem);
    void UpdateItemState(); // after the count has changed

    static void describe(Class<MiniGameUseItemPrefab>);

private:
    enum e_ItemState
    {
        NO_HAVE_ITEM,
        HAVE_ITEM,
        USE_ITEM,
    };

    bool ItemBtnClick();
    std::string Lesson() const;
    void Choose(bool);

    eMiniItem itemKind = eMiniItem::NONE;
    e_ItemState curItemState = NO_HAVE_ITEM;
    double changedAt = -1;

    Ref<Object> labelObj, plusObj, checkObj;
    Ref<Label> haveLabel;
    Ref<Sprite> itemTexture;
};

} // namespace quillhaven
