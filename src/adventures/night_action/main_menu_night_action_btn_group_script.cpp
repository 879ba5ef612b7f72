#include "adventures/night_action/main_menu_night_action_btn_group_script.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "engine/layout.h"
#include "engine/ui/tween.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr float rowInView = -156;

TexturePtr NightIcon(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, name);
}

} // namespace

const LayoutClasses nightActionHudClasses{classOf<MainMenuNightActionBtnGroupScript>, classOf<NightActionMainUiPrefab>};

void NightActionMainUiPrefab::describe(Class<NightActionMainUiPrefab> c)
{
    c.fields<&NightActionMainUiPrefab::enableTexture, &NightActionMainUiPrefab::backTexture>();
}

void NightActionMainUiPrefab::SetMainUiTexture(const std::string& textureName)
{
    enableTexture->texture = NightIcon(textureName + "_1");
    backTexture->texture = NightIcon(textureName + "_0");
}

void MainMenuNightActionBtnGroupScript::describe(Class<MainMenuNightActionBtnGroupScript> c)
{
    using T = MainMenuNightActionBtnGroupScript;
    c.fields<&T::monNotiGroup, &T::prefabGroup, &T::bottomGroup, &T::helpFingerSpr, &T::helpTextLabel, &T::actionBtn,
             &T::btnMonTexture>();
    c.click("actionBtn", &T::ActionStart);
}

void MainMenuNightActionBtnGroupScript::on_create()
{
    ResolutionManager::Instance()->SetResYPos(object(), true);
}

// It may have been hidden on its way.
void MainMenuNightActionBtnGroupScript::on_shown()
{
    if (monNotiGroup->position().y < 0)
        Slide(0);
}

void MainMenuNightActionBtnGroupScript::StartNightActionGroup(const s_NightActionData& action)
{
    constexpr float apart = 90;
    constexpr int margin = 240;
    helpTextLabel->text = action.touch_text;
    btnMonTexture->texture = NightIcon(action.button_end_icon_img);
    ShowTouchText(false);
    HidenUIActionPlayBtn();
    for (int i = 0; i < action.event_count; ++i)
    {
        prefabList.push_back(addChild(prefabGroup, "Prefabs/Q_UI_Prefabs/UI_NightAction/NightActionMainUiPrefab")
                                 ->get<NightActionMainUiPrefab>());
        prefabList.back()->SetMainUiTexture(action.button_start_icon_img);
        prefabList.back()->ActiveMainUiTexture(false);
    }
    monNotiGroup->get<Sprite>()->width =
        GameResManager::Instance()->TransformChildRePosition(prefabGroup, apart) + margin;
}

// Over the HUD's lower edge.
void MainMenuNightActionBtnGroupScript::ShowTouchText(bool shown)
{
    constexpr float above = 110;
    const float friends = UiManager::Instance()->GetUiMainScript()->firendBtn->object().position().y;
    const vec3 place = bottomGroup->position();
    bottomGroup->setPosition({place.x, friends - object().position().y + above, place.z});
    bottomGroup->setActive(shown);
}

vec3 MainMenuNightActionBtnGroupScript::ShowMonNotiGroup(int count)
{
    leaving.stop();
    for (size_t i = 0; i < prefabList.size(); ++i)
        prefabList[i]->ActiveMainUiTexture(int(i) < count - 1);
    Slide(rowInView);
    const vec3 place = PlaceOf(count)->object().worldPosition();
    const vec3 way = object().toWorld({0, rowInView - monNotiGroup->position().y, 0}) - object().worldPosition();
    return place + way;
}

void MainMenuNightActionBtnGroupScript::ShowUIMonAction(int count)
{
    PlaceOf(count)->ActiveMainUiTexture(true);
    restart(leaving, HidenUIMonAction());
}

const Ref<NightActionMainUiPrefab>& MainMenuNightActionBtnGroupScript::PlaceOf(int count) const
{
    return prefabList.at(size_t(count - 1));
}

Sequence MainMenuNightActionBtnGroupScript::HidenUIMonAction()
{
    co_await seconds(1.5);
    Slide(0);
}

void MainMenuNightActionBtnGroupScript::Slide(float height)
{
    PositionTween::begin(*monNotiGroup, 0.4, {0, height, 0});
}

// --- The button

void MainMenuNightActionBtnGroupScript::ShowUIActionPlayBtn()
{
    actionBtn->object().setActive(true);
    actionBtn->object().get<Widget>()->color.a = 0;
    AlphaTween::begin(actionBtn->object(), 0.5, 1);
    helpFingerSpr->setActive(true);
}

void MainMenuNightActionBtnGroupScript::HidenUIActionPlayBtn()
{
    actionBtn->object().setActive(false);
    helpFingerSpr->setActive(false);
}

void MainMenuNightActionBtnGroupScript::ActionStart()
{
    PlayClick();
    NightActionManager::Instance()->StartSecondEventPlay();
}

} // namespace quillhaven
