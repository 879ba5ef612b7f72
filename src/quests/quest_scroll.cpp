#include "quests/quest_scroll.h"

#include <iterator>

#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "quests/quest_balloon.h"
#include "quests/quest_manager.h"
#include "quests/quest_steps.h"
#include "rewards/reward_icons.h"
#include "shops/ui_popup.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

using enum e_QuestState;

constexpr int stays = 10; // seconds after the player's last touch

bool IsScreenOpen()
{
    const auto state = StateManager::Instance();
    return state->activeFullUI() || state->activeFullDragUI();
}

std::string DoneText(const s_QuestData& quest)
{
    constexpr int isDone = 289;
    std::string text = quest.quest1_subject;
    std::ranges::replace(text, '\n', ' ');
    return text + Text(isDone);
}

} // namespace

const LayoutClasses questScrollClass{classOf<QuestScroll>};

void QuestScroll::describe(Class<QuestScroll> c)
{
    using T = QuestScroll;
    c.base<VKScroll>();
    c.fields<&T::questScollObj, &T::questButtonArrow, &T::questBalloon, &T::questIngBalloon, &T::questCompleteBalloon,
             &T::questCompletePop, &T::ingPicture, &T::ingLabel, &T::completeLabel, &T::popTitle, &T::popAmount,
             &T::popIcon>();
    c.methods<&T::QuestBtnClick, &T::QuestQuickComplete, &T::QuestCompletePopEnd>();
}

void QuestScroll::on_create()
{
    CacheScrollView();
    mScroll->rows = object();
    mScroll->onDragStart = [this] { sideItemClick = true; };
    mScroll->onRest = [this](Object& row) { Rest(row); };
    for (const auto& row : object().children())
        ItemOf(*row)->object().get<Button>()->onClick = {[this, row] { ItemClick(row); }};
    const auto balloon = questBalloon->get<QuestBalloon>();
    balloon->onLink = [this] { QuestLinkBtnClick(); };
    balloon->onQuick = [this] { QuestQuickBtnClick(); };
}

// --- The rows

s_QuestData* QuestScroll::QuestAt(int position) const
{
    auto& quests = QuestManager::Instance()->questUseDataList;
    return position >= 0 && position < int(quests.size()) ? &std::next(quests.begin(), position)->second : nullptr;
}

Ref<QuestItem> QuestScroll::ItemOf(const Object& row)
{
    return row.child(size_t(0))->get<QuestItem>();
}

void QuestScroll::QuestScrollSet()
{
    ShowRows(int(QuestManager::Instance()->questUseDataList.size()));
}

void QuestScroll::itemCustom(Object& row, int realIndex)
{
    const int position = std::abs(realIndex);
    if (const s_QuestData* quest = QuestAt(position))
        ItemOf(row)->itemSet(*quest, position);
    else
        ItemOf(row)->itemEmpty(position);
}

void QuestScroll::OnMove(Panel&)
{
    waitCount = stays;
    WrapContent(true, false, true);
    if (mScroll->momentum() != vec2(0))
        HideBalloons();
}

void QuestScroll::Rest(Object& row)
{
    if (std::exchange(sideItemClick, false))
        ItemMoveClick(row);
    QuestItemBalloonSet();
}

void QuestScroll::QuestItemAction(int quest)
{
    const auto& quests = QuestManager::Instance()->questUseDataList;
    const auto found =
        std::ranges::find_if(quests, [quest](const auto& entry) { return entry.second.quest_index == quest; });
    if (found == quests.end())
        return;
    if (!showState)
        Slide(true);
    rotateActionIndex = quest;
    const auto position = float(std::distance(quests.begin(), found));
    mScroll->centreOn(vec2(object().position()) - vec2(0, position * float(itemSize)),
                      [this] { QuestItemBalloonSet(); });
}

// --- It comes and goes

void QuestScroll::Slide(bool shown)
{
    constexpr float inside = -800, outside = -1100;
    showState = shown;
    questButtonArrow->mirrored = !shown;
    Object& list = questScollObj->object();
    PositionTween::begin(list, questScollObj->duration, {shown ? inside : outside, list.position().y, 0});
    waitCount = shown ? stays : 0;
    if (shown)
        restart(leaving, waitCountCor());
    else
        leaving.stop();
}

Sequence QuestScroll::waitCountCor()
{
    while (waitCount >= 0)
    {
        co_await seconds(1);
        if (!questCompletePop->activeSelf() && !QuestManager::Instance()->QuestUseDataListNewCheck())
            --waitCount;
    }
    HideBalloons();
    Slide(false);
}

void QuestScroll::QuestScrollStart()
{
    Slide(true);
    mScroll->centreOn(vec2(object().position()));
}

void QuestScroll::QuestBtnClick()
{
    doGuided("QuestBtnClick"_lesson, [this] {
        if (IsScreenOpen())
            return;
        HideBalloons();
        Slide(!showState);
    });
}

// --- The balloons

void QuestScroll::HideBalloons()
{
    if (questBalloon->activeSelf())
        questBalloon->get<QuestBalloon>()->QuestItemReset();
    for (const auto& balloon : {questBalloon, questIngBalloon, questCompleteBalloon})
        balloon->setActive(false);
}

void QuestScroll::QuestItemBalloonSet()
{
    if (questBalloon->activeSelf())
        return;
    for (const auto& row : object().children())
    {
        const s_QuestData& quest = ItemOf(*row)->questItemData;
        if (!IsInMiddle(*row) || rotateActionIndex < 1 || quest.quest_index != rotateActionIndex ||
            quest.questMarkState == Quest_None || quest.questMarkState == Quest_New)
            continue;
        const bool isDone = quest.questMarkState == Quest_Complete;
        constexpr int side = 56;
        ingLabel->text = ProgressText(quest);
        ShowQuestPicture(*ingPicture, quest.quest1_img, side);
        completeLabel->text = DoneText(quest);
        questIngBalloon->setActive(!isDone);
        questCompleteBalloon->setActive(isDone);
        rotateActionIndex = 0;
    }
}

void QuestScroll::QuestQuickCompleteAction(int quest)
{
    rotateActionIndex = quest;
    QuestItemBalloonSet();
}

void QuestScroll::OpenBalloon()
{
    HideBalloons();
    questBalloon->get<QuestBalloon>()->QuestBalloonSet(questItem);
}

void QuestScroll::QuestLinkBtnClick()
{
    const s_QuestData* quest = PickedQuest();
    if (IsFriendTown() || !quest)
        return;
    doGuided("QuestLinkBtnClick"_lesson, [&] {
        questBalloon->setActive(false);
        if (quest->questMarkState == Quest_Complete)
            ShowCompletePop(*quest);
        else
            QuestManager::Instance()->MissionLink(quest->quest1_link, quest->quest1_kind, quest->quest1_value);
    });
}

void QuestScroll::QuestQuickBtnClick()
{
    constexpr int question = 138;
    const auto popup = OpenScreen<UIPopup>();
    popup->contentsObject = object();
    popup->price->text = "x " + toText(questItem->questItemData.quest1_cash);
    popup->QuickQuest(Text(question), questItem->questRealIndex);
}

void QuestScroll::QuestQuickComplete(int position)
{
    if (const s_QuestData* quest = QuestAt(position))
        QuestManager::Instance()->QuestQuickComplete(quest->line);
    questBalloon->setActive(false);
    ResetChildItems();
}

// --- What a quest asks of the player

void QuestScroll::ItemClick(Ref<Object> row)
{
    if (IsScreenOpen() || questCompletePop->activeSelf())
        return;
    if (!IsInMiddle(*row))
    {
        HideBalloons();
        sideItemClick = true;
        return mScroll->centreOn(vec2(object().position() + row->position()), [this, row] { Rest(*row); });
    }
    if (questBalloon->activeSelf())
    {
        HideBalloons();
        return QuestItemBalloonSet();
    }
    const s_QuestData& quest = ItemOf(*row)->questItemData;
    if (quest.questMarkState != Quest_Complete)
        return ItemMoveClick(*row);
    const std::string place = toText(ItemOf(*row)->questRealIndex + 1);
    doGuided(quest.quest_type != 0 ? "SpecialQuestCompleteClick"_lesson : "NormalQuestCompleteClick"_lesson + place,
             [&] { ItemMoveClick(*row); });
}

void QuestScroll::ItemMoveClick(Object& row)
{
    questItem = ItemOf(row);
    s_QuestData* quest = PickedQuest();
    if (!quest || questBalloon->activeSelf())
        return;
    if (quest->questMarkState == Quest_New)
        Begin(*quest);
    else if (quest->questMarkState == Quest_Complete)
        ShowCompletePop(*quest);
    else
        OpenBalloon();
}

void QuestScroll::Begin(s_QuestData& quest)
{
    BeginQuest(quest);
    questItem->itemMenuSet(quest);
    rotateActionIndex = quest.quest_index;
    if (quest.start_conv > 0)
        OpenTalk(quest.start_conv, [this] { OpenBalloon(); });
    else
        OpenBalloon();
}

void QuestScroll::ShowCompletePop(const s_QuestData& quest)
{
    HideBalloons();
    questItem->QuestCompleteRotation([] {});
    mScroll->setEnabled(false);
    questCompletePop->setActive(true);
    popTitle->text = DoneText(quest);
    popAmount->text = toText(quest.reward_amount);
    IconTextureSetByRewardDate(popIcon, RewardOf(quest));
}

void QuestScroll::QuestCompletePopEnd()
{
    const s_QuestData* quest = PickedQuest();
    if (!quest || IsQuestEnding() || !TutorialManager::Instance()->TutorialPassByValue("QuestCompletePopClick"_lesson))
        return;
    EndQuest(*quest, popIcon->object(), this, [this] {
        mScroll->setEnabled(true);
        questCompletePop->setActive(false);
        restart(changing, QuestScrollResetCor());
    });
}

Sequence QuestScroll::QuestScrollResetCor()
{
    co_await seconds(1);
    QuestScrollSet();
    if (QuestManager::Instance()->questUseDataList.empty())
        Slide(false);
}

} // namespace quillhaven
