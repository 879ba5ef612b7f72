/*
 * Shows a new level with its rewards and the contents it opens. ShowLevelUp fills the whole screen
 * first and then starts three sequences side by side: Celebrate pops things up one by one,
 * TurnPages leafs through a long list, and LetGo brings the close button. All three work from
 * struct_name_list and the icons, so these have to be set before. The button reports to
 * LevelUpManager, while HideLevelUp closes the popup once the reading time is over.
 */
#include "quests/levels/ui_level_up_script.h"

#include <algorithm>

#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "quests/levels/level_tables.h"
#include "quests/levels/level_up_icon.h"
#include "quests/levels/level_up_manager.h"
#include "quests/levels/reward_popup_item.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

// The icons stand in two rows of three; ShowPage has room for just two rows, so onPage may not
// exceed twice inRow.
constexpr size_t inRow = 3, onPage = 6;
constexpr float distance = 210;

// The board is as high as what the level opens: nothing, a row or two.
struct BoardForm
{
    float place;
    int board, opened;
    float closeBtn;
};
// Indexed by the number of rows; the last form also serves every longer list, which is paged
// instead of making the board grow.
constexpr BoardForm forms[] = {{0, 480, 210, -168}, {140, 752, 210, -452}, {194, 880, 354, -580}};

void Pop(Object& object)
{
    object.get<ScaleTween>()->replay();
}

} // namespace

const GameScreen<UILevelUpScript> levelUpScreen{e_UiPanel_LevelUp, "UIPanelLevelUp2"};

void UILevelUpScript::describe(Class<UILevelUpScript> c)
{
    using T = UILevelUpScript;
    c.fields<&T::ui_UserLv, &T::Ani_Group, &T::Ani_Level, &T::Ani_BG_base, &T::Ani_BG_Str_base, &T::Struct_Group,
             &T::Reward_Group, &T::CloseBtn, &T::charPosition>();
    c.field<&T::icons>("Struct_Group", onPage);
    c.click("CloseBtn", &T::ExitBtnClick);
}

void UILevelUpScript::ShowLevelUp(const LevelUp_Data& level, std::vector<s_StructNameInfo> opened)
{
    // Has to come first, since FitBoard, ShowPage and the sequences count this list.
    struct_name_list = std::move(opened);
    ui_UserLv->text = std::to_string(level.user_lvl);
    ShowHerald();
    FitBoard();
    ShowPage(0);
    ShowReward(level);
    isLeaving = false;
    isPlaySound = true;
    since = Time::game;
    CloseBtn->setActive(false);
    restart(celebration, Celebrate());
    restart(paging, TurnPages());
    restart(reading, LetGo());
}

void UILevelUpScript::ShowHerald()
{
    constexpr int herald = 1002;
    // The herald stays on the screen between showings, so a second model is not put on top of the
    // first.
    if (charPosition->childCount() == 0)
        instantiate(GetCharacterPrefabByCharIndex(herald), charPosition);
}

void UILevelUpScript::FitBoard()
{
    // Rounds up to whole rows and stops at two: 0 entries give 0, 3 give 1, 4 give 2, and 7 would
    // give 3 but stay at 2.
    const size_t rows = std::min((struct_name_list.size() + inRow - 1) / inRow, std::size(forms) - 1);
    const BoardForm& form = forms[rows];
    Ani_Group->setPosition({0, form.place, 0});
    Ani_BG_base->height = form.board;
    Ani_BG_Str_base->height = form.opened;
    CloseBtn->setPosition({0, form.closeBtn, 0});
    Ani_BG_Str_base->object().setActive(rows > 0);
    Struct_Group->setActive(rows > 0);
}

void UILevelUpScript::ShowReward(const LevelUp_Data& level)
{
    Reward_Group->destroyChildren();
    for (const s_Reward_Info& reward : level.reward_list)
        RewardPopupItem::Add(*Reward_Group, {reward.Reward_kind, reward.Reward_value, reward.Reward_amount});
    constexpr float room = 564; // from the first one's middle to the last one's
    // Rewards move closer together when they would not fit: three keep 210, as 564 / 2 is 282, but
    // four stand 188 apart. A single one divides by a float zero, which gives infinity, and so
    // also gets 210.
    LineUp(Reward_Group->children(), std::min(distance, room / float(level.reward_list.size() - 1)));
}

std::vector<Ref<RewardPopupItem>> UILevelUpScript::Rewards() const
{
    return Reward_Group->getBelow<RewardPopupItem>();
}

size_t UILevelUpScript::PageCount() const
{
    // Rounds up, so 6 entries make one page, 7 make two and none make 0.
    return (struct_name_list.size() + onPage - 1) / onPage;
}

void UILevelUpScript::ShowPage(size_t page)
{
    std::vector<Ref<Object>> rows[2];
    for (size_t i = 0; i < icons.size(); ++i)
    {
        // On page 1 the first icon shows entry 6. Icons past the end of the list are hidden, yet
        // still handed to LineUp with their row.
        const size_t entry = page * onPage + i;
        icons[i]->object().setActive(entry < struct_name_list.size());
        if (entry < struct_name_list.size())
            icons[i]->ChangeItem(struct_name_list[entry]);
        rows[i / inRow].push_back(icons[i]->object());
    }
    for (const auto& row : rows)
        LineUp(row, distance);
}

std::vector<Ref<Object>> UILevelUpScript::Shown() const
{
    auto shown = Reward_Group->children();
    for (const auto& icon : icons)
        if (icon->object().active())
            shown.push_back(icon->object());
    return shown;
}

Sequence UILevelUpScript::Celebrate()
{
    constexpr int tick = 140;
    // The list is taken once, before any page is turned. That is enough, because with several
    // pages the first one is full and so has every icon in it.
    const auto things = Shown();
    for (const auto& thing : things)
        thing->setScale(vec3(0));
    Ani_Level->setScale(vec3(0));
    co_await seconds(0.25);
    Pop(*Ani_Level);
    co_await seconds(0.25);
    for (const auto& thing : things)
    {
        HVSoundManager::Instance()->StartSound(tick);
        Pop(*thing);
        co_await seconds(0.1);
    }
}

// Whoever has several pages to read is kept as many seconds, and the button comes a little later.
double UILevelUpScript::ReadingTime() const
{
    // Two pages give 2 seconds; a single page or none gives 0, and HideLevelUp then need not wait.
    return PageCount() > 1 ? double(PageCount()) : 0;
}

Sequence UILevelUpScript::LetGo()
{
    co_await seconds(ReadingTime() + 2.5);
    CloseBtn->setActive(true);
}

Sequence UILevelUpScript::TurnPages()
{
    // Ends at once unless there are several pages. Otherwise it goes round: with two pages, the
    // remainder makes it 1, 0, 1, 0.
    for (size_t page = 1; PageCount() > 1; ++page)
    {
        co_await seconds(1.5);
        ShowPage(page % PageCount());
    }
}

void UILevelUpScript::ExitBtnClick()
{
    // The click sounds only for the first press of a showing, though each press is reported.
    if (std::exchange(isPlaySound, false))
        PlayClick();
    LevelUpManager::Instance()->CloseLevelUpUI();
}

bool UILevelUpScript::HideLevelUp()
{
    // Too early a call must not set isLeaving, or the popup could not be closed afterwards; hence
    // the time comes first.
    if (Time::game < since + ReadingTime() || std::exchange(isLeaving, true))
        return false;
    object().get<PopupMotion>()->Close();
    return true;
}

} // namespace quillhaven
