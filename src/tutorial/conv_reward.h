// What somebody gives the player in a conversation: a card with the gift, or with what is new to do.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class DGRewardItemInfo;
struct s_RewardItemData;

class ConvReward : public Component
{
public:
    void Show(const s_RewardItemData&);

    static void describe(Class<ConvReward>);

private:
    void ShowNews(const s_RewardItemData&);

    Ref<Label> title;
    Ref<DGRewardItemInfo> gift;
    Ref<Object> news;
    Ref<Sprite> newsIcon;
    Ref<Label> newsLabel;
};

} // namespace quillhaven
