#include "events/places/ui_panel_event_block.h"

#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void UIPanelEventBlock::StartEventBlock(const s_EventObjData& place)
{
    constexpr int opensAtLevel = 91;
    nameLabel->text = place.name;
    contentLabel->text = place.content;
    const bool isTooEarly = UserDataManager::Instance()->UserLevel() >= place.user_level && IsBefore(place);
    levelLabel->text = isTooEarly ? place.pre_event_text : Text(opensAtLevel, place.user_level);
    IconTextureSetEventObjByEventObjIndex(placeTexture, place.event_index);
}

const GameScreen<UIPanelEventBlock> eventBlockScreen{e_UiPanel_EventBlock, "UIPanelEventBlock"};

void UIPanelEventBlock::describe(Class<UIPanelEventBlock> c)
{
    using T = UIPanelEventBlock;
    c.fields<&T::nameLabel, &T::contentLabel, &T::levelLabel, &T::placeTexture>();
    c.click("okBtn", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

} // namespace quillhaven
