// Stands in for a screen without a class, see unused_screens.cpp: its name and a button that closes it.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

class PlainScreen : public HVUIPanelInterface
{
public:
    static constexpr const char* layout = "Prefabs/UI_Panel_Prefabs/PlainScreen";

    void SetName(std::string_view layoutName); // "UIPanelGuildMain" reads "Guild Main"

    void ExitBtnClick() override { Close(); }

    static void describe(Class<PlainScreen>);

private:
    void Close() override;

    Ref<Label> nameLabel;
};

} // namespace quillhaven
