// Small screens of the guild's house.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

// A message with a title.
class UIPanelGuildEtcScript : public HVUIPanelInterface
{
public:
    std::function<void()> OkbtnClickCallBack;

    void StartUIPanelGuildEtcScript(const std::string& title, const std::string& text);

    static void describe(Class<UIPanelGuildEtcScript>);

private:
    void Ok();

    Ref<Label> titleLabel, textLabel;
};

// What a floor is for.
class UIPanelGuildFloorScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildFloor(int floorIndex);

    static void describe(Class<UIPanelGuildFloorScript>);

private:
    Ref<Label> titleLabel, nowTextLabel;
};

// Two that can only be closed. They have no number among the game's screens.
class UIPanelGuildDealScript : public HVUIPanelInterface
{
public:
    void ExitBtnClick() override;

    static void describe(Class<UIPanelGuildDealScript>);
};

class UIPanelGuildListScript : public UIPanelGuildDealScript
{
public:
    static void describe(Class<UIPanelGuildListScript> c) { c.base<UIPanelGuildDealScript>(); }
};

} // namespace quillhaven
