// The balloon over a workshop that has finished something: what waits there, the first to be taken in front.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

struct FieldUnit;

class ProductItemBalloonScript : public Touchable
{
public:
    void SetItemBalloon(std::shared_ptr<FieldUnit>);
    void ResetItemBalloon(); // something was taken, or something more is done; it goes with the last
    void ClickItemBalloon();

    void on_click() override { DirectClickItemBalloon(); }

    static void describe(Class<ProductItemBalloonScript>);

private:
    void DirectClickItemBalloon();

    std::shared_ptr<FieldUnit> _fieldUnit;
    std::vector<Ref<Sprite>> ItemImg; // the last one is what the next touch takes
    size_t productCompleteCount = 0;
    Ref<Label> mtrlCountLabel;
};

void ShowProductBalloon(const std::shared_ptr<FieldUnit>&); // in the own town, once something is done

} // namespace quillhaven
