/*
 * Fills one shortcut icon for a dungeon board, the animal dungeon, a season event or the making of
 * tickets, and passes its click on. A Start method sets boardIndex and the picture, and
 * ShowNotiType is called separately to choose the mark. On a click, boardIndex goes to
 * PrefabClickCallBack, so it must fit what the icon shows.
 */
#include "dungeon/screens/dg_shotcut_prefab_script.h"

#include "core/game_res_manager.h"
#include "dungeon/dungeon_records.h"
#include "dungeon/dungeon_tables.h"
#include "events/season/season_event_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses dgShotcutClass{classOf<DgShotcutPrefabScript>};

void DgShotcutPrefabScript::describe(Class<DgShotcutPrefabScript> c)
{
    using T = DgShotcutPrefabScript;
    c.fields<&T::dgSprite, &T::dgTexture, &T::nameLabel, &T::getItemGroup, &T::intoGroup, &T::helpGroup>();
    c.click("Button_DgShotcut", &T::IconClick);
}

void DgShotcutPrefabScript::StartDgShotcutPrefab(const s_DungeonBoardData& board)
{
    boardIndex = board.dungeonIndex;
    const auto* season = SeasonEventManager::Instance()->GetCurrentSeasonEventUIInfo();
    // A season board falls back to its own icon and name when no season info is at hand.
    if (board.isOfSeason() && season)
        ShowSeasonPicture(season->folder, season->shortcut_dg);
    else
        ShowPicture(board.boardIcon, board.dungeonName);
}

void DgShotcutPrefabScript::StartDgShotcutPrefabAnimalDungeon()
{
    const auto animals = FieldUnitManager::Instance()->GetUnitOfType(FIELD_ANIMAL_BOARD);
    boardIndex = Animals;
    ShowPicture("ad_icon_5", animals ? animals->_unit_DB().name : "");
}

void DgShotcutPrefabScript::StartDgShotcutPrefabSeasonEventMain()
{
    const auto seasons = SeasonEventManager::Instance();
    const s_MiniGameEventData& game = seasons->CurrentMiniGameData;
    // SeasonEvent has the same value as Animals, -1, so whoever gets the click must know which
    // list the icon belongs to.
    boardIndex = SeasonEvent;
    if (const auto* season = seasons->GetCurrentSeasonEventUIInfo())
        ShowSeasonPicture(season->folder, season->shortcut_mainObj);
    else
        ShowSeasonPicture(game.folder, game.shortcut_manage);
}

void DgShotcutPrefabScript::StartDgShotcutPrefabMiniGameMakeTicket()
{
    const s_MiniGameEventData& game = SeasonEventManager::Instance()->CurrentMiniGameData;
    boardIndex = Tickets;
    ShowSeasonPicture(game.folder, game.shortcut_make);
}

void DgShotcutPrefabScript::ShowPicture(const std::string& name, const std::string& caption)
{
    dgSprite->spriteName = name;
    nameLabel->text = caption;
    // An icon can be filled again for another entry. Each of the two picture methods therefore
    // clears what the other one sets, or a season's texture would stay over a plain icon.
    dgTexture->texture = nullptr;
}

void DgShotcutPrefabScript::ShowSeasonPicture(const std::string& folder, const std::string& name)
{
    dgSprite->spriteName.clear();
    nameLabel->text.clear();
    dgTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, name, 0, folder);
}

void DgShotcutPrefabScript::ShowNotiType(e_DgNotice notice)
{
    // At most one mark is lit. Another notice, such as None, puts out all three.
    intoGroup->setActive(notice == e_DgNotice::Enter);
    getItemGroup->setActive(notice == e_DgNotice::Reward);
    helpGroup->setActive(notice == e_DgNotice::Accident);
}

void DgShotcutPrefabScript::IconClick()
{
    // Only the ticket icon gives the tutorial a name of its own. If the tutorial refuses, there is
    // neither a sound nor a callback.
    if (!TutorialManager::Instance()->TutorialPassByValue(boardIndex == Tickets ? "MakeTicketIcon" : ""))
        return;
    PlayClick();
    if (PrefabClickCallBack)
        PrefabClickCallBack(boardIndex);
}

} // namespace quillhaven
