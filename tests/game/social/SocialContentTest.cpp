/*
 * Holds the texts and number tables of the social game to what the code asks of them. The word
 * tests read English text files as JSON or ask LocalizationProvider, and look at arguments, the
 * number of variants and the variant chosen for a listener. The number tests walk through the
 * settings for reactions, fights, gifts and permitted interactions. Each test creates an engine
 * Runtime first and keeps it to the end, around all lookups of content and settings. People are
 * built by hand, with just the fields that a test needs.
 */
#include "engine/Content.h"
#include "engine/Json.h"
#include "game/model/TextEnriching.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/social/Fight.h"
#include "game/social/GiftSettings.h"
#include "game/social/communication/MainCommunicationsSettings.h"
#include "game/social/communication/Speech.h"

#include <gtest/gtest.h>
#include <set>

namespace {

// Name and gender are filled in because texts may insert them. The birth date stays at its
// default, so a test that depends on age sets it afterwards.
std::shared_ptr<Npc> MakeNpc(Genders gender) {
    auto npc = std::make_shared<Npc>("npc", WorldDate(), nullptr, nullptr, 0);
    npc->FirstName = "Kim";
    npc->LastName = "Bell";
    npc->Gender = gender;
    return npc;
}

/// What a text may still hold when its tags are filled in.
int HighestArgument(const std::string& text) {
    // Reads one digit after each opening brace: "{0} and {2}" gives 2, and a text without braces
    // keeps the -1.
    int highest = -1;
    for (auto open = text.find('{'); open != text.npos; open = text.find('{', open + 1))
        highest = std::max(highest, text[open + 1] - '0');
    return highest;
}

TEST(SocialWords, AreCompleteForEverybody) {
    engine::Runtime fresh;
    Character character("me", WorldDate(), nullptr, nullptr, 0);
    character.FirstName = "Sam";
    // Numbered arguments that a key gets; all others get none.
    const std::vector<std::pair<std::string, int>> arguments{{"text", 3},
                                                             {"communication_gift_agelog", 2},
                                                             {"spend_time_together", 2},
                                                             {"communication_when_they_are_older", 1},
                                                             {"activity_fight_you_attacked", 1},
                                                             {"activity_fight_attacked_you", 1}};
    for (const char* name : {"social/common/social", "social/Talk", "social/Reactions", "social/BeFriendPositive",
                             "social/BeFriendNegative", "social/Compliment", "social/Insult", "social/SpendTime",
                             "social/RemoveContact", "social/AskMoney"}) {
        std::string path = "texts/en/" + std::string(name) + ".json";
        json::Value items = json::Parse(engine::Single<engine::Content>().Read(path), path);
        std::set<std::string> seen;
        for (const json::Value& item : items.Items) {
            // Find is dereferenced unchecked, so each entry needs a Topic and at least one tag.
            // Only the first tag counts as the key.
            const std::string& text = item.Find("Topic")->Text;
            const std::string& key = item.Find("Tags")->Items.at(0).Text;
            // Text and key are compared together: the same words may appear under two keys, but
            // not twice under one.
            EXPECT_TRUE(seen.insert(text + key).second) << "said twice: " << text;
            auto known = std::ranges::find(arguments, key, &std::pair<std::string, int>::first);
            // The highest index has to stay below the count. A key listed with 3 may use {0} to
            // {2}; an unlisted key gets 0, which only the -1 of a text without arguments passes.
            EXPECT_LT(HighestArgument(text), known == arguments.end() ? 0 : known->second) << text;
            // A tag may resolve differently for each gender, so both are tried. A percent sign
            // that survives counts as a tag that was not filled in.
            for (Genders gender : {Genders::Male, Genders::Female}) {
                std::string told = TextEnriching::EnrichText(text, character, *MakeNpc(gender));
                EXPECT_EQ(told.find('%'), told.npos) << told;
            }
        }
    }
}

TEST(SocialWords, AreManyWhereTheyAreHeardOften) {
    engine::Runtime fresh;
    // Five variants are the floor unless a call asks for more, as the talk texts do with eight.
    auto enough = [](const char* file, const std::string& key, std::size_t count = 5) {
        EXPECT_GE(LocalizationProvider::GetAll({file}, key).size(), count) << file << " " << key;
    };
    enough("social/Talk", "text", 8);
    for (const char* stage : {"Baby", "Child", "Teenager", "Adult", "Old"}) enough("social/Talk", stage, 8);
    // The keys come from the enum, so a new ReactionType fails here until it has texts in both
    // files.
    for (ReactionType reaction : reflect::ValuesOf<ReactionType>()) {
        enough("social/Reactions", reflect::NameOf(reaction));
        enough("social/Compliment", "bubble/" + reflect::NameOf(reaction));
    }
    for (const char* key : {"overdose/positive", "overdose/negative"}) {
        enough("social/Reactions", key);
        enough("social/SpendTime", key);
    }
    for (const char* key : {"diary", "Positive", "Neutral", "Negative"}) enough("social/SpendTime", key);
    for (const char* key :
         {"screentitle", "bubble/Negative", "bubble/VeryNegative", "bubble/overdose", "bubble/grounded"})
        enough("social/Insult", key);
    for (const char* key :
         {"askmoney/title", "overdose", "diary/success", "diary/refuse", "bubble/success", "bubble/refuse"})
        enough("social/AskMoney", key);
    for (const char* file : {"social/BeFriendPositive", "social/BeFriendNegative"}) {
        // Descriptions and diary lines must match the bubbles in number: with 6 bubbles, 5 diary
        // lines fail although five would do elsewhere.
        std::size_t answers = LocalizationProvider::GetAll({file}, "bubble").size();
        EXPECT_GE(answers, 5u);
        for (const char* key : {"result-description", "diary"})
            EXPECT_EQ(LocalizationProvider::GetAll({file}, key).size(), answers) << file << " " << key;
    }
}

TEST(SocialWords, AreSaidAsThePersonWouldSayThem) {
    engine::Runtime fresh;
    Character character("me", WorldDateModule::CurrentDate() - WorldDate::FromYears(30), nullptr, nullptr, 0);
    auto npc = MakeNpc(Genders::Female);
    Speech speech(character, *npc);
    // The key only selects the variants to compare with; Speech is asked for plain "Positive" each
    // time. It must find its own way to the special variants from the person's age and ties.
    auto says = [&](const char* key) {
        std::set<std::string> heard;
        std::size_t count = LocalizationProvider::GetAll({"social/Reactions"}, key).size();
        // Draws as many lines as there are variants. With 6 variants, one repeat leaves at most 5
        // in the set and fails the check below.
        for (std::size_t i = 0; i < count; ++i) heard.insert(speech.Say({"social/Reactions"}, "Positive"));
        EXPECT_EQ(heard.size(), count) << "all are heard before one comes again";
        const auto& variants = LocalizationProvider::GetAll({"social/Reactions"}, key);
        return std::ranges::all_of(heard, [&](auto& text) { return std::ranges::count(variants, text) > 0; });
    };
    npc->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(50);
    EXPECT_TRUE(says("Positive"));
    // Traits pile up on the same person, so each step also proves a precedence: parent over the
    // plain text, enemy over parent, and at last the age of 7 over both.
    npc->FamilyRelationship = FamilyRelationshipType::Parent;
    EXPECT_TRUE(says("Positive/Parent"));
    npc->SetPersonalRelationship(PersonalRelationshipType::Enemy);
    EXPECT_TRUE(says("Positive/Enemy"));
    npc->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(7);
    EXPECT_TRUE(says("Positive/Child"));

    // A mother who looks angry greets nobody with cake.
    auto mother = MakeNpc(Genders::Female);
    mother->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(50);
    mother->FamilyRelationship = FamilyRelationshipType::Parent;
    // This low relationship, 10 between 0 and 100, is what has to select the Angry variants
    // although she is a parent.
    mother->Parameters->Add(ParameterType::Relationship, std::make_shared<Parameter>(10.f, 0.f, 100.f));
    std::string greeting = Speech(character, *mother).Say({}, "communication_bubble_npc_3");
    EXPECT_TRUE(std::ranges::count(LocalizationProvider::GetAll("communication_bubble_npc_3/Angry"), greeting));
}

TEST(SocialNumbers, LeaveNobodyWithoutAnAnswer) {
    engine::Runtime fresh;
    // Each pool is looked up again by its name and has to come out as a full table of 25 rows.
    for (const auto& [name, pool] : SettingsProvider::Get<ReactionPools>().Pools)
        EXPECT_EQ(ReactionPool{name}.Rows().size(), 5u * 5u) << name;

    const auto& fight = SettingsProvider::Get<FightCommunicationSettings>();
    // Enum names serve as text keys here and for the targets below, so renaming a value means
    // renaming its text too.
    for (const Damage& attack : fight.Weapon()) {
        EXPECT_EQ(attack.PhysicalSkill.size(), 4u);
        EXPECT_TRUE(LocalizationProvider::Has({}, reflect::NameOf(attack.AttackType)));
    }
    for (const TargetMultiplier& target : fight.Target())
        EXPECT_TRUE(LocalizationProvider::Has({}, reflect::NameOf(target.TargetAttack)));
    ASSERT_EQ(fight._fightAges.size(), 2u);
    // Each age group needs an entry for each FightResult, and within it one for each
    // RelationshipForFight. The sizes come from the enums, so a value added to either calls for
    // new entries in both groups.
    for (const FightAge& age : fight._fightAges) {
        EXPECT_EQ(age.FightResults.size(), reflect::ValuesOf<FightResult>().size());
        for (const FightResults& result : age.FightResults)
            EXPECT_EQ(result.RelationshipTypes.size(), reflect::ValuesOf<RelationshipForFight>().size());
    }
    for (FightResult result : reflect::ValuesOf<FightResult>())
        for (std::string key : {"attack_", "defence_", "defence_class_"}) {
            key = "activity_fight_" + key + reflect::NameOf(result);
            EXPECT_TRUE(LocalizationProvider::Has({}, key)) << key;
            // The defence_class_ keys need just the text itself, while attack_ and defence_ also
            // need a bubble and a log line.
            if (key.find("class") != key.npos) continue;
            EXPECT_TRUE(LocalizationProvider::Has({}, key + "_bubble")) << key;
            EXPECT_TRUE(LocalizationProvider::Has({}, key + "_log")) << key;
        }

    std::set<std::string> gifts;
    for (const GiftPreset& gift : SettingsProvider::Get<GiftSettings>().GiftPresets()) {
        EXPECT_TRUE(gifts.insert(gift.Name()).second) << gift.Name();
        EXPECT_FALSE(gift.Title().empty()) << gift.Name();
    }
    EXPECT_GE(gifts.size(), 20u);
}

TEST(SocialNumbers, KeepFamiliesFamilies) {
    engine::Runtime fresh;
    const auto& settings = SettingsProvider::Get<MainCommunicationsSettings>();
    using enum CommunicationType;
    // Looks for one interaction among those that the settings offer for these statuses and
    // modifiers together.
    auto can = [&](std::vector<std::string> statuses, std::vector<std::string> modifiers, CommunicationType type) {
        return std::ranges::count(settings.GetCommunications(statuses, modifiers), type) > 0;
    };
    for (const char* relative : {"Parent", "Sibling", "Kid"}) {
        for (auto type : {Flirt, AskOut, Date, Sex, MakeKids, Engagement, Wedding, BecomeFriend})
            EXPECT_FALSE(can({relative}, {}, type)) << relative << " " << reflect::NameOf(type);
        // The Step modifier opens friendship, which the loop above rules out for a relative
        // without it, but it must not open sex.
        EXPECT_TRUE(can({relative}, {"Step"}, BecomeFriend));
        EXPECT_FALSE(can({relative}, {"Step"}, Sex));
        EXPECT_TRUE(can({relative}, {}, Chat));
    }
    EXPECT_FALSE(can({"Parent"}, {}, Fight));
    EXPECT_FALSE(can({"Partner"}, {}, BecomeFriend)) << "it would end the marriage";
    EXPECT_TRUE(can({"Enemy"}, {}, RemoveContact));
    EXPECT_FALSE(can({"Enemy"}, {}, SpendTime));
}

TEST(SocialWords, TakeEveryTopicOfATalk) {
    engine::Runtime fresh;
    const std::string path = "texts/en/social/Talk.json";
    const json::Value items = json::Parse(engine::Single<engine::Content>().Read(path), path);
    for (const json::Value& item : items.Items) {
        const std::string& text = item.Find("Topic")->Text;
        // In a sentence tagged "text" the topic has to come last: "We talked about {1}" passes,
        // "About {1} we talked" fails. Entries under other tags may not contain a comma.
        if (item.Find("Tags")->Items.at(0).Text == "text")
            EXPECT_TRUE(text.ends_with("about {1}") || text.ends_with(" of {1}"))
                << "a topic reads well only there: " << text;
        else
            EXPECT_EQ(text.find(','), text.npos) << text;
    }
}

} // namespace
