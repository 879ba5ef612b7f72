// The road to cross: its rows in order, and all that is kept for them. It never ends: as a row falls behind, it comes
// back in front as another one.
#pragma once

#include <deque>
#include <map>

#include "minigames/crossing/cross_map_tile.h"
#include "minigames/mini_game_balance.h"
#include "minigames/object_pool.h"

namespace quillhaven
{

class CrossMapTileController : public Component
{
public:
    static constexpr float gXOffset = 2, gZOffset = 2; // from column to column, and from row to row

    void SetGameStart(bool isDoubleClover, bool isTutorial);
    void ExitGame();
    void RetrieveBehind(float z);
    void Travel(float time, float cameraX);

    const s_CrossGameData& Balance() const { return gCrossGameData.first(); }
    bool IsDoubleClover() const { return gIsDoubleClover; }
    float CameraX() const { return cameraX; }
    const std::deque<Ref<CrossMapTile>>& Rows() const { return gMapTileActiveList; }
    Ref<CrossMapTile> RowAt(float z) const; // none beyond the ends

    Ref<Object> Take(const std::string& model, const Ref<Object>& parent); // none, with a report, of no such template
    void GiveBack(const std::string& model, const Ref<Object>&);

    static int DepthAt(float z) { return -int(z) - 1000; } // of what stands there: nearer things cover others

    static void describe(Class<CrossMapTileController>);

private:
    static constexpr int gDuplicateCheckCount = 3; // most rows of one kind in a row

    void SetLastTile();
    void AddRow(int kind, const Ref<CrossMapTile>& behind, bool isStart = false);
    void RetrieveFirstTile();

    Ref<Object> gMoveMapTileParent, home;
    int gBackMakeCount = 4; // rows before the road begins, where the player stands and behind
    int gTutorialEmptyCount = 2;

    std::deque<Ref<CrossMapTile>> gMapTileActiveList; // the nearest one first
    std::map<std::string, ObjectPool> pools;
    float nextZ = 0, cameraX = 0;
    bool gIsDoubleClover = false;
};

} // namespace quillhaven
