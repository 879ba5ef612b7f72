// Compares the models of buildings and characters with the tables that name them, and looks for parts that a model
// lacks. Each finding is a line of "LogErrorList.txt" in the player's folder.
#pragma once

#include "devtools/developer_page.h"
#include "engine/ui/label.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

class ResourcesErrorScript : public HVUIPanelInterface
{
public:
    // A model whose name no table has is a variant, and belongs to this unit.
    struct BuildingModel
    {
        Ref<Object> model;
        int edit_in_unit_index = 0;
    };
    std::vector<BuildingModel> obj;
    std::vector<Ref<Object>> character;

    std::vector<std::string> AllLogList; // the findings since the last file

    // So many looks do they have beside the first one
    int castleMaxLevel = 22, storageMaxLevel = 17, mergeHouseMaxLevel = 3;

    void LoadResources();
    void LoadCharacter();

    // What lacks something
    void ColliderTest();
    void ShadowTest();
    void MaterialTest();
    void CharacterMaterialTest();

    // What only the tables have, or only the models
    void ResourcesToJson();
    void JsonToResources();
    void FlipResourcesTest();
    void UpgradeResourcesTest();
    void CharacterRToJ();
    void CharacterJToR();

    void AllTest();
    void LoadErrorToText();   // writes the file and shows it
    void CreateErrorPrefab(); // another row of the models in which the last check found something

    void on_start() override;
    static void describe(Class<ResourcesErrorScript>);

private:
    using Models = std::vector<Ref<Object>>;
    using Kinds = std::vector<FIELD_UNIT_TYPE>;

    template <void (ResourcesErrorScript::*test)()>
    void Press() // the button is seen to go down first
    {
        constexpr double moment = 1;
        later(moment, [this] {
            (this->*test)();
            ShowCount();
        });
    }

    void ShowCount(); // of the findings
    void AddBuilding(const std::string& name, int unit);
    void AddFault(const Ref<Object>& model, const char* fault);
    void FindWithoutMaterials(const Models&);
    std::vector<std::string> ExpectedLooks(FIELD_UNIT_TYPE) const;

    Ref<Object> templates; // hidden
    Ref<Object> PivotTrf;
    Ref<Label> LoadLabel, countLabel;
    Models prefabList; // in which the last check found something
    int clickCount = 0;
};

} // namespace quillhaven
