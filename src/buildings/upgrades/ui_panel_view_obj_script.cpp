/*
 * Presents a finished place or building as a model that appears out of a flash, with its name
 * following. The public start methods gather the texts and the model's name, hand them to Begin,
 * and then set what is to happen afterwards. Begin resets the panel and starts Present, a
 * coroutine that times the show and unlocks closing at its end. ExitPanel closes the panel and
 * runs the stored follow-up, such as a conversation or the level popup.
 */
#include "buildings/upgrades/ui_panel_view_obj_script.h"
#include "ui/screen_list.h"

#include "buildings/upgrades/ui_build_level_up_popup.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/ui/tween.h"
#include "events/places/event_object_tables.h"
#include "production/ui_product_drag.h"
#include "rewards/field_drop_item_prefab.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// The event table writes "0" where a text is left out.
const std::string none = "0";

void TellNewLevel(const FieldUnitPtr& building)
{
    // No popup is opened while IsLed() holds.
    if (!IsLed())
        OpenScreen<UIBuildLevelUpPopup>()->UIBuildLevelUpPopupStart(building);
}

void Talk(int conversation)
{
    OpenScreen<UIConv>()->StartOpenConv(conversation, CONV_NIGHT_ACTION_NONE);
}

} // namespace

const GameScreen<UIPanelViewObjScript> viewObjScreen{e_UiPanel_ViewObj, "UIPanelViewObj", {.z = -2500}};

void UIPanelViewObjScript::describe(Class<UIPanelViewObjScript> c)
{
    using T = UIPanelViewObjScript;
    c.fields<&T::modelPosition, &T::effGroup, &T::explainObj, &T::explainLabel, &T::whithBg>();
    c.field<&T::labelTS>("labelGroup");
    c.field<&T::nameLabel>();
    c.click("backImg", &T::BackImgClick);
}

void UIPanelViewObjScript::StartUIPanelViewObjScript(const s_EventObjData& place)
{
    // A product still being dragged is dropped before the panel begins.
    if (UiManager::Instance()->GetUIProductDragState())
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragDelete();
    // Without an end comment the place's own name is the heading and nothing explains it.
    // Otherwise the end comment is the heading and the content, if there is one, the explanation.
    if (place.end_comment == none)
        Begin(place.name, "", place.comp);
    else
        Begin(place.end_comment, place.content == none ? "" : place.content, place.comp);
    // Set after Begin, which clears next. A comp_conv of 0 means that no conversation follows.
    if (place.comp_conv != 0)
        next = [talk = place.comp_conv] { Talk(talk); };
}

void UIPanelViewObjScript::StartUIPanelViewObjScriptDropItemDelay(const s_EventObjData& place,
                                                                  Ref<FieldDropItemPrefab> gift)
{
    StartUIPanelViewObjScript(place);
    dropItem = gift;
    // The gift is held back from here until on_hidden releases it. A null gift is allowed.
    if (dropItem)
        dropItem->fieldDropItemDelay = true;
}

void UIPanelViewObjScript::StartUIPanelViewObjScript(const FieldUnitPtr& building)
{
    constexpr int castle = 1, firstTime = 2, feast = 789;
    // Just unit 1 on reaching level 2 gets the extra text and the firecrackers.
    const bool isFeast = building->unit_index == castle && building->level == firstTime;
    Begin(building->_unit_DB().name, isFeast ? Text(feast) : "", building->_upgrade_DB().ani_upgrade);
    // Begin resets this flag, so it is set afterwards. That is still in time, because Present
    // waits for a frame and reads it later.
    isPlayFirecrackerSound = isFeast;
    next = [building] { TellNewLevel(building); };
}

void UIPanelViewObjScript::Begin(const std::string& name, const std::string& explanation, const std::string& model)
{
    next = nullptr;
    isPlayFirecrackerSound = canClose = false;
    // Takes away the model of an earlier show, since Present adds its own under the same parent.
    modelPosition->destroyChildren();
    effGroup->setActive(false);
    nameLabel->text = name;
    explainLabel->text = explanation;
    explainObj->setActive(!explanation.empty());
    // Shrunk to nothing, the label stays out of sight until its tween is replayed.
    labelTS->object().setScale(vec3(0));
    start(Present(model));
}

Sequence UIPanelViewObjScript::Present(std::string model)
{
    constexpr int appears = 15, firecrackers = 83;
    co_await nextFrame();
    const auto resources = GameResManager::Instance();
    const LayoutPtr layout = resources->LoadFieldObjectRes(e_ResourceType::COM_EVENT, model);
    if (!layout)
    {
        // Without a model there is nothing to present. The panel closes at once, and the follow-up
        // still runs.
        ExitPanel();
        co_return;
    }
    const auto shown = instantiate(layout, modelPosition);
    shown->setActive(false);
    effGroup->setActive(true);
    HVSoundManager::Instance()->StartSound(appears);
    whithBg->replay();
    // The model appears 1 second after the flash and the label 2 seconds later. Closing is allowed
    // 1 second after the label's tween: with a duration of 0.5 that is 4.5 seconds after the
    // flash.
    co_await seconds(1);
    shown->setActive(true);
    if (isPlayFirecrackerSound)
        HVSoundManager::Instance()->StartSound(firecrackers);
    co_await seconds(2);
    labelTS->replay();
    co_await seconds(labelTS->duration);
    co_await seconds(1);
    canClose = true;
}

void UIPanelViewObjScript::BackImgClick()
{
    if (canClose)
        ExitPanel();
}

void UIPanelViewObjScript::ExitPanel()
{
    // Taken out before closing, so it runs at most once and survives a new show that clears next.
    // SystemCloseCall comes here directly and does not wait for canClose.
    const auto follow = std::exchange(next, nullptr);
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (follow)
        follow();
    TutorialManager::Instance()->TutorialNextStep("BackArea"_lesson);
}

void UIPanelViewObjScript::on_hidden()
{
    if (dropItem)
        dropItem->fieldDropItemDelay = false;
    dropItem = nullptr;
}

} // namespace quillhaven
