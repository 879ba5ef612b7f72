// How players look: their own character, and those of the others whom they meet. Each has a number, see
// DressedCharacter, and every view asks for a figure of its own. What their clothes earn is found out here, too.
#pragma once

#include <map>

#include "core/singletons.h"
#include "custom/custom_char_script.h"
#include "data/packages.h"
#include "data/reward_item.h"
#include "engine/canvas.h"

namespace quillhaven
{

struct s_FieldAniData;

class HVCharCustomizeManager : public HVSingleton<HVCharCustomizeManager>
{
public:
    // What the server has told
    bool userData = false;                       // the player has made a character
    std::vector<int> defaultMale, defaultFemale; // what new men and women wear, by index

    s_UserCharCustomData userCharCustomData, friendCustomData; // what the player and the other one wear
    void SetUserCharCustomData(s_UserCharCustomData);          // they are dressed at once
    void SetFriendCustomData(s_UserCharCustomData);

    TexturePtr userTexture, friendTexture;       // their portraits
    std::string PortraitOf(int charIndex) const; // as a picture of a character; none of whom nobody has made

    // Characters
    void MakeCustomChar(int charIndex, const std::vector<int>& costumes); // or changes those of its clothes
    bool CharCustomCheck(int charIndex) const { return characters.contains(charIndex); }
    LayoutPtr GetCopyCustomChar(int charIndex); // none when nobody has made it
    Ref<Object> GetCopyCustomCharSetParent(const Ref<Object>& parent, int charIndex);
    void DisableUICustomCharEffect(const Object&); // what shines around it in the town
    void CharChangeParts(int charIndex, const s_CharCustomData&);
    void CustomCharAllDelete();

    // What a figure does by a row of a scene
    void CustomCharFieldAniActionStart(const Ref<Object>& character, const s_FieldAniData&);
    void CustomCharDefultFieldAni(const Ref<Object>& character, s_FieldAniData);
    bool CustomCharFieldAniWeaponCheck(const Ref<Object>& character, const s_FieldAniData&); // it has its own weapons
    void FieldAni_AddChar(const Ref<Object>& character, const s_FieldAniData&);
    bool FieldCharPartsChange(int charIndex); // since the last time

    // Rewards: head and body earn something by the hour. The player touches their own figure to get it.
    void SetCustomRewardTime(const s_CharCustomData& worn);
    std::vector<s_RewardItemData> GetCustomReward(); // asks the server for it

    // Costumes
    const s_CharCustomData& GetCustomAllDataByCustomIndex(int costume) const;
    std::vector<s_CharCustomData> GetCustomAllDataByCustomPreset() const;
    std::vector<const s_CharCustomData*> GetCustomAllDataByCustomTypeAndGenderType(int type,
                                                                                   int sex) const; // for sale
    std::vector<s_PackageData> GetCustomPackageDataByGenderType(int sex) const;
    std::vector<s_CharCustomData> GetFirstItemShop(int sex) const; // a head and a body

    void on_update() override;

private:
    struct Character
    {
        WornCostumes worn;
        LayoutPtr figure; // until the clothes change
        bool partsChange = false;
    };

    void ShowPortraits();
    void CustomRewardTimeUpdate();

    std::map<int, Character> characters;
    bool arePortraitsOld = false;

    std::map<int, s_CharCustomData> dicSkillCheckData; // by type
    bool customRewardState = false;                    // one is due, and the player's figure shows it
    int customRewardType = 0;
};

} // namespace quillhaven
