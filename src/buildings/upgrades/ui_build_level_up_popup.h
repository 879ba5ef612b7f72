// Celebrates a building's new level, and shows what it brings.
#pragma once

#include "buildings/castle/castle_upgrade_build_info.h"
#include "engine/ui/label.h"
#include "production/queues/craft_recipe.h"
#include "town/units/field_unit.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIBuildLevelUpPopup : public GuidedScreen
{
public:
    // Just FIELD_FACTORY_V3 reads the product; callers raising another type can leave it out.
    void UIBuildLevelUpPopupStart(const FieldUnitPtr&, const s_ThirdProductMakeMaterialData& product = {});
    void ExitBtnClick() override { LeaveWithClick("BuildLevelUpOk"); }

    void on_hidden() override;

    static void describe(Class<UIBuildLevelUpPopup>);

private:
    void Close() override;
    void ShowBuilding();
    void ShowProduct(const s_ThirdProductMakeMaterialData&);
    void ShowBonus();
    void ShowRoom();
    void ShowPeople();
    void ShowCastleBuildings();
    void ShowRoomForPeople();
    void ShowResearched();
    void ArrangeCells(size_t count);
    void TellMissions();

    // Starts as an empty unit instead of null, so methods that dereference it before the first
    // start still find an object.
    FieldUnitPtr curFieldUnit = std::make_shared<FieldUnit>();
    bool isPlayCastleUpStory = false; // the player has closed it: the castle's story goes on

    Ref<Label> titleLabel, buildLabel;
    Ref<TextureView> buildTexture;

    // One of them is shown
    Ref<Object> rewardXp, rewardWare, rewradMerge, mtrlTime, rewardCatle;
    // peopleBefore and peopleAfter serve both the manor and a castle level that unlocks nothing.
    Ref<Label> bonusLabel, roomBefore, roomAfter, peopleBefore, peopleAfter, timeLabel;
    Ref<Sprite> rewardSlot;
    Ref<TextureView> rewardMaterial;
    // Shared by castle and laboratory. Its size limits how many things can be shown, and
    // ArrangeCells decides which cells are visible.
    std::vector<Ref<UIPanelCastleUpgradeBuildInfo>> castleInfoArr;
};

} // namespace quillhaven
