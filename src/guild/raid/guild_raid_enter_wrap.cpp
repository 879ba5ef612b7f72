#include "guild/raid/guild_raid_enter_wrap.h"

#include <algorithm>

#include "engine/text.h"
#include "engine/ui/button.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/rarity_colors.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses guildRaidEnterWrapClasses{classOf<GuildRaidEnterCharacter>, classOf<GuildRaidEnterWrap>};

// --- A hero

void GuildRaidEnterCharacter::describe(Class<GuildRaidEnterCharacter> c)
{
    using T = GuildRaidEnterCharacter;
    c.fields<&T::charTexture, &T::heroRareBGSprite, &T::heroRareEffSprite, &T::timeSprite, &T::checkMarkGroup,
             &T::gradeMarkGroup, &T::coolTimeGroup, &T::heroPointLabel, &T::heroTimeSkillLabel, &T::coolTimeLabel>();
}

void GuildRaidEnterCharacter::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &GuildRaidEnterCharacter::ItemClick)};
    coolTimeLabel->onEnd = {[group = coolTimeGroup] { group->setActive(false); }};
}

void GuildRaidEnterCharacter::ItemClick()
{
    if (onChosen)
        onChosen(heroIndex);
}

void GuildRaidEnterCharacter::SetItem(const s_UserHeroData& hero, int raidTime)
{
    constexpr int starDistance = 26;
    const auto [card, edge] = ColorsOfRarity(GetCharAllDataByCharIndex(hero.heroIndex).rare);
    const int saved = RaidSecondsSaved({hero}, raidTime);

    heroIndex = hero.index;
    object().get<LongPressToolTip>()->SetHeroUserIndex(hero.index);
    heroRareBGSprite->color = card;
    heroRareEffSprite->color = edge;
    charTexture->texture = HeroPortrait(hero.heroIndex);
    charTexture->color = PortraitColor(hero.select_hero == 1);
    checkMarkGroup->setActive(hero.select_hero == 1);
    ShowStars(*gradeMarkGroup, hero.grade, starDistance);
    heroPointLabel->text = toText(RaidPowerOf(hero));
    timeSprite->spriteName = saved > 0 ? "icon_clock" : "icon_clock_disable";
    heroTimeSkillLabel->text = IntTimeSpanToTimeStringForProduct(std::chrono::seconds(saved), false);
    ShowRest(hero);
}

void GuildRaidEnterCharacter::ShowRest(const s_UserHeroData& hero)
{
    const bool rests = RaidRestLeft(hero) > 0;
    coolTimeGroup->setActive(rests);
    if (rests)
        coolTimeLabel->CountTo(hero.raidCoolTime, IntSecondToTwoDigitTimeString);
}

// --- All of them

void GuildRaidEnterWrap::describe(Class<GuildRaidEnterWrap> c)
{
    c.base<VKScroll>();
}

void GuildRaidEnterWrap::SetHeroList(const UserHeroes& offered, int time)
{
    raidTime = time;
    heroes.clear();
    std::ranges::transform(offered, std::back_inserter(heroes), &s_UserHeroData::index);
    ShowRows(int(heroes.size()));
    mScroll->setEnabled(float(int(heroes.size()) * itemSize) > mPanel->clipSize.x);
}

void GuildRaidEnterWrap::itemCustom(Object& card, int place)
{
    const auto hero = card.get<GuildRaidEnterCharacter>();
    hero->SetItem(GetUserHeroDataByUserIndex(heroes.at(size_t(place))), raidTime);
    hero->onChosen = onChosen;
    card.get<LongPressToolTip>()->ActiveTooltipCallback = onHeld;
}

} // namespace quillhaven
