// What is new, a page for each notice. It leads there, or offers a package.
#pragma once

#include <vector>

#include "data/notices.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PopupNoticePackageItem;

class UIPanelPopupNotice : public HVUIPanelInterface
{
public:
    void StartUI(int page, int byPlayer); // the first page is 1

    void on_hidden() override;

    static void describe(Class<UIPanelPopupNotice>);

private:
    void ShowPage(int change);
    void ShowPackage(const sNoticePopupData&);
    void GoBtnClick();
    Sequence CallbackBuy(Pending<bool> offer);
    void LeftArrowBtnClick() { ShowPage(-1); }
    void RightArrowBtnClick() { ShowPage(1); }
    void TodayBtnClick(); // no more of it today

    std::vector<sNoticePopupData> pages; // as they were when it opened
    int shown = 0;
    bool greets = false, isEnough = false;

    Ref<TextureView> picture;
    Ref<Label> titleLabel, firstLabel, secondLabel, pageLabel, goLabel, discountLabel;
    Ref<Object> arrows, package, discountObj, todayObj, todayMark, goBtn;
    std::vector<Ref<PopupNoticePackageItem>> items;
};

} // namespace quillhaven
