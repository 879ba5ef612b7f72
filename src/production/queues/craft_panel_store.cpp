// The middle of a workshop's screen: its interior, who works there and what they say, and what falls in from above.
#include "core/game_res_manager.h"
#include "data/resource_paths.h"
#include "engine/random.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/work/work_skills.h"
#include "production/hv_product_fall_item.h"
#include "production/queues/craft_panel.h"
#include "production/queues/craft_recipe_row.h"
#include "town/people/citizen_tables.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/moving_message.h"
#include "ui/widgets/pulse.h"

namespace quillhaven
{

// The interior is loaded under the unit's model_name plus "_in" and replaces one from an earlier
// call. HeroSet looks for CharPosition inside it, so it has to exist before a worker can be shown.
void CraftPanel::MakeStore()
{
    constexpr vec3 middle{0, 33, 0};
    constexpr double beat = 0.3;
    if (storePrefab)
        storePrefab->destroy();
    storePrefab = instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::UI_PRODUCTION,
                                                                             fieldUnit->_unit_DB().model_name + "_in"),
                              object());
    storePrefab->setPosition(middle);
    ScaleTween& pulse = storePrefab->add<ScaleTween>();
    pulse.from = vec3(1);
    pulse.to = vec3(1.05f);
    pulse.duration = beat;
    pulse.repeat = Tween::Repeat::PingPong;
    // The tween is prepared here but stays off, so the interior stands still at first.
    pulse.setEnabled(false);
    exclamation_mark->setActive(false);
}

// Who works there

void CraftPanel::HeroSet(bool heroChange)
{
    // Comes first, or the talk of the previous worker would run on and put its line beside the new
    // figure.
    FallSilent();
    heroModel = Worker() > 0 ? ShowHeroFigure(storePrefab->child("CharPosition"), Worker()) : nullptr;
    // A greeting needs both a change of hero and a worker with a job of their own. Otherwise the
    // pose follows at once from the slots.
    heroChange && !KnowsAnyWork() ? NpcInteractionAction(Greets) : NpcInteractionCheck();
}

bool CraftPanel::KnowsAnyWork() const
{
    return GetCharAllDataByCharIndex(Worker()).job == jobOfAnyWorkshop;
}

void CraftPanel::NpcInteractionCheck()
{
    NpcInteractionAction(StateOfWork());
}

// Sums up the slots in two flags. One finished and one running product give WorksOn, a finished
// one alone gives Finished, and empty or locked slots leave Rests.
CraftPanel::Interaction CraftPanel::StateOfWork() const
{
    bool isDone = false, works = false;
    for (int slot = 0; slot < craftSlots; ++slot)
    {
        const e_CraftSlot state = CraftSlotOf(*fieldUnit, slot);
        isDone |= state == e_CraftSlot::Finished;
        works |= state == e_CraftSlot::Working;
    }
    return works ? isDone ? WorksOn : Works : isDone ? Finished : Rests;
}

// Who knows any work does it in their own way.
const s_UiNpc& CraftPanel::Pose(Interaction interaction, int material) const
{
    constexpr int rests = 25, works = 26, worksOn = 27;
    // For ordinary workers the number of the Interaction is itself the kind that is looked up, so
    // the enum's values have to agree with the table. Those who know any work have just three
    // kinds, and Finished falls under rests.
    const int kind = !KnowsAnyWork()                                   ? interaction
                     : interaction == Works                            ? works
                     : interaction == WorksOn || interaction == Begins ? worksOn
                                                                       : rests;
    return UiNpcDataByInteractionKind(fieldUnit->unit_index, kind, material);
}

void CraftPanel::NpcInteractionAction(Interaction interaction, int material)
{
    const s_UiNpc& pose = Pose(interaction, material);
    // Tested before FallSilent: where there is no figure or no pose, the current talk goes on
    // undisturbed.
    if (!heroModel || pose.index < 1)
        return;
    FallSilent();
    PoseAtWork(*heroModel, pose);
    talk = start(Talk(interaction, pose));
}

// Takes the resting pose without starting a Talk, which is how a greeting comes to its end.
void CraftPanel::Rest()
{
    FallSilent();
    const s_UiNpc& pose = Pose(Rests, 0);
    if (heroModel && pose.index > 0)
        PoseAtWork(*heroModel, pose);
}

void CraftPanel::FallSilent()
{
    talk.stop();
    // A stopped Talk does not reach its own line that hides the balloon, so it is hidden here.
    npcBalloon->object().setActive(false);
}

// The pose is taken by value, because the sequence still reads it after its waits, when the
// caller's reference may be gone.
Sequence CraftPanel::Talk(Interaction interaction, s_UiNpc pose)
{
    constexpr double reading = 2;
    const double thinking = interaction == Greets ? 2 : 1;
    co_await seconds(thinking);
    Say(randomInt(0, 2) == 0 ? pose.content1 : pose.content2);
    PlayVoice(pose);
    co_await seconds(reading);
    npcBalloon->object().setActive(false);
    if (interaction == Greets) // where there is nothing to do, there is nothing more to say
        StateOfWork() == Rests ? Rest() : NpcInteractionCheck();
}

void CraftPanel::Say(const std::string& line)
{
    constexpr int margin = 110;
    npcBalloonMent->text = line;
    // Measured after the text is set, since the width follows the printed line: 200 wide text
    // gives a balloon of 310.
    npcBalloon->width = int(npcBalloonMent->printedSize().x) + margin;
    npcBalloon->object().setActive(!line.empty());
}

void CraftPanel::PlayVoice(const s_UiNpc& pose) const
{
    // As size_t a negative type becomes huge, so the single comparison with the size turns away
    // both ends of the range.
    const auto voice = size_t(GetCharAllDataByCharIndex(Worker()).narrationType);
    if (voice < pose.char_sound.size() && !pose.char_sound[voice].empty())
        HVSoundManager::Instance()->StartSound(
            pose.char_sound[voice][size_t(randomInt(0, int(pose.char_sound[voice].size())))]);
}

// What falls in

Sequence CraftPanel::ProductFallCoroutine(s_Material begun)
{
    constexpr double apart = 0.5;
    const NeededItems needed = IngredientsOf(begun);
    // One item falls for each kind of ingredient, whatever its amount: three kinds start at 0, 0.5
    // and 1 second.
    for (const s_NeedItemData& need : needed)
    {
        const auto falling = addChild(storePrefab, ResourcePaths::productFallItemPrefab);
        falling->get<HVProductFallItem>()->UIStartHVProductFallItem(need.index);
        co_await seconds(apart);
    }
}

// Where a recipe can be let go

void CraftPanel::ExclamationMarkSet(bool shown)
{
    constexpr int noFreeSlot = 22320;
    // Read before the mark changes. A dragged recipe calls this every frame, and the message about
    // the missing slot may come only at the step from shown to hidden.
    const bool wasShown = exclamation_mark->activeSelf();
    exclamation_mark->setActive(shown);
    Pulse(*storePrefab, shown);
    if (wasShown && !shown && FreeSlot() < 0)
        moveMsg->Say(Text(noFreeSlot));
}

} // namespace quillhaven
