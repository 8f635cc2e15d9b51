/*
 * Checks how a single communication runs from the button to the closing answer, and the rules that
 * decide which ones are offered. The fixture tests press buttons on a screen with the player and
 * Mum, let the game settle, and then read relationship, diary, tracker and entities. The plain
 * tests call the settings and conversion functions directly with small tables of their own. Where
 * chance plays a part, the drawn numbers are fixed before the press or the range is narrowed to
 * one value.
 */
#include "game/model/person/CSRTable.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/MainCommunicationsSettings.h"
#include "game/social/communication/SettingUtils.h"
#include "support/Acquaintance.h"

using namespace Components;

namespace {

struct Communication : Acquaintance {
    using enum NavigationElementType;
};

// Replaces the whole overdose list, so the given type is the one entry left in it.
void Limit(CommunicationType type, int count) {
    auto settings = std::make_shared<CommunicationOverdoseSettings>();
    settings->OverdoseList = {{type, count}};
    SettingsProvider::Replace(settings);
}

TEST_F(Communication, GoesFromTheTapToTheLastAnswerInOneRunEach) {
    Draws({1, 0, 0, 0}); // they enjoy it as much as one can
    ASSERT_TRUE(Press(TalkInteraction));
    // A single step of the loop has to be enough for the change from 70 to 75; the settling below
    // is for the screen.
    engine::Single<engine::Loop>().Advance();
    EXPECT_FLOAT_EQ(Get(*Mum, ParameterType::Relationship), 75) << "all is done with the tap";
    Game.Settle();
    EXPECT_FALSE(IsAtList());
    EXPECT_EQ(Screen()->Answers().Children().size(), 1u);
    EXPECT_EQ(Me->AgeLog.Log().Last().first, WorldDateModule::CurrentDate());

    auto events = Model.GetTracker()->EventsWithNpc(Mum->Id);
    // The pairs are compared as a vector, so their order counts as well as their content.
    const std::vector<TrackPair> remembered{{TrackPairKey::LifeEventType, "ActivityVisited"},
                                            {TrackPairKey::LifeEventType, "NpcCommunication"},
                                            {TrackPairKey::ActivityType, "Chat"},
                                            {TrackPairKey::NpcCommunicationType, "Chat"},
                                            {TrackPairKey::NpcId, Mum->Id},
                                            {TrackPairKey::InitiatorCommunication, "Character"},
                                            {TrackPairKey::Reaction, "Positive"}};
    EXPECT_EQ(events.back().Data, remembered);

    // The entity lives as long as the page does: the closing answer leads back to the list and
    // must leave none behind.
    Answer(0);
    EXPECT_TRUE(IsAtList());
    EXPECT_TRUE(Model.GetEntities<NpcCommunication>().empty());
}

TEST_F(Communication, EndsWhenThePlayerLeaves) {
    // The second pass presses the same button again, so it also relies on the first way out having
    // cleaned up and cost nothing.
    for (bool home : {false, true}) {
        ASSERT_TRUE(Press(InsultInteraction));
        Game.Settle();
        ASSERT_EQ(Model.GetEntities<NpcCommunication>().size(), 1u);
        if (home)
            EventSystem::Send(Messages::NavigationHomeClick{});
        else
            EventSystem::Send(Messages::NavigationBackClick{});
        Game.Settle();
        EXPECT_TRUE(Model.GetEntities<NpcCommunication>().empty());
        EXPECT_FLOAT_EQ(Get(*Mum, ParameterType::Relationship), 70) << "nothing was said";
    }
}

TEST_F(Communication, IsEnoughAfterAWhileUntilTheNextYear) {
    Limit(CommunicationType::Chat, 3);
    auto talk = [&] {
        if (!Press(TalkInteraction)) return false;
        Game.Settle();
        // A talk that is refused never leaves the list, and then there is no page to answer.
        if (!IsAtList()) Answer(0);
        return true;
    };
    EXPECT_TRUE(talk());
    EXPECT_TRUE(talk());
    ASSERT_TRUE(Press(ComplimentInteraction));
    Game.Settle();
    EXPECT_TRUE(talk()) << "something else in between begins the count anew";
    EXPECT_TRUE(talk());
    // Four talks took place, but the compliment after the second set the count back, so only the
    // last two are in it.
    EXPECT_EQ(MumEntity.At<CommunicationCounter>().Count, 2);

    float before = Get(*Mum, ParameterType::Relationship);
    std::string line = LastDiaryLine(), bubble = Screen()->Bubble();
    // This is the third talk in a row and meets the limit of 3. The press is still accepted, but
    // it only changes the bubble: no page, no diary line, no change of relationship. From then on
    // the button refuses.
    ASSERT_TRUE(Press(TalkInteraction));
    Game.Settle();
    EXPECT_TRUE(IsAtList()) << "she does not even sit down";
    EXPECT_EQ(LastDiaryLine(), line);
    EXPECT_NE(Screen()->Bubble(), bubble);
    EXPECT_FLOAT_EQ(Get(*Mum, ParameterType::Relationship), before);
    EXPECT_FALSE(Press(TalkInteraction));
    EXPECT_TRUE(Model.GetEntities<NpcCommunication>().empty());

    // The new year removes the counter. The screen is updated separately afterwards, before the
    // button is pressed again.
    Model.Send(NextWorldDateIteration{});
    Game.Settle();
    EXPECT_FALSE(MumEntity.Has<CommunicationCounter>());
    Model.Send(UpdateCurrentScreen{});
    Game.Settle();
    EXPECT_TRUE(talk());
}

TEST_F(Communication, TellsWhyItIsLocked) {
    SetAges(2, 30);
    Set(*Mum, ParameterType::Relationship, 10);
    // Puts the overdose on her directly, so that talking is locked for this reason without any
    // talk before it.
    MumEntity.Put(CommunicationOverdose{{CommunicationType::Chat}});
    std::string why;
    int locked = 0;
    for (const auto& point : Model.GetNavPointsToDisplay()) {
        if (point->Element->IsEnable(point->Type)) continue;
        ++locked;
        std::string description = point->GetButtonData().Description;
        EXPECT_FALSE(description.empty()) << reflect::NameOf(point->Type);
        if (point->Type == TalkInteraction) why = description;
    }
    EXPECT_EQ(locked, 6) << "a child of two can do nothing of all this";
    EXPECT_EQ(why, LocalizationProvider::GetRandom("communication_enough"));
}

/// A way to flirt that no setting keeps from anybody.
class AnyoneMayFlirt : public CommunicationNavigationBase {
public:
    AnyoneMayFlirt() : CommunicationNavigationBase(NavigationElementType::FlirtInteraction) {}
};

TEST_F(Communication, OfLoversIsForAdults) {
    // As a parent she would bring the family rules into play; without them the ages alone decide.
    Mum->FamilyRelationship = FamilyRelationshipType::None;
    AnyoneMayFlirt flirt;
    // The element is made by hand here, so it has to be bound to the world before it is asked
    // anything.
    flirt.Bind(*Model.World(), {});
    // Both have to be 18: one adult is not enough, whichever of the two it is, and 18 itself
    // counts.
    for (auto [mine, theirs, shown] : {std::tuple{17, 30, false}, {30, 17, false}, {17, 17, false}, {18, 18, true}}) {
        SetAges(mine, theirs);
        EXPECT_EQ(flirt.CanDisplay(FlirtInteraction), shown) << mine << " and " << theirs;
    }
    using enum CommunicationType;
    for (auto type : {Flirt, AskOut, Date, Sex, MakeKids, Engagement, Wedding})
        EXPECT_TRUE(CommunicationUtils::IsRomantic(type)) << reflect::NameOf(type);
}

TEST(CommunicationRules, DependOnWhatPeopleAreToEachOther) {
    engine::Runtime fresh;
    MainCommunicationsSettings settings;
    using enum CommunicationType;
    // An entry without a flag allows its type, one with false takes it away. "Default" applies
    // even when there is no status at all.
    settings.Dependencies = {{"Default", {{Chat}, {Gift}, {BecomeFriend}}},
                             {"Friend", {{Prank}, {BecomeFriend, false}}},
                             {"Enemy", {{Gift, false}, {Fight}}},
                             {"Sibling", {{Chat, false}, {BecomeFriend, false}, {Flirt, false}}}};
    // "Step" gives a sibling BecomeFriend back, which "Default" grants, but not Flirt, which no
    // status grants. With "Friend" added, BecomeFriend is gone again, because that status forbids
    // it too.
    settings.ModifiersDependencies = {{"Step", {{BecomeFriend}, {Flirt}}}};
    using Types = std::vector<CommunicationType>;
    struct Case {
        std::vector<std::string> Statuses, Modifiers;
        Types Allowed;
    };
    for (const Case& it : {Case{{}, {}, {Chat, Gift, BecomeFriend}},
                           {{"Friend"}, {}, {Chat, Gift, Prank}},
                           {{"Enemy"}, {}, {Chat, BecomeFriend, Fight}},
                           {{"Sibling"}, {}, {Gift}},
                           {{"Sibling"}, {"Step"}, {Gift, BecomeFriend}},
                           {{"Sibling", "Friend"}, {"Step"}, {Gift, Prank}}})
        EXPECT_EQ(settings.GetCommunications(it.Statuses, it.Modifiers), it.Allowed)
            << (it.Statuses.empty() ? "nobody" : it.Statuses[0]);
}

TEST_F(Communication, KnowsWhoStandsThere) {
    using Strings = std::vector<std::string>;
    Mum->SetPersonalRelationship(PersonalRelationshipType::Friend);
    EXPECT_EQ(CommunicationUtils::GetStatuses(*Me, *Mum), (Strings{"Parent", "Friend"}));
    EXPECT_TRUE(CommunicationUtils::GetModifiers(*Mum).empty());
    // One family value is split in two: the status says "Sibling", as for any other, and "Step"
    // comes out as a modifier.
    Mum->FamilyRelationship = FamilyRelationshipType::StepSibling;
    Mum->SetPersonalRelationship(PersonalRelationshipType::None);
    EXPECT_EQ(CommunicationUtils::GetStatuses(*Me, *Mum), (Strings{"Sibling"}));
    EXPECT_EQ(CommunicationUtils::GetModifiers(*Mum), (Strings{"Step"}));
    // A relationship without a status must throw rather than pass as a stranger.
    Mum->FamilyRelationship = static_cast<FamilyRelationshipType>(99);
    EXPECT_THROW(CommunicationUtils::GetStatuses(*Me, *Mum), std::logic_error);
}

TEST(CommunicationRules, EveryButtonKnowsItsOwn) {
    using Nav = NavigationElementType;
    using enum CommunicationType;
    for (auto [button, type] : {std::pair{Nav::TalkInteraction, Chat},
                                {Nav::BeFriendInteraction, BecomeFriend},
                                {Nav::AskRise, AskSalaryIncrease},
                                {Nav::SuckUp, CommunicationType::SuckUp},
                                {Nav::StartDynastyInteraction, StartDynasty},
                                {Nav::PrisonInsult, Insult},
                                {Nav::EditNpc, CommunicationType::EditNpc}})
        EXPECT_EQ(CommunicationUtils::ConvertNavigationTypeToCommunication(button), type) << reflect::NameOf(button);
    EXPECT_THROW(CommunicationUtils::ConvertNavigationTypeToCommunication(Nav::MainScreen), std::out_of_range);
    EXPECT_THROW(CommunicationUtils::ConvertNavigationTypeToCommunication(Nav::Gift), std::out_of_range)
        << "this is the list of things to give away";
}

TEST(CommunicationRules, ChancesFallWithEveryTime) {
    // A row holds for values strictly above its own: 61 takes the first, 60 falls to the second,
    // 30 to the third, and 0 finds none and gets no chance. The number of times picks the entry
    // within the row and stays at the last one, so 7 times still gives 0.5.
    const std::vector<ChanceList> rows{{60, {0.9f, 0.5f}}, {30, {0.4f}}, {0, {0.1f}}};
    for (auto [value, times, chance] :
         {std::tuple{61.f, 0, 0.9f}, {61.f, 7, 0.5f}, {60.f, 0, 0.4f}, {30.f, 0, 0.1f}, {0.f, 0, 0.f}})
        EXPECT_FLOAT_EQ(SettingUtils::GetChance(rows, value, times), chance) << value;
}

TEST(CommunicationRules, ConformityDecidesHowNewsIsTaken) {
    engine::Runtime fresh;
    CSRTable table;
    table.SetDefault();
    ASSERT_EQ(table.Dependencies.size(), 4u);
    EXPECT_EQ(table.Dependencies[0].Dependencies.size(), 14u);
    // A range with equal ends leaves nothing to chance, so -7 shows that exactly this row was
    // read. It starts at 30 inclusive; 29.9 and 50.1 belong to other rows.
    for (auto& relation : table.Dependencies[3].Dependencies)
        if (relation.RelationshipKey == "Parent") relation.Dependencies[2].Reaction = {-7, -7};
    EXPECT_FLOAT_EQ(table.GetReaction(30, "Parent", Sexuality::Homosexual), -7);
    EXPECT_FLOAT_EQ(table.GetReaction(29.9f, "Parent", Sexuality::Homosexual), 0);
    EXPECT_FLOAT_EQ(table.GetReaction(50.1f, "Parent", Sexuality::Homosexual), 0) << "the upper end is outside";
}

} // namespace
