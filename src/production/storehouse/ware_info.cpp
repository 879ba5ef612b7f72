/*
 * Shows how full the storehouse is, in a small panel that slides in as goods arrive and in a bar
 * that other screens fill through ShowStock. SetWareInfo parks the panel out of sight.
 * WareInsertItem lifts it over the screens, slides it in, renews its count and starts the wait
 * after which it leaves; each further arrival starts that wait afresh.
 */
#include "production/storehouse/ware_info.h"

#include "buildings/castle/castle_skins.h"
#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_buff.h"
#include "rewards/reward_flights.h"
#include "town/units/field_unit_manager.h"
#include "ui/field_hud.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

// Both share one height, so the panel moves sideways only, by 361.
constexpr vec3 inSight{894, 196, 0}, outOfSight{1255, 196, 0};
constexpr double slide = 0.25; // seconds

// A castle skin goes before a town skin, and either before the building's own model. Only the
// model's name tells looks apart: look 1 is the bare name, look 3 adds "_03".
std::string PictureOf(const FieldUnit& storehouse, int look)
{
    if (storehouse.CastleSkinData)
        return storehouse.CastleSkinData->warehouse;
    if (const s_TownSkinData* skin = townSkinTable.search(storehouse.cur_skin_index))
        return skin->thumbnail;
    return storehouse._unit_DB().model_name + (look > 1 ? formatText("_{0:00}", look) : "");
}

} // namespace

void ShowStock(Slider& bar)
{
    constexpr float nearlyFull = 0.9f;
    const int room = GameDataManager::Instance()->UserStorageMax + My<WareBuffs>().gExtraWareVolume;
    const float share = shareOf(MaterialInvenFullCount(), room);
    // With room for 200, 150 goods make it green, 190 yellow at 0.95, and 200 or more red.
    bar.bar->spriteName = share < nearlyFull ? "bar_green" : share < 1 ? "bar_yellow" : "bar_red";
    bar.setValue(share);
}

const GameScreen<WareInfo> wareInfoScreen{e_UiPanel_WareInfo, "WareInfo"};

void WareInfo::describe(Class<WareInfo> c)
{
    c.fields<&WareInfo::iconPos, &WareInfo::wareInfoMenu, &WareInfo::wareCount, &WareInfo::wareCountSlider,
             &WareInfo::buildTexture>();
}

void WareInfo::SetWareInfo()
{
    ResolutionManager::Instance()->SetResXPos(*iconPos, true);
    ResolutionManager::Instance()->SetResXPos(*wareInfoMenu, true);
    wareInfoMenu->setPosition(outOfSight);
    object().setActive(false);
    WareCountSet();
}

void WareInfo::WareCountSet()
{
    const int fill = MaterialInvenFullCount(), room = GameDataManager::Instance()->UserStorageMax;
    wareCount->text = formatText("{0}/{1}", fill, room);
    wareCountSlider->setValue(shareOf(fill, room));
}

void WareInfo::WareIconLevelSet(int look)
{
    // Without a storehouse the old picture stays, but the count is still renewed.
    if (const auto storehouse = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE))
        buildTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD,
                                                                                      PictureOf(*storehouse, look));
    WareCountSet();
}

// A screen's cards and buttons may have panels of their own.
void WareInfo::RiseOverScreens()
{
    // Measured at each showing, since other screens may have opened meanwhile. If the highest
    // depth is 42, this panel gets 43.
    int highest = 0;
    for (const auto& screen : UiManager::Instance()->GetUiRoot2D()->getBelow<HVUIPanelDepthScript>())
        for (const auto& panel : screen->object().getBelow<Panel>())
            highest = std::max(highest, panel->depth);
    object().get<Panel>()->depth = highest + 1;
}

void WareInfo::WareInfoShow()
{
    RiseOverScreens();
    object().setActive(true);
    PositionTween::begin(*wareInfoMenu, slide, inSight);
    // An earlier wait has to be dropped, even one already sliding out, or it would switch the
    // panel off in the middle of the new showing.
    restart(hiding, WareInfoHide());
}

void WareInfo::WareInsertItem()
{
    HVSoundManager::Instance()->StartSound(5);
    WareInfoShow();
    WareCountSet();
    ItemScaleEff(buildTexture->object());
}

Sequence WareInfo::WareInfoHide()
{
    co_await seconds(1.5);
    // Looks again ten times a second, so the panel stays as long as rewards fly.
    while (AreRewardsFlying())
        co_await seconds(0.1);
    PositionTween::begin(*wareInfoMenu, slide, outOfSight);
    // The object may be switched off only after the slide, or the panel would vanish at once. With
    // nothing flying, that is 1.75 seconds after the showing began.
    co_await seconds(slide);
    object().setActive(false);
}

} // namespace quillhaven
