// Over the buildings that the player could upgrade.
#include "core/session.h"
#include "data/game_data_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

namespace
{

// A harvest changes the stock a hundred times in a frame: the buildings look at it once, at the end.
class UpgradeBalloons : public Component
{
public:
    void Refresh()
    {
        if (!refreshing.lasts())
            refreshing = start(AtFrameEnd());
    }

private:
    Sequence AtFrameEnd()
    {
        co_await frameEnd();
        const auto game = GameDataManager::Instance();
        for (const auto& unit : {game->storageFieldUnit, game->castleFieldUnit})
            if (unit)
                unit->FieldUnitUpgradeBalloonSet();
        for (const auto& unit : game->mergeFieldUnitList)
            if (const auto building = PartOf<FieldUnitObject>(unit))
                building->FieldUnitUpgradeBalloonSet();
    }

    Running refreshing;
};

} // namespace

void GameDataManager::FieldUnitUpgradeBalloonSetAll()
{
    const auto balloons = object().get<UpgradeBalloons>();
    (balloons ? *balloons : object().add<UpgradeBalloons>()).Refresh();
}

const TownEnds upgradesEnd{{[] { GameDataManager::Instance()->FieldUnitUpgradeBalloonInit(); }}};

void GameDataManager::FieldUnitUpgradeBalloonInit()
{
    castleFieldUnit = storageFieldUnit = nullptr;
}

} // namespace quillhaven
