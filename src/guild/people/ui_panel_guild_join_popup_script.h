// Asks before the player joins or leaves a guild, sends somebody away, or visits them.
#pragma once

#include <functional>

#include "guild/guild_records.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildJoinPopupScript : public HVUIPanelInterface
{
public:
    std::function<void()> OkbtnClickCallBack; // set it after the start

    void StartUIPanelGuildPopup(const s_GuildListData&, int /*type*/, int /*grade*/) {} // 1: join, 2: leave, 3: joined
    void StartUIPanelGuildMemberOutPopup(const std::string& /*memberName*/) {}
    void StartUIPanelGuildMemberVisitPopup(const std::string& /*memberName*/) {}
    void StartUIPanelJoinOKPopup() {}
    void StartUIPanelGuildFloorOpenPopup(int /*floorIndex*/) {}
    void StartUIPanelGuildFloorUpgreadPopup(int /*floorIndex*/) {}
    void StartUIPanelGuildFloorDonationPopup(int /*floorIndex*/) {}
};

} // namespace quillhaven
