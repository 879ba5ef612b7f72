#include "production/barns/product_v2_emoticon.h"

namespace quillhaven
{

const LayoutClasses productV2EmoticonClass{classOf<ProductV2Emoticon>};

void ProductV2Emoticon::describe(Class<ProductV2Emoticon> c)
{
    using T = ProductV2Emoticon;
    c.fields<&T::itemSprite, &T::aniBgOne, &T::aniBgTwo>();
}

void ProductV2Emoticon::StartProductV2Emoticon(const std::string& itemName)
{
    itemSprite->spriteName = itemName;
    aniBgOne->setActive(false);
    aniBgTwo->setActive(false);
    start(Dream());
}

Sequence ProductV2Emoticon::Dream()
{
    constexpr double itemAniDelayTime = 1;
    co_await nextFrame();
    aniBgOne->setActive(true);
    co_await seconds(itemAniDelayTime);
    aniBgTwo->setActive(true);
    co_await seconds(itemAniDelayTime);
    object().destroy();
}

} // namespace quillhaven
