// What a hero can do, beside the hero's icon as long as that is held.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_HeroData;
struct s_UserHeroData;

struct SkillToolTipPlace
{
    Ref<Object> target, parent;
    int type = 0; // 0 above the target, 1 below, 2 on its left, 3 on its right
    int margin = 0;
};

class TooltipSkill : public Component
{
public:
    static constexpr int noBoard = -1;

    // The player's hero. On a board of expeditions its power counts with what its skills add there.
    void SetToolTipSkill(int heroUserIndex, const SkillToolTipPlace&, bool showHeroInfo, int boardIndex = noBoard);
    void SetRaidToolTipSkill(int heroUserIndex, const SkillToolTipPlace&, bool showHeroInfo);

    // A hero whom the player hasn't has an index of 0, and only then the grade counts.
    void SetToolTipSkill(const s_HeroData&, const s_UserHeroData&, const SkillToolTipPlace&, bool showHeroInfo,
                         int heroGrade, int boardIndex = noBoard);
    void ShowRaidSkillToolTip(const s_HeroData&, const s_UserHeroData&, const SkillToolTipPlace&, bool showHeroInfo,
                              int heroGrade);

    static void describe(Class<TooltipSkill>);

private:
    void Show(const s_HeroData&, const s_UserHeroData&, const SkillToolTipPlace&, bool showHeroInfo, int heroGrade,
              int userPower);
    void SetSkillInfo(const std::vector<int>& skills, int grade);
    void SetHeroInfo(const s_HeroData&, int grade);
    void StandBeside(const SkillToolTipPlace&);

    Ref<Object> body; // all but the arrows
    Ref<Object> leftArrow, rightArrow, bottomArrow, topArrow;
    Ref<Object> skillContent, skillGroup, attackObj, heroInfoObj, starGroup;
    Ref<Sprite> bgSprite, rareSprite;
    Ref<Label> nameLabel, jobLabel, attackLabel;
};

Ref<TooltipSkill> GetTooltipSkill(); // a new one: whoever asks keeps it

} // namespace quillhaven
