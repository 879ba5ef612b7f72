/*
 * Steps through the rows of _fieldUnit_DB and stands the model of one at a time in charFrame, then
 * plays clips on it by request. Arrows, the list of units and a reload all end in ShowModel, which
 * restarts the ShowFieldUnit sequence. prefab_index is a place in unitIndexList and not a
 * unit_index, so ListModels has to run before a unit is looked up. cur_FieldUnit owns what is
 * shown and is null while the sequence pauses.
 */
#include "devtools/viewers/cs_ani_tool_unit.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

const DeveloperScreen<cs_AniTool_unit> unitViewer{"Buildings", "UIPanelUnitViewer"};

void cs_AniTool_unit::describe(Class<cs_AniTool_unit> c)
{
    using T = cs_AniTool_unit;
    c.base<ModelBrowser>();
    c.field<&T::chracterLabel>("unit/name/text").field<&T::aniLabel>("type/text");
    c.click("unit/name", &T::Unfold<Units>).click("unit/back", &T::Turn<-1>).click("unit/next", &T::Turn<1>);
    // The list numbers matter to the base as well: Units is 0, which InsLabelButton unfolds on the
    // other side from these two.
    c.click("type", &T::Unfold<AnimationTypes>).click("animations", &T::Unfold<Animations>);
}

void cs_AniTool_unit::on_start()
{
    ListModels();
    ShowModel();
}

void cs_AniTool_unit::ListModels()
{
    unitIndexList.clear();
    for (const FieldUnitData_DB& unit : _fieldUnit_DB)
        unitIndexList.push_back(unit.unit_index);
    // A reload can leave fewer rows than before: place 7 of a list that now has 3 becomes 2.
    prefab_index = std::min(prefab_index, int(unitIndexList.size()) - 1);
}

// Nobody is asked, and the town doesn't know of it.
Sequence cs_AniTool_unit::ShowFieldUnit()
{
    constexpr double pause = 0.1;
    // Goes before the pause, so cur_FieldUnit is already null if another step restarts the
    // sequence in the meantime.
    RemoveFieldUnit();
    co_await seconds(pause);
    const FieldUnitData_DB& row = _fieldUnit_DB.find(unitIndexList[size_t(prefab_index)]);
    cur_FieldUnit = std::make_shared<FieldUnit>();
    cur_FieldUnit->unit_index = row.unit_index;
    cur_FieldUnit->unit_type = row.unit_type;
    const auto look = GameResManager::Instance()->LoadFieldObjectRes_Num(e_ResourceType::UNIT, row.model_name);
    cur_FieldUnit->cur_Prefab = instantiate(look, charFrame);
    chracterLabel->text = row.model_name;
    // Comes before the check for a model, so both labels fit the row even if its model couldn't be
    // made.
    ShowAniType(row.chg_ani_type);
    if (!Model())
        co_return;
    const Ref<Object>& unit = cur_FieldUnit->cur_Prefab;
    // With that child at (2, 0, 1) the unit moves to (-2, 0, -1), which brings the child to the
    // middle of charFrame as long as the unit is neither turned nor scaled.
    unit->setPosition(-unit->child(size_t(0))->position()); // it stands at its first cell
    unit->setLayers(object().layer);
}

void cs_AniTool_unit::RemoveFieldUnit()
{
    if (cur_FieldUnit)
        for (const auto& part : {cur_FieldUnit->cur_CitizenPrefab, cur_FieldUnit->cur_Prefab})
            if (part)
                part->destroy();
    cur_FieldUnit = nullptr;
}

void cs_AniTool_unit::ShowAniType(int type)
{
    // Plays nothing by itself. The type is handed over with the next idle, action or complete
    // clip.
    unitAniType = type;
    aniLabel->text = toText(type);
}

void cs_AniTool_unit::ModelIntUp(int step)
{
    prefab_index = Step(prefab_index, step, unitIndexList.size());
    ShowModel();
}

Ref<unit_model_script> cs_AniTool_unit::Model() const
{
    return PartOf<unit_model_script>(cur_FieldUnit);
}

// --- What it does

std::vector<std::string> cs_AniTool_unit::NamesOf(int list)
{
    // The order is a contract with Choose, which gets back only a place: a place in unitIndexList,
    // the type itself (0 to 11, so twelve names), or a place in AnimationNames().
    std::vector<std::string> names;
    if (list == Units)
        for (const int unit : unitIndexList)
            names.push_back(_fieldUnit_DB.find(unit).model_name);
    else if (list == AnimationTypes)
        for (int type = 0; type <= aniTypeMax; ++type)
            names.push_back(toText(type));
    else
        names = AnimationNames();
    return names;
}

// Its clips, and what production calls for even where the model has no clip for it.
std::vector<std::string> cs_AniTool_unit::AnimationNames() const
{
    std::vector<std::string> names;
    const auto model = Model();
    if (const auto animator = model ? model->object().get<Animator>() : nullptr)
        for (const ClipSlot& slot : animator->slots())
            names.push_back(slot.name);
    // Only an equal name counts as present: a model with "unit_idle01" still gets "idle01" added.
    for (const char* product : {"idle01", "action", "complete"})
        if (std::ranges::find(names, product) == names.end())
            names.push_back(product);
    return names;
}

void cs_AniTool_unit::Choose(int list, int place)
{
    if (list == Units)
    {
        prefab_index = place;
        ShowModel();
    }
    else if (list == AnimationTypes)
        ShowAniType(place);
    else
        PlayAniFieldUnit(AnimationNames()[size_t(place)]);
}

void cs_AniTool_unit::PlayAniFieldUnit(const std::string& aniName)
{
    // Parts of names are enough, and the first word found below decides: "unit_touch" plays the
    // touch, and a name with both "up" and "action" plays the lift. A name with none of the six
    // words plays nothing.
    const auto is = [&aniName](const char* word) { return aniName.find(word) != std::string::npos; };
    const auto model = Model();
    if (!model)
        return;
    if (is("touch"))
        model->PlayTouch();
    else if (is("up"))
        model->PlayUp();
    else if (is("down"))
        model->PlayDown();
    else if (is("idle"))
        model->PlayIdle_SetActive(unitAniType);
    else if (is("action"))
        model->PlayAction_SetActive(unitAniType, cur_FieldUnit);
    else if (is("complete"))
        model->PlayComplete_SetActive(unitAniType);
    model->object().setLayers(object().layer); // also of who works there now
}

} // namespace quillhaven
