/*
 * Fills the balloon from the quest that its list item holds, and lets the quest's state choose the
 * figure's movement, the button and the way it opens. A finished quest opens in two stages: first
 * without its reward and button, which RewardIconDelay then brings in. What the buttons do is left
 * to onLink and onQuick, which the owner has to set before the player can touch anything. Closing
 * the balloon can count as pressing its button.
 */
#include "quests/quest_balloon.h"

#include "buildings/ui_building_time.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "engine/world.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "quests/quest_manager.h"
#include "rewards/reward_icons.h"
#include "town/people/char_ani_controller.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

using enum e_QuestState;

// Slides the chat only while it is open. Without a window, or without a UIChat on it, nothing
// happens.
void CloseChat()
{
    const auto window = SocketIOManager::Instance()->uiChat;
    const auto chat = window ? window->get<UIChat>() : nullptr;
    if (chat && chat->openState)
        chat->ChatUiSlide();
}

} // namespace

const LayoutClasses questBalloonClass{classOf<QuestBalloon>};

void QuestBalloon::describe(Class<QuestBalloon> c)
{
    using T = QuestBalloon;
    c.fields<&T::heroModelFrame, &T::figureFrame, &T::backArea>();
    // Scale and alpha are two tweens found under the same name, so the bubble grows and fades in
    // together.
    c.field<&T::backTweenScale>("Bubble");
    c.field<&T::backTweenAlpha>("Bubble");
    c.fields<&T::charImg, &T::charName, &T::questTitle, &T::questCont, &T::mtrlIcon, &T::mtrlCount, &T::rewardTitle,
             &T::rewardIcon, &T::rewardValue>();
    c.field<&T::rewardPop>("Reward");
    c.fields<&T::rewardGlow, &T::CompleteMark, &T::effBoomQuest, &T::linkLabel, &T::quickCash, &T::questLink,
             &T::quickBtn>();
    c.click("backArea", &T::BackAreaClick);
    c.click("questLink", &T::LinkClick).click("quickBtn", &T::QuickClick);
}

// A new quest is recounted in the item's own copy, before anything is drawn from it. Its state is
// kept, so it stays new even if the town already has enough, and RecountQuest queues nothing for
// the server.
void QuestBalloon::QuestBalloonSet(Ref<QuestItem> item)
{
    constexpr int opens = 35;
    questItem = item;
    if (item->questItemData.questMarkState == Quest_New)
        RecountQuest(item->questItemData, true); // the town may have what it asks for
    const s_QuestData& quest = item->questItemData;
    const bool isDone = quest.questMarkState == Quest_Complete;

    UiManager::Instance()->GetUiMainScript()->UIGoldCashEffect(false);
    CloseChat();
    UIBuildingTime::ResetData(); // it would hang over the balloon
    HVSoundManager::Instance()->StartSound(opens);
    object().setActive(true);
    ShowQuest(quest);
    ShowGiver(quest);
    ShowButton(quest);
    for (const auto& mark : {CompleteMark, effBoomQuest})
        mark->setActive(isDone);
    rewardGlow->setActive(false);
    // A finished quest hides its reward at scale 0 until RewardIconDelay pops it up; any other
    // shows it at once. The bubble likewise grows from nothing for a finished quest, but only from
    // 95% otherwise.
    rewardPop->object().setScale(vec3(isDone ? 0 : 1));
    backTweenScale->from = vec3(isDone ? 0 : 0.95f);
    backTweenScale->replay();
    backTweenAlpha->replay();
    if (isDone)
        start(RewardIconDelay());
}

// In person, where there is a figure, else their picture.
void QuestBalloon::ShowGiver(const s_QuestData& quest)
{
    const auto figure = ShowFigure(figureFrame, GetCharacterPrefabByModelName(quest.char_model));
    charImg->object().setActive(!figure);
    if (!figure)
        return;
    // Each state has its own clip: one for a new quest, one for a finished one, and normal_ani for
    // all the rest.
    const e_QuestState state = quest.questMarkState;
    const auto& clip = state == Quest_New        ? quest.get_ani
                       : state == Quest_Complete ? quest.complete_ani
                                                 : quest.normal_ani;
    figure->setAngles({0, 180, 0}); // looks at the player
    ControllerOf(*figure).CharAniStartByModelType("None", clip, true);
}

void QuestBalloon::ShowQuest(const s_QuestData& quest)
{
    constexpr int reached = 244, goalSide = 96;
    // Goes by the amounts and not by the state, so a new quest whose goal is already met shows as
    // reached too. With 2 of 4 the count reads "2/4", or stays empty if the quest's step is 0. The
    // quick button needs a cash_comp above 0 and a goal not yet reached.
    const bool isReached = quest.quest_complete_amount >= quest.quest1_amount;
    charImg->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, quest.char_img);
    charImg->mirrored = quest.char_reverse == 1;
    charName->text = quest.char_name;
    questTitle->text = quest.title;
    questCont->text = quest.subject;
    rewardTitle->text = quest.quest1_subject;
    ShowQuestPicture(*mtrlIcon, quest.quest1_img, goalSide);
    mtrlCount->text = isReached ? Text(reached) : quest.step != 0 ? ProgressText(quest) : "";
    IconTextureSetByRewardDate(rewardIcon, RewardOf(quest));
    rewardValue->text = toText(quest.reward_amount);
    quickBtn->object().setActive(quest.cash_comp > 0 && !isReached);
    quickCash->text = toText(quest.quest1_cash);
}

void QuestBalloon::ShowButton(const s_QuestData& quest)
{
    constexpr int ok = 89, take = 467, show = 468;
    const bool isDone = quest.questMarkState == Quest_Complete;
    // Only a quest that has begun and has a link leads somewhere. A new one gets the plain ok even
    // if it has a link, because the button starts it first.
    const bool leads = !isDone && quest.questMarkState != Quest_New && quest.quest1_link > 0;
    linkLabel->text = Text(isDone ? take : leads ? show : ok);
    questLink->setNormalSprite(leads ? "btn_common_middle_normal_2" : "btn_common_middle_normal");
    questLink->object().setActive(!isDone); // the reward comes first
}

// Brings in what QuestBalloonSet and ShowButton held back. With a pop of 0.3 seconds, the button
// appears after 0.5 + 0.3 + 0.5 = 1.3 seconds, so the reward is seen before it can be taken there.
Sequence QuestBalloon::RewardIconDelay()
{
    constexpr int pops = 32;
    co_await seconds(0.5);
    HVSoundManager::Instance()->StartSound(pops);
    rewardPop->replay();
    co_await seconds(rewardPop->duration);
    rewardGlow->setActive(true);
    co_await seconds(0.5);
    questLink->object().setActive(true);
}

void QuestBalloon::QuestItemReset()
{
    // Needs the item stored by QuestBalloonSet. Drawing it again from its own data also undoes a
    // turn left by its rotation.
    questItem->itemMenuSet(questItem->questItemData);
}

// A new quest can't be refused, nor can a reward: looking elsewhere means yes.
void QuestBalloon::QuestBalloonExit(Ref<Object>)
{
    doGuided("ExitButton"_lesson, [this] {
        PlayClick();
        // Before any quest was set the state counts as Quest_None, and the balloon just closes.
        // For a new or finished quest it is not hidden here; that is left to onLink.
        const e_QuestState state = questItem ? questItem->questItemData.questMarkState : Quest_None;
        if (state == Quest_New || state == Quest_Complete)
            onLink();
        else
            object().setActive(false);
        // Gives back the effect that QuestBalloonSet switched off, whichever way the balloon was
        // left.
        UiManager::Instance()->GetUiMainScript()->UIGoldCashEffect(true);
    });
}

} // namespace quillhaven
