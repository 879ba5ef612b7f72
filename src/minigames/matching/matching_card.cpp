/*
 * Takes a card from the deal through its turns to its end. Deal has to come first, since looks,
 * turns and taps all ask the board. A tap the board accepts starts Choose, which turns the card
 * and then reports it. `flipped` and `turning` keep a card that is open or on its way from being
 * tapped again.
 */
#include "minigames/matching/matching_card.h"

#include "core/game_res_manager.h"
#include "engine/ui/tween.h"
#include "minigames/matching/matching_mini_game.h"
#include "minigames/mini_game_balance.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses matchingCardClass{classOf<MatchingCard>};

void MatchingCard::describe(Class<MatchingCard> c)
{
    c.fields<&MatchingCard::texture, &MatchingCard::childTexture>();
}

void MatchingCard::Deal(MatchingMiniGame& board, int picture)
{
    game = &board;
    spriteID = picture;
    ChangeSprite();
}

Sequence MatchingCard::SpawnCard(vec3 place, double delay)
{
    constexpr int dealt = 80;
    constexpr double flight = 0.3;
    co_await seconds(delay);
    HVSoundManager::Instance()->StartSound(dealt);
    // A straight curve: the card flies at an even speed. Nothing waits for the two tweens, so the
    // sequence ends as the flight begins.
    PositionTween::begin(object(), flight, place).curve = {{0, 0}, {1, 1}};
    ScaleTween::begin(object(), flight, vec3(1));
}

// --- Its two sides

void MatchingCard::ChangeSprite()
{
    texture->spriteName = flipped ? "flipcard_001" : game->CardBack();
    // While the board shows its cards, the picture is seen on an unturned card too. A hidden one
    // isn't loaded.
    const bool isSeen = flipped || game->AreCardsSeen();
    childTexture->object().setActive(isSeen);
    if (isSeen)
        ShowPicture();
}

void MatchingCard::ShowPicture()
{
    const auto pictures = GameResManager::Instance();
    const s_MatchingCardImageData& row = gMatchingCardImageDataList.find(spriteID);
    if (isClover || isTime)
        childTexture->texture = pictures->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM,
                                                                    isClover ? "icon_clover_01" : "icon_clock_01");
    else
        childTexture->texture = pictures->LoadTextureResAssetBundle(e_ResourceType(row.type), row.Image);
}

// Its sides change while it is seen from the edge.
Sequence MatchingCard::Flip()
{
    const vec3 edge{0, 89, 0};
    const double half = game->FlipTime();
    turning = true;
    game->StopClockForTurn();
    RotationTween::begin(object(), half, edge);
    co_await seconds(half);
    flipped = !flipped;
    ChangeSprite();
    // Jumps from one edge to the other, where the card is too thin for it to show, and turns on to
    // 0 the same way round. A FlipTime of 0.15 makes a turn of 0.3 s.
    object().setAngles(-edge);
    RotationTween::begin(object(), half, vec3(0));
    co_await seconds(half);
    turning = false;
}

// --- Taps

void MatchingCard::on_press(bool pressed)
{
    // The board is asked last, so it hears of no tap on a card that can't turn.
    if (pressed && !flipped && !turning && game->TakeTap(*this))
        start(Choose());
}

Sequence MatchingCard::Choose()
{
    constexpr int turn = 123;
    HVSoundManager::Instance()->StartSound(turn);
    co_await Flip();
    game->cardClicked(*this);
}

// --- The end

void MatchingCard::Inactive(double delay)
{
    start(Fade(delay));
}

Sequence MatchingCard::Fade(double delay)
{
    constexpr double time = 0.12;
    if (delay > 0)
        co_await seconds(delay);
    // Swells to 1.2 and then shrinks to nothing, 0.24 s in all after the delay; the object is
    // switched off when that is over.
    ScaleTween::begin(object(), time, vec3(1.2f, 1.2f, 1));
    co_await seconds(time);
    ScaleTween::begin(object(), time, vec3(0, 0, 1));
    co_await seconds(time);
    object().setActive(false);
}

} // namespace quillhaven
