/*
 * Writes a numbered text on the object's label, if it has one. LabelChangeByIndex leaves the
 * textIndex field as it is, so on_shown brings the layout's text back.
 */
#include "ui/widgets/hv_ui_localization.h"

#include "engine/ui/label.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses uiLocalizationClass{classOf<HVUiLocalization>};

void HVUiLocalization::describe(Class<HVUiLocalization> c)
{
    c.field<&HVUiLocalization::textIndex>();
}

void HVUiLocalization::LabelChangeByIndex(int textIndex)
{
    if (const auto label = object().get<Label>())
        label->text = Text(textIndex);
}

} // namespace quillhaven
