/*
 * Moves the people at the tower and lets them react to the sliding block. After the blocks have
 * moved in a frame, the controller tests each person's box against the current block and passes
 * the result to their Meet methods, which start a hop or a push on first contact. When a block
 * comes to lie, the player jumps onto it and the heralds rise one storey. Init builds the figures
 * from the places noted in on_create, and ExitBtnClick destroys them again.
 */
#include "minigames/tower/tower_char_controller.h"

#include "core/game_res_manager.h"
#include "custom/costumes.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/animation/animator.h"
#include "heroes/character_models.h"
#include "minigames/boxes.h"
#include "minigames/mini_game_balance.h"
#include "minigames/tower/glide.h"
#include "minigames/tower/tower_controller.h"
#include "town/people/character_script.h"

namespace quillhaven
{

const LayoutClasses towerPeopleClasses{classOf<TowerCharacter>, classOf<TowerNPC>, classOf<TowerCharController>};

// --- The player

void TowerCharacter::describe(Class<TowerCharacter> c)
{
    using T = TowerCharacter;
    c.fields<&T::gCharParentTrf, &T::gJumpSpeed, &T::gJumpHeight, &T::gJumpToTopTime>();
}

void TowerCharacter::Init(vec3 place)
{
    // A new copy of the player's figure is made on each call, so ExitBtnClick must have destroyed
    // the last one before.
    gCharObj = HVCharCustomizeManager::Instance()->GetCopyCustomCharSetParent(gCharParentTrf, PlayerCharacter);
    if (const auto look = gCharObj->get<CharacterScript>())
        look->EnableShadow(false); // it stands high up
    object().setPosition(place);
    gJumpPrevPos = place;
    isTouched = false;
}

void TowerCharacter::Meet(bool touched)
{
    // Only the frame in which contact begins starts a hop; a block that goes on touching does not
    // restart it.
    if (touched && !isTouched)
        restart(motion, CoJump());
    isTouched = touched;
}

Sequence TowerCharacter::CoJump()
{
    // The speed covers the way up and down as if it were one height: 1.5 / 2 / 2 gives 0.375
    // seconds for each half.
    const double half = gJumpHeight / gJumpSpeed / 2;
    const vec3 top = object().position() + vec3(0, gJumpHeight, 0);
    co_await Glide(&object(), top, half);
    co_await Glide(&object(), gJumpPrevPos, half);
}

void TowerCharacter::CharJumpToTop(vec3 place)
{
    // Noted before the glide starts, so that a hop which interrupts it still comes down on the new
    // storey.
    gJumpPrevPos = place;
    restart(motion, Glide(&object(), place, gJumpToTopTime));
}

void TowerCharacter::ExitBtnClick()
{
    stopSequences();
    if (gCharObj)
        gCharObj->destroy();
}

// --- The heralds

void TowerNPC::describe(Class<TowerNPC> c)
{
    c.fields<&TowerNPC::gTowerNPCDir>();
}

void TowerNPC::Init()
{
    constexpr int herald = 1002;
    // Clears away the figure and the push of an earlier play before a new figure is made.
    ExitBtnClick();
    gNPCObj = instantiate(GetCharacterPrefabByCharIndex(herald), &object());
    gNPCObj->setLayers(object().layer);
    const auto animator = gNPCObj->get<Animator>();
    gAnimator = animator ? animator : gNPCObj->add<Animator>();
    gAnimator->setController(
        GameResManager::Instance()->LoadAniControllerResAssetBundle(e_ResourceType::MINIGAME, "NPCAnimator", "Tower"));
    gAnimator->play("Idle");
    gIsCanPush = true;
}

void TowerNPC::Meet(const TowerBlock* touching)
{
    if (!touching)
    {
        gIsCanPush = true;
        return;
    }
    // A herald pushes only a block that moves away from its side: the left one a block going
    // right, the right one a block going left. The exchange allows one push for each contact.
    const bool leaves = touching->BlockDirType() == (gTowerNPCDir == LEFT ? TowerBlock::RIGHT : TowerBlock::LEFT);
    if (leaves && std::exchange(gIsCanPush, false))
        restart(push, CoPushAni());
}

Sequence TowerNPC::CoPushAni()
{
    gAnimator->play("Push");
    const auto isDone = [this] { return !gAnimator->playing(); };
    co_await until(isDone);
    gAnimator->play("Idle");
}

void TowerNPC::ExitBtnClick()
{
    stopSequences();
    gIsCanPush = false;
    if (gNPCObj)
        gNPCObj->destroy();
}

// --- All of them

void TowerCharController::describe(Class<TowerCharController> c)
{
    using T = TowerCharController;
    c.fields<&T::gPlayerCharacter, &T::gLeftNPC, &T::gRightNPC, &T::gNPCUpTime>();
}

void TowerCharController::on_create()
{
    gTowerController = object().getAbove<TowerController>();
    // With this scale one local unit is one storey, which is why the heralds rise by a plain count
    // and boxes are one unit high.
    object().setScale(vec3(gTowerGameData.first().blockScale));
    // The places come from the layout and are read once, since the figures move away from them
    // during a play.
    gPlayerInitPos = gPlayerCharacter->object().position();
    gLeftInitPos = gLeftNPC->object().position();
    gRightInitPos = gRightNPC->object().position();
}

void TowerCharController::Init()
{
    storeys = 0;
    gPlayerCharacter->Init(gPlayerInitPos);
    gLeftNPC->object().setPosition(gLeftInitPos);
    gRightNPC->object().setPosition(gRightInitPos);
    gLeftNPC->Init();
    gRightNPC->Init();
}

void TowerCharController::on_late_update()
{
    const Ref<TowerBlock> block = gTowerController->CurrentBlock();
    const auto meets = [&](const Component& who) {
        constexpr vec3 person(0.7f, 1, 1);
        if (!block || !block->IsMovingBlock())
            return false;
        // Both boxes are in this object's units, so the block's world place is converted and its
        // unscaled width can be used as it is. The half unit lifts the person's box from the feet
        // to the middle of the body.
        const Box body{who.object().position() + vec3(0, 0.5f, 0), person};
        return Overlap(body, {object().toLocal(block->object().worldPosition()), {block->BlockSizeX(), 1, 1}});
    };
    gPlayerCharacter->Meet(meets(*gPlayerCharacter));
    for (const auto& npc : {gLeftNPC, gRightNPC})
        npc->Meet(meets(*npc) ? block.get() : nullptr);
}

void TowerCharController::SetBlock(vec3 blockPos)
{
    gPlayerCharacter->CharJumpToTop(object().toLocal(blockPos) + vec3(0, 0.5f, 0));
    gLeftNPC->SetBlock();
    gRightNPC->SetBlock();
    ++storeys;
    restart(rise, CoSetBlock());
}

Sequence TowerCharController::CoSetBlock()
{
    // Measured from the first places and not from the present ones, so a rise cut short by the
    // next block loses no height.
    const vec3 way(0, storeys, 0);
    start(Glide(&gLeftNPC->object(), gLeftInitPos + way, gNPCUpTime));
    co_await Glide(&gRightNPC->object(), gRightInitPos + way, gNPCUpTime);
}

void TowerCharController::ExitBtnClick()
{
    stopSequences();
    gPlayerCharacter->ExitBtnClick();
    gLeftNPC->ExitBtnClick();
    gRightNPC->ExitBtnClick();
}

} // namespace quillhaven
