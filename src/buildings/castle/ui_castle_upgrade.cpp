/*
 * Opens on a tap on the castle and shows what raising it would bring. StartUICastleUpgrade opens
 * the base screen for the castle, writes titles, unlocks and costs, and then picks a tab;
 * ClickItem shows the group that belongs to the chosen toggle and hides the other. The story tab
 * is filled only when it is chosen. From here the player can go on to a page of the story, to the
 * castle's looks or to the guide.
 */
#include "buildings/castle/ui_castle_upgrade.h"

#include "buildings/castle/castle_skins.h"
#include "buildings/castle/ui_panel_castle_skin_script.h"
#include "buildings/castle/ui_panel_castle_story_ani.h"
#include "buildings/town_skin_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "town/views/unit_taps.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

using Cells = std::vector<Ref<UIPanelCastleUpgradeBuildInfo>>;

// True when there is something to show.
template <class Thing>
bool Fill(const Cells& cells, const std::vector<const Thing*>& things,
          void (UIPanelCastleUpgradeBuildInfo::*set)(const Thing&))
{
    constexpr float apart = 162;
    std::vector<Ref<Object>> group;
    // The cells are fixed and the things vary: with 4 cells and 2 things, cells 0 and 1 are filled
    // and 2 and 3 are hidden. Things beyond the last cell are not shown.
    for (size_t i = 0; i < cells.size(); ++i)
    {
        group.push_back(&cells[i]->object());
        group.back()->setActive(i < things.size());
        if (i < things.size())
            ((*cells[i]).*set)(*things[i]);
    }
    LineUp(group, apart);
    return !things.empty();
}

} // namespace

// A look without a name of its own falls back on the building's name, as does a castle that wears
// no look.
std::string CastleName(const FieldUnit& castle)
{
    const auto& skin = castle.CastleSkinData;
    return skin && !skin->skin_name.empty() ? skin->skin_name : castle._unit_DB().name;
}

const GameScreen<UICastleUpgrade> castleUpgradeScreen{e_UiPanel_CastleUpgrade, "UIPanelCastleUpgrade"};

const UnitTaps castleTaps{{FIELD_CASTLE, [](const FieldUnitPtr& castle) {
                               // While isChangeCastleSkin is set, a tap on the castle opens
                               // nothing.
                               if (!TownSkinManager::Instance()->isChangeCastleSkin)
                                   OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(castle, false, -1);
                           }}};

void UICastleUpgrade::describe(Class<UICastleUpgrade> c)
{
    using T = UICastleUpgrade;
    c.base<UpgradeScreen>();
    c.fields<&T::mainTitle, &T::titleBuildLevel, &T::levelUpMark, &T::maxLevelLabel>();
    c.field<&T::unlockToggle>("Toggle_Unlock").field<&T::storyToggle>("Toggle_Stroy");
    c.fields<&T::publicTitle, &T::labTitle, &T::vipTitle, &T::roomLabel>();
    c.fields<&T::unlockGroup, &T::storyGroup, &T::storyWrapContent, &T::publicBuildList, &T::labBuildList,
             &T::vipCitizenList, &T::guideBtnObj, &T::castleSkinBtn>();
    c.click("guideBtnObj", &T::GuideBtnClick).click("castleSkinBtn", &T::StartUICastleSkinChange).lesson();
}

void UICastleUpgrade::on_create()
{
    unlockToggle->onChange = {callOf(this, &UICastleUpgrade::ClickItem)};
    for (const auto& toggle : {unlockToggle, storyToggle})
        listenTo(toggle->object()).onClick = {[](Object&) { PlayClick(); }};
}

void UICastleUpgrade::StartUICastleUpgrade(const FieldUnitPtr& castle, bool showStoryToggle, int focusStoryIndex)
{
    HVSoundManager::Instance()->StartSound(1);
    // Has to come before the calls below: they read fieldUnit, not the castle that was passed in.
    Open(castle, true, 1.5f);
    ShowTitles();
    ShowUnlocks();
    ShowCosts(UITimeSale::CASTLE);

    // While IsLed() holds, the player can't switch tabs by touch, and the way to the looks is
    // hidden too.
    for (const auto& toggle : {unlockToggle, storyToggle})
        toggle->object().get<TouchArea>()->setEnabled(!IsLed());
    castleSkinBtn->setActive(IsOwnTown() && !IsLed());
    // Must be set before ClickItem, which fills the story pages. It lasts only if the story tab is
    // chosen, since ClickItem puts it back to -1 for the other one.
    storyWrapContent->FocusIndex = focusStoryIndex;
    (showStoryToggle ? storyToggle : unlockToggle)->setValue(true);
    // Called outright, so that the groups are right even if the toggle already had this value and
    // reports no change.
    ClickItem();
}

void UICastleUpgrade::ShowTitles()
{
    const bool canGrow = fieldUnit->IsUpgrage();
    mainTitle->text = canGrow ? Text(619, fieldUnit->level, CastleName(*fieldUnit)) : Text(1754);
    // At level 4 this ends in 5, the level to come. A castle that can't grow gets the same text
    // here as in the main title.
    titleBuildLevel->text = canGrow ? Text(1181) + std::to_string(fieldUnit->level + 1) : Text(1754);
    levelUpMark->setActive(canGrow);
    maxLevelLabel->setActive(!canGrow);
}

void UICastleUpgrade::ShowUnlocks()
{
    using Cell = UIPanelCastleUpgradeBuildInfo;
    const int next = fieldUnit->level + 1;
    const bool publicOnes = Fill(publicBuildList, BuildingsOfCastleLevel(PublicBuildings, next), &Cell::SetBuildInfo);
    const bool labs = Fill(labBuildList, BuildingsOfCastleLevel(Labs, next), &Cell::SetBuildInfo);
    const bool visitors = Fill(vipCitizenList, GetVipInfoDataListByCastleLevel(next), &Cell::SetVipCitizenInfo);
    publicTitle->setActive(publicOnes);
    labTitle->setActive(labs);
    vipTitle->setActive(visitors);

    constexpr int bringsRoom = 61016;
    // The difference between the two levels, not the total: with 40 now and 55 at the next level,
    // the label is given 15.
    const int room = UpgradeDataByIndexLevel(fieldUnit->unit_index, next).pop_qty - fieldUnit->_upgrade_DB().pop_qty;
    // Stands in only when all three lists are empty and there is a next level to speak of.
    roomLabel->object().setActive(fieldUnit->IsUpgrage() && !publicOnes && !labs && !visitors);
    roomLabel->text = Text(bringsRoom, room);
}

void UICastleUpgrade::ClickItem()
{
    const bool isStory = storyToggle->value();
    unlockGroup->setActive(!isStory);
    storyGroup->setActive(isStory);
    guideBtnObj->setActive(!isStory && fieldUnit->IsUpgrage());
    if (isStory)
        storyWrapContent->SetStoryGruop(fieldUnit->level);
    else
        storyWrapContent->FocusIndex = -1;
}

void UICastleUpgrade::ClickCastleStroyItem(const s_CastleStoryData& story)
{
    PlayClick();
    // A page opens only from its own level on: at castle level 4 a page of level 5 does nothing,
    // and neither does one without a conversation (conv_index below 1).
    if (upgradeBtnHide || fieldUnit->level < story.castle_level || story.conv_index < 1)
        return;
    GoBack();
    // No castle is passed along, because the page is only being read again and no new level is to
    // be told at its end.
    OpenScreen<UIPanelCastleStoryAni>()->StartCastleStoryAni(story, nullptr);
}

void UICastleUpgrade::StartUICastleSkinChange()
{
    PlayClick();
    if (upgradeBtnHide)
        return;
    Close();
    OpenScreen<UIPanelCastleSkinScript>()->StartCastleSkinChange(fieldUnit);
}

void UICastleUpgrade::GuideBtnClick()
{
    constexpr int aboutTheCastle = 109;
    PlayClick();
    OpenGuide(aboutTheCastle);
}

} // namespace quillhaven
