/*
 * Decides which events suit a member, where the texts of an event are found and who is named in
 * them, and checks the content against those rules. KeyOf and NamesIn are used both by the check
 * and when an event is played, so a text that passes here is looked up and filled in the same way
 * later.
 */
#include "game/crime/gangs/events/GangEventSettings.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(GangEventsCommonSettings);
REGISTER_CONTENT_CHECK(GangEventsCommonSettings);

// Both lists must contain the member's value, so an event with an empty list comes to nobody.
bool GangEventSettings::IsFor(GangType kind, int rank) const {
    return std::ranges::count(GangTypes, kind) > 0 && std::ranges::count(AvailableRanks, rank) > 0;
}

std::string GangEventSettings::KeyOf(Text text, std::size_t line) const {
    // Indexed by the Text enum, so the order must follow it. The entry for Content only holds the
    // place, as Content returns before it is read.
    static const char* const ends[] = {"", "description", "success", "fail", "log/success", "log/fail"};
    const std::string name = reflect::NameOf(EventType);
    if (text == Text::Content) return name + "/behaviour_selection_pp/content";
    return name + "/behaviour_line/" + std::to_string(line) + "/" + ends[static_cast<int>(text)];
}

GangEventSettings::Names GangEventSettings::NamesIn(Text text, std::size_t line) const {
    constexpr Names no = Names::None, g1 = Names::First, g2 = Names::Second, boss = Names::Boss;
    constexpr Names g12 = Names::FirstAndSecond, g21 = Names::SecondAndFirst;
    using ByLine = std::array<Names, 3>;
    constexpr ByLine nobody{no, no, no}, first{g1, g1, g1}, theBoss{boss, boss, boss};
    // clang-format off
    static const std::map<GangEventType, std::array<ByLine, 6>> table = {
        //                                         content  description     success       fail              diary: success, fail
        {GangEventType::NotOurStash,             {{first,   nobody,         {no, g1, no}, first,            first,         first}}},
        {GangEventType::GangsterAttack,          {{nobody,  nobody,         {g1, no, no}, nobody,           {g1, no, no},  nobody}}},
        {GangEventType::ConversationWithTheBoss, {{theBoss, nobody,         theBoss,      theBoss,          theBoss,       theBoss}}},
        {GangEventType::TheAudacity,             {{first,   nobody,         {no, no, g1}, nobody,           first,         first}}},
        {GangEventType::RidingWithYourPresident, {{theBoss, {no, boss, no}, theBoss,      {boss, boss, no}, nobody,        theBoss}}},
        {GangEventType::HostilesAreArmed,        {{first,   {g2, no, no},   {g2, no, no}, {g21, no, no},    {g12, g1, g1}, {g12, g1, g1}}}},
        {GangEventType::Motocross,               {{first,   nobody,         {g1, no, no}, {g1, no, no},     first,         first}}},
    };
    // clang-format on
    auto row = table.find(EventType);
    return row == table.end() ? no : row->second[static_cast<std::size_t>(text)][std::min<std::size_t>(line, 2)];
}

namespace {

void CheckEventText(ContentFaults& faults, const LocalizedText& file, const GangEventSettings& event,
                    GangEventSettings::Text text, std::size_t line) {
    using enum GangEventSettings::Names;
    const std::string key = event.KeyOf(text, line);
    // There are no variants to look through, so the remaining checks are skipped.
    if (!LocalizationProvider::Has(file, key)) return faults.Add("Events", key + " has no text");
    const auto names = event.NamesIn(text, line);
    const bool two = names == FirstAndSecond || names == SecondAndFirst, one = names == First || names == Second;
    // Second needs two gangs although it names one, because it means the second of those drawn.
    const std::size_t gangsNeeded = names == First ? 1 : one || two ? 2 : 0;
    faults.Require(event.RequiredOtherGangs.size() >= gangsNeeded, "RequiredOtherGangs", key + " names more gangs");
    for (const std::string& variant : LocalizationProvider::GetAll(file, key)) {
        auto has = [&](const char* mark) { return variant.find(mark) != variant.npos; };
        // "{0}" is allowed when a gang is named, "{1}" only when two are. "%" is kept for texts
        // that name the boss, so even a plain percent sign is reported elsewhere.
        faults.Require((one || two || !has("{0}")) && (two || !has("{1}")) && (names == Boss || !has("%")), "Events",
                       key + " names somebody whom it is not given");
    }
}

} // namespace

void GangEventsCommonSettings::Check(ContentFaults& faults) const {
    using Part = GangEventSettings::Text;
    // Text keys and the table of names are both looked up by type, so two events of one type would
    // share them.
    faults.RequireDistinct("Events", Events, &GangEventSettings::EventType);
    for (const GangEventSettings& event : Events) {
        const std::string name = reflect::NameOf(event.EventType);
        faults.Require(LocalizationProvider::Has(Text, name + "/behaviour_selection_pp/header"), "Events",
                       name + " has no header");
        faults.Require(!event.BehaviourLines.empty(), "BehaviourLines", name + " has none");
        // A member of the top rank is the boss, and would otherwise meet themselves in the text.
        faults.Require(!event.NamesTheBoss() || std::ranges::count(event.AvailableRanks, TopGangRank) == 0,
                       "AvailableRanks", name + " names the boss, and comes to the boss");
        // The line number is ignored for Content, so a single check covers it.
        CheckEventText(faults, Text, event, Part::Content, 0);
        for (std::size_t line = 0; line < event.BehaviourLines.size(); ++line)
            for (Part part : {Part::Description, Part::Success, Part::Fail, Part::LogSuccess, Part::LogFail})
                CheckEventText(faults, Text, event, part, line);
    }
    // An event that fits by kind and rank can still be dropped when its gangs or boss cannot be
    // found. Three for each rank leave others to try.
    for (GangType kind : {GangType::OrdinaryGang, GangType::MotoGang})
        for (int rank = 0; rank <= TopGangRank; ++rank)
            faults.Require(
                std::ranges::count_if(Events, [&](const auto& event) { return event.IsFor(kind, rank); }) >= 3,
                "Events", "fewer than three for rank " + std::to_string(rank) + " of " + reflect::NameOf(kind));
}
