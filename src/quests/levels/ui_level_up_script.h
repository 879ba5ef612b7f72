// A small feast for a new level: its star comes first, then what the level brings, then what it opens.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "quests/levels/new_contents.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class RewardPopupItem;
class TouchUnitIconLV;
struct LevelUp_Data;

class UILevelUpScript : public HVUIPanelInterface
{
public:
    void ShowLevelUp(const LevelUp_Data&, std::vector<s_StructNameInfo> opened);
    std::vector<Ref<RewardPopupItem>> Rewards() const;
    bool HideLevelUp(); // false: it is on its way out, or has just come

    void ExitBtnClick() override;

    static void describe(Class<UILevelUpScript>);

private:
    void FitBoard();
    void ShowHerald();
    void ShowReward(const LevelUp_Data&);
    size_t PageCount() const;
    void ShowPage(size_t page);
    std::vector<Ref<Object>> Shown() const; // one after the other
    double ReadingTime() const;
    Sequence Celebrate();
    Sequence TurnPages();
    Sequence LetGo();

    Ref<Label> ui_UserLv;
    Ref<Object> Ani_Group, Ani_Level, Struct_Group, Reward_Group, CloseBtn, charPosition;
    Ref<Sprite> Ani_BG_base, Ani_BG_Str_base;
    std::vector<Ref<TouchUnitIconLV>> icons;
    std::vector<s_StructNameInfo> struct_name_list; // what the level opens
    double since = 0;                               // it is shown
    Running celebration, paging, reading;
    bool isLeaving = false, isPlaySound = true;
};

} // namespace quillhaven
