// An icon on the HUD that leads to a board, or to what else counts as one, and tells what waits there.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

enum class e_DgNotice;
struct s_DungeonBoardData;

class DgShotcutPrefabScript : public Component
{
public:
    enum // in place of a board
    {
        Animals = -1,
        SeasonEvent = -1, // in a list of its own
        Tickets = -2,
    };
    int boardIndex = 0;
    std::function<void(int)> PrefabClickCallBack; // gets it

    void StartDgShotcutPrefab(const s_DungeonBoardData&);
    void StartDgShotcutPrefabAnimalDungeon();
    void StartDgShotcutPrefabSeasonEventMain();
    void StartDgShotcutPrefabMiniGameMakeTicket();
    void ShowNotiType(e_DgNotice);

    static void describe(Class<DgShotcutPrefabScript>);

private:
    void ShowPicture(const std::string& name, const std::string& caption);
    void ShowSeasonPicture(const std::string& folder, const std::string& name);
    void IconClick();

    Ref<Sprite> dgSprite;
    Ref<TextureView> dgTexture; // of a season
    Ref<Label> nameLabel;
    Ref<Object> getItemGroup, intoGroup, helpGroup;
};

} // namespace quillhaven
