// A long list whose screen fills the rows:
//
//     missions->fill = [this](Object& row, size_t place) { row.get<MissionRow>()->Show(shown[place]); };
//     missions->ShowRows(int(shown.size()));
#pragma once

#include <functional>

#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class PassList : public VKScroll
{
public:
    std::function<void(Object& row, size_t place)> fill;

    static void describe(Class<PassList>);

private:
    void itemCustom(Object& row, int realIndex) override;
};

} // namespace quillhaven
