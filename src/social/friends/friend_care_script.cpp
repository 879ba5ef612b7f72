#include "social/friends/friend_care_script.h"

#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "data/resource_paths.h"
#include "engine/world.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "social/friends/care_gauge.h"
#include "social/friends/care_requests.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/ui_care_photo_script.h"
#include "town/ground/game_light_manager.h"
#include "town/scenes/field_touch_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void ShowCalamity(int kind)
{
    enum
    {
        Fire = 1,
        Rain,
        Tornado
    };
    const auto weather = GameLightManager::Instance();
    switch (kind)
    {
    case Fire:
        return weather->ShowFirSmoke(true);
    case Rain:
        return weather->ShowRain(true);
    case Tornado:
        return weather->ShowTornado(true);
    }
}

} // namespace

const LayoutClasses friendCareScriptClass{classOf<FriendCareScript>};

void FriendCareScript::describe(Class<FriendCareScript> c)
{
    c.field<&FriendCareScript::CareCollider>("CareArea");
}

Ref<FriendCareScript> AddFriendCare(const Ref<Object>& parent, vec3 place)
{
    const auto care =
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::COMMON, "FriendCarePrefab"), parent);
    if (!care)
        return nullptr;
    care->setPosition(place);
    return care->get<FriendCareScript>();
}

Ref<FriendCareScript> PlaceFriendCare(const FieldUnitPtr& workshop)
{
    const auto care = AddFriendCare(workshop->cur_Prefab->child(size_t(0)), {0, EffectHeight(*workshop), 0});
    if (workshop->FriendCare_Prefab)
        workshop->FriendCare_Prefab->destroy();
    workshop->FriendCare_Prefab = care ? Ref<Object>(care->object()) : nullptr;
    return care;
}

// --- In a friend's town

void FriendCareScript::ShowCare(const s_FriendCareTypeData& care)
{
    cur_FcareTypeData = care;
    CreateCareEffect(care.care_effect);
    ShowCalamity(care.care_type);
    CareCollider->setEnabled(true);
    TutorialManager::Instance()->TutorialNextStep("FriendCareAction"_lesson);
}

void FriendCareScript::CreateCareEffect(const std::string& name)
{
    StopCareEffect();
    cur_PlayCareEffect =
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name), object());
}

void FriendCareScript::StopCareEffect()
{
    if (cur_PlayCareEffect)
        cur_PlayCareEffect->destroy();
}

void FriendCareScript::StartCareGuage()
{
    CareCollider->setEnabled(false);
    start(Care());
}

// The server pays for each workshop, too. Weather ends for the whole town.
Sequence FriendCareScript::Care()
{
    constexpr int working = 96, done = 11, fanfare = 9;
    constexpr double apart = 1;
    const auto sounds = HVSoundManager::Instance();
    const s_RewardItemData gold{e_RewardType::Gold, 0, cur_FcareTypeData.care_step_gold};
    const s_RewardItemData points{e_RewardType::SocialPoint, 0, cur_FcareTypeData.care_step_social_point};

    CreateCareEffect(cur_FcareTypeData.care_hit_ani);
    sounds->StartSound(working);
    ShowCareGauge(object(), cur_FcareTypeData.care_text);
    co_await seconds(CareGauge::length);

    sounds->StartSound(done);
    GameLightManager::Instance()->ShowRain(false);
    CreateCareEffect(cur_FcareTypeData.care_end_effect);
    AddInvenItem(gold);
    AddInvenItem(points);
    SendAnalyticsCustomEventGetCurrency(gold.reward_kind, "케어 보상", 0, 0, gold.reward_amount);
    FlyReward(object(), gold);
    co_await seconds(apart);
    FlyReward(object(), points);
    co_await seconds(apart);

    sounds->StartSound(fanfare);
    CreateCarePhoto();
    FriendCareManager::Instance()->AddCompleteCount();
    QuestManager::Instance()->QuestStateChange(eMissionKind::HELP_FRIEND_FIELD, cur_FcareTypeData.care_type, 1);
    TutorialManager::Instance()->TutorialNextStep("FriendCareGaugeEnd"_lesson);
}

void FriendCareScript::CreateCarePhoto()
{
    const auto user = UserDataManager::Instance();
    ShowPhoto(GetProfileTexture(user->ProfileIndex(), user->UserGuid()));
}

void FriendCareScript::ShowPhoto(const TexturePtr& picture)
{
    if (cur_CarePhoto)
        cur_CarePhoto->destroy();
    cur_CarePhoto = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "CarePhoto");
    if (cur_CarePhoto)
        cur_CarePhoto->get<UICarePhotoScript>()->SetCarePhoto(this, picture);
}

// --- At home

void FriendCareScript::CreateMyCarePhoto(const s_HomeCareFriend& helper)
{
    cur_HomeCareFriend = helper;
    isTouched = false;
    ShowPhoto(FaceOf(helper.hcare_friendID));
}

void FriendCareScript::CreateHomeReward()
{
    if (const auto gift = object().getAbove<FieldTouchObject>())
        gift->TouchOnPlay();
    else if (object().active() && !std::exchange(isTouched, true)) // a workshop behind its curtain answers later
        start(TakeHomeReward());
}

Sequence FriendCareScript::TakeHomeReward()
{
    constexpr double shown = 5;
    const s_RewardItemData gold =
        co_await DBSend_GetFriendMyCareReward(cur_HomeCareFriend.hcare_friendID, cur_HomeCareFriend.hcare_type);
    Object& marker = world().create("HudTarget"); // for the time that its texts need
    marker.setPosition(object().parent()->worldPosition() + vec3(0, 1, 0));
    marker.destroyAfter(shown);
    FlyReward(marker, gold);
    UiTextHudDepth(marker, cur_HomeCareFriend.hcare_NickName, overScreens);
    if (cur_CarePhoto)
        cur_CarePhoto->destroy();
    FriendCareManager::Instance()->CollectHomeCare(*this);
}

} // namespace quillhaven
