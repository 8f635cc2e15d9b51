/*
 * Writes the opening diary entry of a life as lines of localized text. BirthEntry feeds facts
 * about the character to a FirstPage, which picks a wording for each key and joins the lines, then
 * walks the NPCs twice so that parents come before siblings. The NPCs must therefore exist before
 * it is called. SiblingWords serves the sibling lines and can be used alone.
 */
#include "game/life/creation/BirthEntry.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/TextFormats.h"
#include "game/economy/FamilyWealth.h"
#include "game/model/CommonSettings.h"
#include "game/model/PlaceName.h"
#include "game/model/person/PersonComponents.h"
#include <chrono>

using namespace Components;

namespace {

/// "May the 1st"
std::string BirthdayText(int birthday) {
    using namespace std::chrono;
    // The birthday counts days from 0: 0 is January 1, 31 is February 1 and 59 is March 1, as 2001
    // has no February 29.
    year_month_day date = sys_days(2001y / 1 / 1) + days(birthday); // any common year
    auto day = static_cast<int>(static_cast<unsigned>(date.day()));
    std::string monthAndDay =
        StringUtils::Format(CommonText("date_month_" + std::to_string(static_cast<unsigned>(date.month()))), {day});
    return SettingsProvider::Get<CommonSettings>().Localization().GetBirthday(monthAndDay, day);
}

class FirstPage {
public:
    explicit FirstPage(const Character& character) : _me(character) {}

    /// An heir who is out of the cradle tells it in the words of "key/reborn", where there are such.
    void Add(std::string key, const std::vector<StringUtils::Argument>& arguments) {
        // The suffix is added only if such a text exists, so a key without a reborn version keeps
        // its ordinary words at any age.
        if (_me.AgeInYears() >= 1 && LocalizationProvider::Has({}, key + "/reborn")) key += "/reborn";
        Text += (Text.empty() ? "" : "\n") +
                StringUtils::Format(LocalizationProvider::GetRandom(key), arguments, ArticleFormat);
    }

    void AddParent(const Npc& npc) {
        const bool step = npc.FamilyRelationship == FamilyRelationshipType::StepParent;
        Add(std::string(step ? "born_step" : "born_") + (npc.Gender == Genders::Female ? "mother" : "father"),
            {npc.FirstName, npc.AgeInYears()});
    }

    void AddSibling(const Npc& npc) {
        const char* noun = npc.Gender == Genders::Female ? "born_sibling_sister" : "born_sibling_brother";
        Add("born_sibling", {SiblingWords(npc, _me, noun), npc.FirstName});
    }

    std::string Text;

private:
    // Held by reference, so the character must outlive the page.
    const Character& _me;
};

} // namespace

std::string SiblingWords(const Npc& sibling, const Character& character, const char* nounKey) {
    // Whole years are compared: 12 against 10 gives 2, an older sibling, while two born months
    // apart may give 0 and count as the same age.
    const int older = sibling.AgeInYears() - character.AgeInYears();
    const char* key = older > 0 ? "born_sibling_older" : older < 0 ? "reborn_sibling_younger" : "born_sibling_same_age";
    const std::string words = StringUtils::Format(CommonText(key), {CommonText(nounKey)});
    return Extensions::UnCapitalize(TextEnriching::EnrichText(words, sibling.Gender));
}

std::string BirthEntry(ecs::World& world, const Character& character, const Npc* formerSelf) {
    FirstPage page(character);
    const auto& home = character.BirthLocation;
    // This line and born_name below exclude each other by age, so the character is named once in
    // either case.
    if (character.AgeInYears() >= 1) page.Add("reborn_name_age", {character.FirstName, character.AgeInYears()});
    page.Add("born_gender", {Extensions::UnCapitalize(CommonText(reflect::NameOf(character.Gender)))});
    page.Add("born_location", {home ? PlaceName(home->City) : "", home ? PlaceName(home->Country) : ""});
    page.Add("born_birthday", {BirthdayText(character.Birthday)});
    page.Add("born_zodiac", {character.Zodiac().ToString()});
    if (character.AgeInYears() < 1) page.Add("born_name", {character.FullName()});
    // The reborn wording is asked for by the presence of a former self, so even an heir under one
    // year old gets it.
    page.Add(formerSelf ? "born_wealth/reborn" : "born_wealth", {FamilyWealth::Description(world)});

    ecs::Query<ecs::Inc<NpcComponent>> npcs(world);
    for (ecs::Entity entity : npcs)
        if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsParent()) page.AddParent(npc);
    if (formerSelf) page.AddParent(*formerSelf);
    for (ecs::Entity entity : npcs)
        if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsSiblings()) page.AddSibling(npc);
    return page.Text;
}
