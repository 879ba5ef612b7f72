// The bubble below a building that tells how long its work still takes, and offers to finish it at once; below one that
// is at rest, it tells about the building. The town has one bubble: these show it for another building, or hide it.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "town/units/field_unit.h"
#include "ui/widgets/coupon_button.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

class UIBuildingTime : public Component
{
public:
    static void StartUIBuildingTime(const FieldUnitPtr&, bool offersToFinish = true);
    static void StartUIProductTime(const FieldUnitPtr&);
    static void StartUILabCoolTime(const FieldUnitPtr&, const s_UserBuffLabWork&);
    static void StartEventObjBuildingTime(const Ref<Object>&, const std::string& name, int eventObjIndex);
    static void StartUnitInfo(const FieldUnitPtr&);
    static void ResetData();
    static bool IsShown();

    // A first press asks, the second one pays.
    void ClickQuickProduct();
    void CouponUse();

    void on_late_update() override;

    static void describe(Class<UIBuildingTime>);

private:
    enum class Shows
    {
        Construction,
        Product,
        LabRest,
        EventObject,
        Building,
    };
    struct Work
    {
        std::string name;
        Instant end;
        int seconds = 0; // in all
    };

    static void Open(Shows, const FieldUnitPtr&, const Ref<Object>& below, bool offersToFinish);
    Work CurrentWork() const;
    bool IsPlaceBeingBuilt() const;
    bool ShowWork();
    void ShowBuilding();
    int PriceOf(Duration left) const;
    void OfferCoupon();
    void Follow();

    void AskNothing();
    bool MayFinish() const;
    void Finish(eCouponItem);
    void FinishProduct(eCouponItem);
    void UseCashEndCoolTime();
    void AskForEventObject();

    Shows shows = Shows::Building;
    int due = 0; // cash, to finish it now
    FieldUnitPtr fieldUnit;
    Ref<Object> target; // what it hangs below
    s_UserBuffLabWork sel_BuffLabWork;
    std::string eventObjName;
    int eventObjndex = 0;

    Ref<Sprite> tooltipBg;
    Ref<Object> pointer, UnitTimeGroup, instantArea;
    Ref<Label> nameLabel, time, price;
    Ref<Slider> gaugeSlider;
    Ref<AskTwice> completeButton;
    Ref<CouponButton> couponButton;

    Ref<Object> UnitInfoGroup, statistics;
    Ref<Label> unitName, firstValue, secondValue;
    Ref<Sprite> firstIcon, secondIcon;
};

} // namespace quillhaven
