// Shows what can stand in the town, one at a time, as the town builds it, and what it looks like while it works.
#pragma once

#include "devtools/viewers/model_browser.h"
#include "engine/ui/label.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class unit_model_script;

class cs_AniTool_unit : public ModelBrowser
{
public:
    static constexpr int aniTypeMax = 11; // kinds of poses, see FieldUnitData_DB::chg_ani_type

    void ModelIntUp(int step);
    void PlayAniFieldUnit(const std::string& aniName);

    void on_start() override;
    void on_destroy() override { RemoveFieldUnit(); }
    static void describe(Class<cs_AniTool_unit>);

protected:
    std::vector<std::string> NamesOf(int list) override;
    void Choose(int list, int place) override;
    void ListModels() override;
    void ShowModel() override { restart(showing, ShowFieldUnit()); }
    std::vector<AnyTable*> Tables() override { return {&_fieldUnit_DB}; }

private:
    enum List
    {
        Units,
        AnimationTypes,
        Animations,
    };

    template <int step>
    void Turn()
    {
        ModelIntUp(step);
    }

    Sequence ShowFieldUnit();
    void RemoveFieldUnit();
    void ShowAniType(int type);
    Ref<unit_model_script> Model() const;
    std::vector<std::string> AnimationNames() const;

    std::vector<int> unitIndexList;
    int prefab_index = 1;
    FieldUnitPtr cur_FieldUnit;
    int unitAniType = 0;
    Ref<Label> chracterLabel, aniLabel;
    Running showing;
};

} // namespace quillhaven
