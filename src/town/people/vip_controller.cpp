/*
 * Runs a resident's life in the town as two sequences side by side: Do_AI moves and animates them,
 * while HaveWishes checks twice a second what they want, keeps the icon above them up to date and
 * sends requests to the server. Both go by CurrentWish, which reads the record in CitizenManager's
 * list, so VipDataSetting must have set vip_guid first. A touch opens the help window, collects
 * what was made, or gets a greeting or a chat. During a request or an open window the day is
 * halted; the Callback methods or HelpIsClosed set it going again.
 */
#include "town/people/vip_controller.h"

#include <utility>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "engine/random.h"
#include "events/season/season_event_manager.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/material_tables.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/ui_panel_char_help_script.h"
#include "town/units/field_unit.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr const char *lacksGoods = "40", *hasGoods = "42"; // emoticons: whether the player can help

bool HasWhatIsAskedFor(const s_VipAskData& request)
{
    return MaterialInvenCountByIndex(request.mtrl) >= request.amount;
}

// A season's guest has bubbles of their own. Empty: for anybody else.
std::string SeasonBubble(const s_VipData& resident)
{
    const auto* season = resident.event_vip ? SeasonEventManager::Instance()->GetCurrentSeasonEventUIInfo() : nullptr;
    if (!season)
        return "";
    const s_VipAskData& request = resident.vipAskData;
    const bool asks = request.state == RequestState::Open;
    // The ending tells whether the player can help: a request for 5 gets hud_help with "_1" at a
    // stock of 5 and without it at 4. With no open request it is hud_mtrl, without an ending.
    return season->folder + "/" + (asks ? season->hud_help : season->hud_mtrl) +
           (asks && HasWhatIsAskedFor(request) ? "_1" : "");
}

} // namespace

int GiftOfOperationEvent()
{
    const auto events = SeasonEventManager::Instance();
    // Brings the event's state up to date before the flag and the material are read.
    events->CheckOperEvent();
    return events->OperEventIsOpen ? events->OperEvnetData._mtrl : 0;
}

void VipController::VipDataSetting(int64_t resident)
{
    // Has to come first: the lines below find the record, and through it the kind, by this number.
    vip_guid = resident;
    CharIndex = Record().char_index;
    Play(&s_VipInfoData::ani_normal);
    on_shown();
}

void VipController::on_shown()
{
    TownWalker::on_shown();
    restart(co_Wishes, HaveWishes());
}

void VipController::on_destroy()
{
    TownWalker::on_destroy();
    // The companion is an object of its own in the town and would stay behind without its
    // resident.
    if (subVipCharObj)
        subVipCharObj->destroy();
}

const s_VipData& VipController::Record() const
{
    return CitizenManager::Instance()->GetVipData(vip_guid);
}

bool VipController::Visits(const FieldUnit& unit) const
{
    return unit._unit_DB().ground == 1;
}

// --- Their day

Sequence VipController::Do_AI()
{
    // Taken and reset in one step, so that the length of a reaction is waited out once. After a
    // greeting of 2 seconds the day goes on 2 seconds later; the next start finds 0 and begins at
    // once.
    const double first = std::exchange(reaction, 0);
    co_await seconds(first);
    constexpr int roams = 0, paces = 2;
    if (Record().move_type == roams)
        co_await Roam();
    else if (Record().move_type == paces)
        co_await Pace();
    else
        co_await Stay();
}

Sequence VipController::Roam()
{
    for (;;)
    {
        // Tried in this order, stopping at the first success: a way already begun is finished
        // before a new goal is sought. If all three fail, they act where they are.
        if (OnTheWay() || Find_Target_FiedUnit() || Find_Target_Road())
        {
            Play(&s_VipInfoData::ani_walk);
            co_await Walk();
        }
        const double length = Act();
        co_await seconds(length);
        // From here on CurrentWish may return a wish; until the first action is over it returns
        // Nothing.
        IsFirsitAction = false;
    }
}

// Who has a wish acts where they stand; a season's guest, who else wanders about between the two places without a rest,
// asks for goods now here, now there.
Sequence VipController::Pace()
{
    const bool isGuest = Record().event_vip;
    for (;;)
    {
        // The wish is read again after each action. Others stay in this loop until it is fulfilled
        // or gone; a guest asking for goods leaves after one action, but stays while they have
        // something to give.
        for (Wish wish = CurrentWish(); wish != Wish::Nothing; wish = CurrentWish())
        {
            const double length = Act();
            co_await seconds(length);
            if (isGuest && wish == Wish::Goods)
                break;
        }
        Play(&s_VipInfoData::ani_walk);
        // A share of 1 is pos_2 itself. Between 0 and 10, a guest who draws 0.3 goes to 3, anybody
        // else to 10 and then back to 0.
        const vec3 goal = glm::mix(Kind().pos_1, Kind().pos_2, isGuest ? randomFloat(0, 1) : 1);
        co_await WalkTo(goal);
        // Others wait in Act's length; a guest has no such pause. The frame given up here keeps
        // the loop from spinning if a walk ends at once.
        if (isGuest)
            co_await nextFrame();
        else
        {
            co_await WalkTo(Kind().pos_1);
            const double length = Act();
            co_await seconds(length);
        }
        IsFirsitAction = false;
    }
}

Sequence VipController::Stay()
{
    for (;;)
    {
        const double length = Act();
        co_await seconds(length);
        IsFirsitAction = false;
    }
}

double VipController::Act()
{
    constexpr double asks = 5;
    // Undoes what React has set: after a reaction the lines of a touch or of thanks give way to
    // the normal ones.
    dial = &s_VipInfoData::ani_dial_normal;
    switch (CurrentWish())
    {
    case Wish::Goods:
        // The comma drops the animation's own length and returns 5, so somebody who is asking
        // looks at their wish again after five seconds.
        return Play(&s_VipInfoData::ani_help_ing), asks;
    case Wish::ToGive:
        return Play(&s_VipInfoData::ani_spec_ing), asks;
    default:
        return Play(&s_VipInfoData::ani_normal);
    }
}

double VipController::Play(Rows rows)
{
    DeleteEffect();
    // Stopped as well as destroyed: a companion still on the way would otherwise turn up beside
    // the next action.
    co_SubVip.stop();
    if (subVipCharObj)
        subVipCharObj->destroy();

    curVipAniData = anyOf(Kind().*rows);
    const s_VipAniData& ani = vipAniDataList.find(curVipAniData);
    // Besides the speed this decides what a touch does: somebody walking greets, somebody standing
    // chats. The fixed angle is for standing actions; a walk leaves the direction alone.
    isWalking = ani.move_speed > 0;
    if (isWalking)
        move_speed = ani.move_speed;
    else
        object().setAngles({0, ani.rotate, 0});
    // The steps keep pace with the movement: at twice stepSpeed the animation runs twice as fast.
    CitizenFieldAniStart(ani.anitype, ani.aniname, isWalking ? move_speed / stepSpeed : 1);
    // Takes off the last action's shift before adding the new one, so that shifts don't pile up.
    // From 10, a shift of 3 gives 13, and a following shift of 1 gives 13 - 3 + 1 = 11.
    object().setPosition(object().position() - std::exchange(shift, ani.pos) + ani.pos);
    if (!ani.effect.empty())
        MakeEffect(ani.effect, ani.effect_pos, float(ani.effect_rotate));
    if (ani.sub_char_index > 0)
        co_SubVip = start(GetCompany(curVipAniData));
    return ani.loop_time;
}

Sequence VipController::GetCompany(int ani)
{
    constexpr double comes = 0.5;
    co_await seconds(comes);
    // Without the shift this is the place the resident really stands on, not the one the action
    // has moved them to.
    subVipCharObj =
        CitizenManager::Instance()->CreateFieldSubVip(vipAniDataList.find(ani), object().position() - shift);
}

// --- What they wish

Sequence VipController::HaveWishes()
{
    for (;;)
    {
        co_await seconds(0.5);
        Think();
    }
}

void VipController::Think()
{
    const s_VipAskData& request = Record().vipAskData;
    // While an answer is pending the record may be about to change, so nothing is decided on it.
    if (asking.lasts() || IsFriendTown())
        return;
    // The time for an open request has run out. The window is closed if this resident opened it,
    // and the server is told before anything new is asked.
    if (request.state == RequestState::Open && HasCome(request.ask_time))
    {
        if (const auto window = FindOpenScreen<UIPanelCharHelpScript>(); window && IsFocusedHelpUI)
            window->SystemCloseCall();
        return SetCallBackIdle(DBSend_MtrlPeopleReward(vip_guid, true, Record().vip_index));
    }
    if (!IsFirsitAction && MayAsk())
        Ask();
    if (!IsFocusedHelpUI)
        ShowWish();
}

VipController::Wish VipController::CurrentWish() const
{
    const s_VipData& me = Record();
    if (IsFirsitAction || IsFriendTown())
        return Wish::Nothing;
    // An open request goes before goods that are ready; those are offered once the request is
    // settled.
    if (me.vipAskData.state == RequestState::Open)
        return Wish::Goods;
    return HasCome(me.mtrlMakeTime) ? Wish::ToGive : Wish::Nothing;
}

// Only two ask at the same time. Whom a season's event has brought doesn't count.
bool VipController::MayAsk() const
{
    constexpr int most = 2;
    const s_VipData& me = Record();
    const RequestState state = me.vipAskData.state;
    // Asked counts as well as Open: Ask sets it at once, and without it the next look, half a
    // second later, would send the request again.
    if (state == RequestState::Open || state == RequestState::Asked || !HasCome(me.askCoolTime))
        return false;
    const auto season = SeasonEventManager::Instance();
    // A guest asks while the season's event is active and names them as its character.
    return me.event_vip ? season->IsActiveSeasonEvent() && season->CurrentSeasonEventData.fieldCharacter == me.vip_index
                        : CitizenManager::Instance()->GetRequestedVipCount() < most;
}

void VipController::Ask()
{
    const bool isGuest = Record().event_vip;
    // Marked before sending, so that MayAsk refuses from now on without waiting for the answer.
    CitizenManager::Instance()->UpdateRequestState(vip_guid, RequestState::Asked, isGuest);
    DBSend_MtrlPeople(vip_guid, isGuest ? SeasonEventManager::Instance()->CurrentEventIndex : 0);
}

void VipController::ShowWish()
{
    const Wish wish = CurrentWish();
    const std::string icon = IconOf(wish), bubble = wish != Wish::Nothing ? SeasonBubble(Record()) : "",
                      shown = icon + bubble;
    // Left alone if nothing has changed and the icon is still there. If it was removed in the
    // meantime, for example by OpenHelp, the same icon is made again.
    if (shown == shownIcon && (shown.empty() || IsEmoticon()))
        return;
    shownIcon = shown;
    DeleteEmoticon();
    if (shown.empty())
        return;
    if (!bubble.empty())
        MakeFieldCharTaskIcon(icon, 0.7f, bubble);
    else if (icon == lacksGoods || icon == hasGoods)
        MakeLabEmoticon(icon);
    else
        MakeFieldCharTaskIcon(icon, wish == Wish::Goods ? 0.4f : 0.7f);
    // Set anew with the icon just made, so that touching it counts as touching the resident.
    SetTouchCallBack(callOf(this, &VipController::TouchOnCitizen));
}

std::string VipController::IconOf(Wish wish) const
{
    const s_VipAskData& request = Record().vipAskData;
    if (wish == Wish::Goods && Record().event_vip)
        return ""; // the bubble tells
    if (wish == Wish::Goods && !HasWhatIsAskedFor(request))
        return lacksGoods;
    // Reached if the player has enough. A gift from a running event is shown in place of the usual
    // sign, as it comes on top of the reward.
    if (wish == Wish::Goods)
        return GiftOfOperationEvent() > 0 ? materialAllData.find(GiftOfOperationEvent()).icon : hasGoods;
    return wish == Wish::ToGive ? materialAllData.find(Record().Grade().reward_value).icon : "";
}

// --- The player touches them

void VipController::TouchOnCitizen()
{
    const auto state = StateManager::Instance();
    if (state->activeOutBreakState || state->activeScreenShotState || asking.lasts() || IsFocusedHelpUI)
        return;
    const Wish wish = CurrentWish();
    if (wish == Wish::Goods)
        return OpenHelp();
    if (wish == Wish::Nothing)
        return isWalking ? Greet() : Chat();
    PlayClick();
    SetCallBackIdle(DBSend_PeopleTimeTask(vip_guid));
}

void VipController::SetCallBackIdle(const PendingAnswer& answer)
{
    StopAI();
    // Act plays the fitting animation once by hand, since the sequence that would choose the next
    // one has just been stopped.
    Act();
    // As long as this lasts, Think and TouchOnCitizen do nothing, so a request can't be sent
    // twice.
    asking = answer.Request();
    shownIcon.clear();
    DeleteEmoticon();
}

void VipController::OpenHelp()
{
    if (QuestManager::Instance()->IsActiveQuestBallon())
        return;
    PlayClick();
    StopAI();
    Act();
    DeleteEmoticon();
    // Keeps Think from putting the icon back while the window is open, and marks the window as
    // this resident's for the case that the request runs out.
    IsFocusedHelpUI = true;
    if (const auto window = OpenScreen<UIPanelCharHelpScript>())
        window->StartUICharHelp(this);
}

void VipController::HelpIsClosed()
{
    IsFocusedHelpUI = false;
    // If goods were given, an answer is still pending: the day stays halted, and the callback
    // starts it with the thanks.
    if (!asking.lasts())
        CitizenAiSetting();
}

void VipController::Greet()
{
    PlayClick();
    React(&s_VipInfoData::ani_touch, &s_VipInfoData::ani_dial_touch);
}

void VipController::Chat()
{
    MakeFieldCharDial(dial);
    HearAction();
}

void VipController::HearAction() const
{
    // Belongs to the action played last, so it must be called after Play. An index of 0 means no
    // sound.
    if (const int sound = vipAniDataList.find(curVipAniData).sound_index)
        HVSoundManager::Instance()->StartSound(sound);
}

void VipController::React(Rows rows, Lines lines)
{
    reaction = Play(rows);
    HearAction();
    dial = lines;
    // Needed because MakeFieldCharDial works as a switch: with a bubble still open it would remove
    // it and say nothing.
    DeleteSpeechBubble();
    MakeFieldCharDial(lines);
    // Comes last, as Do_AI begins by waiting for the seconds stored in reaction.
    CitizenAiSetting();
}

// One of them speaks at a time. Touched again, they fall silent.
void VipController::MakeFieldCharDial(Lines lines)
{
    constexpr double speaks = 2;
    if (IsFriendTown())
        return;
    if (speechBubble)
        return DeleteSpeechBubble();
    CitizenManager::Instance()->VipPeopleRemoveSpeechBubble();
    if (const std::string text = anyOf(Kind().*lines); !text.empty())
        Speak(text, speaks);
}

// --- What the server has answered

void VipController::CallbackAskReward(const std::vector<s_RewardItemData>& rewards)
{
    CitizenManager::Instance()->FlyRewards(object(), rewards);
    // Set before React starts the day again, so that they do something of their own before the
    // next wish shows.
    IsFirsitAction = true;
    React(&s_VipInfoData::ani_help_end, &s_VipInfoData::ani_dial_help);
}

void VipController::CallbackTaskTime(const s_RewardItemData& made)
{
    FlyReward(object(), made);
    IsFirsitAction = true;
    React(&s_VipInfoData::ani_spec_end, &s_VipInfoData::ani_dial_spec);
}

void VipController::CallbackExpired()
{
    // No reward and no thanks here: they go straight on with their day, beginning with an action
    // of their own.
    IsFirsitAction = true;
    CitizenAiSetting();
}

} // namespace quillhaven
