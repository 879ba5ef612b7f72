// Tells why nothing can be done yet at a place in the town.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_EventObjData;

class UIPanelEventBlock : public HVUIPanelInterface
{
public:
    void StartEventBlock(const s_EventObjData&);
    void ExitBtnClick() override { Close(); }

    static void describe(Class<UIPanelEventBlock>);

private:
    Ref<Label> nameLabel, contentLabel, levelLabel;
    Ref<TextureView> placeTexture;
};

} // namespace quillhaven
