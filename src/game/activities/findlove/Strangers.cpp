/*
 * Supplies the forms, cards and texts that activities share when they bring the player together
 * with a stranger. Form asks for an age band, gender and orientation, and AsChosen in the header
 * turns the answers into a request. The cards and the protection question speak of `visit.Met`, so
 * a stranger must have been met before they are built. Words about the night come from the hook-up
 * settings, whichever activity asks.
 */
#include "game/activities/findlove/Strangers.h"

#include "game/activities/findlove/FindLoveSettings.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/social/romance/SexEvents.h"

namespace Strangers {
namespace {

/// A night is told in the same words wherever it began.
std::string OfTheNight(std::string_view key, const Npc& stranger) {
    // One of the texts under the key is picked at random, so two calls with the same key may
    // differ. The name is put in before the enriching, which therefore sees the finished sentence.
    const std::string text = LocalizationProvider::GetRandom(ActivitiesSettings::Get<HookUpSettings>().Text, key);
    return TextEnriching::EnrichText(StringUtils::Format(text, {stranger.FullName()}), stranger);
}

} // namespace

std::shared_ptr<DropdownSettings<>> AgeDropdown(std::string title, const std::vector<Range>& bands) {
    return DropdownOf(std::move(title), bands, [&](const Range& band) {
        // The last band is told by its address, so an equal band earlier in the list still gets
        // both ends. This holds only while the callback receives references into `bands` itself.
        // As the last band, 41 to 100 reads "41+" and its upper end is not shown.
        return StringUtils::Format(&band == &bands.back() ? "{0}+" : "{0}-{1}", {band.Min, band.Max});
    });
}

std::vector<std::shared_ptr<DropdownSettings<>>> Form(Visit& visit, const std::string& prefix,
                                                      const std::vector<Range>& bands,
                                                      const std::vector<Sexuality>& orientations) {
    // Gives back a naming function for any reflected enum. `kind` is copied into it, as the outer
    // call is over when it is used; for orientations the key is "sexuality_" followed by the name
    // of the value.
    auto named = [](std::string kind) {
        return [kind](auto value) { return Extensions::Capitalize(CommonText(kind + reflect::NameOf(value))); };
    };
    // The dropdowns hold three different types, and AsChosen tells the answers apart by type
    // alone.
    return {AgeDropdown(visit.Text(prefix + "/age_dropdown_title"), bands),
            DropdownOf(visit.Text(prefix + "/gender_dropdown_title"), std::vector{Genders::Male, Genders::Female},
                       named("")),
            DropdownOf(visit.Text(prefix + "/sexuality_dropdown_title"), orientations, named("sexuality_"))};
}

ActionButtonSettings Button(Visit& visit, const std::string& key, VisitFlow steps) {
    // The title is a function of the visit, so it can be worded for whoever has been met.
    return visit.Button([&](Visit& asked) { return asked.TextWith(*asked.Met, key); }, std::move(steps));
}

InfoBarSettings LooksBar(const Person& person, std::string title) {
    return {.Title = std::move(title), .Value = Feelings::Of(person, ParameterType::Looks).NormalizedValue()};
}

// HeaderText stays empty on this card; NightCard fills it.
FindLovePopup Card(Visit& visit, std::vector<ActionButtonSettings> answers) {
    return {.Npc = visit.Met,
            .InfoTextSettings = RomanticActionsUtils::GetInfoTextSettings(*visit.Met),
            .ActionButtonSettings = std::move(answers)};
}

HookUpPopup NightCard(Visit& visit, std::string_view text, std::vector<ActionButtonSettings> answers) {
    return {.HeaderText = OfTheNight("title", *visit.Met),
            .ContentText = visit.TextWith(*visit.Met, text, {visit.Met->FirstName}),
            .Npc = visit.Met,
            .InfoTextSettings = RomanticActionsUtils::GetInfoTextSettings(*visit.Met),
            .InfoBarSettings = {LooksBar(*visit.Met)},
            .ActionButtonSettings = std::move(answers)};
}

DefaultPopup ProtectionChoice(Visit& visit) {
    // Pressing the button runs a step that stores the type in the visit, where the hook-up's
    // SpendTheNight picks it up. `type` is captured by copy because that step runs after this
    // function has returned.
    auto answer = [&](const char* key, TypeSex type) {
        return visit.Button([&](Visit&) { return OfTheNight(key, *visit.Met); },
                            {[type](Visit& asked) { asked.Kept<TypeSex>() = type; }});
    };
    return {.HeaderText = OfTheNight("title", *visit.Met),
            .ContentText = OfTheNight("typeSex", *visit.Met),
            .Icon = "🌙",
            .ActionsSettings = {answer("btn/protected", TypeSex::ProtectedSex),
                                answer("btn/unprotected", TypeSex::UnProtectedSex)}};
}

std::string MorningAfter(const Npc& stranger) { return OfTheNight("love/title", stranger); }

} // namespace Strangers
