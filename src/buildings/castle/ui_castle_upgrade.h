// Raises the castle. One tab shows what its next level opens in the town, the other the pages of the town's story, one
// for each level.
#pragma once

#include "buildings/castle/castle_upgrade_build_info.h"
#include "buildings/castle/castle_upgrade_story_scroll.h"
#include "buildings/upgrades/upgrade_screen.h"
#include "engine/ui/toggle.h"

namespace quillhaven
{

class UICastleUpgrade : public UpgradeScreen
{
public:
    // `focusStoryIndex`: the page that stands out; -1: none
    void StartUICastleUpgrade(const FieldUnitPtr& castle, bool showStoryToggle, int focusStoryIndex);
    void ClickCastleStroyItem(const s_CastleStoryData&);
    void StartUICastleSkinChange();
    void GuideBtnClick();

    void on_create() override;

    static void describe(Class<UICastleUpgrade>);

private:
    void ClickItem();
    void ShowTitles();
    void ShowUnlocks();

    Ref<Label> mainTitle, titleBuildLevel;
    Ref<Object> levelUpMark, maxLevelLabel;
    Ref<Toggle> unlockToggle, storyToggle;
    Ref<Object> unlockGroup, storyGroup, guideBtnObj, castleSkinBtn;
    Ref<CastleUpgradeStoryWrapContent> storyWrapContent;
    Ref<Object> publicTitle, labTitle, vipTitle;
    Ref<Label> roomLabel; // in place of them, when the next level opens nothing
    std::vector<Ref<UIPanelCastleUpgradeBuildInfo>> publicBuildList, labBuildList, vipCitizenList;
};

std::string CastleName(const FieldUnit& castle); // or that of the look that it wears

} // namespace quillhaven
