/*
 * Checks the authored encounters: first their files, for soundness, placeholders and faults, then
 * their results in a running game. The EncounterFiles tests read through a Runtime of their own.
 * The EveryResult tests walk over `Authored`, cut the live encounters to one result with `Only`
 * and `Keep`, fill `_bag`, and hand PlayEveryWay a function that opens the popup; Play sets the
 * same scene each time, calls that function and adds up what the camp has. The last test reads the
 * night texts for a castaway who is alone.
 */
#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "game/adventure/beyond/Beyond.h"
#include "game/adventure/encounter/Draws.h"
#include "game/adventure/encounter/Rule.h"

#include <filesystem>
#include <fstream>
#include <regex>

namespace Adventure::Testing {
namespace {

bool HasTone(const Results& results, Tone tone) {
    return std::ranges::count(results, tone, &ResultToChanceDependency::Tone) > 0;
}

TEST(EncounterFiles, AreAllSoundAndHaveWhatTheirRulesName) {
    // Encounters::All() belongs to the current Runtime, so a fresh one reads the files again
    // instead of giving what an earlier test has cut down.
    engine::Runtime fresh;
    Encounters& all = Encounters::All();
    EXPECT_EQ(all.Faults, std::vector<std::string>());
    ASSERT_EQ(all.Hikes.size(), reflect::ValuesOf<ExploreEncounterType>().size());
    ASSERT_EQ(all.Trips.size(), reflect::ValuesOf<TripForSuppliesEncounterType>().size());
    ASSERT_EQ(all.Nights.size(), reflect::ValuesOf<NightEncounterType>().size());

    for (const auto& rule : Rules::OfHikes())
        for (Tone tone : rule.Tones)
            EXPECT_TRUE(HasTone(all.Find(rule.About)->_results, tone)) << reflect::NameOf(rule.About);
    for (const auto& rule : Rules::OfNights())
        for (Tone tone : rule.Tones)
            EXPECT_TRUE(HasTone(all.Find(rule.About)->_results, tone)) << reflect::NameOf(rule.About);
    for (const auto& rule : Rules::OfTrips()) {
        const auto& option = all.Find(rule.About.first)->_options.at(static_cast<std::size_t>(rule.About.second));
        for (Tone tone : rule.Tones) EXPECT_TRUE(HasTone(option._results, tone)) << reflect::NameOf(rule.About.first);
    }
    // The last one is never met twice in a row.
    for (float explored = 0; explored <= 100; explored += 0.5f)
        EXPECT_GE(std::ranges::count_if(all.Hikes,
                                        [&](const auto& hike) {
                                            // Two have to remain at each of the 201 steps, so that
                                            // another one is there when the last one is barred.
                                            // Hikes that open a zone and the MysteriousTraveler
                                            // are not counted, so the two must be found without
                                            // them.
                                            return !hike._zoneToOpen &&
                                                   hike.EncounterType != ExploreEncounterType::MysteriousTraveler &&
                                                   hike._islandExplorationThreshold.Contains(explored);
                                        }),
                  2)
            << explored;
}

TEST(EncounterFiles, NamesStandOnlyWhereSomebodyIsCertain) {
    engine::Runtime fresh;
    // The keys whose texts may hold a '%', and below them those whose texts may hold a '{'.
    // regex_match compares the whole key, not a part of it.
    const std::regex tagged(
        "HikeAlongTheCoast (result|log)/positive|FarBeach result/verynegative|Bunker result/engineer(_together)?|"
        "(BanditsAttack|AnimalsAttack|Murder) (result|log_info)/verynegative");
    const std::regex filled(".* (necrologue|npc_dead|item_lost|result_info/.*)|MysteriousTraveler "
                            "(result|log)/positive|Cave (result|log)/(very)?positive");
    const auto& content = engine::Single<engine::Content>();
    for (const std::string& path : content.List("texts/en/adventure/encounters"))
        for (const json::Value& item : json::Parse(content.Read(path), path).Items) {
            std::string key;
            for (const json::Value& tag : item.Find("Tags")->Items) key += (key.empty() ? "" : "/") + tag.Text;
            // Builds the key that the patterns are written for: the tags "result" and "engineer"
            // in Bunker.json give "Bunker result/engineer", which `tagged` allows a '%' and
            // `filled` does not allow a '{'.
            key = std::filesystem::path(path).stem().string() + " " + key;
            const std::string& words = item.Find("Topic")->Text;
            EXPECT_TRUE(words.find('%') == words.npos || std::regex_match(key, tagged)) << key;
            EXPECT_TRUE(words.find('{') == words.npos || std::regex_match(key, filled)) << key;
        }
}

TEST(EncounterFiles, ABrokenOneIsNamedWithItsFieldAndLeftOut) {
    const auto folder = std::filesystem::path(testing::TempDir()) / ("encounters" + std::to_string(getpid()));
    const auto hikes = folder / "adventure/encounters/hikes";
    std::filesystem::create_directories(hikes);
    // The first file has a tone that does not exist, the second leaves the chances from 40 to 50
    // to no result, and the third is sound.
    std::ofstream(hikes / "WideRiver.json") << R"({"_results": [{"Tone": "Sunny"}]})";
    std::ofstream(hikes / "Skydiver.json") << R"({"_results": [{"Chance": [0, 40]}, {"Chance": [50, 100]}]})";
    std::ofstream(hikes / "FarBeach.json") << R"({"_results": [{"Chance": [0, 100]}]})";
    engine::Runtime fresh;
    // Has to come before the first Encounters::All() of this Runtime, which reads the files. After
    // that the folder is no longer needed and is removed.
    fresh.Provide(std::make_shared<engine::Content>(folder.string()));
    engine::Single<engine::Log>().ToConsole = false;
    const Encounters& all = Encounters::All();
    std::filesystem::remove_all(folder);

    ASSERT_EQ(all.Faults.size(), 2u);
    // Skydiver comes first though it was written second, so the faults do not follow the order of
    // writing. A bad field is named with its line, here 1; the gap in the chances concerns the
    // whole list and carries no line.
    EXPECT_TRUE(all.Faults[0].starts_with("adventure/encounters/hikes/Skydiver.json: _results: ")) << all.Faults[0];
    EXPECT_TRUE(all.Faults[1].starts_with("adventure/encounters/hikes/WideRiver.json:1: _results[0].Tone: "))
        << all.Faults[1];
    EXPECT_EQ(all.Hikes.size(), 1u);
}

/// Plays a result alone, and where it has a rule also with every trade and with the tools. The fixture fails on any
/// word that is missing.
class EveryResult : public Beyond {
protected:
    void PlayEveryWay(const std::string& name, const Rules::Rule& rule, std::optional<Trade> needed,
                      const std::function<void()>& begin) {
        SCOPED_TRACE(name);
        // Played alone first, as the measure for the rest. Only a play in which a row spoke of a
        // bonus is held to it: against 500 alone, 490 with such a row fails, and 490 without one
        // passes.
        const float alone = Play(needed, {}, begin).first;
        if (rule.Row.Credits.empty() && rule.Lines.empty()) return;
        auto compare = [&](std::pair<float, bool> played) {
            EXPECT_TRUE(!played.second || played.first >= alone) << "a bonus makes it worse";
        };
        for (Trade trade : reflect::ValuesOf<Trade>()) compare(Play(trade, {}, begin));
        compare(Play(needed, {ItemType::Knife, ItemType::FishingRod}, begin));
    }

    /// Items that the result takes or its option needs.
    std::vector<ItemType> _bag;
    void BagFor(const ResultToChanceDependency& result) {
        _bag.clear();
        for (const EncounterBonus& bonus : result.Bonuses)
            if (bonus.Type == EncounterBonusType::Item && bonus.OperationType == EncounterBonusOperationType::Subtract)
                _bag.push_back(bonus.ItemType);
    }

private:
    /// What the camp has afterwards, and whether a row spoke of a bonus.
    std::pair<float, bool> Play(std::optional<Trade> trade, std::vector<ItemType> tools,
                                const std::function<void()>& begin) {
        // Cast leaves no specialist but the one given, so the front one below is the companion. It
        // also brings back whoever died in the play before.
        Cast(trade ? std::vector{*trade} : std::vector<Trade>());
        if (trade) Island().SpecsEntities().front().Put(NpcCompanion{});
        tools.insert(tools.end(), _bag.begin(), _bag.end());
        Pack(tools);
        // The same middling values before each play make the sums comparable and leave room for
        // gains as well as losses.
        SetAll(55);
        Explored().Set(50);
        Island().ValueOf(CampParameterType::Mood).Set(50);
        begin();

        const std::string words = Words();
        EXPECT_FALSE(Story().empty());
        EXPECT_EQ(words.find_first_of("%{"), words.npos) << words;
        const bool bonus =
            std::ranges::any_of(Rows(), [](const std::string& row) { return row.starts_with(IslandText("bonus")); });
        float sum = Explored().Value() + Island().ValueOf(CampParameterType::Mood).Value();
        for (Value type : reflect::ValuesOf<Value>()) sum += Of(type);
        // Only now, since the words and rows above were read from the open popup. Then the
        // companion is dismissed, so the next play starts without one.
        ReadOn();
        for (ecs::Entity companion : Island().CompanionEntities()) companion.Remove<NpcCompanion>();
        return {sum, bonus};
    }
};

TEST_F(EveryResult, OfAHikeHasItsWordsAndNoBonusHarms) {
    for (const auto& hike : Authored.Hikes)
        for (const auto& result : hike._results) {
            if (hike._zoneToOpen && hike._resultsOrder.empty()) continue; // they have tests of their own
            // Cut anew for each result, because `Keep` has removed the others. The loop goes over
            // `Authored`, which `Only` leaves as it is.
            auto& only = Only(hike.EncounterType);
            Keep(only._results, result.Tone);
            // An authored order could name a tone that `Keep` has just removed, so the order is
            // set to the one that is left.
            only._resultsOrder = {result.Tone};
            BagFor(result);
            PlayEveryWay(
                reflect::NameOf(hike.EncounterType) + reflect::NameOf(result.Tone),
                Rules::Find(Rules::OfHikes(), hike.EncounterType, result.Tone), {}, [&] {
                    Island().World()->Post(HikeMission{"hike"}).Put(ExploreEncounterComponent{hike.EncounterType});
                    Frames();
                });
        }
}

TEST_F(EveryResult, OfATripHasItsWordsAndNoBonusHarms) {
    for (const auto& trip : Authored.Trips)
        for (int option = 0; option < std::ssize(trip._options); ++option) {
            const auto& authored = trip._options[static_cast<std::size_t>(option)];
            for (const auto& result : authored._results) {
                auto& only = Only(trip.EncounterType);
                only._mindOptionValue = 100;
                only._options[static_cast<std::size_t>(option)]._conditions.clear();
                Keep(only._options[static_cast<std::size_t>(option)]._results, result.Tone);
                BagFor(result);
                const bool tracks = trip.EncounterType == TripForSuppliesEncounterType::AnimalFootprints;
                PlayEveryWay(reflect::NameOf(trip.EncounterType) + std::to_string(option) +
                                 reflect::NameOf(result.Tone),
                             Rules::Find(Rules::OfTrips(), {trip.EncounterType, option}, result.Tone),
                             tracks ? Trade::Hunter : authored.Profession(), [&] {
                                 Island()
                                     .World()
                                     ->Post(TripForSuppliesMission{"trip"})
                                     .Put(TripForSuppliesEncounterComponent{trip.EncounterType});
                                 Frames();
                                 Answer(option);
                                 // Where the option leads to a second choice, the second answer of
                                 // that one is taken.
                                 if (!Answers().empty()) Answer(1);
                             });
            }
        }
}

TEST_F(EveryResult, OfANightHasItsWordsAndNoBonusHarms) {
    for (const auto& night : Authored.Nights)
        for (const auto& result : night._results) {
            Keep(Only(night.EncounterType)._results, result.Tone);
            BagFor(result);
            PlayEveryWay(reflect::NameOf(night.EncounterType) + reflect::NameOf(result.Tone),
                         Rules::Find(Rules::OfNights(), night.EncounterType, result.Tone), {}, [&] {
                             Island().Send(NightEncounterComponent{night.EncounterType});
                             Frames(Patience);
                         });
        }
}

TEST_F(Beyond, WhoIsAloneSaysI) {
    for (ecs::Entity survivor : Island().NpcEntities()) survivor.Put(Components::DeadNpcComponent{});
    // The word boundaries keep "us" from being found in "house"; icase also catches "We" at the
    // start of a sentence.
    const std::regex company(R"(\b(we|us|our|ours|each other|everybody|everyone)\b)", std::regex::icase);
    for (const NightEncounterSettings& night : Encounters::All().Nights) {
        const LocalizedText& file = night.Text._localizedText;
        for (const auto& result : AvailableOf(night._results))
            for (const char* key : {"result/", "result_", "log_info/", "log_info_", "log/"}) {
                const std::string usual = key + reflect::NameOf(result.Tone);
                // A night need not have a text under each of these keys, so missing ones are
                // skipped. Of a key that exists, each variant is read, under the key that VoiceOf
                // gives while nobody else is alive.
                if (!LocalizationProvider::Has(file, usual)) continue;
                for (const std::string& words : LocalizationProvider::GetAll(file, VoiceOf(file, usual)))
                    EXPECT_FALSE(std::regex_search(words, company)) << reflect::NameOf(night.EncounterType) << words;
            }
    }
}

} // namespace
} // namespace Adventure::Testing
