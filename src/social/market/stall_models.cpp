#include "social/market/stall_models.h"

#include "core/game_res_manager.h"
#include "data/resource_paths.h"
#include "engine/json.h"
#include "engine/pictures.h"
#include "engine/random.h"
#include "heroes/character_models.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

namespace
{

LayoutPtr StallModel(int look)
{
    constexpr int letters = 2; // behind the number in its name
    const s_MarketMapShopData* row = marketMapShopAllData.search(look);
    return row ? GameResManager::Instance()->LoadFieldObjectRes_Num(e_ResourceType::BUILDING_IN, row->prefab, letters)
               : nullptr;
}

Ref<Object> PutInPlace(const Ref<Object>& place, const LayoutPtr& layout)
{
    place->destroyChildren();
    const auto model = instantiate(layout, place);
    if (model)
        model->setLayers(place->layer);
    return model;
}

Ref<Object> Disarmed(const Ref<Object>& person)
{
    if (const auto look = person ? person->get<CharacterScript>() : nullptr)
        look->EnableWeapon(false);
    return person;
}

} // namespace

Ref<Object> ShowStall(const Ref<Object>& frame, int look)
{
    return PutInPlace(frame, StallModel(look));
}

Ref<Object> ShowClerk(const Ref<Object>& frame, const s_MarketMapEmployeeData& clerk)
{
    const auto person =
        PutInPlace(frame, clerk.index > 0 ? GetCharacterPrefabByCharIndex(clerk.character_index) : nullptr);
    if (!person)
        return {};
    person->setAngles({0, 180, 0}); // looks at the player
    if (const auto shadow = person->get<CharacterScript>())
        shadow->EnableShadow(false);
    if (const size_t known = std::min(clerk.anitype.size(), clerk.aniName.size()))
    {
        const auto does = size_t(randomInt(0, int(known)));
        ControllerOf(*person).CharAniStartByCharIndex(clerk.character_index, clerk.anitype[does], clerk.aniName[does],
                                                      false, 1);
    }
    return Disarmed(person);
}

void ShowStallOf(const FieldUnitPtr& market, int look)
{
    PutInPlace(PartOf<unit_model_script>(market)->GetShopPostion(), StallModel(look));
}

void ShowClerkOf(const FieldUnitPtr& market, int clerk)
{
    const auto place = PartOf<unit_model_script>(market)->GetCharPostion();
    const auto model =
        clerk > 0 ? GetCharacterPrefabByCharIndex(marketMapEmployeeAllData.find(clerk).character_index) : nullptr;
    market->cur_CitizenPrefab = Disarmed(PutInPlace(place, model));
}

// Its counter stands before who works there: in a screen, the empty widget tells so.
LayoutPtr makeStall(const std::string& path)
{
    constexpr float natural = 110; // pixels of a cell
    const std::string name = path.substr(path.rfind('/') + 1);
    const Picture* walls =
        path.starts_with(ResourcePaths::buildinginPrefabUrl) ? pictures().find("Stalls", name) : nullptr;
    if (!walls)
        return nullptr;
    const auto part = [&](const std::string& picture) {
        return Layout{{"atlas", "Stalls"}, {"picture", picture}, {"height", walls->size.y / natural}};
    };
    return std::make_shared<const Layout>(
        Layout{{"name", name},
               {"FieldSprite", part(name)},
               {"children", Layout::array({{{"name", "Counter"},
                                            {"position", {0, 0, -0.01}},
                                            {"Sprite", {{"spriteName", ""}, {"width", 1}, {"height", 1}, {"depth", 3}}},
                                            {"FieldSprite", part(name + "_counter")}}})}});
}

} // namespace quillhaven
