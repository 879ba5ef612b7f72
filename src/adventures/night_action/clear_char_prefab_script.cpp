#include "adventures/night_action/clear_char_prefab_script.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"

namespace quillhaven
{

const LayoutClasses clearCharPrefabClass{classOf<ClearCharPrefabScript>};

void ClearCharPrefabScript::describe(Class<ClearCharPrefabScript> c)
{
    using T = ClearCharPrefabScript;
    c.fields<&T::modelPosition, &T::charNameLabel, &T::charCountLabel, &T::goldLabel, &T::charTexture>();
}

void ClearCharPrefabScript::SetClearCharPrefab(const std::string& model, const std::string& name,
                                               const std::string& picture, int count, int gold)
{
    delCount = count;
    goldValue = gold;
    if (const auto figure = ShowFigure(modelPosition, GetCharacterPrefabByModelName(model)))
        figure->setAngles({0, 180, 0}); // looks at the player
    charNameLabel->text = name;
    charTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, picture);
    Write(0);
}

void ClearCharPrefabScript::Write(int count)
{
    charCountLabel->text = "X " + toText(count);
    goldLabel->text = toText(count * goldValue);
}

void ClearCharPrefabScript::StartLabelUpdateAni()
{
    start(LabelTextUpdateAction());
}

Sequence ClearCharPrefabScript::LabelTextUpdateAction()
{
    constexpr int most = 10;
    constexpr double rolling = 1;
    const double end = Time::game + rolling;
    for (int shown = 1; Time::game < end; shown = shown % most + 1)
    {
        Write(shown);
        co_await nextFrame();
    }
    Write(delCount);
    if (LabelUpdete)
        LabelUpdete(delCount, delCount * goldValue);
    if (LabelUpdeteEnd)
        LabelUpdeteEnd();
}

void ClearCharPrefabScript::StartLabelUpdateEnd()
{
    stopSequences();
    Write(delCount);
}

} // namespace quillhaven
