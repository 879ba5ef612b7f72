#include "heroes/book/thema_book_script.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "heroes/book/hero_collection.h"
#include "heroes/book/ui_panel_collect_script.h"
#include "heroes/hero_tables.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses themaBookClass{classOf<ThemaBookScript>};

void ThemaBookScript::describe(Class<ThemaBookScript> c)
{
    using T = ThemaBookScript;
    c.fields<&T::bookCover, &T::itemNameLabel, &T::itemNumberLabel, &T::bookCompleteObj, &T::bookNewObj,
             &T::bookNewHeroObj>();
    c.click("bookCover", &T::OpenSelectBook);
}

void ThemaBookScript::SetBookInfo(int theme)
{
    themaType = theme;
    const s_ThemaBookData* book = heroCollectThemaBook.search(theme);
    object().setActive(book);
    if (!book)
        return;
    const int rewarded = GetCountRewardThema(*book), pages = int(book->collect_list.size());
    bookCover->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, book->thema_img);
    itemNameLabel->text = book->thema_name;
    itemNumberLabel->text = formatText("{0:D2}/{1:D2} ", rewarded, pages);
    bookCompleteObj->setActive(rewarded == pages);

    const CollectMarks marks = IsAnyRewardCollect(*book);
    bookNewObj->setActive(marks.rewardPage.has_value());
    bookNewHeroObj->setActive(marks.newHeroPage.has_value());
    firstPage = marks.newHeroPage.value_or(marks.rewardPage.value_or(0));
    focusBox = marks.newHeroPage ? marks.newHeroBox : 1;
}

void ThemaBookScript::OpenSelectBook()
{
    doGuided("SelectBook"_lesson + toText(themaType), [this] {
        object().getAbove<UIPanelCollectScript>()->StartThemaBookOpen(themaType, firstPage, focusBox);
        PlayClick();
    });
}

} // namespace quillhaven
