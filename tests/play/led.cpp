/*
 * Plays a newcomer one step at a time. goOn looks at what the game shows at that moment, answers
 * the first thing it finds in a fixed order, and turns to the derived class's work() when nothing
 * asks for an answer. Lessons go through learn, which makes touches out of the lesson's row.
 * harvest, sow and build are there for work() to call. No step is remembered: the next one reads
 * the game's managers afresh.
 */
#include "tests/play/led.h"

#include "production/ui_product_drag.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "tutorial/tutorial_manager.h"

using namespace quillhaven;

// What a new player needs is set up before enter(), so that the game entered there finds it.
Led::Led()
{
    forget();
    server.teachNewPlayers(true);
    enter();
}

// Also one that leaves the player free, but has laid the seeds out.
const s_Tutorial* Led::lesson()
{
    const auto tutorial = TutorialManager::Instance();
    const bool asks = tutorial->TutorialState() || UiManager::Instance()->GetUIProductDragState();
    // Points into the manager's own row, so it is good for the step at hand and not for keeping.
    return tutorial->tutorialState && asks ? &tutorial->tutorialData : nullptr;
}

bool Led::isTalking()
{
    return IsOpen(e_UiPanel_Conv);
}

bool Led::isFeasting()
{
    return IsOpen(e_UiPanel_LevelUp) || IsOpen(e_UiPanel_LevelMid);
}

bool Led::isAsked()
{
    const auto quests = QuestManager::Instance()->MainQuest();
    return quests && quests->IsBalloonShown();
}

void Led::goOn()
{
    // The order counts: talks and feasts have answers of their own, so pressing back, which does
    // for other panels, comes after them, and work() gets its turn only with no panel open.
    try
    {
        if (isTalking())
            answerTalk();
        else if (IsOpen(e_UiPanel_LevelUp))
            player->tap("Hooray!");
        else if (IsOpen(e_UiPanel_LevelMid))
            player->tap("Thank you!");
        else if (isAsked())
            player->tap("questLink");
        else if (lesson())
            learn(*lesson());
        else if (UiManager::Instance()->ActivePanelCount() > 0)
            player->pressBack();
        else
            work();
    }
    catch (const std::exception&) // it has just gone or isn't there yet; the test tells when that goes on for long
    {}
}

void Led::answerTalk()
{
    player->tap(player->sees("An easy one, please") ? "An easy one, please" : "UIPanelConv/touchArea");
}

namespace
{

template <class Fits>
std::vector<FieldUnitPtr> fieldsWhere(Fits fits)
{
    // A copy, so that dropping fields from it leaves the manager's list whole.
    constexpr int field = 39;
    auto fields = FieldUnitManager::Instance()->GetProductUnitListByIndex(field);
    std::erase_if(fields, [&](const FieldUnitPtr& unit) { return !fits(unit->pMtrlData[0]); });
    return fields;
}

// That a lesson means: a ripe one, or a bare one.
FieldUnitPtr fieldFor(const s_Tutorial& row)
{
    const auto fields =
        row.value.starts_with("MtrlReap")
            ? fieldsWhere([&](const s_Material& crop) {
                  return crop.material_index == NumberIn(row.value) && crop.MtrlTimeSpan() <= Duration();
              })
            : fieldsWhere([](const s_Material& crop) { return crop.material_index == 0; });
    // With no field that fits, the first of all is taken, so the town must have at least one.
    return fields.empty() ? FieldUnitManager::Instance()->GetProductUnitListByIndex(39).front() : fields.front();
}

} // namespace

void Led::learn(const s_Tutorial& row)
{
    constexpr int atButton = 2, inShop = 13;
    if (row.finger_position_type == atButton || row.finger_position_type == inShop)
        return followHand();
    if (row.value == "TutorialGuide")
        return player->pressBack();
    if (!row.value.starts_with("Mtrl") && row.value != "39")
        return;
    const auto products = UiManager::Instance()->GetUIProductDrag();
    // A lesson about a crop takes two steps: one touches the field, and once the tray is out the
    // next drags from the tool to the field. For "39" a touch is all.
    const bool isDragging = row.value.starts_with("Mtrl") && products && products->active();
    const FieldUnitPtr field = fieldFor(row);
    if (!isDragging)
        look(*field);
    sweep(*player, isDragging ? std::vector{placeOfTool(), placeOf(*field)} : std::vector{placeOf(*field)});
}

// Whatever lies under its tip.
void Led::followHand()
{
    const auto hand = UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger");
    if (hand && hand->active())
        sweep(*player, {cameraOfLayer(hand->layer)->worldToScreen(hand->worldPosition())});
}

vec2 Led::placeOf(const FieldUnit& unit)
{
    return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
}

std::vector<vec2> Led::placesOf(const std::vector<FieldUnitPtr>& units)
{
    std::vector<vec2> places;
    for (const FieldUnitPtr& unit : units)
        places.push_back(placeOf(*unit));
    return places;
}

vec2 Led::placeOfTool()
{
    return pixelOf(*UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0)));
}

bool Led::finishSite()
{
    for (const FieldUnitPtr& unit : town()->_fieldUnitList)
        if (unit->pro_state == BUILDING_STATE_COMPLET_TOUCH)
        {
            look(*unit);
            player->tap("BuildOK_HV_Ver/Button");
            return true;
        }
    return false;
}

bool Led::harvest()
{
    // Index 0 is a bare field, so the time left alone doesn't tell a ripe one.
    const auto ripe = fieldsWhere(
        [](const s_Material& crop) { return crop.material_index > 0 && crop.MtrlTimeSpan() <= Duration(); });
    if (ripe.empty())
        return false;
    look(*ripe.front());
    sweep(*player, {placeOf(*ripe.front())});
    player->wait(0.5);
    sweep(*player, placesOf(ripe));
    return true;
}

bool Led::sow()
{
    const auto bare = fieldsWhere([](const s_Material& crop) { return crop.material_index == 0; });
    if (bare.empty())
        return false;
    look(*bare.front());
    sweep(*player, {placeOf(*bare.front())});
    player->wait(0.5);
    auto way = placesOf(bare);
    // The tool's place is asked for only after the touch that brings the tray out. Two bare fields
    // make a way of three points: tool, field, field.
    way.insert(way.begin(), placeOfTool());
    sweep(*player, way);
    return true;
}

bool Led::build(const char* group, const char* offer, int price)
{
    // Nothing is begun while a unit of kind 20 is still being built. Gold equal to the price is
    // enough.
    if (gold() < price || town()->GetUnitBuildStateByIndex(20))
        return false;
    tap("MenuOpen/Build");
    tap(group);
    tap(offer);
    placeHeld();
    return true;
}

void Led::look(const FieldUnit& unit)
{
    lookAt({unit.pos_x, unit.pos_z});
    player->wait(0.3);
}
