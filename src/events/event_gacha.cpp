/*
 * Ties the columns of the "eventgacha" table to the fields of its record, with the index as key.
 */
#include "events/event_gacha.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_EventGachaData::columns(Columns<s_EventGachaData>& c)
{
    using R = s_EventGachaData;
    c.field("index", &R::index);
    c.field("type", &R::type);
    c.field("eventName", &R::eventName);
    c.field("gachaProduct", &R::gachaProduct);
    c.field("gachaDesc", &R::gachaDesc);
    c.field("backImg", &R::backImg);
    c.field("specialMentType", &R::specialMentType);
    c.field("specialFrontMent", &R::specialFrontMent);
    c.field("specialBackMent", &R::specialBackMent);
    // Goes through flatPoint, unlike the other columns, which are read by their field's own type.
    c.field("remainingCountPos", &R::remainingCountPos, flatPoint);
    c.field("remainingCountFontSize", &R::remainingCountFontSize);
    c.field("probability", &R::probability);
}
// Where an index is repeated, the later row counts.
Table<s_EventGachaData> EventGachaDataTable({"eventgacha", &s_EventGachaData::index, Repeated::LastWins});

} // namespace quillhaven
