#include <gtest/gtest.h>

#include "rewards/reward_icons.h"

#include "game/start_game.h"
#include "shops/store_tables.h"
#include "tests/core/label_texts.h"
#include "tests/play/player.h"
#include "town/units/unit_tables.h"

namespace
{

using namespace quillhaven;

TEST(RewardIcons, EachKindHasItsPictureNameAndGrade)
{
    Player player(gameSettings());
    setTexts({{69, "Gold"}, {360, "A blueprint"}, {364, "Energy"}});
    const FieldUnitData_DB& castle = _fieldUnit_DB.first();
    const struct
    {
        s_RewardItemData reward;
        bool big, hide;
        std::string sprite, name;
    } cases[] = {
        {{e_RewardType::None}, false, false, "old", "--"},
        {{e_RewardType::Gold, 0, 5}, false, false, "icon_gold", "Gold"},
        {{e_RewardType::Gold, 0, 5}, true, false, "icon_gold_big", "Gold"},
        {{e_RewardType::Stamina, 9}, false, false, "category_energy", "Energy"},
        {{e_RewardType::Building, castle.unit_index}, false, false, castle.model_name, castle.name},
        {{e_RewardType::Building, castle.unit_index}, false, true, "main_icon_blueprint", "A blueprint"},
        {{e_RewardType::Building, -7}, false, false, "old", "--"},
        {{e_RewardType::NoAds, 1}, false, false, "old", NoAdsDataDict.find(1).name},
        {{e_RewardType::MiniGameItem, 99}, false, false, "old", "--"},
        {{e_RewardType::BonusTime}, false, false, "old", "--"},
    };
    const Ref<Sprite> sprite = world().create("Icon").add<Sprite>();
    for (const auto& [reward, big, hide, picture, name] : cases)
    {
        SCOPED_TRACE(int(reward.reward_kind));
        sprite->spriteName = "old";
        IconSpriteSetByRewardDate(sprite, reward, big, hide);
        EXPECT_EQ(sprite->spriteName, picture);
        EXPECT_EQ(IconNameByRewardDate(reward, hide), name);
    }
}

} // namespace
