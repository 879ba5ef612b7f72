#include "tutorial/ui_user_guide_popup.h"

#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/shop/ui_building.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/slots.h"
#include "tutorial/speaker.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

void CloseShop()
{
    if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->BuildingExit();
}

void OpenShopAt(int buildingClass)
{
    auto shop = FindOpenScreen<UIBuilding>();
    if (!shop)
    {
        shop = OpenScreen<UIBuilding>();
        shop->StartUIBuilding();
    }
    shop->ActiveTabByAttType(buildingClass);
}

} // namespace

const GameScreen<UIUserGuidePopup> userGuidePopupScreen{e_UiPanel_UserGuide, "UIPanelInfoPopup"};

void UIUserGuidePopup::describe(Class<UIUserGuidePopup> c)
{
    using T = UIUserGuidePopup;
    c.fields<&T::character, &T::title, &T::firstText, &T::secondText, &T::seedText, &T::needLabel, &T::leftIcon,
             &T::needGroup, &T::rightSprite, &T::rightTexture, &T::group_Right, &T::group_Seed, &T::guideLink>();
    c.click("guideLink", &T::GuideLink).click("closeBtn", &T::ExitBtnClick);
}

void UIUserGuidePopup::UIUserGuidePopupStart(int guideIndex, int needValue, int _baseUIType)
{
    userGuide = userGuideAllData.find(guideIndex);
    baseUIType = _baseUIType;
    ShowTexts(needValue);
    ShowPictures();
    guideLink->setActive(userGuide.type != OnlyTells);
    character->Come(userGuide.character_prefab);
    character->Act(userGuide.character_ani);
}

void UIUserGuidePopup::ShowTexts(int needValue)
{
    const bool isAboutSeeds = userGuide.type == Seeds;
    title->text = userGuide.title;
    firstText->text = seedText->text = userGuide.left_box_firstText;
    secondText->text = userGuide.right_box_Text;
    needLabel->text = toText(needValue);
    firstText->object().setActive(!isAboutSeeds);
    group_Seed->setActive(isAboutSeeds);
    group_Right->setActive(!isAboutSeeds);
    needGroup->setActive(userGuide.type == Needs || userGuide.type == NeedsCastle);
}

void UIUserGuidePopup::ShowPictures()
{
    constexpr int sprite = 1, building = 2;
    const bool isCastle = userGuide.type == NeedsCastle;
    leftIcon->atlas = isCastle ? "UI/UIIcon/UIIcon" : "UI/UIShare/UIShare";
    leftIcon->spriteName = userGuide.left_box_image;
    leftIcon->height = isCastle ? 68 : 54;
    rightSprite->object().setActive(userGuide.right_box_image_type == sprite);
    rightSprite->spriteName = userGuide.right_box_image;
    rightTexture->object().setActive(userGuide.right_box_image_type == building);
    if (userGuide.right_box_image_type == building)
        rightTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD,
                                                                                      userGuide.right_box_image);
}

void UIUserGuidePopup::ExitBtnClick()
{
    if (object().active())
        LeaveWithClick("UserGuideExit");
}

void UIUserGuidePopup::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIUserGuidePopup::GuideLink()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("UserGuideLink"_lesson))
        return;
    if (userGuide.type == NeedsCastle)
        GoToCastle();
    else if (userGuide.type == LeadsToUnit)
        GoToTrainingHall();
    else
        GoToBuildings();
}

void UIUserGuidePopup::GoToCastle()
{
    const FieldUnitPtr castle = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE);
    ExitBtnClick();
    CloseShop();
    if (castle)
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(castle, false, -1);
}

void UIUserGuidePopup::GoToTrainingHall()
{
    const FieldUnitPtr hall = FieldUnitManager::Instance()->FieldUnitByIndex(userGuide.link);
    ExitBtnClick();
    if (baseUIType > 0)
        DungeonManager::Instance()->DungeonBoardUICloseByType(baseUIType);
    if (!hall || IsSite(*hall))
        return QuestManager::Instance()->MissionLink(int(eMissionLink::BUILDING_SHOP), 0, userGuide.link);
    FieldCamMoveToTarget(hall->cur_Prefab);
    if (const auto training = OpenScreen<UIPanelTrainingMainScript>())
        training->ShowHeroAllTab(true);
}

// What is being built already is a tap away; else the shop has it.
void UIUserGuidePopup::GoToBuildings()
{
    constexpr int houses = 6, publicBuildings = 7;
    const auto units = FieldUnitManager::Instance();
    const FieldUnitPtr site = userGuide.link == houses            ? units->GetUnitByBuildState(FIELD_HOUSE)
                              : userGuide.link == publicBuildings ? units->GetUnitByBuildState(FIELD_PUBLIC)
                                                                  : nullptr;
    if (site)
    {
        ExitBtnClick();
        CloseShop();
        FieldCamMoveToTarget(site->cur_Prefab);
    }
    else
    {
        OpenShopAt(userGuide.link);
        UiManager::Instance()->CloseUiPanelGameObj(object());
    }
    TutorialManager::Instance()->TutorialNextStep("UserGuideLink"_lesson);
}

void ShowUserGuide(int guideIndex, int needValue)
{
    const auto popup = OpenScreen<UIUserGuidePopup>();
    if (!popup)
        return;
    popup->object().setPosition({0, 0, -1000});
    popup->UIUserGuidePopupStart(guideIndex, needValue, 0);
}

} // namespace quillhaven
