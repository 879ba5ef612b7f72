/*
 * Keeps a record of worn costumes for each numbered character and builds from it, on demand, the
 * figure that views copy. Changing a costume drops the built figure and raises a flag; copies
 * already standing in a scene aren't touched here. New clothes for the player or the other one
 * also mark the portraits as old, and on_update redraws them. The same update watches what head
 * and body earn, which GetCustomReward then collects. A character must be made before it can be
 * changed or copied.
 */
#include "custom/hv_char_customize_manager.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "custom/custom_requests.h"
#include "custom/custom_tables.h"
#include "data/resource_paths.h"
#include "engine/json.h"
#include "engine/layers.h"
#include "engine/resources.h"
#include "engine/text.h"
#include "shops/package_tables.h"
#include "social/friends/hud_profiles.h"
#include "town/people/character_script.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/field_ani_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// They wear whatever the player wears, see MakeCustomChar. PlayerCharacter itself must not stand
// here, or that method would call itself without end.
constexpr int playersTwins[] = {1113, 9998};

bool IsNamed(const std::string& prefab)
{
    return !prefab.empty() && prefab != "0";
}

bool IsDue(const s_CharCustomData& costume)
{
    // A skillTime of zero means that the costume earns nothing. Testing it first also keeps
    // EarnedBy, which is called only for costumes that are due, from dividing by zero.
    return costume.skillTime > 0 &&
           GameTimeManager::Instance()->AfterSeccondFromSystemDateTime(costume.lastRewardTime) >= costume.skillTime;
}

// For whole periods, and for a part of one.
int EarnedBy(const s_CharCustomData& costume)
{
    // Earning stops after a day. With a skillTime of 3600 and a skillAmount of 5, 5400 seconds
    // give 7 (7.5 cut down), and a day or more gives 120.
    constexpr int64_t aDay = 86400;
    const int64_t passed = GameTimeManager::Instance()->AfterSeccondFromSystemDateTime(costume.lastRewardTime);
    return int(std::min(passed, aDay) * costume.skillAmount / costume.skillTime);
}

} // namespace

// --- Characters

void HVCharCustomizeManager::SetUserCharCustomData(s_UserCharCustomData worn)
{
    userCharCustomData = std::move(worn);
    MakeCustomChar(PlayerCharacter, userCharCustomData.GetListIndex());
    arePortraitsOld = true;
}

void HVCharCustomizeManager::SetFriendCustomData(s_UserCharCustomData worn)
{
    friendCustomData = std::move(worn);
    characters.erase(OtherPlayerCharacter); // nobody wears what the one before did
    // Without costumes no character is made, so CharCustomCheck is false for it and its portrait
    // is empty.
    if (!friendCustomData.userCustomDataIndexList.empty())
        MakeCustomChar(OtherPlayerCharacter, friendCustomData.GetListIndex());
    arePortraitsOld = true;
}

void HVCharCustomizeManager::MakeCustomChar(int charIndex, const std::vector<int>& costumes)
{
    // Makes the entry even for an empty list, since CharChangeParts passes over characters that
    // have none. One that exists keeps its clothes, and the list is put on over them.
    characters[charIndex];
    for (const int costume : costumes)
        CharChangeParts(charIndex, GetCustomAllDataByCustomIndex(costume));
    if (charIndex == PlayerCharacter)
        for (const int twin : playersTwins)
            MakeCustomChar(twin, costumes);
}

void HVCharCustomizeManager::CharChangeParts(int charIndex, const s_CharCustomData& costume)
{
    const auto character = characters.find(charIndex);
    if (character == characters.end() || !character->second.worn.PutOn(costume))
        return;
    character->second.figure = nullptr;
    character->second.partsChange = true;
}

bool HVCharCustomizeManager::FieldCharPartsChange(int charIndex)
{
    // Reading the flag clears it, so of two callers that ask about the same change only the first
    // hears of it.
    const auto character = characters.find(charIndex);
    return character != characters.end() && std::exchange(character->second.partsChange, false);
}

void HVCharCustomizeManager::CustomCharAllDelete()
{
    characters.clear();
}

LayoutPtr HVCharCustomizeManager::GetCopyCustomChar(int charIndex)
{
    const auto found = characters.find(charIndex);
    if (found == characters.end())
        return nullptr;
    auto& [worn, figure, partsChange] = found->second;
    if (!figure)
    {
        // Works on a copy, so the common layout stays as it was. The result serves later calls
        // until CharChangeParts drops it; whoever still holds the old one keeps it alive.
        Layout made = *findLayout("Prefabs/Q_Prefabs/CharCustomize");
        made["CustomCharScript"].update(
            {{"customCharIndex", charIndex},
             {"worn", {{"headIndex", worn.headIndex}, {"bodyIndex", worn.bodyIndex}, {"skinIndex", worn.skinIndex}}}});
        figure = std::make_shared<const Layout>(std::move(made));
    }
    return figure;
}

Ref<Object> HVCharCustomizeManager::GetCopyCustomCharSetParent(const Ref<Object>& parent, int charIndex)
{
    const auto copy = instantiate(GetCopyCustomChar(charIndex), parent);
    if (!copy)
        return {};
    copy->setPosition(vec3(0));
    copy->setAngles(vec3(0));
    copy->setScale(vec3(1));
    copy->setLayers(parent->layer);
    copy->setActive(true);
    if (parent->layer == uiLayer)
    {
        DisableUICustomCharEffect(*copy);
        copy->get<CharacterScript>()->EnableShadow(false); // it falls far across the ground, and here is none
    }
    return copy;
}

void HVCharCustomizeManager::DisableUICustomCharEffect(const Object& character)
{
    // A child with "Eff" in its name is switched off with everything below it, so the search
    // needn't go deeper there. The match heeds case.
    for (const auto& child : character.children())
        if (child->name.find("Eff") != std::string::npos)
            child->setActive(false);
        else
            DisableUICustomCharEffect(*child);
}

// --- Portraits

std::string HVCharCustomizeManager::PortraitOf(int charIndex) const
{
    const auto character = characters.find(charIndex);
    return character != characters.end() ? character->second.worn.Portrait() : "";
}

// Once for all that changes in a frame.
void HVCharCustomizeManager::ShowPortraits()
{
    const auto portrait = [this](int charIndex) {
        const std::string picture = PortraitOf(charIndex);
        return picture.empty() ? nullptr : findTexture(ResourcePaths::iconCharUrl + picture);
    };
    arePortraitsOld = false;
    userTexture = portrait(PlayerCharacter);
    friendTexture = portrait(OtherPlayerCharacter);
    const auto hud = UiManager::Instance()->GetUiMainScript();
    if (!hud)
        return;
    SetUIMainUserProfile(UserDataManager::Instance()->ProfileIndex());
    if (IsFriendTown())
        hud->friendTexture->texture = friendTexture;
}

// --- In scenes

void HVCharCustomizeManager::CustomCharFieldAniActionStart(const Ref<Object>& character, const s_FieldAniData& row)
{
    if (row.actionIndex == s_FieldAniData::again || row.actionIndex == s_FieldAniData::once)
        FieldAniManager::Instance()->FieldAni_CharAni(character, row);
}

void HVCharCustomizeManager::CustomCharDefultFieldAni(const Ref<Object>& character, s_FieldAniData row)
{
    // The row came by value, so the scene's own stays as it is. IsNamed takes "0" for no prefab.
    row.actionIndex = s_FieldAniData::once;
    row.actionValue1 = "Shield_Ready";
    row.leftPrefab = row.rightPrefab = row.centerPrefab = "0";
    FieldAniManager::Instance()->FieldAni_CharAni(character, row);
}

// Returns true when the row brings nothing to hold or to wear, or when the figure has no
// CustomCharScript. With "Sword" on the left and "0" elsewhere, the weapon changes, the body
// accessory goes, and the answer is false.
bool HVCharCustomizeManager::CustomCharFieldAniWeaponCheck(const Ref<Object>& character, const s_FieldAniData& row)
{
    const auto dressed = character ? character->get<CustomCharScript>() : nullptr;
    if (!dressed)
        return true;
    const bool takesWeapon = IsNamed(row.leftPrefab) || IsNamed(row.rightPrefab);
    if (takesWeapon)
        dressed->CustomCharChangeWeapon(row.leftPrefab, row.rightPrefab);
    if (!IsNamed(row.centerPrefab))
    {
        dressed->DestroyBodyAccessory();
        return !takesWeapon;
    }
    dressed->AddBodyAccessory(GameResManager::Instance()->GetCharWeapon(row.centerPrefab));
    return false;
}

void HVCharCustomizeManager::FieldAni_AddChar(const Ref<Object>& character, const s_FieldAniData& row)
{
    // Adds to the present turn, so a second call for the same row turns the figure further,
    // whereas the scale below is set outright.
    character->setAngles(character->angles() + vec3(0, row.actionRotation, 0));
    if (IsNamed(row.actionValue4))
        character->setScale(vec3(readNumber<float>(row.actionValue4)));
    CustomCharFieldAniWeaponCheck(character, row);
}

// --- Rewards

void HVCharCustomizeManager::on_update()
{
    if (arePortraitsOld)
        ShowPortraits();
    const auto state = StateManager::Instance();
    if (!state->activeChangeScene && state->game_Load_Stage == LOAD_DATA_END && IsOwnTown())
        CustomRewardTimeUpdate();
}

void HVCharCustomizeManager::SetCustomRewardTime(const s_CharCustomData& worn)
{
    // Costumes of another kind aren't watched, yet they too clear the state below, and the next
    // update finds out anew what is due.
    if (worn.customType == HeadCostume || worn.customType == BodyCostume)
        dicSkillCheckData[worn.customType] = worn;
    customRewardState = false;
}

// What the head has earned shows in the place of what the body has. Nobody sees either while the figure is away.
void HVCharCustomizeManager::CustomRewardTimeUpdate()
{
    // Types come in ascending order, and one that shows gives way only to a lower number.
    // SetMyNpcSkillReward stands last because it acts; when it returns false, nothing is marked
    // and a later update tries again.
    for (const auto& [type, costume] : dicSkillCheckData)
        if (!(customRewardState && customRewardType <= type) && IsDue(costume) &&
            CitizenManager::Instance()->SetMyNpcSkillReward(costume.skillType))
        {
            customRewardState = true;
            customRewardType = type;
            return;
        }
}

std::vector<s_RewardItemData> HVCharCustomizeManager::GetCustomReward()
{
    // Nothing is collected before CustomRewardTimeUpdate has marked something. Then both costumes
    // are paid if due, not only the one shown.
    if (!std::exchange(customRewardState, false))
        return {};
    std::vector<s_RewardItemData> rewards;
    std::vector<int> keys;
    for (const int type : {BodyCostume, HeadCostume})
        if (const auto found = dicSkillCheckData.find(type); found != dicSkillCheckData.end() && IsDue(found->second))
        {
            s_CharCustomData& costume = found->second;
            rewards.push_back({.reward_kind = e_RewardType(costume.skillType), .reward_amount = EarnedBy(costume)});
            keys.push_back(costume.customServerKey);
            // The clock restarts without waiting for the server, else the same costume would be
            // due again at the next update.
            costume.lastRewardTime = GameTimeManager::Instance()->g_ServerTime;
        }
    if (!keys.empty())
        DBSend_UserCustomSkillReward(keys);
    return rewards;
}

// --- Costumes

const s_CharCustomData& HVCharCustomizeManager::GetCustomAllDataByCustomIndex(int costume) const
{
    return customAllData.find(costume);
}

std::vector<s_CharCustomData> HVCharCustomizeManager::GetCustomAllDataByCustomPreset() const
{
    std::vector<s_CharCustomData> found;
    for (const s_CharCustomData& row : customAllData)
        if (row.customPreset == 1)
            found.push_back(row);
    return found;
}

std::vector<const s_CharCustomData*> HVCharCustomizeManager::GetCustomAllDataByCustomTypeAndGenderType(int type,
                                                                                                       int sex) const
{
    // Points into customAllData instead of copying, so the result holds only while that table
    // keeps its rows.
    std::vector<const s_CharCustomData*> found;
    for (const s_CharCustomData& row : customAllData)
        if (row.sale != 0 && row.customType == type && row.sexType == sex)
            found.push_back(&row);
    return found;
}

std::vector<s_PackageData> HVCharCustomizeManager::GetCustomPackageDataByGenderType(int sex) const
{
    std::vector<s_PackageData> packages;
    for (const s_PackageData* each : customPackageAllData)
        if (each->package_sex == sex)
            packages.push_back(*each);
    return packages;
}

std::vector<s_CharCustomData> HVCharCustomizeManager::GetFirstItemShop(int sex) const
{
    // In table order the first head and the first body for this sex win, so at most two rows come
    // back, and fewer when a kind isn't for sale.
    std::vector<s_CharCustomData> first;
    for (const s_CharCustomData& row : customAllData)
        if (row.sale != 0 && row.sexType == sex && (row.customType == HeadCostume || row.customType == BodyCostume) &&
            std::ranges::count(first, row.customType, &s_CharCustomData::customType) == 0)
            first.push_back(row);
    return first;
}

} // namespace quillhaven
