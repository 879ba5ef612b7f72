/*
 * Loads the models of the town's units and of the characters, and looks for what they or the
 * tables lack. on_start fills obj and character, which the tests read; the tests add lines to
 * AllLogList, and those for a model's parts also put the faulty models into prefabList. From there
 * CreateErrorPrefab sets up fresh copies to look at, while LoadErrorToText writes the lines to a
 * file and opens it. AllLogList grows from test to test, so one that runs twice before the list is
 * written adds its lines twice.
 */
#include "devtools/rescheck/resources_error_script.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "buildings/building_tables.h"
#include "core/game_res_manager.h"
#include "data/resource_paths.h"
#include "devtools/viewers/template_files.h"
#include "engine/field/field_sprite.h"
#include "engine/field/hit_box.h"
#include "engine/files.h"
#include "engine/open_file.h"
#include "engine/text.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "town/people/character_script.h"
#include "town/units/field_unit.h"
#include "town/views/field_unit_object.h"

namespace quillhaven
{

namespace
{

constexpr const char* listFile = "LogErrorList.txt";

using UnitsByModel = std::unordered_map<std::string, const FieldUnitData_DB*>;

// The first row of these kinds for each model.
UnitsByModel UnitsOfKinds(const std::vector<FIELD_UNIT_TYPE>& kinds)
{
    // The pointers lead into _fieldUnit_DB, so the table must outlive the result unchanged.
    UnitsByModel units;
    for (const FieldUnitData_DB& unit : _fieldUnit_DB)
        if (std::ranges::find(kinds, unit.unit_type) != kinds.end())
            units.emplace(unit.model_name, &unit);
    return units;
}

const FieldUnitData_DB* UnitOfKinds(int index, const std::vector<FIELD_UNIT_TYPE>& kinds)
{
    const FieldUnitData_DB* unit = _fieldUnit_DB.search(index);
    return unit && std::ranges::find(kinds, unit->unit_type) != kinds.end() ? unit : nullptr;
}

std::string LookName(const std::string& model, int look)
{
    // Look 2 of "house" is "house_02".
    return model + formatText("_{0:00}", look);
}

bool IsDrawn(const FieldSprite& sprite)
{
    return !sprite.picture.empty() && pictures().find(sprite.atlas, sprite.picture);
}

} // namespace

const DeveloperScreen<ResourcesErrorScript> resourceChecker{"Resource checker", "UIPanelResourceChecker"};

void ResourcesErrorScript::describe(Class<ResourcesErrorScript> c)
{
    using T = ResourcesErrorScript;
    c.fields<&T::castleMaxLevel, &T::storageMaxLevel, &T::mergeHouseMaxLevel, &T::templates, &T::LoadLabel,
             &T::countLabel>();
    c.field<&T::PivotTrf>("view/PivotTrf");
    c.click("ColldierBtnClick", &T::Press<&T::ColliderTest>);
    c.click("ShadowBtnClick", &T::Press<&T::ShadowTest>);
    c.click("MaterialBtnClick", &T::Press<&T::MaterialTest>);
    c.click("CreateBtnClick", &T::Press<&T::CreateErrorPrefab>);
    c.click("RTOJBtnClick", &T::Press<&T::ResourcesToJson>);
    c.click("JTORBtnClick", &T::Press<&T::JsonToResources>);
    c.click("FlipBtnClick", &T::Press<&T::FlipResourcesTest>);
    c.click("UpgradeBtnClick", &T::Press<&T::UpgradeResourcesTest>);
    c.click("AllBtnClick", &T::Press<&T::AllTest>);
    c.click("CharacterRTOJBtnClick", &T::Press<&T::CharacterRToJ>);
    c.click("CharacterJTORBtnClick", &T::Press<&T::CharacterJToR>);
    c.click("CharacterMaterialBtnClick", &T::Press<&T::CharacterMaterialTest>);
    c.click("LoadErrorToText", &T::LoadErrorToText).click("closeBtn", &T::ExitBtnClick);
}

// --- What is checked

void ResourcesErrorScript::on_start()
{
    constexpr double moment = 1;
    constexpr int emptyLines = 10;
    LoadLabel->text = "리소스 로딩 중 입니다.";
    if (playerFiles().exists(listFile))
        playerFiles().write(listFile, std::string(emptyLines, '\n'));
    // Until both steps have run, obj and character aren't full, and JsonToResources or
    // CharacterJToR would list models that are merely not loaded yet.
    later(moment, [this] {
        LoadResources();
        later(moment, [this] {
            LoadCharacter();
            LoadLabel->text = "리소스 로드가 완료됐습니다.";
        });
    });
}

// Each that the town can ask for: the looks that a unit's levels have, and the mirrored one where it has no turned one.
void ResourcesErrorScript::LoadResources()
{
    std::unordered_set<std::string> known;
    // The first to name a model decides which unit it belongs to, as later calls with the same
    // name do nothing.
    const auto add = [&](const std::string& name, int unit) {
        if (known.insert(name).second)
            AddBuilding(name, unit);
    };
    // View 1 is the model itself, so only views from 2 on have a name of their own: levels with
    // views 1, 2, 2 and 3 add "_02" and "_03".
    for (const FieldUnitData_DB& unit : _fieldUnit_DB)
    {
        add(unit.model_name, unit.unit_index);
        if (HasMirroredModel(unit.unit_type))
            add(unit.model_name + "_flip", unit.unit_index);
        else
            for (const s_UpgradeData* level : upgradeAllData.findAll(unit.unit_index))
                if (level->view > 1)
                    add(LookName(unit.model_name, level->view), unit.unit_index);
    }
    // Comes after the table: a file whose name is known by now is passed over, and only the rest
    // gets unit 0, by which ResourcesToJson tells it.
    for (const std::string& file : TemplatesIn(ResourcePaths::unitPrefabResUrl))
        add(file, 0);
}

void ResourcesErrorScript::AddBuilding(const std::string& name, int unit)
{
    const auto look = findLayout(ResourcePaths::unitPrefabResUrl + name);
    const auto model = look ? instantiate(look, templates) : nullptr;
    // Only these enter obj, so the tests may use FieldUnitObject without asking. A row's model
    // that is turned away here is reported by JsonToResources.
    if (model && model->get<FieldUnitObject>())
        obj.push_back({model, unit});
}

void ResourcesErrorScript::LoadCharacter()
{
    std::unordered_set<std::string> known;
    const auto add = [&](const std::string& name) {
        const auto look = known.insert(name).second ? GetCharacterPrefabByModelName(name) : nullptr;
        const auto model = look ? instantiate(look, templates) : nullptr;
        if (!model || !model->get<CharacterScript>())
            return;
        // The tests compare this name with the table's, and CreateErrorPrefab loads the model by
        // it again.
        model->name = name;
        character.push_back(model);
    };
    for (const s_HeroData& hero : charAllDataTable)
        add(hero.model);
    // "knights/archer" gives "archer"; a name without a folder is skipped.
    for (const std::string& file : TemplatesIn(ResourcePaths::characterPrefabUrl))
        if (const size_t folder = file.find('/'); folder != file.npos) // the others are what these are made from
            add(file.substr(folder + 1));
}

void ResourcesErrorScript::ShowCount()
{
    countLabel->text = formatText("{0} lines for the list", AllLogList.size());
}

// --- What lacks something

void ResourcesErrorScript::AddFault(const Ref<Object>& model, const char* fault)
{
    AllLogList.push_back(model->name + fault);
    prefabList.push_back(model);
}

void ResourcesErrorScript::ColliderTest()
{
    // Each test that fills prefabList begins it anew, so CreateErrorPrefab shows the findings of
    // the last one.
    prefabList.clear();
    for (const auto& [model, unit] : obj)
        if (model->getBelow<HitBox>(true).empty())
            AddFault(model, " =  Collider Error");
}

// A model with no entry in Shadows passes; only a first entry that holds nothing is a fault.
void ResourcesErrorScript::ShadowTest()
{
    prefabList.clear();
    for (const auto& [model, unit] : obj)
        if (const auto& shadows = model->get<FieldUnitObject>()->Shadows; !shadows.empty() && !shadows.front())
            AddFault(model, " = Shadow Error");
}

void ResourcesErrorScript::MaterialTest()
{
    Models buildings;
    for (const auto& [model, unit] : obj)
        buildings.push_back(model);
    FindWithoutMaterials(buildings);
}

void ResourcesErrorScript::CharacterMaterialTest()
{
    FindWithoutMaterials(character);
}

void ResourcesErrorScript::FindWithoutMaterials(const Models& models)
{
    // Goes part by part: a model with three undrawn parts gets three lines and three places in
    // prefabList.
    prefabList.clear();
    for (const auto& model : models)
        for (const auto& part : model->getBelow<FieldSprite>(true))
            if (!IsDrawn(*part))
                AddFault(model, " = Materials Error");
}

void ResourcesErrorScript::CreateErrorPrefab()
{
    constexpr float between = 15, rows = 12;
    for (size_t i = 0; i < prefabList.size(); ++i)
    {
        // The list may hold models of either sort, which are loaded in different ways.
        // FieldUnitObject tells them apart, as AddBuilding lets none into obj without it.
        const bool isBuilding = bool(prefabList[i]->get<FieldUnitObject>());
        const std::string& name = prefabList[i]->name;
        const auto copy = instantiate(isBuilding ? findLayout(ResourcePaths::unitPrefabResUrl + name)
                                                 : GetCharacterPrefabByModelName(name),
                                      PivotTrf);
        if (!copy)
            continue;
        // One step aside for each entry and one row further for each click: the entry with index 2
        // stands at (30, 0, 24) after two earlier clicks. An entry without a copy leaves its place
        // empty.
        copy->setPosition({between * float(i), 0, rows * float(clickCount)});
        copy->setAngles(vec3(0));
        copy->setLayers(object().layer);
    }
    ++clickCount;
}

// --- What only the tables have, or only the models

void ResourcesErrorScript::ResourcesToJson()
{
    // Units that came from the table are found by their index; what can remain are the files that
    // were added with 0.
    for (const auto& [model, unit] : obj)
        if (!_fieldUnit_DB.has(unit))
            AllLogList.push_back(model->name + " = Prefab Errorr(Json Doesn't have it)");
}

void ResourcesErrorScript::JsonToResources()
{
    std::unordered_set<std::string> models;
    for (const auto& [model, unit] : obj)
        models.insert(model->name);
    // Goes by rows, so a missing model that several rows share is listed for each of them.
    for (const FieldUnitData_DB& unit : _fieldUnit_DB)
        if (unit.model_name != "0" && !models.contains(unit.model_name))
            AllLogList.push_back(unit.model_name + " = Prefab Error(Resources Doesn't have it)");
}

void ResourcesErrorScript::FlipResourcesTest()
{
    const Kinds kinds{FIELD_HOUSE, FIELD_DECO, FIELD_JOIN_DECO, FIELD_MERGE};
    const UnitsByModel units = UnitsOfKinds(kinds);
    std::vector<int> originFlipData;
    std::unordered_set<int> FlipData;
    // A model under its table name is an original; one under another name that was loaded for a
    // unit of these kinds counts as that unit's further look. With "fence" as unit 7 and
    // "fence_flip" also loaded for 7, FlipData holds 7 and nothing is reported.
    for (const auto& [model, unit] : obj)
        if (const auto row = units.find(model->name); row != units.end())
            originFlipData.push_back(row->second->unit_index);
        else if (UnitOfKinds(unit, kinds))
            FlipData.insert(unit);
    // A unit that no loaded model carries is passed over, since its model may have been entered
    // for an earlier row.
    for (const int unit : originFlipData)
        if (const auto first = std::ranges::find(obj, unit, &BuildingModel::edit_in_unit_index);
            !FlipData.contains(unit) && first != obj.end())
            AllLogList.push_back(first->model->name + " = Flip Error");
}

// Kinds that have a single look are as they should be.
void ResourcesErrorScript::UpgradeResourcesTest()
{
    const Kinds kinds{FIELD_CASTLE, FIELD_STORAGE, FIELD_MERGE};
    const UnitsByModel units = UnitsOfKinds(kinds);
    std::unordered_map<int, std::unordered_set<std::string>> found;
    // Names from the table are originals and left out, so found holds only the further looks.
    for (const auto& [model, index] : obj)
        if (const FieldUnitData_DB* unit = UnitOfKinds(index, kinds); unit && !units.contains(model->name))
            found[unit->unit_type].insert(model->name);
    // The first pair is spelled out because the braced ones after it take their type from it.
    for (const auto& [kind, fault] : {std::pair(FIELD_CASTLE, " = Upgrade Castle Error"),
                                      {FIELD_STORAGE, " = Upgrade Storage Error"},
                                      {FIELD_MERGE, " = Upgrade Merge Error"}})
        if (const auto looks = found.find(kind); looks != found.end())
            for (const std::string& name : ExpectedLooks(kind))
                if (!looks->second.contains(name))
                    AllLogList.push_back(name + fault);
}

std::vector<std::string> ResourcesErrorScript::ExpectedLooks(FIELD_UNIT_TYPE kind) const
{
    const int levels = kind == FIELD_CASTLE    ? castleMaxLevel
                       : kind == FIELD_STORAGE ? storageMaxLevel
                                               : mergeHouseMaxLevel;
    const UnitsByModel units = UnitsOfKinds({kind});
    std::vector<std::string> upgrades, flips;
    for (const auto& [model, unit] : obj)
    {
        if (!units.contains(model->name))
            continue;
        // The levels count the looks beyond the first: with 3, "_02", "_03" and "_04" are
        // expected, and for FIELD_MERGE also each of them with "_flip". With 0 the loop adds none.
        for (int look = 2; look <= levels + 1; ++look)
        {
            upgrades.push_back(LookName(model->name, look));
            if (kind == FIELD_MERGE)
                upgrades.push_back(upgrades.back() + "_flip");
        }
        if (kind == FIELD_MERGE)
            flips.push_back(model->name + "_flip");
    }
    upgrades.insert(upgrades.end(), flips.begin(), flips.end());
    return upgrades;
}

void ResourcesErrorScript::CharacterRToJ()
{
    std::unordered_set<std::string> models;
    for (const s_HeroData& hero : charAllDataTable)
        models.insert(hero.model);
    for (const auto& model : character)
        if (!models.contains(model->name))
            AllLogList.push_back(model->name + " = Character Errorr(Json Doesn't have it)");
}

void ResourcesErrorScript::CharacterJToR()
{
    std::unordered_set<std::string> models;
    for (const auto& model : character)
        models.insert(model->name);
    for (const s_HeroData& hero : charAllDataTable)
        if (!models.contains(hero.model))
            AllLogList.push_back(hero.model + " = Character Errorr(Resources Doesn't have it)");
}

// --- All of it, and the list

void ResourcesErrorScript::AllTest()
{
    using T = ResourcesErrorScript;
    // CharacterMaterialTest is last and clears prefabList, so only its findings can be set up
    // afterwards.
    for (const auto test : {&T::ColliderTest, &T::ShadowTest, &T::MaterialTest, &T::ResourcesToJson,
                            &T::JsonToResources, &T::FlipResourcesTest, &T::UpgradeResourcesTest, &T::CharacterRToJ,
                            &T::CharacterJToR, &T::CharacterMaterialTest})
        (this->*test)();
}

void ResourcesErrorScript::LoadErrorToText()
{
    // With nothing to tell, the file stays as it is and isn't opened.
    if (AllLogList.empty())
        return;
    std::string lines;
    for (const std::string& line : AllLogList)
        lines += line + '\n';
    if (!playerFiles().write(listFile, lines + '\n'))
        return; // which was reported; the findings wait for a better moment
    // Only after the file is written, as until then the lines exist nowhere else.
    AllLogList.clear();
    openFile(*playerFiles().path(listFile));
}

} // namespace quillhaven
