// Who has helped with what the player asks for: the goods fly from their names onto its picture.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildFriendPopupScript : public HVUIPanelInterface
{
public:
    void ShowFriendPopup();

    void ExitBtnClick() override; // not while goods fly
    void SystemCloseCall() override { Close(); }

    static void describe(Class<GuildFriendPopupScript>);

private:
    Sequence CoSetHelpMember(size_t helpers);
    Object& MakeGood(vec3 from);
    Sequence CoMtrlMove(Ref<Object> good);
    Sequence Approach(Ref<Object> good, vec3 target, double time, float speed);
    void ShowCounts();

    Running helping;
    int gNeedAddCount = 0, gTotalNeedCount = 0; // there, and asked for
    int gCurrentCount = 0;                      // of those that come now

    std::vector<Ref<Label>> memberObjTM; // as many as are told of
    Ref<Label> helpedCount, needTotCount, now_helpedCount;
    Ref<Object> boxObj, goods;
    Ref<TextureView> gMtrlTex;
};

} // namespace quillhaven
