// The tower that the player stacks: a block slides above it until it is dropped, what overhangs is lost, and the next
// one is as narrow as what stayed.
#pragma once

#include <functional>
#include <vector>

#include "minigames/towerstack/tower_blocks.h"

namespace quillhaven
{

// Stands on the scene, which sinks where a camera would rise.
class HVTowerCameraController : public Component
{
public:
    float upSpeed = 1, downSpeed = 2;
    float movementYOffset = -0.5f; // how far above it the followed block may stand
    Ref<Object> followed;

    void ReturnToStart(float speed);
    void TowerGameReplay(); // to the followed block, past all others

    void on_create() override { initialPosition = object().position(); }
    void on_update() override;
    static void describe(Class<HVTowerCameraController>);

private:
    void CamReplayMoveEnd() { setEnabled(true); }

    vec3 initialPosition{0};
    bool shouldResetPosition = false;
};

class TowerView : public Component
{
public:
    enum PlayType
    {
        NewTower = 1,
        Continued,
    };

    std::function<void(bool overFloor)> TowerGameEnd; // `overFloor`: the top was reached
    std::function<void(int floors)> ScoreValue;       // the ground floor counts

    float blockSpeed = 3;
    float blockAlphaSpeed = 0; // seconds in which a block fades and comes back; 0: none does
    bool floorOver = false;    // the tower has no more floors

    void GameReadyAction(PlayType, int blockCount); // of a continued tower, so many floors stay
    void PlayTouchTowerGame();                      // drops the block
    void OnGameOverAction(bool overFloor);

    const HVBlockProperties& Active() const { return *activeBlock; }
    const HVBlockProperties& Top() const { return *floors.back(); }

    void on_update() override; // the higher, the darker the sky
    static void describe(Class<TowerView>);

private:
    int totalScore() const { return int(floors.size()); }
    void TearDown(int floorsToKeep);
    void createNewBlock();
    Ref<HVBlockProperties> MakeBlock(int floor);
    void CutOff(float from, float to);
    void Land();

    Ref<HVBlockProperties> blockBase; // the ground floor
    std::string blockPrefabPrimary, blockPrefabSecondary;
    float blockSnapOffset = 0.1f;
    Ref<Object> blockParent, dust, sparks;
    Ref<HVTowerCameraController> towerCam;
    Ref<Sprite> backImg;

    std::vector<Ref<HVBlockProperties>> floors; // from the ground up
    Ref<HVBlockProperties> activeBlock;
    bool isGameOver = false;
};

} // namespace quillhaven
