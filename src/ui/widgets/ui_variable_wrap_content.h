// A list of any length whose rows differ in size: each stands where the one before it ends.
//
//     list->onInitializeItem = [this](Object& row, int, int index) { row.get<NoteRow>()->Show(notes[std::abs(index)]);
//     }; list->itemList = …; list->SortBasedOnScrollMovement();
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/ui/wrap_content.h"
#include "ui/widgets/variable_wrap_data.h"

namespace quillhaven
{

class VariableWrapObject : public Component // on each row
{
public:
    virtual int GetWidth() = 0;
    virtual int GetHeight() = 0;
};

// A row's name is its real index: 0, 1, 2 … in a list to the side, and 0, −1, −2 … in one up or down.
class UIVariableWrapContent : public WrapList
{
public:
    enum e_Alignment // how the rows follow one another
    {
        LEFT_TO_RIGHT,
        RIGHT_TO_LEFT,
        TOP_TO_BOTTOM,
        BOTTOM_TO_TOP,
    };

    e_Alignment alignment = LEFT_TO_RIGHT;
    std::vector<std::shared_ptr<c_VariableWrapData>> itemList;

    void SetIndexInfo();        // as many as there are items
    bool IsVarCacheScollView(); // false where nothing scrolls
    void SortBasedOnScrollMovement() override;
    void ResetChildPositions() override;
    void WrapContent() override;
    void UpdateItem(Object& row, int place) override;

    static void describe(Class<UIVariableWrapContent>);

private:
    // Places grow in the order of the data, whichever way that goes.
    float Way() const { return alignment == LEFT_TO_RIGHT || alignment == BOTTOM_TO_TOP ? 1 : -1; }
    float Place(vec2 at) const { return Way() * (mHorizontal ? at.x : at.y); }
    void SetPlace(Object& row, float place) const;
    float SizeOf(const Object& row) const;
    bool Refill(size_t row, size_t neighbour, int step); // false where the data ends

    size_t first = 0; // of the rows, in the order of the data
};

} // namespace quillhaven
