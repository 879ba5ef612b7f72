#include "rewards/reward_icons.h"

#include <optional>

#include "buildings/building_tables.h"
#include "core/game_res_manager.h"
#include "custom/custom_tables.h"
#include "dungeon/mystery_maps.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_events.h"
#include "heroes/hero_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "production/production_tables.h"
#include "production/storehouse/material_tables.h"
#include "shops/store_tables.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr auto itemAtlas = &GameResManager::GetUiItemAtlas;
constexpr auto menuAtlas = &GameResManager::GetUIMenuAtlas;
using Atlas = std::string (GameResManager::*)() const;

// Each part is none where the reward has nothing of the kind.
struct Look
{
    std::optional<std::string> picture;
    e_ResourceType pictures = e_ResourceType::ICON_ITEM;
    int bundle = 0;
    std::string folder;

    Atlas atlas = nullptr;
    std::optional<std::string> sprite;

    std::string name = "--";
    int grade = 0;
};

Look Item(const std::string& icon, const std::string& name = "--", int grade = 0)
{
    return {.picture = icon, .atlas = itemAtlas, .sprite = icon, .name = name, .grade = grade};
}

Look Plain(const std::string& icon, const std::string& name = "--")
{
    return {.picture = icon, .name = name};
}

Look Coins(const std::string& icon, int label, bool big)
{
    Look look = Item(icon, Text(label));
    if (big)
        look.sprite->append("_big");
    return look;
}

Look House(int index, bool hide)
{
    Look look{.atlas = &GameResManager::GetUiBuildingAtlas};
    const FieldUnitData_DB* unit = _fieldUnit_DB.search(index);
    if (unit)
    {
        look.pictures = e_ResourceType::ICON_BUILD;
        look.picture = look.sprite = unit->model_name;
        look.bundle = unit->bundle;
        look.name = unit->name;
    }
    if (hide)
    {
        look.atlas = itemAtlas;
        look.sprite = "main_icon_blueprint";
        look.name = Text(360);
    }
    return look;
}

Look Hero(int kind, bool hide)
{
    const s_HeroData& hero = charAllDataTable.find(kind);
    return {.picture = hero.thumb,
            .pictures = e_ResourceType::ICON_CHAR,
            .name = hide ? Text(363) : hero.name,
            .grade = hero.grade};
}

Look Energy(int size)
{
    return {.picture = size < 0 ? "icon_Energy" : formatText("store_Energy_{0:00}", size + 1),
            .atlas = menuAtlas,
            .sprite = "category_energy",
            .name = Text(364)};
}

Look Costume(int index)
{
    const s_CharCustomData& costume = customAllData.find(index);
    return {.picture = costume.customImage, .pictures = e_ResourceType::ICON_CHAR, .name = costume.customName};
}

Look Visitor(int index)
{
    const s_VipInfoData* visitor = vipInfoDataList.search(index);
    if (!visitor)
        return {};
    return {.picture = visitor->char_img, .pictures = e_ResourceType::ICON_CHAR, .name = visitor->name};
}

Look Skin(int index)
{
    const s_TownSkinData* skin = townSkinTable.search(index);
    if (!skin)
        return {};
    return {.picture = skin->thumbnail,
            .pictures = e_ResourceType::ICON_BUILD,
            .bundle = skin->bundle,
            .name = skin->skinName};
}

Look CouponLook(int index)
{
    const auto& coupons = UserDataManager::Instance()->couponItemDic;
    const auto coupon = coupons.find(eCouponItem(index));
    return coupon != coupons.end() ? Plain(coupon->second.couponImage, coupon->second.couponName) : Look();
}

// The bank's meat looks as the bank does.
Look Meat()
{
    return Plain(gPiggyBankLocalDataList.find(UserDataManager::Instance()->gPiggyBankData.idx).meatTexName);
}

Look OfSeason(const s_RewardItemData& reward)
{
    const s_SeasonEvent_UIInfo* season = SeasonEventManager::Instance()->GetCurrentSeasonEventUIInfo();
    return {
        .picture = reward.reward_img, .pictures = e_ResourceType::SEASON_EVENT, .folder = season ? season->folder : ""};
}

Look LookOf(const s_RewardItemData& reward, bool big = false, bool hide = false)
{
    const int index = reward.reward_value;
    switch (reward.reward_kind)
    {
    case e_RewardType::Gold:
        return Coins("icon_gold", 69, big);
    case e_RewardType::Cash:
        return Coins("icon_cash", 358, big);
    case e_RewardType::Exp:
        return {.picture = "icon_exp", .atlas = itemAtlas, .sprite = big ? "xp_big" : "xp", .name = Text(359)};
    case e_RewardType::SocialPoint:
        return {.picture = "icon_sp", .atlas = menuAtlas, .sprite = "category_sp", .name = Text(365)};
    case e_RewardType::Mater:
    {
        const s_Material& material = materialAllData.find(index);
        return Item(material.icon, material.name, material.grade);
    }
    case e_RewardType::Accessory:
    {
        const s_AccessoryData& accessory = accessoryAllData.find(index);
        return Item(accessory.img, accessory.name, accessory.grade);
    }
    case e_RewardType::Building:
        return House(index, hide);
    case e_RewardType::MysteryMap:
        return Item(MysteryMapDataByItemIndex(index).iconImg, Text(361));
    case e_RewardType::Character:
    case e_RewardType::GradedCharacter:
        return Hero(index, hide);
    case e_RewardType::ReinforceSton:
    {
        const s_PowerItemData& stone = powerItemAllData.find(index);
        return Item(stone.icon_name, Text(362), stone.grade);
    }
    case e_RewardType::Stamina:
        return Energy(index);
    case e_RewardType::RouletteStar:
        return Plain("icon_star", Text(69));
    case e_RewardType::MaxPop:
        return {
            .picture = "icon_worker_max", .atlas = &GameResManager::GetUIBuildShopAtlas, .sprite = "icon_worker_max"};
    case e_RewardType::Pop:
        return Plain("icon_worker");
    case e_RewardType::CustomMileage:
        return Plain("mileage_icon");
    case e_RewardType::Heart:
        return Plain("icon_heart");
    case e_RewardType::FieldCharacter:
        return Visitor(index);
    case e_RewardType::Medal:
        return Plain("icon_medal");
    case e_RewardType::AnimalDungeonKey:
        return Plain("icon_key");
    case e_RewardType::CastellanCostume:
        return Costume(index);
    case e_RewardType::Summon:
    {
        const s_SummonData* summon = SummonAllData.search(index);
        return summon ? Plain(summon->icon, summon->summon_name) : Look();
    }
    case e_RewardType::SeasonEventItem:
    case e_RewardType::SeasonEventRankPoint:
        return OfSeason(reward);
    case e_RewardType::MiniGameItem:
    {
        const s_MiniGameItem* item = gMiniGameItemDic.search(eMiniItem(index));
        return item ? Plain(item->itemTex, item->itemName) : Look();
    }
    case e_RewardType::MiniGameClover:
        return Plain("icon_clover_01", Text(1483));
    case e_RewardType::Coupon:
        return CouponLook(index);
    case e_RewardType::TownSkin:
        return Skin(index);
    case e_RewardType::HappyPoint:
        return Plain("icon_happy");
    case e_RewardType::WareBuff:
    {
        const sExtraStorage* room = gExtraStorageDic.search(index);
        return room ? Plain(room->iconName, room->name) : Look();
    }
    case e_RewardType::PiggyBankMeat:
        return Meat();
    case e_RewardType::NoAds:
    {
        const s_NoAdsData& offer = NoAdsDataDict.find(index);
        return Plain(offer.icon, offer.name);
    }
    default:
        return {};
    }
}

} // namespace

Ref<TextureView> IconTextureSetByRewardDate(Ref<TextureView> view, const s_RewardItemData& reward)
{
    const Look look = LookOf(reward);
    if (look.picture)
        view->texture = GameResManager::Instance()->LoadTextureResAssetBundle(look.pictures, *look.picture, look.bundle,
                                                                              look.folder);
    return view;
}

Ref<Sprite> IconSpriteSetByRewardDate(Ref<Sprite> sprite, const s_RewardItemData& reward, bool big, bool hide)
{
    const Look look = LookOf(reward, big, hide);
    if (look.atlas)
        sprite->atlas = (*GameResManager::Instance().*look.atlas)();
    if (look.sprite)
        sprite->spriteName = *look.sprite;
    return sprite;
}

std::string IconNameByRewardDate(const s_RewardItemData& reward, bool hide)
{
    return LookOf(reward, false, hide).name;
}

int ItemGreadByRewardDate(const s_RewardItemData& reward)
{
    return LookOf(reward).grade;
}

Ref<TextureView> IconTextureSetEventObjByEventObjIndex(Ref<TextureView> view, int eventObject)
{
    view->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD,
                                                                          eventObjAllData.find(eventObject).model_name);
    return view;
}

} // namespace quillhaven
