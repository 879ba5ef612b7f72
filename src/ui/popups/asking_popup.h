// A popup that asks one question, or tells one thing, after the other.
#pragma once

#include <functional>
#include <type_traits>

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class AskingPopup : public HVUIPanelInterface
{
protected:
    void BeginQuestion() { ++questions; }

    // False when whoever was told has asked the next question right here: then the popup stays.
    template <class... Values>
    bool IsOverAfterTelling(std::function<void(Values...)> asker, std::type_identity_t<std::decay_t<Values>>... values)
    {
        const int answered = questions;
        if (asker)
            asker(values...);
        return questions == answered;
    }

private:
    int questions = 0;
};

} // namespace quillhaven
