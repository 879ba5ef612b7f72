// A card of the memory game. It lies face down until somebody taps it.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class MatchingMiniGame;

class MatchingCard : public Component
{
public:
    int spriteID = -1; // its picture, in gMatchingCardImageDataList
    bool isClover = false, isTime = false;
    bool flipped = false, turning = false; // face up, and on its way

    void Deal(MatchingMiniGame&, int picture);
    Sequence SpawnCard(vec3 place, double delay); // it flies there
    Sequence Flip();
    void Inactive(double delay = 0); // it leaves the board

    static void describe(Class<MatchingCard>);

private:
    void CardBtn();
    Sequence Choose();
    Sequence Fade(double delay);
    void ChangeSprite();
    void ShowPicture();

    Ref<MatchingMiniGame> game;
    Ref<Sprite> texture; // the card, from behind or in front
    Ref<TextureView> childTexture;
    Ref<Button> button;
};

} // namespace quillhaven
