// The inside of a workshop with a queue. Recipes are dragged onto its slots, one product follows the other, and what is
// done goes into the storehouse with a touch or a sweep. In the middle somebody works, and talks about it.
//
// What the screen shows follows from `fieldUnit` and from the recipe that the player has chosen: boxes, rows, the
// pointer beside a recipe and the interior look up what they need, and see for themselves when it has changed.
//
// craft_panel.cpp has how it opens and closes, craft_panel_slots.cpp the queue, and craft_panel_store.cpp the middle.
#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/pending_answer.h"
#include "production/queues/craft_queue.h"
#include "production/storehouse/material_tables.h"
#include "tutorial/guided_screen.h"
#include "user/records/small_records.h"

namespace quillhaven
{

class AskTwice;
class CraftRecipeList;
class CraftRecipeRow;
class CraftSlotBox;
class MovingMessage;
struct FieldUnit;
struct s_UiNpc;

class CraftPanel : public GuidedScreen
{
public:
    std::shared_ptr<FieldUnit> fieldUnit; // the workshop

    bool IsBusy() const { return asking.lasts(); } // the server has yet to answer
    void ExitBtnClick() override;
    void SystemCloseCall() override { Close(); }

    // --- Recipe rows

    void LeftItemClick(CraftRecipeRow&); // chooses it, and shows the pointer
    void LeftItemRelease();              // nothing is dragged any more, and the pointer goes
    const Ref<CraftRecipeRow>& SelectedRecipe() const { return selectLeftItem; }
    bool BoxDisState(vec3 place) const;  // near the panel's middle or a shown box, in the panel's units
    bool RightItemChack() const;         // all that the chosen recipe needs is there
    bool SlotActionActiveState() const;  // there is a place for it
    void InsertMaterialSprite();         // previews it in the first free box
    void SlotDeleteMaterialSprite();     // and takes that away
    void ExclamationMarkSet(bool shown); // something would happen if it were let go here
    void MakeMaterial();                 // where the preview is
    void StartBuyMaterialPopup();        // offers what is missing
    virtual void UpgreadBtnClick(CraftRecipeRow&) {}

    // --- Slot boxes

    bool dragStartState = false;         // a finger sweeps over finished ones
    bool MakeMaterialComplete(int slot); // collects it, touched or swept over. False: it stays, and a sweep ends
    virtual void OfferToFinish(CraftSlotBox&) = 0; // a touch on the working one

    void on_update() override;
    void on_focus(bool) override;

    static void describe(Class<CraftPanel>);

protected:
    // What the workers say and show, see UiNpcDataByInteractionKind.
    enum Interaction
    {
        Finished = 1,
        Rests,
        Works,
        Begins, // one for each material
        WorksOn,
        Greets = 8,
    };

    virtual const char* SlotLayout() const = 0;
    virtual int Worker() const = 0; // a kind of hero; 0: nobody
    virtual int GuideNumber() const = 0;
    virtual bool WaitsForServer() const = 0; // when something begins, and when it is taken out
    virtual bool MayBuySlot() const { return true; }
    virtual void CloseOffer() {} // to finish what is being made
    virtual void TalkOfStart(const s_Material&) { NpcInteractionCheck(); }

    void Open(std::shared_ptr<FieldUnit>);
    void HeroSet(bool heroChange); // shows who works there, perhaps since now
    void NpcInteractionCheck();    // who then tells how the work goes
    void NpcInteractionAction(Interaction, int material = 0);
    bool FinishFront(int slot, eCouponItem = eCouponItem::NONE);
    const Object& FirstBox() const;
    void ShowHowToBegin(); // a hand drags a recipe onto a slot

    Running asking;
    Ref<CraftRecipeList> recipes;
    Ref<CraftRecipeRow> selectLeftItem; // the chosen one
    Ref<Object> storePrefab;            // the interior

private:
    void Close() override;
    void GuideBtnClick();
    Sequence ShowTitle();

    int FreeSlot() const; // -1: none
    bool HoldsFinished() const;
    Ref<CraftRecipeRow> FirstToMake() const; // none: something is missing for each
    void SlotDataSetting();
    void MackSlotPosition(double gliding = 0);
    Sequence SlotSortCor();
    void BottomSlotClick(); // the next slot is bought: asks twice
    void UnlockSlot(int slot);
    void MtrlBuyOrderOk();
    Sequence ShowBegunAfter(PendingAnswer, int slot);
    void ShowBegun(int slot);
    Sequence TakeAfter(PendingAnswer, int slot);
    Sequence ProductFallCoroutine(s_Material);

    void MakeStore();
    Interaction StateOfWork() const;
    const s_UiNpc& Pose(Interaction, int material) const;
    Sequence Talk(Interaction, s_UiNpc);
    bool KnowsAnyWork() const;
    void Rest(); // everything is done
    void FallSilent();
    void Say(const std::string& line);
    void PlayVoice(const s_UiNpc&) const;

    std::vector<Ref<CraftSlotBox>> productBottomItem; // by slot
    std::vector<int> slotOrder;                       // in which they stand
    int selectSlotIndex = -1;                         // where the chosen recipe is previewed
    bool isAtWork = false;
    Running Co_SlotSortDelay, opening, talk;

    Ref<Object> titleGroup, bottomGroup, pointerGroup, slotAdd;
    Ref<AskTwice> completeButton; // for the next slot
    Ref<Object> exclamation_mark, heroModel;
    Ref<MovingMessage> moveMsg;
    Ref<Label> tileLabel, slotAddLabel, npcBalloonMent;
    Ref<Sprite> npcBalloon;
};

} // namespace quillhaven
