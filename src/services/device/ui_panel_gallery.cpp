/*
 * Lists picture files in a scrolling list and hands the tapped one to whoever opened the screen.
 * StartGallery stores the callback and fills the list, whose cells load their pictures on their
 * own; a tap climbs from the cell to the screen's Pick.
 */
#include "services/device/ui_panel_gallery.h"

#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/texture_tools.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses galleryClasses{classOf<GalleryItem>, classOf<GalleryList>};
const GameScreen<UIPanelGallery> galleryScreen{e_UiPanel_Gallery, "UIPanelGallery"};

void GalleryItem::describe(Class<GalleryItem> c)
{
    c.field<&GalleryItem::picture>();
}

void GalleryItem::Show(const std::string& shown)
{
    constexpr int width = 320, height = 200;
    // Stores the new name and compares the old one in one step, so a cell that is filled again
    // with the same file doesn't load it twice.
    if (std::exchange(file, shown) == shown)
        return;
    // Takes the former picture away, as the new one may arrive later.
    picture->texture = nullptr;
    LoadPicture(file, width, [item = Ref(this), shown](const TexturePtr& loaded) {
        if (!item || item->file != shown) // the row shows another one by now
            return;
        item->picture->texture = loaded;
        if (loaded)
            FitInto(*item->picture, width, height);
    });
}

void GalleryItem::on_click()
{
    object().getAbove<UIPanelGallery>()->Pick(file);
}

void GalleryList::describe(Class<GalleryList> c)
{
    c.base<CellScroll>();
}

void UIPanelGallery::describe(Class<UIPanelGallery> c)
{
    c.fields<&UIPanelGallery::list, &UIPanelGallery::emptyText>();
    c.click("cancelBtn", &UIPanelGallery::ExitBtnClick);
}

void UIPanelGallery::StartGallery(std::vector<std::string> files, std::function<void(const std::string&)> done)
{
    picked = std::move(done);
    // Must come before the move below, which leaves files without its names.
    emptyText->setActive(files.empty());
    list->files = std::move(files);
    list->ShowCells(int(list->files.size()));
}

void UIPanelGallery::Pick(const std::string& file)
{
    PlayClick();
    Close();
    picked(file);
}

} // namespace quillhaven
