#include "buildings/town_skin_manager.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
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

std::shared_ptr<FieldCastleSkinData_DB> WornSkin()
{
    const auto castle = FieldUnitManager::Instance()->skin_CastleUnit;
    return castle ? castle->CastleSkinData : nullptr;
}

} // namespace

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
