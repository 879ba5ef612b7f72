#include "buildings/three_day_tree.h"

#include <algorithm>

#include "buildings/ui_tree_reward.h"
#include "core/game_time_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/answer.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "town/fighters/field_event_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

s_threeDayEventData& Tree()
{
    return FieldEventManager::Instance()->threeDayEventData;
}

// The HUD shows how long it rests, and the tree in the town when it is ready.
Sequence WatchTree()
{
    for (;;)
    {
        Tree().threeDayTimeSpan =
            GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(Tree().threeDayTimeComplete);
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            hud->ThreeDayTimeChk();
        if (Tree().step >= threeDayGifts)
            co_return;
        co_await seconds(1);
    }
}

// [end of its rest, gifts that it has given]; nothing where no gifts are kept for it
void ShowTree(const Answer& data)
{
    const auto units = FieldUnitManager::Instance();
    s_threeDayEventData& tree = Tree();
    tree.threeDayTimeComplete = readInstant(data[0].AsText());
    tree.step = data.empty() ? threeDayGifts : Number(data[1]);
    tree.threeDayUnit = units->FieldUnitByIndex(threeDayTree);
    while (tree.threeDayUnit && tree.threeDayUnit->level < std::min(tree.step, threeDayGifts))
        units->ChangeFieldUnitPrefab(tree.threeDayUnit);
    const auto events = FieldEventManager::Instance();
    events->restart(events->treeWatch, WatchTree());
    if (const auto screen = FindOpenScreen<UITreeReward>())
        screen->Refresh();
}

void DBCallBack_ThreeEvent(const Answer& answer)
{
    if (answer["retcd"].AsInt() == 0)
        ShowTree(answer["data"]);
}

s_RewardItemData GemsIn(const Answer& answer)
{
    return {.reward_kind = e_RewardType::Cash, .reward_amount = Number(answer["data"][2])};
}

void DBCallBack_ThreeEventReward(const Answer& answer)
{
    if (answer["retcd"].AsInt() != 0)
        return;
    AddInvenItem(GemsIn(answer));
    ShowTree(answer["data"]);
}

} // namespace

const ServerModes threeDayTreeModes{
    {"threeevent", Script::Event, DBCallBack_ThreeEvent, {.judgesItself = true}},
    {"threeeventreward", Script::Event, DBCallBack_ThreeEventReward, {.judgesItself = true}},
};

namespace
{

void AskForTree()
{
    if (UserDataManager::Instance()->UserLevel() >= GameDataManager::threeDayActiveLevel)
        DBSend_ThreeEvent();
}

} // namespace

const TownOpenings treeOpens{{AskForTree, TownOf::Player}};

void DBSend_ThreeEvent()
{
    Send("threeevent", {0}, {.netLock = false});
}

Pending<s_RewardItemData> DBSend_ThreeEventReward(int step)
{
    return {Send("threeeventreward", {step}), GemsIn};
}

} // namespace quillhaven
