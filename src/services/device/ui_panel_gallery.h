// The player's pictures to choose from, on a device that can't ask by itself.
#pragma once

#include <functional>

#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

// One cell of the list. It can be given another file while a picture is still loading.
class GalleryItem : public Touchable
{
public:
    void Show(const std::string& file);

    void on_click() override;

    static void describe(Class<GalleryItem>);

private:
    Ref<TextureView> picture;
    // The file asked for last. A loaded picture is compared with it and dropped when the two
    // differ.
    std::string file;
};

class GalleryList : public CellScroll
{
public:
    // Must be filled before ShowCells is called with its size, as FillCell takes names from it by
    // place.
    std::vector<std::string> files;

    static void describe(Class<GalleryList>);

protected:
    void FillCell(Object& cell, int place) override { cell.get<GalleryItem>()->Show(files[size_t(place)]); }
};

class UIPanelGallery : public HVUIPanelInterface
{
public:
    void StartGallery(std::vector<std::string> files, std::function<void(const std::string& file)> picked);
    void Pick(const std::string& file);

    static void describe(Class<UIPanelGallery>);

private:
    Ref<GalleryList> list;
    Ref<Object> emptyText;
    // Set by StartGallery, which therefore has to run before a tap can reach Pick.
    std::function<void(const std::string&)> picked;
};

} // namespace quillhaven
