/*
 * Shows one workshop that a hero runs and lets the player change that hero, browse to other
 * workshops, finish a slot at once or learn a recipe. StartUIPanelThirdProduction sets the panel
 * up for a workshop, and Browse calls it again on the same panel, so what belongs to the former
 * one is ended there. The methods share fieldUnit, which Open has to set before they read it. A
 * new manager shows at once while the request is still on its way; a learnt recipe shows only
 * after the answer.
 */
#include "production/queues/ui_panel_third_production.h"

#include <algorithm>
#include <array>

#include "buildings/upgrades/ui_build_level_up_popup.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "events/season/season_event_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "heroes/work/work_skills.h"
#include "production/finish_offer.h"
#include "production/product_requests.h"
#include "production/queues/craft_recipe_row.h"
#include "production/queues/craft_slot_box.h"
#include "production/queues/ui_popup_v3_hero_scroll.h"
#include "production/workshops/recipe_drag_drop_items.h"
#include "production/workshops/ui_cook_book_popup.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/finger_types.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/pulse.h"

namespace quillhaven
{

namespace
{

// The first of each kind, in the order in which the player can build them.
std::vector<FieldUnitPtr> Workshops()
{
    // Only workshops of this type stay, and none whose state lies beyond PRODUCT_STATE_COMPLET.
    auto workshops = FieldUnitManager::Instance()->GetProductUnitList();
    std::erase_if(workshops, [](const FieldUnitPtr& unit) {
        return unit->unit_type != FIELD_FACTORY_V3 || unit->pro_state > PRODUCT_STATE_COMPLET;
    });
    // Sorting by level and then kind also puts equal kinds side by side, which std::unique needs.
    // Kinds 13, 7, 13 with levels 4, 2, 4 become 7, 13, 13 and then 7, 13. As the sort is stable,
    // the one kept is the first in the manager's list.
    std::ranges::stable_sort(workshops, {}, [](const FieldUnitPtr& unit) {
        return std::pair(_fieldUnitShop_DB.find(unit->unit_index).user_lv, unit->unit_index);
    });
    const auto isSame = [](const FieldUnitPtr& one, const FieldUnitPtr& next) {
        return one->unit_index == next->unit_index;
    };
    workshops.erase(std::unique(workshops.begin(), workshops.end(), isSame), workshops.end());
    return workshops;
}

// A lesson tells of the workshop once, unless the player has learnt another recipe before. It waits until nothing lies
// over what it explains.
Sequence TeachRecipes(int workshop, int recipe)
{
    constexpr size_t lesson = 1; // of the tutorial's later steps
    constexpr int bakery = 13, second = 1;
    const auto tutorial = TutorialManager::Instance();
    int& pending = tutorial->tutorialActiveEndStep[lesson];
    // Any other recipe or workshop cancels the lesson for good, not just for this time.
    if (workshop != bakery || recipe != second)
        pending = 0;
    if (pending == 0)
        co_return;
    co_await until([=] { return UiManager::Instance()->ActivePanelCount() == 1 && !tutorial->TutorialState(); });
    // During the wait another click may have started a second sequence or cancelled the lesson.
    // Reading and clearing in one step lets only the first one through.
    if (std::exchange(pending, 0) == 0)
        co_return;
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[lesson];
    tutorial->TutorialStart(true);
}

} // namespace

const GameScreen<UIPanelThirdProductionScript> thirdProductionScreen{
    e_UiPanel_ThirdProduction, "UIPanelThirdProduction", {.depth = 1100}};

void UIPanelThirdProductionScript::describe(Class<UIPanelThirdProductionScript> c)
{
    using T = UIPanelThirdProductionScript;
    c.base<CraftPanel>();
    c.field("leftItemScroll", &T::recipes);
    c.fields<&T::CashCompleteGroup, &T::npcInfoData, &T::npcEmpty, &T::starGroup, &T::npcImg, &T::npcJob,
             &T::npcName>();
    c.field<&T::heroCaption>("heroBtn/Caption");
    c.field<&T::buffs>(3);
    c.fields<&T::noBuff, &T::TagNewHero, &T::_finger, &T::academyRank, &T::academyLabel, &T::skin_top>();
    c.field<&T::socialToggle>("socialToggle/Box").click("socialToggle", &T::SocialToggleClick).lesson();
    c.click("leftArrow", &T::LeftArrowBtnClick).click("rightArrow", &T::RightArrowBtnClick);
    c.click("heroBtn", &T::OpenHeroListSelect).lesson("OpenHeroList").click("blockObj", &T::CloseOffer);
    c.method<&T::TutorialFingerAniMotionV3>();
}

void UIPanelThirdProductionScript::StartUIPanelThirdProduction(const FieldUnitPtr& workshop)
{
    // The sequence reads the labels of this panel, so it would go on with the next workshop's
    // skills. The offer, too, names a slot of the former workshop.
    Co_HeroBuffLabel.stop();
    CloseOffer();
    Open(workshop);
    ShowManager();
    SocialToggleSet();
    ShowSeason();
    academyRank->setActive(workshop->masteryLevel > 0);
    academyLabel->text = toText(workshop->masteryLevel);
}

// Where its product is made, a season decorates the place.
void UIPanelThirdProductionScript::ShowSeason()
{
    const auto events = SeasonEventManager::Instance();
    const s_SeasonEvent_UIInfo* look = events->GetCurrentSeasonEventUIInfo();
    const bool isMadeHere = events->GetCurrentSeasonEventProductInfo().bulding_index == fieldUnit->unit_index;
    // Cleared when there is no season or the product is made elsewhere, since the panel may still
    // wear the decoration from the workshop shown before.
    skin_top->texture = look && isMadeHere ? GameResManager::Instance()->LoadTextureResAssetBundle(
                                                 e_ResourceType::SEASON_EVENT, look->productDeco, 0, look->folder)
                                           : nullptr;
}

void UIPanelThirdProductionScript::on_update()
{
    CraftPanel::on_update();
    const int offered = CashCompleteGroup->Slot();
    // A slot can get done by itself while the offer is up; then there is nothing left to pay for.
    // A negative slot means that nothing is offered.
    if (offered >= 0 && CraftSlotOf(*fieldUnit, offered) != e_CraftSlot::Working)
        CloseOffer();
    if (fieldUnit)
        ShowHelp();
}

void UIPanelThirdProductionScript::Browse(int step)
{
    const auto workshops = Workshops();
    PlayClick();
    // The arrows do nothing while the panel is busy, a recipe is being dragged or the player is
    // led, though the click is heard.
    if (workshops.empty() || IsBusy() || object().get<RecipeCarrier>()->dregItem || IsLed())
        return;
    const auto count = int(workshops.size());
    // Looked up by kind, because the open workshop may be a second one of its kind, which
    // Workshops leaves out.
    const auto shown = std::ranges::find(workshops, fieldUnit->unit_index, &FieldUnit::unit_index);
    // A kind that is not listed starts at the first place going right and at the last going left.
    // Adding count keeps the remainder from going negative: of four, place 0 and step -1 give (-1
    // + 4) % 4 = 3, and place 3 and step 1 give 8 % 4 = 0.
    const int place = shown != workshops.end() ? int(shown - workshops.begin()) + step : step > 0 ? 0 : count - 1;
    StartUIPanelThirdProduction(workshops[size_t((place + count) % count)]);
    TutorialManager::Instance()->TutorialUnitClickCheck(*fieldUnit); // what is new here is told before it is done
}

// Who wants what is made here

void UIPanelThirdProductionScript::SocialToggleSet()
{
    constexpr std::array boards{FIELD_BOARD, FIELD_WHAEL_BOARD, FIELD_ELEPHANT_BOARD_1, FIELD_ELEPHANT_BOARD_2,
                                FIELD_ELEPHANT_BOARD_3};
    const auto stands = [](FIELD_UNIT_TYPE board) { return bool(FieldUnitManager::Instance()->GetUnitOfType(board)); };
    // The switch is there only if at least one of these boards stands in the town.
    socialToggle->object().parent()->setActive(std::ranges::any_of(boards, stands));
    // The stored number runs against the name: 0 is on and 1 is off, so 1 minus the number flips
    // it.
    socialToggle->spriteName = preferences().number("SocialToggle") == 0 ? "toggle_on" : "toggle_off";
}

void UIPanelThirdProductionScript::SocialToggleClick()
{
    PlayClick();
    preferences().set("SocialToggle", 1 - preferences().number("SocialToggle"));
    SocialToggleSet();
    recipes->StartList(*this);
}

// Who runs it

int UIPanelThirdProductionScript::Worker() const
{
    // The hero's kind, not their number among the player's heroes, which is what
    // cur_hero_user_index holds. MayBuySlot takes anything above 0 as somebody at work.
    return GetUserHeroDataByUserIndex(fieldUnit->cur_hero_user_index).heroIndex;
}

void UIPanelThirdProductionScript::ShowManager()
{
    constexpr int starWidth = 22, skillHeight = 38, whoWill = 22315, somebodyElse = 22316;
    const s_UserHeroData manager = GetUserHeroDataByUserIndex(fieldUnit->cur_hero_user_index);
    const bool isThere = manager.index > 0;
    npcInfoData->setActive(isThere);
    npcEmpty->setActive(!isThere);
    heroCaption->text = Text(isThere ? somebodyElse : whoWill);
    // Before the early return, since the finger beckons just when nobody is there.
    HeroMainNewTagChk();
    if (!isThere)
        return;
    npcName->text = GetCharAllDataByCharIndex(manager.heroIndex).name;
    npcJob->text = GetHeroJobNameByJobIndex(manager.job);
    npcImg->texture = HeroPortrait(manager.heroIndex);
    ShowStars(*starGroup, manager.grade, starWidth);
    const size_t skills = ShowWorkSkills(buffs, manager, fieldUnit->unit_index, SkillWords::OfManager, skillHeight);
    noBuff->object().setActive(skills == 0);
}

void UIPanelThirdProductionScript::HeroMainNewTagChk()
{
    constexpr int fromRight = 2;
    const int manager = fieldUnit->cur_hero_user_index;
    // The present manager is left out, so their own mark cannot raise the tag.
    const auto candidates = GetUserHeroAllDataByJob(fieldUnit->_unit_DB().job, manager, jobOfAnyWorkshop);
    TagNewHero->setActive(std::ranges::any_of(candidates, &s_UserHeroData::get_new));
    // While the player is led, this finger stays away.
    const bool beckons = manager == 0 && !IsLed();
    _finger->object().setActive(beckons);
    if (beckons)
        _finger->StartTutorialClickFingerDepth(panelOf(*npcEmpty)->depth + 1, fromRight);
}

void UIPanelThirdProductionScript::ShowHelp()
{
    // The icon's sprite name tells which kind of skill a label stands for; any name but the two
    // listed counts as saving time. One slot that gains from it is enough, and slots without a
    // material do not count.
    const auto helps = [this](const std::string& sign) {
        return std::ranges::any_of(fieldUnit->pMtrlData, [&](const s_Material& made) {
            return made.material_index > 0 && (sign == "xp"                ? made.product_bonus_exp > 0
                                               : sign == "upgrade_icon_00" ? made.is_bouns
                                                                           : made.product_reduce_time > 0);
        });
    };
    // The icon must stay the first child of its label, as it is found by place.
    for (const auto& label : buffs)
        Pulse(label->object(), helps(label->object().child(size_t(0))->get<Sprite>()->spriteName));
}

bool UIPanelThirdProductionScript::OpenHeroListSelect()
{
    PlayClick();
    if (IsBusy())
        return false;
    LeftItemRelease();
    // If the list closes without a choice, HeroMainNewTagChk brings it back.
    _finger->object().setActive(false);
    OpenScreen<UIPopupV3HeroScroll>()->V3HeroScrollStart(fieldUnit);
    return true;
}

void UIPanelThirdProductionScript::HeroIndexSet(int hero)
{
    // Set first, because ShowManager and Worker below read it from fieldUnit. The former one is
    // kept to be released and to be named in the request.
    const int former = std::exchange(fieldUnit->cur_hero_user_index, hero);
    // Release before taking on: if both are the same hero, they end up at work; the other way
    // round they would be left idle.
    UseDungeonHeroListByUserIndex(former, HERO_IDLE);
    UseDungeonHeroListByUserIndex(hero, HERO_AT_WORK);
    FieldUnitManager::Instance()->FieldHeroGuidSet(fieldUnit->guid, hero);
    // The kind of workshop is copied, since by the time of the answer the panel may show another
    // one.
    const auto settleIn = [kitchen = fieldUnit->unit_index] {
        QuestManager::Instance()->QuestStateChange(eMissionKind::THIRD_PRODUCTION_MANAGER_CHANGE, kitchen, 1);
        TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
    };
    // Only the quest and the tutorial wait for the answer; everything below runs at once.
    asking = DBSend_Get_SetProdManager(fieldUnit->guid, hero, former).Then(settleIn).Request();
    if (const auto model = PartOf<unit_model_script>(fieldUnit))
        model->ChangeUnitNpcV3();
    RenewHeroListAll();

    // Fills the labels that heroBuffLabelShow reads, so it has to come before the restart.
    ShowManager();
    HeroSet(true);
    PlayHeroSetCompleteEffect();
    restart(Co_HeroBuffLabel, heroBuffLabelShow());
    recipes->StartList(*this);
}

void UIPanelThirdProductionScript::PlayHeroSetCompleteEffect()
{
    const auto effect = instantiate(
        GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, "Eff_ChangeChar"), storePrefab);
    effect->setPosition(storePrefab->child("CharPosition")->position());
}

Sequence UIPanelThirdProductionScript::heroBuffLabelShow()
{
    constexpr double apart = 0.8;
    for (const auto& label : buffs)
    {
        // Hidden labels cost no time: with three shown, the texts rise at 0, 0.8 and 1.6 seconds;
        // with the middle one hidden, at 0 and 0.8.
        if (!label->object().activeSelf())
            continue;
        UiTextHudMulti(storePrefab->child("CharPosition"), label->text, {.effectColor = {1, 1, 1}});
        co_await seconds(apart);
    }
}

// Done at once

void UIPanelThirdProductionScript::OfferToFinish(CraftSlotBox& box)
{
    doGuided("V3SlotClick1"_lesson, [&] {
        PlayClick();
        // Set before the offer shows. It passes only the coupon, so Finish asks the offer itself
        // for the slot.
        CashCompleteGroup->onAccept = [this](eCouponItem coupon) { Finish(coupon); };
        CashCompleteGroup->Show(fieldUnit, box.slotIndex, fieldUnit->pMtrlData[size_t(box.slotIndex)].name,
                                box.itemTexture->worldPosition());
    });
}

void UIPanelThirdProductionScript::CloseOffer()
{
    CashCompleteGroup->Hide();
}

void UIPanelThirdProductionScript::Finish(eCouponItem coupon)
{
    // Read before the offer closes, as a hidden one need not name a slot any more.
    const int slot = CashCompleteGroup->Slot();
    CloseOffer();
    FinishFront(slot, coupon);
}

// Recipes to learn

void UIPanelThirdProductionScript::UpgreadBtnClick(CraftRecipeRow& row)
{
    // The product's number is part of the lesson's name, so a lesson can mean one certain row.
    doGuided("RecipeLearnButton"_lesson + std::to_string(row.itemData.material_index), [&] {
        PlayClick();
        // Kept by value: FieldUnitUpgradeComplete needs it after the answer, and the rows may have
        // been built anew by then.
        productLeftItem = row.itemData;
        OpenScreen<UICookBookPopup>()->UICookBookPopupStart(fieldUnit, *this);
        // After the cook book has opened, or its wait for a single open panel could end too early.
        start(TeachRecipes(fieldUnit->unit_index, row.itemData.index));
    });
}

void UIPanelThirdProductionScript::AwaitRecipe(const PendingAnswer& agreement)
{
    asking = agreement.Then(callOf(this, &UIPanelThirdProductionScript::FieldUnitUpgradeComplete)).Request();
}

void UIPanelThirdProductionScript::FieldUnitUpgradeComplete()
{
    // The answer can come when the panel has no workshop any more; then there is nothing to show.
    if (!fieldUnit)
        return;
    TutorialManager::Instance()->TutorialNextStep("RecipeLearn"_lesson +
                                                  std::to_string(productLeftItem.material_index));
    OpenScreen<UIBuildLevelUpPopup>()->UIBuildLevelUpPopupStart(fieldUnit, productLeftItem);
    recipes->StartList(*this);
}

void UIPanelThirdProductionScript::TutorialFingerAniMotionV3(int type)
{
    // Every type but FingerInQueue points at the first box.
    if (type == FingerInQueue)
        ShowHowToBegin();
    else
        PointAt(FirstBox());
}

} // namespace quillhaven
