/*
 * Runs the workbench's screen, where the player picks a tool, a direction and a number of times.
 * All of it meets in one CraftingWork: the tab sets its state, a choice its material, the slider
 * and arrows its times, and the costs and counts shown are derived from it. A new choice starts
 * again from one time. The make button checks the lesson, the room and the costs in turn; then the
 * work is sent, the reward screen gets the pending answer and this screen closes.
 */
#include "production/workshops/ui_panel_crafting.h"

#include "buildings/upgrades/ui_upgrade.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/lessons.h"
#include "dungeon/dungeon_tables.h"
#include "engine/text.h"
#include "production/storehouse/material_source.h"
#include "production/storehouse/material_stock.h"
#include "production/workshops/ui_panel_crafting_reward.h"
#include "quests/quest_manager.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "rewards/text_hud.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

std::string Counted(int amount, bool isEnough)
{
    const std::string text = toText(amount);
    return isEnough ? text : "[FF0000FF]" + text + "[-]";
}

// What is held down tells where the material comes from.
void ShowMaterial(const Ref<TextureView>& picture, const Object& held, const s_Material& material)
{
    IconTextureSetByRewardDate(picture, {.reward_kind = e_RewardType::Mater, .reward_value = material.material_index});
    held.get<HVItemInfoScript>()->SetItemInfo(material.material_index, e_UITooltipType::ACQUISITION);
}

} // namespace

const GameScreen<UIPanelCrafting> craftingScreen{e_UiPanel_Crafting, "UIPanelCrafting"};

const UnitTaps workbenchTaps{
    {FIELD_CRAFT, [](const FieldUnitPtr&) { UiManager::Instance()->GetUiMainScript()->UIPanelCraft(); }}};
const LayoutClasses craftingItemClass{classOf<CraftingItemPrefab>};

// One kind of tools

void CraftingItemPrefab::describe(Class<CraftingItemPrefab> c)
{
    using T = CraftingItemPrefab;
    c.field<&T::itemName>(grades).field<&T::itemCount>(grades);
    c.field<&T::itemTexture>(grades).field<&T::itemBtn>(grades);
}

const s_Material& CraftingItemPrefab::MaterialOf(int grade) const
{
    // The table is read in blocks of one kind each: with three grades to a kind, kind 2 and grade
    // 1 is row 2 * 3 + 1 = 7. Its rows have to keep that order.
    return *craftingMaterialAllData.rows()[size_t(prefabIndex * grades + grade)];
}

int CraftingItemPrefab::Grades() const
{
    // With 11 rows and three grades to a kind, kind 3 has 11 - 9 = 2 grades. Past the table's end
    // the result is zero or less, which the loops and the test for a visible kind take as none.
    return std::min(int(craftingMaterialAllData.rows().size()) - prefabIndex * grades, grades);
}

bool CraftingItemPrefab::CanBeHad(int grade) const
{
    // In both directions the tool is what comes of the work. A source of 0 means that there is
    // nothing to make it from, or nothing that comes apart into it, so the answer changes with the
    // tab.
    return CraftingWork{.state = way, .material = MaterialOf(grade)}.Source() != 0;
}

void CraftingItemPrefab::StartCraftingItemPrefab(int index, Ref<UIPanelCrafting> screen)
{
    prefabIndex = index;
    uIPanelCrafting = screen;
    object().setActive(Grades() > 0);
    // A kind with fewer rows than grades hides the buttons left over; the loops after this one
    // stay within its rows.
    for (int grade = 0; grade < grades; ++grade)
        ButtonOf(grade)->object().setActive(grade < Grades());
    for (int grade = 0; grade < Grades(); ++grade)
    {
        itemName[size_t(grade)]->text = MaterialOf(grade).name;
        ShowMaterial(itemTexture[size_t(grade)], ButtonOf(grade)->object(), MaterialOf(grade));
        itemBtn[size_t(grade)]->onClick = {[this, grade] { ItemBtnClick(grade); }};
    }
    ItemCountRefresh();
}

void CraftingItemPrefab::ItemCountRefresh()
{
    for (int grade = 0; grade < Grades(); ++grade)
        itemCount[size_t(grade)]->text = toText(MaterialInvenCountByIndex(MaterialOf(grade).material_index));
}

void CraftingItemPrefab::SetCraftingItemPrefabState(eCraftingState state)
{
    way = state;
    // A tool that can't be had this way is faded but still takes clicks, which then tell the
    // player why.
    for (int grade = 0; grade < Grades(); ++grade)
        itemTexture[size_t(grade)]->color.a = CanBeHad(grade) ? 1 : 0.45f;
}

void CraftingItemPrefab::ItemBtnClick(int grade)
{
    constexpr int onlyFound = 1597, nothingAbove = 1598;
    PlayClick();
    // Shown before the test, so that a tool which can't be had on this tab still tells where it is
    // found.
    uIPanelCrafting->ShowWhereFound(MaterialOf(grade));
    if (CanBeHad(grade))
        return uIPanelCrafting->ItemClick(*this, grade);
    UITextHudSingleOnUI(ButtonOf(grade)->object().worldPosition(),
                        Text(way == eCraftingState::CRAFTING ? onlyFound : nothingAbove),
                        {.fontSize = 50, .depth = 5000});
}

// The workbench

void UIPanelCrafting::describe(Class<UIPanelCrafting> c)
{
    using T = UIPanelCrafting;
    c.field<&T::craftItem>("itemGroup", 4);
    c.fields<&T::selectObj, &T::gCraftingCheckMarkObj, &T::gCraftHelpLabel, &T::gDecompositionCheckMarkObj,
             &T::mainItem, &T::mainItemTexture, &T::mainItemName, &T::craftingItemName, &T::twoTopItemTexture,
             &T::twoMakeCount, &T::twoBottomLeftItemTexture, &T::twoBottomLeftItemName, &T::bottomLeftItemLeftCount,
             &T::bottomLeftItemRightCount, &T::twoSliderLeftCount, &T::twoSliderRightCount, &T::slider,
             &T::goldNeedCount, &T::priceLabelObj, &T::freeLabelObj>();

    c.click("gCraftingBtn", &T::CraftingTabClick)
        .lesson()
        .click("gDecompositionBtn", &T::DecompositionTabClick)
        .lesson();
    c.click("sliderArrowLeft", &T::ArrowLeftClick).lesson().click("sliderArrowRight", &T::ArrowRightClick).lesson();
    c.click("makeBtn", &T::MakeBtnClick).click("guideBtn", &T::GuideBtnClick).click("exitBtn", &T::ExitBtnClick);
    c.method<&T::CraftingRefresh>();
}

void UIPanelCrafting::on_create()
{
    slider->onChange = {[this] { SliderValueChange(); }};
}

void UIPanelCrafting::StartUIPanelCrafting()
{
    // Each kind needs its index before ShowTab, which looks up the tools by it.
    for (int kind = 0; kind < int(craftItem.size()); ++kind)
        craftItem[size_t(kind)]->StartCraftingItemPrefab(kind, *this);
    // ChangeTab would return at once on a fresh screen, since the work begins as CRAFTING; this
    // fills the tab in any case, and without the click's sound.
    ShowTab(eCraftingState::CRAFTING);
}

void UIPanelCrafting::ChangeTab(eCraftingState tab)
{
    if (work.state == tab)
        return;
    PlayClick();
    ShowTab(tab);
}

void UIPanelCrafting::ShowTab(eCraftingState tab)
{
    constexpr int howToCraft = 1595, howToTakeApart = 1596;
    const bool crafts = tab == eCraftingState::CRAFTING;
    work.state = tab;
    gCraftingCheckMarkObj->setActive(crafts);
    gDecompositionCheckMarkObj->setActive(!crafts);
    gCraftHelpLabel->text = Text(crafts ? howToCraft : howToTakeApart);
    for (const auto& kind : craftItem)
        kind->SetCraftingItemPrefabState(tab);
    if (craftItem.front()->object().activeSelf())
    {
        // The bool serves as the grade: 1 when making, 0 when taking apart, the same one that is
        // chosen below.
        ShowWhereFound(craftItem.front()->MaterialOf(crafts));
        Choose(*craftItem.front(), crafts ? 1 : 0);
    }
}

void UIPanelCrafting::ItemClick(CraftingItemPrefab& kind, int grade)
{
    // The step's name ends in the material's index, so each tool has a step of its own.
    doGuided("CraftingItemSelect"_lesson + std::to_string(kind.MaterialOf(grade).material_index),
             [&] { Choose(kind, grade); });
}

void UIPanelCrafting::Choose(const CraftingItemPrefab& kind, int grade)
{
    const bool isTaught = IsLed();
    work.material = kind.MaterialOf(grade);
    selectObj->setWorldPosition(kind.ButtonOf(grade)->object().worldPosition());
    // Needs the new material in place, since the source, limit and costs are all worked out from
    // it.
    ShowGroupTwo();
    priceLabelObj->setActive(!isTaught);
    freeLabelObj->setActive(isTaught);
}

// Looks only for what can be had on the tab now shown. With no match the earlier choice stays.
void UIPanelCrafting::ChooseTool(int material)
{
    for (const auto& kind : craftItem)
        for (int grade = 0; grade < kind->Grades(); ++grade)
            if (kind->MaterialOf(grade).material_index == material && kind->CanBeHad(grade))
            {
                ShowWhereFound(kind->MaterialOf(grade));
                Choose(*kind, grade);
            }
}

void UIPanelCrafting::ShowWhereFound(const s_Material& material)
{
    const std::vector<int> boards = BoardsOf(material);
    mainItem->setActive(!boards.empty());
    if (boards.empty())
        return;
    // A material may have several boards; the picture is that of the first.
    IconTextureSetEventObjByEventObjIndex(mainItemTexture,
                                          dungeonBoardAllDataTable.find(boards.front()).eventObjectIndex);
    mainItemName->text = PlacesOf(material);
}

void UIPanelCrafting::ShowGroupTwo()
{
    const s_Material& source = materialAllData.find(work.Source());
    ShowMaterial(twoTopItemTexture, twoTopItemTexture->object(), work.material);
    ShowMaterial(twoBottomLeftItemTexture, twoBottomLeftItemTexture->object(), source);
    craftingItemName->text = work.material.name;
    twoBottomLeftItemName->text = source.name;
    // Set before SelectCount, which places the slider by it. With a limit of 1 there is nothing to
    // slide, so the slider is switched off.
    sliderMaxValue = work.MostTimes();
    slider->setEnabled(sliderMaxValue > 1);
    twoSliderLeftCount->text = toText(work.PiecesEachTime());
    // With a limit of 4 and 2 pieces each time, the slider's ends read 2 and 8.
    twoSliderRightCount->text = toText(sliderMaxValue * work.PiecesEachTime());
    SelectCount(1);
}

// How many

void UIPanelCrafting::SelectCount(int times)
{
    // Comes first, because the amounts and the gold below are multiplied by it. Even a single time
    // can be too dear, as the limit never falls below 1; the numbers then turn red.
    work.times = times;
    const int held = MaterialInvenCountByIndex(work.Source());
    const bool hasSource = held >= work.SourceAmount();
    const bool hasGold = UserDataManager::Instance()->GetGold() >= work.Gold();
    bottomLeftItemLeftCount->text = Counted(held, hasSource);
    bottomLeftItemRightCount->text = "/" + toText(work.SourceAmount());
    goldNeedCount->text = Counted(work.Gold(), hasGold);
    twoMakeCount->text = Counted(work.Pieces(), hasSource && hasGold);
    // With a limit of 5, the counts 1 to 5 stand at 0, 0.25, 0.5, 0.75 and 1. A limit of 1 would
    // divide by zero, so the slider is shown full instead.
    slider->setValue(sliderMaxValue > 1 ? float(times - 1) / float(sliderMaxValue - 1) : 1);
}

void UIPanelCrafting::SliderValueChange()
{
    // The way back from the slider's place to a count: with a limit of 5, 0.6 gives 0.6 * 4 = 2.4,
    // rounded to 2, and so 3 times.
    const int times = 1 + int(std::lround(slider->value() * float(sliderMaxValue - 1)));
    // SelectCount moves the slider itself. Should that lead back here, the count is already the
    // same and the round ends.
    if (times != work.times)
        SelectCount(times);
}

void UIPanelCrafting::Step(int way)
{
    const int times = work.times + way;
    // A step past either end is dropped, without sound or change.
    if (times < 1 || times > sliderMaxValue)
        return;
    PlayClick();
    SelectCount(times);
}

void UIPanelCrafting::CraftingRefresh()
{
    for (const auto& kind : craftItem)
        kind->ItemCountRefresh();
    // Works out the limit from the new stock and goes back to one time, as the old count may no
    // longer be affordable.
    ShowGroupTwo();
    TutorialManager::Instance()->TutorialNextStep("CraftingRefresh"_lesson);
}

// The work

void UIPanelCrafting::MakeBtnClick()
{
    constexpr int storehouseFull = 35;
    const bool isTaught = IsLed(); // then it costs no gold
    if (!TutorialManager::Instance()->TutorialPassByValue("CraftingMakeBtnClick"_lesson))
        return;
    // In a lesson neither room nor costs hold the player up: this test is skipped, and the list of
    // missing things below is empty.
    if (!isTaught && WareMaterialRestCount() < work.Pieces())
    {
        const auto popup = OpenScreen<UIPanelHVPopupScript>();
        popup->PopupWareVolume(Text(storehouseFull));
        popup->OkBtnCallback = callOf(this, &UIPanelCrafting::OpenWareUpgrade);
        return;
    }
    // If the town has no workbench, an empty FieldUnit takes its place below, so the null pointer
    // is not followed.
    const auto workbench = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CRAFT);
    CoverCosts(isTaught ? NeededItems() : MissingOf(work.Needs()), workbench ? *workbench : FieldUnit(),
               callOf(this, &UIPanelCrafting::CraftingStart));
}

void UIPanelCrafting::CraftingStart()
{
    const int material = work.material.material_index;
    HVSoundManager::Instance()->StartSound(96);
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_Craft, material, 0, 1);
    // The work is sent while the arguments are evaluated, before the reward screen starts. The
    // stock changes later, when BookCrafting runs on the answer.
    OpenScreen<UIPanelCraftingReward>()->StartUIPanelCraftingReward(work, DBSend_Crafting(work));
    PlayClick();
    Close();
}

// Other ways

void UIPanelCrafting::OpenWareUpgrade()
{
    PlayClick();
    Close();
    OpenScreen<UIUpgrade>()->UIUpgradeStart(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE), 1);
}

void UIPanelCrafting::GuideBtnClick()
{
    constexpr int aboutCrafting = 125;
    if (!IsLed())
        PlayClick();
    OpenGuide(aboutCrafting);
}

} // namespace quillhaven
