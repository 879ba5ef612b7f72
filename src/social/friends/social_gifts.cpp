#include "social/friends/social_gifts.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_SocialGiftItem::columns(Columns<s_SocialGiftItem>& c)
{
    using R = s_SocialGiftItem;
    c.field("index", &R::index);
    c.field("model", &R::model);
    c.field("position", &R::position);
    c.field("rotate", &R::rotate);
    c.field("height", &R::height);
    c.field("priority", &R::priority);
}
Table<s_SocialGiftItem> socialGiftTypeDB({"socialgift_object", &s_SocialGiftItem::index});

} // namespace quillhaven
