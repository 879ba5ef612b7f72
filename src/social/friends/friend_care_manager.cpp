#include "social/friends/friend_care_manager.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/analytics.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/random.h"
#include "engine/text.h"
#include "rewards/panel_reward_script.h"
#include "services/ad_manager.h"
#include "social/friends/care_requests.h"
#include "social/friends/friend_care_script.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_manager.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr double pause = 0.5; // from one workshop to the next
enum Mood                     // of the player's character
{
    Greets = 1,
    Cries,
    IsDone
};

const s_FriendData& Host()
{
    return StateManager::Instance()->visitfriendData;
}

void ShowMood(Mood mood)
{
    CitizenManager::Instance()->ChangeAniFieldUserChar(mood);
}

FieldUnitManager::Units Workshops() // in which somebody can work
{
    auto units = FieldUnitManager::Instance()->GetProductUnitList();
    std::erase_if(units, [](const FieldUnitPtr& unit) { return !unit->cur_Prefab || IsSite(*unit); });
    return units;
}

void TellCare(int kind)
{
    constexpr const char* kinds[] = {"", "불", "비", "토네이도"};
    auto values = UserValues();
    if (kind > 0 && kind < int(std::size(kinds)))
        values["Care_Type"] = kinds[kind];
    SendAllAnalyticsCustomEvent("FRIEND_CARE", values);
}

bool IsVideoOffered()
{
    const auto social = SocialManager::Instance();
    return UserDataManager::Instance()->UserLevel() >= social->AdView_CareLevel && social->AdView_CareCount > 0 &&
           !AdManager::Instance()->IsSkipAds(e_AdRewardType::FriendCare);
}

} // namespace

void FriendCareManager::StartFriendCareWork(bool friendTown)
{
    ClearCorutine();
    care_coroutine = start(friendTown ? UpdateFriendCareWork() : BuildHomeCareWork());
}

const SessionEnds careEnds{{[] { FriendCareManager::Instance()->ClearCorutine(); }}};

void FriendCareManager::ClearCorutine()
{
    care_coroutine.stop();
    placing.stop();
}

// --- In a friend's town

void FriendCareManager::Init_FriendCare()
{
    friendCareState = {};
    const s_FriendCareTypeData& care = friendCareTypeDataDB.find(Host().careIndex);
    if (care.care_num == 0)
        return;
    friendCareState = {.fcs_do_careType = Host().careType, .fcs_totalCnt = care.care_count, .fcs_FcareTypeData = care};
    if (Host().careType == s_FriendCareState::IsDone)
        friendCareState.fcs_completeCnt = care.care_count;
}

void FriendCareManager::Rev_FriendCareState(int64_t host, int done)
{
    if (host != 0 && host != Host().friendUserId)
        return;
    Init_FriendCare();
    friendCareState.fcs_completeCnt = done;
}

Sequence FriendCareManager::UpdateFriendCareWork()
{
    const auto tutorial = TutorialManager::Instance();
    const auto isSeen = [] { return !StateManager::Instance()->activeFullUI(); };
    const auto isWell = [this] { return friendCareState.Left() <= 0; };
    const s_FriendCareTypeData& care = friendCareState.fcs_FcareTypeData;
    const int total = int(Workshops().size());
    friendCareState.fcs_totalCnt = std::min(friendCareState.fcs_totalCnt, total);
    friendCareState.fcs_completeCnt = std::min(friendCareState.fcs_completeCnt, friendCareState.fcs_totalCnt);
    ShowCareCount();
    ShowMood(Greets);
    if (friendCareState.fcs_totalCnt == 0)
        co_return;
    placing = start(BuildFriendCareWork());
    if (friendCareState.fcs_do_careType != s_FriendCareState::Waits)
        co_return;
    if (friendCareState.fcs_completeCnt == 0 && care.care_start_conv > 0 && !tutorial->Is_FreindVisitOK())
        OpenTalk(care.care_start_conv);
    co_await until(isSeen);
    ShowMood(Cries);
    co_await until(isWell);
    CompleteCare();
    co_await seconds(1);
    ShowMood(Greets);
}

// Those that still wait come first.
Sequence FriendCareManager::BuildFriendCareWork()
{
    const FieldUnitManager::Units units = Workshops();
    const int waiting = friendCareState.Left();
    for (int i = 0; i < friendCareState.fcs_totalCnt; ++i)
    {
        if (const auto care = PlaceFriendCare(units[size_t(i)]))
        {
            if (i < waiting)
                care->ShowCare(friendCareState.fcs_FcareTypeData);
            else
                care->CreateCarePhoto();
        }
        co_await seconds(pause);
    }
}

void FriendCareManager::ShowCareCount() const
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->friendCareCount->text = toText(friendCareState.Left());
    hud->friendCareTotCount->text = toText(friendCareState.fcs_totalCnt);
    hud->friendCareGobj->color.a = friendCareState.fcs_do_careType == s_FriendCareState::Waits;
}

bool FriendCareManager::Touch_Care_Unit(const std::string& unitGuid, int unitIndex)
{
    const auto tutorial = TutorialManager::Instance();
    const FieldUnitPtr unit = FieldUnitManager::Instance()->FieldUnitByGuid(unitGuid);
    const auto care = unit && unit->FriendCare_Prefab ? unit->FriendCare_Prefab->get<FriendCareScript>() : nullptr;
    if (!care || !care->WaitsForCare() || !tutorial->TutorialPassByValue(toText(unitIndex)))
        return false;
    care->StartCareGuage();
    DBSend_GetFriendCareCnt(Host().friendUserId, 1, 0);
    update_uinfo = true;
    tutorial->TutorialNextStep(toText(unitIndex));
    return true;
}

void FriendCareManager::AddCompleteCount()
{
    ++friendCareState.fcs_completeCnt;
    ShowCareCount();
}

void FriendCareManager::CompleteCare()
{
    const s_FriendCareTypeData& care = friendCareState.fcs_FcareTypeData;
    friendCareState.fcs_do_careType = s_FriendCareState::IsDone;
    ShowMood(IsDone);
    ShowCareCount();
    TellCare(care.care_type);
    OpenScreen<PanelRewardScript>()->ShowRewardPop(care.care_reward_kind, care.care_reward_value,
                                                   care.care_reward_amount, false, e_UiPanel_Main, care.care_num,
                                                   IsVideoOffered());
    SocialManager::Instance()->FriendCareUpdate(Host().friendUserId);
    if (care.care_end_conv > 0 && !TutorialManager::Instance()->Is_FreindVisitOK())
        OpenTalk(care.care_end_conv, [] {
            if (const auto popup = FindOpenScreen<PanelRewardScript>())
                popup->OkClick();
        });
}

void FriendCareManager::UserInfoUpdateCheck()
{
    if (std::exchange(update_uinfo, false))
        DBSend_GetFriendInfo(UserDataManager::Instance()->UserGuid(), 0, ForOwnMoney);
}

// --- At home

// Those whose pictures stand there already are the first that the server tells of.
Sequence FriendCareManager::BuildHomeCareWork()
{
    constexpr int field = 39, nightActions = 4;
    const auto town = FieldUnitManager::Instance();
    const auto night = NightActionManager::Instance();
    FieldUnitManager::Units units =
        TutorialManager::Instance()->Is_FreindVisitOK() ? town->GetProductUnitListByIndex(field) : Workshops();
    useCareFriendIdx = std::erase_if(units, [](const FieldUnitPtr& unit) { return bool(unit->FriendCare_Prefab); });
    for (size_t i = 0; i < units.size() && useCareFriendIdx < homeCareFriendList.size(); ++i)
    {
        if (const auto care = PlaceFriendCare(units[i]))
            care->CreateMyCarePhoto(homeCareFriendList[useCareFriendIdx++]);
        co_await seconds(pause);
    }
    const auto guests = world().find("NightCharGroup");
    for (size_t i = guests ? guests->childCount() : 0; i < homeNightActFriendList.size(); ++i)
    {
        const auto monster = night->StartNightHome(randomInt(1, nightActions + 1));
        if (const auto care = monster ? AddFriendCare(monster, {0, 1, 0}) : nullptr)
            care->CreateMyCarePhoto(homeNightActFriendList[i]);
        co_await seconds(pause);
    }
}

void FriendCareManager::CollectHomeCare(FriendCareScript& care)
{
    if (care.Helper().hcare_type == s_HomeCareFriend::CameAtNight)
        NightActionManager::Instance()->EndNightHome(care.object().parent());
    else if (useCareFriendIdx < homeCareFriendList.size())
        care.CreateMyCarePhoto(homeCareFriendList[useCareFriendIdx++]);
    else
        care.object().destroy();
}

} // namespace quillhaven
