// Tells that there is no video, or no offer, to be had.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelAdLoadFail : public HVUIPanelInterface
{
public:
    void StartAdLoadFail(const std::string& desc);

    static void describe(Class<UIPanelAdLoadFail>);

private:
    Ref<Label> descLabel, okLabel;
};

} // namespace quillhaven
