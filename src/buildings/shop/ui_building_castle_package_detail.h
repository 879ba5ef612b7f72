// What a package with a look of the castle has in it: the buildings that change with the castle, and what else comes
// along. It is bought here, or the castle tries its look on.
#pragma once

#include "buildings/shop/shop_detail.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldCastleSkinData_DB;
struct s_PackageData;
struct s_RewardItemData;

class UIBuildingCastlePackageDetail : public ShopDetail
{
public:
    void StartPackageDetailOpenAni(BuildingScroll& from, const s_PackageData&, vec2 resetPosition);
    void PackageBuyCallback(); // the player's looks have changed

    static void describe(Class<UIBuildingCastlePackageDetail>);

private:
    const s_PackageData& Package() const;

    void ShowPrice();
    Sequence UpdateSalePeriodLabel();
    void ShowContents();
    void ShowCastle(const FieldCastleSkinData_DB&);
    void ShowBuilding(const s_RewardItemData&);
    void ShowHero(const s_RewardItemData&);
    void ShowVisitor(const s_RewardItemData&);
    void ShowItem(const std::string& name, const std::string& picture, const std::string& amount);

    void BuyCastlePackage();
    void TryOn();

    int package = 0; // its index
    Ref<Label> m_titleLabel, m_saleLabel, m_timerLabel, m_payLabel;
    Ref<Object> saleObj, m_salePeriod, buyBtn, tryBtn;
    Ref<Sprite> m_paySprite;

    Ref<Label> m_castleTitleLabel, m_periodLabel;
    Ref<Sprite> m_castleTexture;
    Ref<Object> itemMask;

    Ref<Object> character, m_starGroup, m_fieldCharInfoGroup;
    Ref<Label> m_characterTitleLabel, m_characterJobLabel, m_fieldCharRewardTime, m_fieldCharRewardAmount;
    Ref<TextureView> m_characterTexture, m_fieldCharReward;
    std::vector<Ref<Object>> m_rareObjArr; // a hero's rarity, from 1

    std::vector<Ref<Object>> m_itemObjArr; // each with its title, picture and amount
    Running salePeriod;
};

} // namespace quillhaven
