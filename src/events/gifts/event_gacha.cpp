#include "events/gifts/event_gacha.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_EventGachaData::columns(Columns<s_EventGachaData>& c)
{
    using R = s_EventGachaData;
    c.fields<&R::index, &R::type, &R::eventName, &R::gachaProduct, &R::gachaDesc, &R::backImg, &R::specialMentType,
             &R::specialFrontMent, &R::specialBackMent>();
    c.field<&R::remainingCountPos>(flatPoint);
    c.fields<&R::remainingCountFontSize, &R::probability>();
    c.pictures<&R::backImg>();
}
Table<s_EventGachaData> EventGachaDataTable({"eventgacha", &s_EventGachaData::index, Repeated::LastWins});

} // namespace quillhaven
