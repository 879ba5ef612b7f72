#include "custom/closet/fitting.h"

#include <algorithm>

#include "custom/hv_char_customize_manager.h"

namespace quillhaven
{

namespace
{

using Costumes = std::vector<s_CharCustomData>;

constexpr int clothes[] = {HeadCostume, BodyCostume, SkinCostume};

const s_CharCustomData* FindOfType(const Costumes& costumes, int type)
{
    const auto found = std::ranges::find(costumes, type, &s_CharCustomData::customType);
    return found != costumes.end() ? &*found : nullptr;
}

s_CharCustomData OfType(const Costumes& costumes, int type)
{
    const s_CharCustomData* found = FindOfType(costumes, type);
    return found ? *found : s_CharCustomData();
}

auto HasKey(const s_CharCustomData& costume)
{
    return [key = costume.customServerKey](const s_CharCustomData& each) { return each.customServerKey == key; };
}

} // namespace

void Fitting::Begin(Costumes all, const s_UserCharCustomData& worn)
{
    userCustomInvenList = std::move(all);
    userNowSetList = worn.userCustomDataIndexList;
    userSex = nowGenderIndex = worn.customCharSex;
    std::erase_if(changePartsList, [this](const s_CharCustomData& skin) {
        return skin.customIndex == OfType(userNowSetList, SkinCostume).customIndex;
    });
    TakeOffAll();
}

void Fitting::GoTo(Face face)
{
    nowPanelType = face;
    nowSelectToggle = HeadCostume;
    sellMode = false;
    sellItemList.clear();
    TakeOffAll();
}

void Fitting::ShowGender(int sex)
{
    nowGenderIndex = sex;
    TakeOffAll();
}

std::vector<const s_CharCustomData*> Fitting::GetUserInvenItemListByCustomType(int type, int sex) const
{
    std::vector<const s_CharCustomData*> found;
    for (const s_CharCustomData& each : userCustomInvenList)
        if (each.customType == type && (sex == 0 || each.sexType == sex) &&
            (!sellMode || type == SkinCostume || (each.sale != 0 && each.customUse != 1)))
            found.push_back(&each);
    return found;
}

std::vector<const s_CharCustomData*> Fitting::Offered() const
{
    if (nowPanelType == Shop)
        return HVCharCustomizeManager::Instance()->GetCustomAllDataByCustomTypeAndGenderType(nowSelectToggle,
                                                                                             nowGenderIndex);
    return GetUserInvenItemListByCustomType(nowSelectToggle, nowGenderIndex);
}

bool Fitting::CheckGenderItem(int sex) const
{
    return std::ranges::any_of(userCustomInvenList, [sex](const s_CharCustomData& each) {
        return each.customType == SexCostume && each.sexType == sex;
    });
}

// --- What they have on

// In the shop they can have another one of what they wear.
bool Fitting::Choose(const s_CharCustomData& costume)
{
    const bool isForSale = nowPanelType == Shop && IsOwnSex() && costume.customType != SkinCostume;
    if (isForSale ? IsMarked(costume) : IsSame(costume, TriedOn(costume.customType)))
        return false;
    std::erase_if(changePartsList, [&](const auto& each) { return each.customType == costume.customType; });
    if (isForSale || !IsSame(costume, Unchanged(costume.customType)))
        changePartsList.push_back(costume);
    return true;
}

void Fitting::ChoosePackage(const s_PackageData& package)
{
    TakeOffAll();
    nowSelectPackage = package;
    for (const s_RewardItemData& product : package.packageProduct)
        changePartsList.push_back(
            HVCharCustomizeManager::Instance()->GetCustomAllDataByCustomIndex(product.reward_value));
}

void Fitting::TakeOff(int type)
{
    std::erase_if(changePartsList, [type](const auto& each) { return each.customType == type; });
}

void Fitting::TakeOffAll()
{
    nowSelectPackage = {};
    std::erase_if(changePartsList, [](const auto& each) { return each.customType != SkinCostume; });
}

const s_CharCustomData* Fitting::Chosen(int type) const
{
    return FindOfType(changePartsList, type);
}

s_CharCustomData Fitting::TriedOn(int type) const
{
    const s_CharCustomData* chosen = Chosen(type);
    return chosen ? *chosen : Unchanged(type);
}

// The other sex comes in the first clothes that the player has for it, or that the shop has.
s_CharCustomData Fitting::Unchanged(int type) const
{
    if (IsOwnSex() || type == SkinCostume)
        return OfType(userNowSetList, type);
    if (nowPanelType == Shop)
        return OfType(HVCharCustomizeManager::Instance()->GetFirstItemShop(nowGenderIndex), type);
    const auto isFirst = [&](const s_CharCustomData& each) {
        return each.customType == type && each.sexType == nowGenderIndex && each.sale == 0;
    };
    const auto found = std::ranges::find_if(userCustomInvenList, isFirst);
    return found != userCustomInvenList.end() ? *found : s_CharCustomData();
}

// The player may have two of a kind. What the shop has is none of theirs yet, and skins are always theirs.
bool Fitting::IsSame(const s_CharCustomData& one, const s_CharCustomData& other) const
{
    return one.customIndex == other.customIndex &&
           (nowPanelType == Shop || one.customServerKey == other.customServerKey);
}

bool Fitting::IsMarked(const s_CharCustomData& costume) const
{
    if (sellMode)
        return std::ranges::any_of(sellItemList, HasKey(costume));
    return (Chosen(costume.customType) || !IsOwnSex()) && IsSame(costume, TriedOn(costume.customType));
}

bool Fitting::HasChanges() const
{
    const bool hasSkin = nowPanelType == Closet && Chosen(SkinCostume);
    return !sellMode && (!IsOwnSex() || Chosen(HeadCostume) || Chosen(BodyCostume) || hasSkin);
}

// --- What the server is asked for

std::vector<int> Fitting::ToWear() const
{
    std::vector<int> keys;
    for (const int type : clothes)
        keys.push_back(TriedOn(type).customServerKey);
    for (const s_CharCustomData& each : userCustomInvenList)
        if (each.customType == SexCostume && each.sexType == nowGenderIndex)
        {
            keys.push_back(each.customServerKey);
            break;
        }
    return keys;
}

Costumes Fitting::Basket() const
{
    Costumes basket;
    for (const int type : {HeadCostume, BodyCostume})
        if (Chosen(type) || !IsOwnSex())
            basket.push_back(TriedOn(type));
    return basket;
}

bool Fitting::HasSomeOfBasket() const
{
    return std::ranges::any_of(Basket(), [this](const s_CharCustomData& costume) {
        return std::ranges::count(userCustomInvenList, costume.customIndex, &s_CharCustomData::customIndex) > 0;
    });
}

Fitting::Order Fitting::ToBuy() const
{
    Order order{.sex = IsOwnSex() ? 0 : nowGenderIndex};
    Costumes bought = Basket();
    for (const s_CharCustomData& costume : bought)
        order.points += costume.customPoint;
    if (const s_CharCustomData* skin = Chosen(SkinCostume))
        bought.push_back(*skin);
    for (const int type : clothes)
    {
        order.worn.push_back(OfType(userNowSetList, type).customServerKey);
        order.bought.push_back(OfType(bought, type).customIndex);
    }
    return order;
}

Fitting::Order Fitting::ToBecome(int sex) const
{
    const auto wardrobe = HVCharCustomizeManager::Instance();
    Order order{.sex = sex};
    for (const int kind : sex == 1 ? wardrobe->defaultMale : wardrobe->defaultFemale)
    {
        const s_CharCustomData& costume = wardrobe->GetCustomAllDataByCustomIndex(kind);
        order.worn.push_back(OfType(userNowSetList, costume.customType).customServerKey);
        order.bought.push_back(kind);
        order.points += costume.customPoint;
    }
    return order;
}

// --- Selling

bool Fitting::MarkToSell(const s_CharCustomData& costume)
{
    constexpr size_t most = 4;
    if (std::erase_if(sellItemList, HasKey(costume)) > 0 || costume.customUse == 1)
        return true;
    if (sellItemList.size() >= most)
        return false;
    sellItemList.push_back(costume);
    return true;
}

std::vector<int> Fitting::Sell()
{
    std::vector<int> keys;
    for (const s_CharCustomData& sold : sellItemList)
    {
        keys.push_back(sold.customServerKey);
        std::erase_if(userCustomInvenList, HasKey(sold));
        std::erase_if(changePartsList, HasKey(sold));
    }
    sellMode = false;
    sellItemList.clear();
    return keys;
}

} // namespace quillhaven
