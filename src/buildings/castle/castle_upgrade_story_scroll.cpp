/*
 * Shows the castle's story pages in a scrolling list, locked above the castle's level.
 * SetStoryGruop sorts the pages, has the rows shown and scrolls to the focused one; itemCustom
 * fills a row from the sorted list. A click on a row goes up to the UICastleUpgrade above it, so
 * the rows must lie inside that screen.
 */
#include "buildings/castle/castle_upgrade_story_scroll.h"

#include "buildings/castle/ui_castle_upgrade.h"
#include "core/game_res_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses castleUpgradeStoryScrollClasses{classOf<CastleUpgradeStoryItem>,
                                                    classOf<CastleUpgradeStoryWrapContent>};

void CastleUpgradeStoryItem::describe(Class<CastleUpgradeStoryItem> c)
{
    using T = CastleUpgradeStoryItem;
    c.fields<&T::textGroup, &T::lockObj, &T::selectObj, &T::storyTitleLabel, &T::storyDescLabel, &T::lockLabel,
             &T::storyTexture>();
    c.field<&T::tweenAni>("card");
    c.click("card", &T::Click);
}

void CastleUpgradeStoryItem::Show(const s_CastleStoryData& story, int castleLevel, bool isFocused)
{
    // A page opens at its own level: one for level 5 is locked at castle level 4 and open at 5.
    const bool isOpen = castleLevel >= story.castle_level;
    storyData = story;
    storyTitleLabel->text = story.title;
    storyDescLabel->text = story.content;
    storyTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, story.img);
    lockLabel->text = Text(246) + std::to_string(story.castle_level);
    textGroup->setActive(isOpen);
    lockObj->setActive(!isOpen);
    selectObj->setActive(isFocused);
    // Stops the animation and resets the size first, so a row that had the focus before doesn't
    // stay scaled when it shows another page.
    tweenAni->setEnabled(false);
    tweenAni->object().setScale(vec3(1));
    if (isFocused)
        tweenAni->replay();
}

void CastleUpgradeStoryItem::Click()
{
    object().getAbove<UICastleUpgrade>()->ClickCastleStroyItem(storyData);
}

void CastleUpgradeStoryWrapContent::describe(Class<CastleUpgradeStoryWrapContent> c)
{
    c.base<VKScroll>();
}

// FocusIndex must be set before this call, as it picks both the highlighted row and the place to
// scroll to. If no page has that index, the list stays where it is.
void CastleUpgradeStoryWrapContent::SetStoryGruop(int level)
{
    castleLevel = level;
    castleStoryList.clear();
    for (const s_CastleStoryData& story : CastleStoryDataList)
        castleStoryList.push_back(&story);
    // Pages of the same castle level follow each other by index, so the order doesn't depend on
    // the table.
    std::ranges::sort(castleStoryList, {},
                      [](const auto* story) { return std::pair(story->castle_level, story->index); });
    ShowRows(int(castleStoryList.size()));
    const auto focused = std::ranges::find(castleStoryList, FocusIndex, &s_CastleStoryData::index);
    if (focused != castleStoryList.end())
        ScrollTo(int(focused - castleStoryList.begin()));
}

void CastleUpgradeStoryWrapContent::itemCustom(Object& row, int realIndex)
{
    // The index may be negative, so its distance from 0 is used: -2 means the third page. A place
    // past the end leaves the row untouched.
    const size_t place = size_t(std::abs(realIndex));
    if (place < castleStoryList.size())
        row.get<CastleUpgradeStoryItem>()->Show(*castleStoryList[place], castleLevel,
                                                castleStoryList[place]->index == FocusIndex);
}

void CastleUpgradeStoryWrapContent::ScrollTo(int place)
{
    constexpr float strength = 8;
    // The way is added to where the panel stands now: with rows 150 high, place 3 moves it up by
    // 450 from there. When it arrives, springBack lets the scroll view settle within its bounds.
    const vec2 at(mPanel->object().position());
    mScroll->springTo(at + vec2(0, itemSize * place), strength, [scroll = mScroll] { scroll->springBack(); });
}

} // namespace quillhaven
