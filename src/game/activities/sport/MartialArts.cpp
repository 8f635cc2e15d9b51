/*
 * Offers a list of martial arts and paid lessons in each. A lesson raises stress, health and the
 * Physical skill, and is tracked under its style; that count for the whole life then gives the
 * belt or level and decides whether a trick has been learnt. No level is stored anywhere here, so
 * the order of tracking and reading matters. One system serves the list entry and all of its
 * styles.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Rewards.h"
#include "game/activities/sport/MartialSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationSettings.h"

REGISTER_SETTINGS(MartialSettings);
REGISTER_SETTINGS(NewMartialSettings);
REGISTER_CONTENT_CHECK(MartialSettings);

namespace {
// Both the navigation entries and the content check are built from this set, so a style added here
// also needs an entry in the settings.
std::set<NavigationElementType> MartialStyles() {
    using enum NavigationElementType;
    return {Judo, Karate, MuayThai, KungFu, Taekwondo, JiuJitsu, MMA};
}
} // namespace

float MartialArtsCategorySettings::GetCurrentLevel(const Tracker& tracker) const {
    // With a _maxLevel of 6, 4 lessons give level 4 and 9 give level 6. The inner max keeps the
    // upper bound from falling below 0, as std::clamp is undefined when its bounds are reversed.
    return static_cast<float>(std::clamp(Visits::OfLife(reflect::NameOf(_type), tracker), 0, std::max(_maxLevel, 0)));
}

// The pointer leads into the settings' own vector, so it is good only as long as that vector is
// left unchanged.
const MartialArtsCategorySettings* MartialSettings::Find(NavigationElementType style) const {
    auto found = std::ranges::find(_martialsCategorySettings, style, &MartialArtsCategorySettings::_type);
    return found == _martialsCategorySettings.end() ? nullptr : &*found;
}

void MartialSettings::Check(ContentFaults& faults) const {
    // Find returns the first match, so a second entry for the same style would never be used.
    faults.RequireDistinct("_martialsCategorySettings", _martialsCategorySettings, &MartialArtsCategorySettings::_type);
    for (NavigationElementType style : MartialStyles())
        faults.Require(Find(style), "_martialsCategorySettings", reflect::NameOf(style) + " has no entry");
}

namespace {

/// The list of styles, and a lesson in each.
class MartialArtSystem : public Activity {
public:
    MartialArtSystem() : Activity(Entries()) {}

    // The list itself is always displayed, a style only if the settings have an entry for it.
    bool CanDisplay(Type type) override { return type == Type::MartialArts || S().Find(type); }

private:
    static const MartialSettings& S() { return ActivitiesSettings::Get<MartialSettings>(); }
    static std::set<Type> Entries() {
        std::set<Type> entries = MartialStyles();
        entries.insert(Type::MartialArts);
        return entries;
    }
    static std::string StyleText(const std::string& key) {
        return LocalizationProvider::GetRandom(ActivitiesSettings::Get<NewMartialSettings>()._text, key);
    }
    static std::string LevelName(Visit& visit) {
        // Find is dereferenced without a check here; Flow has already turned away styles without
        // an entry. Level 0, before the first lesson, has one name for all styles, while level 3
        // uses a key that ends in the style and "/3".
        auto level = static_cast<int>(S().Find(visit.Kind)->GetCurrentLevel(*Vitora::Model::Instance().GetTracker()));
        return StyleText(level == 0 ? "level_name/default" : "level_name/" + visit.Id() + "/" + std::to_string(level));
    }

    bool StartsVisit(Type type) const override { return type != Type::MartialArts; }

    ActivityAbout About(Type type) const override {
        // Styles add their name to the keys of the list, so Judo reads "menu_btn/title/Judo" and
        // the list itself "menu_btn/title".
        std::string style = type == Type::MartialArts ? "" : "/" + reflect::NameOf(type);
        return {.MinAge = S()._age,
                .Words = S()._text,
                .Header = "header",
                .Title = "menu_btn/title" + style,
                .Description = "menu_btn/description" + style,
                .ParentsPayBelow = S()._paidAccessFromAge};
    }

    Steps Flow(Visit& visit) override {
        // No steps are given for a style without an entry, because LevelName and Practise rely on
        // Find succeeding.
        if (!S().Find(visit.Kind)) return {};
        visit.Icon = SettingsProvider::Get<Icons>().IconOf(Type::MartialArts);
        // VideoAtHand stands before the offer and the payment, so that a missing video is noticed
        // before any money is asked for.
        return {Limit(S()._countPerIteration, {.TooMuch = "too_much_interaction_pp/text"}),
                VideoAtHand("check_connection_pp/text"),
                Ask(&MartialArtSystem::Offer),
                Pay({.NoMoney = "not_enough_money_pp/text"}),
                Video({.NoVideo = "check_connection_pp/text", .BrokenOff = "ad_canceled_pp/text"}),
                Result(&MartialArtSystem::Practise)};
    }

    DefaultPopup Offer(Visit& visit) {
        // MMA is ranked by levels, the other styles by belts; Practise makes the same distinction.
        std::string rank = StyleText(visit.Kind == Type::MMA ? "martial_pp/current_level" : "martial_pp/current_belt");
        return {.HeaderText = visit.Title,
                .ContentText = StringUtils::Format(StyleText("martial_pp/content_text"), {visit.Title}),
                .Icon = SettingsProvider::Get<Icons>().IconOf(visit.Kind),
                .ActionsSettings = {visit.PayButton("accepting_pp/accept_btn", true)},
                .InfoTextSettings = {{.Title = rank, .Value = LevelName(visit)}},
                .InfoPriceSettings = {visit.PriceLine("accepting_pp/price", Rewards::BelowMax(S()._priceRange))}};
    }

    ResultPopup Practise(Visit& visit) {
        const MartialArtsCategorySettings& style = *S().Find(visit.Kind);
        ResultPopup popup{.ContentText = visit.Text("result_pp/text"), .HapticType = HapticPattern::Success};
        visit.My(ParameterType::Stress).Inc(Rewards::BelowMax(style._stressRange));
        visit.My(ParameterType::Health).Inc(Rewards::BelowMax(style._healthRange));
        popup.AddStatusBar(visit.GainBar("skill_physical", visit.My(SkillType::Physical),
                                         Rewards::BelowMax(style._physicalSkillRange)));
        // The lesson is tracked twice, for martial arts as a whole and for the style. The style's
        // count has to go up before the lines below read it, or the popup would show the rank from
        // before this lesson.
        Visits::Track(reflect::NameOf(Type::MartialArts));
        Visits::Track(visit.Id());
        EventSystem::Send(MartialArtVisited{});
        visit.Diary("agelog");

        popup.AddTextInfo(
            {.Title = StyleText(visit.Kind == Type::MMA ? "new_level" : "new_belt"), .Value = LevelName(visit)});
        // A trick is announced only at the lesson whose number equals its VisitForTrick, cut to a
        // whole number: 5 shows it at the fifth lesson and not at the sixth. If two tricks share a
        // number, the first in the list is shown.
        auto trick = std::ranges::find(style._tricksList, Visits::OfLife(visit.Id()),
                                       [](const Tricks& each) { return static_cast<int>(each.VisitForTrick); });
        if (trick != style._tricksList.end())
            popup.AddTextInfo(
                {.Title = StyleText("new_trick"), .Value = StyleText(reflect::NameOf(trick->Damage.AttackType))});
        return popup;
    }
};
REGISTER_SYSTEM(MartialArtSystem);

} // namespace
