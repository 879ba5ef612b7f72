#include "buildings/town_skin_manager.h"

#include <algorithm>

#include "buildings/building_tables.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "town/input/field_input_manager.h"
#include "town/map/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_one.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsTownIdle()
{
    return StateManager::Instance()->IsNotActiveUIWork() && !FieldInputManager::Instance()->obj_move_flag &&
           !IsFriendTown();
}

bool IsNew(const s_TownSkinData& skin)
{
    return skin.sellOff == 1 && skin.new_state != 0;
}

bool IsAnnounced() // and the player has yet to look at it
{
    return preferences().number("NewBuildSkin") != GameDataManager::Instance()->newBuildSkin;
}

std::shared_ptr<FieldCastleSkinData_DB> WornSkin()
{
    const auto castle = FieldUnitManager::Instance()->skin_CastleUnit;
    return castle ? castle->CastleSkinData : nullptr;
}

} // namespace

// --- What the building shop shows

std::vector<int> TownSkinManager::GetSaleTownSkinGroupUIDataList() const
{
    std::vector<const s_TownSkinGroupUIData*> groups;
    for (const s_TownSkinGroupUIData& group : townSkinGroupUITable)
        if (std::ranges::any_of(townSkinTable,
                                [&](const auto& skin) { return skin.sellOff != 0 && skin.group == group.index; }))
            groups.push_back(&group);
    std::ranges::stable_sort(groups, {},
                             [](const auto* group) { return std::pair(group->sortingPriority, group->index); });
    std::vector<int> indices;
    for (const auto* group : groups)
        indices.push_back(group->index);
    return indices;
}

bool TownSkinManager::GetAllTownSkinNewState() const
{
    return std::ranges::any_of(townSkinTable, IsNew) || IsAnnounced();
}

bool TownSkinManager::GetGroupTownSkinNewState(int group) const
{
    return std::ranges::any_of(townSkinTable, [=](const auto& skin) { return skin.group == group && IsNew(skin); }) ||
           (group == GameDataManager::Instance()->newBuildSkin && IsAnnounced());
}

// --- Copies of castle skins

FieldCastleSkinData_DB* TownSkinManager::GethaveCastleSkinList(int index, int itemNumber)
{
    for (FieldCastleSkinData_DB& skin : haveCastleSkinList)
        if (skin.index == index && skin.item_number == itemNumber)
            return &skin;
    return nullptr;
}

void TownSkinManager::CheckEndTimeCastleSkinList()
{
    if (IsFriendTown() || endTimeCastleSkinList.empty())
        return;
    const auto ended = std::exchange(endTimeCastleSkinList, {});
    for (const FieldCastleSkinData_DB& skin : ended)
        DBSend_DeleteCastleSkin(e_ServerPHPType::SkinChange, skin.index, skin.item_number);

    const size_t others = ended.size() - 1;
    const std::string text = Text(others > 0 ? 769 : 770);
    if (const auto popup = OpenScreen<UIPopupOne>(e_UiPanel_PopupOne))
        popup->DeleteCastleSkin(formatText(text, ended[0].skin_name, ended[0].GetPeriodDay(), others));
}

void TownSkinManager::SettingSkinData()
{
    start(CoWaitLoadedSkinList());
}

Sequence TownSkinManager::CoWaitLoadedSkinList()
{
    while (WornSkin() && !isLoadedHaveCastleSkinList)
        co_await seconds(0.3);
    if (const auto worn = WornSkin())
        if (const auto* copy = GethaveCastleSkinList(worn->index, worn->item_number))
            worn->endTime = copy->endTime;
}

void TownSkinManager::StartCheckCastleSkinEndTime()
{
    if (!IsFriendTown())
        restart(Co_checkCastleSkinEndTime, CoCheckCastleSkinEndTime());
}

Sequence TownSkinManager::CoCheckCastleSkinEndTime()
{
    for (;;)
    {
        while (TutorialManager::Instance()->TutorialState())
            co_await seconds(1);
        while (!IsTownIdle())
            co_await seconds(1);

        const auto worn = WornSkin();
        const bool isKnown = worn && isLoadedHaveCastleSkinList && !isChangeCastleSkin;
        if (isKnown && worn->endTime == Instant::latest())
            co_return;
        if (isKnown && worn->IsEndTime())
            break;
        if (isKnown)
        {
            const double left = (worn->endTime - GameTimeManager::Instance()->g_ServerTime).totalSeconds();
            co_await realSeconds(left);
        }
        co_await seconds(1);
    }
    isChangeCastleSkin = true;
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->StartToastPopupCastleSkinEnd();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::TownSkinManager>();
