// Presents what has been finished in the town, out of a flash of light: a place where the player has done all there was
// to do, or a building that has become a landmark.
#pragma once

#include <functional>
#include <memory>

#include "engine/layout.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

class FieldDropItemPrefab;
struct FieldUnit;
struct s_EventObjData;

class UIPanelViewObjScript : public HVUIPanelInterface
{
public:
    void StartUIPanelViewObjScript(const s_EventObjData&);
    void StartUIPanelViewObjScript(const std::shared_ptr<FieldUnit>&);
    void StartUIPanelViewObjScriptDropItemDelay(const s_EventObjData&, Ref<FieldDropItemPrefab> gift); // it waits

    void BackImgClick(); // closes, once everything was shown
    void ExitPanel();
    void AndroidBackBtnClick() override { BackImgClick(); }
    void SystemCloseCall() override { ExitPanel(); }

    void on_hidden() override;

    static void describe(Class<UIPanelViewObjScript>);

private:
    void Begin(const std::string& name, const std::string& explanation, const std::string& model);
    Sequence Present(std::string model);

    std::function<void()> next; // what follows when it has closed
    Ref<FieldDropItemPrefab> dropItem;
    bool isPlayFirecrackerSound = false;
    bool canClose = false;

    Ref<Object> modelPosition, effGroup, explainObj;
    Ref<AlphaTween> whithBg;
    Ref<ScaleTween> labelTS;
    Ref<Label> nameLabel, explainLabel;
};

} // namespace quillhaven
