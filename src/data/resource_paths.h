// Where the pictures, models and templates of each kind lie. GameDataManager carries them.
#pragma once

#include <string>

namespace quillhaven
{

// Gathers constant path texts in three forms: bundle names in small letters, folder prefixes that
// end in a slash so that a name can go straight behind them, and whole template paths joined from
// uiPrefabUrl. The strings are made once while the program starts and belong to the type, so
// objects of it hold none of them. As inline members they exist once, however many sources include
// the header. Bundles and folders are written out separately, so a renamed folder has to be
// changed in each text that has it.
struct ResourcePaths
{
    // Bundles, without their extension
    static inline const std::string unitPrefabUrl = "fieldobject/building";
    static inline const std::string soundUrl = "sound";
    static inline const std::string iconBuildUrl = "ui/iconbuildtb";
    static inline const std::string startSecenUIUrl = "ui/startsceneui";
    static inline const std::string miniGameUrl = "minigame";
    static inline const std::string uI_Common = "prefabs/ui_common";
    static inline const std::string ui_eventTextureUrl = "ui/uievent_texture";

    // Folders
    static inline const std::string storyAniUrl = "fieldobject/StoryAni/";
    static inline const std::string characterPrefabUrl = "FieldObject/Character/Character/";
    static inline const std::string animationPrefabUrl = "FieldObject/Character/Animation/";
    static inline const std::string buildingInAniPrefabUrl = "FieldObject/Character/BuildingInAni/";
    static inline const std::string guildAniPrefabUrl = "FieldObject/Character/GuildAni/";
    // Differs from the bundle text unitPrefabUrl, "fieldobject/building", in its capitals and its
    // last slash, so the two cannot stand in for each other.
    static inline const std::string unitPrefabResUrl = "FieldObject/Building/";
    static inline const std::string fieldObjectEffectUrl = "FieldObject/Effect/";
    static inline const std::string eventPrefabUrl = "FieldObject/Event/";
    static inline const std::string bushPrefabUrl = "FieldObject/Bush/";
    static inline const std::string buildinginPrefabUrl = "FieldObject/Building_in/";
    static inline const std::string completeEventPrefabUrl = "FieldObject/CompleteEvent/";
    static inline const std::string dg_StagePrefabUrl = "FieldObject/DG_Stage/";
    static inline const std::string weaponPrefabUrl = "FieldObject/Weapon/";
    static inline const std::string fieldObjectTextureUrl = "FieldObject/Texture/";
    static inline const std::string fieldObjectPrefabUrl = "FieldObject/Prefab/";
    static inline const std::string touchPlayPrefabUrl = "FieldObject/Touch/";
    // Begins with a small "prefabs", unlike the "Prefabs" of the next ones: where capitals count,
    // these are two different folders.
    static inline const std::string uI_ProductionUrl = "prefabs/UI_Production/";
    // The same text as uiPrefabUrl but a string of its own: a change to one leaves the other as it
    // was.
    static inline const std::string _uiKitPrefabUrl = "Prefabs/Q_UI_Prefabs/";
    // Has to stay above the templates that are joined from it: inline variables are initialised in
    // the order of their definition, and a template placed before it would be joined from a string
    // not made yet.
    static inline const std::string uiPrefabUrl = "Prefabs/Q_UI_Prefabs/";
    // Written out in full, so it does not follow a change of uiPrefabUrl as the templates do.
    static inline const std::string uiCraftPrefabUrl = "Prefabs/Q_UI_Prefabs/UI_Craft/";
    static inline const std::string _monsterPrefabUrl = "Prefabs/D_Prefabs/Monster/";
    static inline const std::string _etcPrefabUrl = "Prefabs/D_Prefabs/ETC/";
    static inline const std::string _mapPrefabUrl = "Prefabs/D_Prefabs/Map/";
    static inline const std::string heroEffPrefabUrl = "Prefabs/D_Prefabs/HeroEffect/";
    static inline const std::string monsterEffPrefabUrl = "Prefabs/D_Prefabs/MonsterEffect/";
    static inline const std::string throwObjectAndEffPrefabUrl = "Prefabs/D_Prefabs/ThrowObjectAndEffect/";
    static inline const std::string imagesUrl = "images/";
    static inline const std::string iconMarketUrl = "UI/UIMarketMap_Texture/";
    static inline const std::string ui_bgTextureUrl = "UI/Ui_BgTexture/";
    // Has a "_Texture" that the bundle iconBuildUrl lacks, so neither text can be got from the
    // other by changing capitals alone.
    static inline const std::string iconBuildResUrl = "UI/IconBuildTb_Texture/";
    static inline const std::string iconBuildLockUrl = "UI/IconBuildLockTb_Texture/";
    static inline const std::string iconCharUrl = "UI/IconCharTb_Texture/";
    static inline const std::string iconItmeUrl = "UI/UIItem_Texture/";
    static inline const std::string ui_eventTextureResUrl = "UI/UIEvent_Texture/";
    static inline const std::string eventGachaTextureUrl = "UI/UI_Eventgacha/";
    static inline const std::string miniGameResUrl = "MiniGame/";

    // Templates that many features make objects of. The engine reads each once.
    static inline const std::string productItemBalloonPrefab = uiPrefabUrl + "ProductItemBalloon";
    static inline const std::string productFallPrefab = uiPrefabUrl + "ProductFall";
    static inline const std::string buildBuffPrefab = uiPrefabUrl + "BuildBuff";
    // The subfolder is part of the added text: the whole path is
    // "Prefabs/Q_UI_Prefabs/UI_Event/HVDragItemBalloon".
    static inline const std::string dragItemBalloonPrefab = uiPrefabUrl + "UI_Event/HVDragItemBalloon";
    static inline const std::string blueprintBalloonPrefab = uiPrefabUrl + "UI_Event/BlueprintBalloon";
    static inline const std::string speechBubblePrefab = uiPrefabUrl + "NpcSpeechBubble";
    static inline const std::string speechMainBubblePrefab = uiPrefabUrl + "NpcSpeechMainBubble";
    static inline const std::string levelBuildInfoPrefab = uiPrefabUrl + "LevelBuildInfoImg";
    static inline const std::string eventMaterialBalloonPrefab =
        uiPrefabUrl + "UI_Event/EventStepMaterialBalloonPrefab";
    // Leads to HVDropItemInfo, not to HVDropItem, which is dropItemPrefab's.
    static inline const std::string rewardItemPrefab = uiPrefabUrl + "HVDropItemInfo";
    static inline const std::string dropItemPrefab = uiPrefabUrl + "HVDropItem";
    static inline const std::string dropItemNewPrefab = uiPrefabUrl + "HVDropItemNew";
    static inline const std::string fieldDropItemPrefab = uiPrefabUrl + "FieldDropItemPrefab";
    static inline const std::string fieldVipInfoPrefab = uiPrefabUrl + "UIPanelCharInfo";
    static inline const std::string productFallItemPrefab = uiPrefabUrl + "HVProductFallItem";
};

} // namespace quillhaven
