#include "social/friends/friend_help_manager.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "guild/chat/socket_io_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"

namespace quillhaven
{

namespace
{

enum Welcome // conversations
{
    JustVisiting = 500000,
    HelpIsWanted
};

void Hear(Welcome welcome)
{
    if (!TutorialManager::Instance()->Is_FreindVisitOK())
        OpenTalk(welcome);
}

void ShowFriendHelpIcon(const std::vector<int>& boards)
{
    for (const int board : boards)
        if (const auto unit = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfUnitIndex(board)))
            unit->ShowMarketHelpIcon();
}

bool MoveToBoard(int board)
{
    constexpr float speed = 3;
    const FieldUnitPtr unit = FieldUnitManager::Instance()->GetUnitOfUnitIndex(board);
    if (unit)
        FieldCamMoveSpeedToElephantShopTargetPos({unit->pos_x, 0, -unit->pos_z}, unit->unit_type, speed);
    return bool(unit);
}

} // namespace

void FriendHelpManager::StartFriendHelpWork()
{
    if (!IsFriendTown())
        return;
    const s_FriendData& host = StateManager::Instance()->visitfriendData;
    const auto night = NightActionManager::Instance();
    ShowFriendHelpIcon(host.shopList);
    help_coroutine.stop();
    night->ResetNightActionData();
    if (host.burstType == 1)
        night->StartNightFriend(host.burstIndex, NightAction_KillCount);
    else if (const int board = SocketIOManager::Instance()->guildHelpUnit)
        help_coroutine = start(UpdateFriendHelpWork(board));
    else if (is_Help)
        help_coroutine = start(UpdateFriendHelpWork(host.shopList.front()));
    else if (std::exchange(is_Normal, false))
        Hear(JustVisiting);
}

const SessionEnds helpEndsWithSession{{[] { FriendHelpManager::Instance()->stopSequences(); }}};
const TownEnds helpEndsWithTown{{[] { FriendHelpManager::Instance()->stopSequences(); }}};

Sequence FriendHelpManager::UpdateFriendHelpWork(int board)
{
    const auto hasArrived = [] { return !StateManager::Instance()->activeInputHoldState(); };
    int& ofGuild = SocketIOManager::Instance()->guildHelpUnit;
    co_await seconds(0.5);
    if (MoveToBoard(board) && board == ofGuild)
        ofGuild = 0;
    co_await until(hasArrived);
    Hear(HelpIsWanted);
}

} // namespace quillhaven
