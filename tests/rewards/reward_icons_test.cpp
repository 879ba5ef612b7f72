#include <gtest/gtest.h>

#include "rewards/reward_icons.h"

#include <set>

#include "data/shared_tables.h"
#include "game/start_game.h"
#include "shops/store_tables.h"
#include "tests/core/label_texts.h"
#include "tests/play/player.h"
#include "town/units/unit_tables.h"
#include "user/user_data_manager.h"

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

// Two of these coupons are offered side by side.
TEST(RewardIcons, CouponsAndTheBanksFoodAreDrawn)
{
    Player player(gameSettings());
    GetCouponData();
    const auto user = UserDataManager::Instance();
    user->gPiggyBankData.idx = 1;
    const Ref<TextureView> view = world().create("Icon").add<TextureView>();
    const auto drawn = [&](e_RewardType kind, int index) {
        view->texture = nullptr;
        return IconTextureSetByRewardDate(view, {kind, index, 1})->texture;
    };
    EXPECT_TRUE(drawn(e_RewardType::PiggyBankMeat, 0));
    std::set<TexturePtr> forGoods;
    for (const auto& [kind, coupon] : user->couponItemDic)
    {
        const TexturePtr picture = drawn(e_RewardType::Coupon, int(kind));
        EXPECT_TRUE(picture) << coupon.couponName;
        if (coupon.couponType == 2)
            EXPECT_TRUE(forGoods.insert(picture).second) << coupon.couponName;
    }
}

} // namespace
