// Asks before the player joins or leaves a guild, sends somebody away, or visits them.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/guild_records.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildJoinPopupScript : public HVUIPanelInterface
{
public:
    enum Question
    {
        Join = 1,
        Leave,
        Joined, // a notice
    };

    std::function<void()> OkbtnClickCallBack; // set it after the start

    void StartUIPanelGuildPopup(const s_GuildListData&, int question, int grade);
    void StartUIPanelJoinOKPopup(); // of the player's own guild
    void StartUIPanelGuildMemberOutPopup(const std::string& memberName);
    void StartUIPanelGuildMemberVisitPopup(const std::string& memberName);
    void StartUIPanelGuildFloorOpenPopup(int floorIndex);
    void StartUIPanelGuildFloorUpgreadPopup(int floorIndex);
    void StartUIPanelGuildFloorDonationPopup(int floorIndex);

    static void describe(Class<UIPanelGuildJoinPopupScript>);

private:
    void Ask(int title, int text, const std::string& about, const std::string& picture = "");
    void AskAboutFloor(int text, int floorIndex);
    void TellPriceOfLeaving(int grade);
    void PopupOk();

    Ref<Label> titleLabel, centerLabel, guildNameLabel;
    Ref<Label> bottomLabel; // what it means
    Ref<Sprite> guildMarkSprite;
};

} // namespace quillhaven
