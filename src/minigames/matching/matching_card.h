// A card of the memory game. It lies face down until somebody taps it.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class MatchingMiniGame;

class MatchingCard : public Touchable
{
public:
    int spriteID = -1; // its picture, in gMatchingCardImageDataList
    bool isClover = false, isTime = false;
    bool flipped = false, turning = false; // face up, and on its way

    void Deal(MatchingMiniGame&, int picture);
    Sequence SpawnCard(vec3 place, double delay); // it flies there
    Sequence Flip();
    void ChangeSprite();         // to what its upper side shows
    void Inactive(double delay); // it leaves the board

    void on_press(bool pressed) override;

    static void describe(Class<MatchingCard>);

private:
    Sequence Choose();
    Sequence Fade(double delay);
    void ShowPicture();

    Ref<MatchingMiniGame> game;
    Ref<Sprite> texture; // the card, from behind or in front
    Ref<TextureView> childTexture;
};

} // namespace quillhaven
