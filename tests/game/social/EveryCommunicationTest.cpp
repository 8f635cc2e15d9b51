/*
 * Plays the communications through the buttons and compares what they do to relationship,
 * parameters, money, tracker and diary. A typical case resets Mum, sets the parameters that
 * matter, fixes the random draws, presses, answers and then reads the results. The draws have to
 * be in place before the step that rolls them, which is the press for some communications and the
 * answer for others. The fights build on the same fixture, with a popup between the answer and the
 * outcome.
 */
#include "engine/Sound.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/health/HealthComponents.h"
#include "game/life/death/DeathPopup.h"
#include "game/social/Fight.h"
#include "game/social/Insult.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/Acquaintance.h"

using namespace Components;

namespace {

/// Every communication, pressed where the player presses it.
struct EveryCommunication : Acquaintance {
    using enum NavigationElementType;
    using ParameterType::Generosity;
    using ParameterType::Happiness;
    using ParameterType::Health;
    using ParameterType::Karma;
    using ParameterType::Kindness;
    using ParameterType::Relationship;
    using ParameterType::Stress;
    using ParameterType::Sympathy;
    using ParameterType::Willpower;
    std::shared_ptr<engine::SilentSound> Sound = std::make_shared<engine::SilentSound>();

    // The base has to run first, because it is the current runtime that receives the silent sound.
    void SetUp() override {
        Acquaintance::SetUp();
        engine::Runtime::Current().Provide<engine::Sound>(Sound);
    }
    /// She is somebody else now.
    void Become(FamilyRelationshipType family, PersonalRelationshipType personal = PersonalRelationshipType::None) {
        Mum->FamilyRelationship = family;
        Mum->SetPersonalRelationship(personal);
        Refresh();
    }
    void Refresh() {
        Model.Send(UpdateCurrentScreen{});
        Game.Settle();
    }
    /// Forgets the year, and how she feels.
    void Again(float relationship) {
        MumEntity.Remove<CommunicationCounter>();
        MumEntity.Remove<CommunicationOverdose>();
        Set(*Mum, Relationship, relationship);
        Refresh();
    }
    // Settles the game even when the press was refused; the result tells the two apart.
    bool Do(NavigationElementType type) {
        bool pressed = Press(type);
        Game.Settle();
        return pressed;
    }
    // False means locked as well as not offered at all; use Lists where the difference matters.
    bool IsOpen(NavigationElementType type) {
        Refresh();
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (point->Type == type) return point->Element->IsEnable(type);
        return false;
    }
};

TEST_F(EveryCommunication, Talk) {
    struct Case {
        std::vector<float> Draws; // of the common base, of three parameters, of a middling change
        float Change;
        const char* Reaction;
    };
    // With the base formula that SpendTime inverts, 0.1 + 0.9 * draw, a draw of 0.667 gives 0.7003
    // and 0.66 gives 0.694, so these two rows lie on either side of 0.7. In the middling rows the
    // fifth draw spreads the change from 1 to 3: 0 gives 1, 0.5 gives 2 and 1 gives 3.
    for (const Case& it : {Case{{1, 0, 0, 0}, 5, "Positive"},
                           {{0.667f, 0, 0, 0}, 5, "Positive"},
                           {{0.66f, 0, 0, 0, 0.5f}, 2, "Neutral"},
                           {{0.5f, 0, 0, 0, 1}, 3, "Neutral"},
                           {{0.5f, 0, 0, 0, 0}, 1, "Neutral"},
                           {{0, 0, 0, 0}, 0, "Neutral"}}) {
        Again(50);
        Draws(it.Draws);
        ASSERT_TRUE(Do(TalkInteraction));
        EXPECT_NEAR(Get(*Mum, Relationship), 50 + it.Change, 0.001) << it.Draws[0];
        EXPECT_EQ(Tracked(TrackPairKey::Reaction), it.Reaction) << it.Draws[0];
        // Closes the page, since the next case presses from the list.
        Answer(0);
    }
    SetAges(0, 30);
    EXPECT_FALSE(IsOpen(TalkInteraction));
}

TEST_F(EveryCommunication, Befriend) {
    EXPECT_FALSE(Lists(BeFriendInteraction)) << "a mother is more than a friend";
    struct Case {
        float MyWill, TheirWill, Relationship, Draw;
        bool Agrees;
        const char* Reaction;
        float After;
    };
    // A will four times as strong, 100 to 25, wins her over at a relationship of 5 and with the
    // worst draw; at 25.5 the reaction is no longer "Positive". With twice the will the draw
    // decides: at 40 the border lies between 0.44 and 0.46, at 75 between 0.64 and 0.66. At 19
    // even a draw of 0 does not help. Agreeing lifts the relationship to at least 75, so 90 stays
    // 90, and a refusal leaves it alone.
    for (const Case& it : {Case{100, 25, 5, 1, true, "Positive", 75},
                           {100, 25.5f, 61, 1, true, "Neutral", 75},
                           {80, 40, 40, 0.44f, true, "Neutral", 75},
                           {80, 40, 40, 0.46f, false, "Negative", 40},
                           {80, 40, 19, 0, false, "Negative", 19},
                           {50, 25, 75, 0.64f, true, "Neutral", 75},
                           {50, 25, 75, 0.66f, false, "Negative", 75},
                           {0, 100, 90, 1, true, "Neutral", 90},
                           {0, 100, 34, 0, false, "Negative", 34}}) {
        // A case that succeeded has made her a friend, so she must be a stranger again before the
        // next one.
        Become(FamilyRelationshipType::None);
        Again(it.Relationship);
        Set(*Me, Willpower, it.MyWill);
        Set(*Mum, Willpower, it.TheirWill);
        Set(*Me, Happiness, 50);
        Draws({it.Draw});
        ASSERT_TRUE(Do(BeFriendInteraction));
        EXPECT_EQ(Mum->IsFriend(), it.Agrees) << it.Relationship;
        EXPECT_EQ(Tracked(TrackPairKey::IsSuccessful), it.Agrees ? "True" : "False");
        EXPECT_EQ(Tracked(TrackPairKey::Reaction), it.Reaction) << it.Relationship;
        EXPECT_FLOAT_EQ(Get(*Mum, Relationship), it.After);
        EXPECT_EQ(Get(*Me, Happiness) > 50, it.Agrees);
        Answer(0);
    }
}

TEST_F(EveryCommunication, Compliment) {
    struct Case {
        float Relationship;
        std::vector<float> Draws; // two of luck, one of a bad day, one of success
        float Change;
        const char* Reaction;
    };
    // With all weight on the first draw, the change is 2 + 6 * draw: 1 gives 8, 0.5 gives 5 and 0
    // gives 2. At a relationship of 20 a low third draw makes it a bad day, and then the fourth
    // decides between -3 and 0.
    for (const Case& it : {Case{80, {1, 0, 0}, 8, "VeryPositive"},
                           {80, {0.5f, 0, 0}, 5, "Positive"},
                           {20, {0, 0, 0, 0}, -3, "Negative"},
                           {20, {0, 0, 0.99f, 0}, 2, "Neutral"},
                           {20, {0, 0, 0, 0.99f}, 0, "Neutral"}}) {
        Again(it.Relationship);
        Set(*Me, Karma, 0);
        Set(*Mum, Sympathy, 50);
        Draws(it.Draws);
        ASSERT_TRUE(Press(ComplimentInteraction));
        Game.Settle();
        EXPECT_TRUE(IsAtList());
        EXPECT_FLOAT_EQ(Get(*Mum, Relationship), it.Relationship + it.Change);
        // Sympathy moves by half as much: a change of 8 leads to 54, one of -3 to 48.5. Karma
        // rises by 1 even when the compliment goes wrong.
        EXPECT_FLOAT_EQ(Get(*Mum, Sympathy), 50 + it.Change / 2);
        EXPECT_FLOAT_EQ(Get(*Me, Karma), 1);
        EXPECT_EQ(Tracked(TrackPairKey::Reaction), it.Reaction);
    }
    // The tracker still knows all five, although the counter was removed before each of them.
    EXPECT_EQ(CommunicationUtils::CountThisYear(*Model.GetTracker(), Mum->Id, CommunicationType::Compliment), 5);

    // The one that is too many still does its work.
    Again(50);
    // With 3 already counted, the next one still brings the full 8 points, and only then does the
    // button refuse.
    MumEntity.Put(CommunicationCounter{CommunicationType::Compliment, 3, false});
    Draws({1, 0, 0});
    ASSERT_TRUE(Do(ComplimentInteraction));
    EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 58);
    EXPECT_FALSE(Press(ComplimentInteraction));
}

TEST_F(EveryCommunication, Insult) {
    ASSERT_TRUE(Do(InsultInteraction));
    // The first answer calls the insult off, and one that was not spoken must not be counted.
    Answer(0); // no
    EXPECT_TRUE(IsAtList());
    EXPECT_FALSE(MumEntity.Has<CommunicationCounter>());

    // A draw of 0 takes the lower end of the range: at 90 it costs 30, while at 50 a draw of 1
    // costs 10.
    for (auto [relationship, draw, change, reaction] : {std::tuple{20.f, 0.f, -10.f, "Negative"},
                                                        {30.f, 0.5f, -15.f, "VeryNegative"},
                                                        {50.f, 1.f, -10.f, "Negative"},
                                                        {90.f, 0.f, -30.f, "VeryNegative"}}) {
        Again(relationship);
        ASSERT_TRUE(Do(InsultInteraction));
        // Where two rows meet, both draw and the last one holds.
        Draws(relationship == 30 ? std::vector{0.f, draw} : std::vector{draw});
        Answer(1);
        EXPECT_TRUE(IsAtList());
        EXPECT_FLOAT_EQ(Get(*Mum, Relationship), relationship + change);
        EXPECT_EQ(Tracked(TrackPairKey::Reaction), reaction) << relationship;
    }
}

TEST_F(EveryCommunication, InsultOnceTooOften) {
    // The third element of the row multiplies health changes and must not touch the blow: 50 falls
    // by 8 to 42, not by 24. The blow stops at 1, so neither 5 nor 3 ends in death. With a count
    // of 2 she does not strike yet.
    for (auto [count, health, multiplier, after] :
         {std::tuple{2, 50.f, 3.f, 50.f}, {3, 50.f, 3.f, 42.f}, {4, 5.f, 3.f, 1.f}, {4, 3.f, 0.5f, 1.f}}) {
        Again(20);
        MumEntity.Put(CommunicationCounter{CommunicationType::Insult, count, false});
        Set(*Me, Health, health);
        Me->Parameters->Get(Health)->Multiplier = multiplier; // helps the healthy, never a blow
        ASSERT_TRUE(Do(InsultInteraction));
        Draws({0, 0});
        // Suits from earlier rows would be counted below, so they go before the answer that may
        // bring a new one.
        for (ecs::Entity suit : Model.GetEntities<CivilProcedureComponents>()) suit.Destroy();
        Answer(1);
        EXPECT_FLOAT_EQ(Get(*Me, Health), after) << count;
        bool beaten = count >= 3;
        // The flag is compared as a number: one suit if she struck, none otherwise.
        EXPECT_EQ(Model.GetEntities<CivilProcedureComponents>().size(), beaten);
        EXPECT_TRUE(IsAtList());
    }
}

TEST_F(EveryCommunication, NoAdultHitsAChild) {
    struct Case {
        int Mine, Hers;
        bool Beaten;
    };
    // Only an adult facing a child holds back: at 17 against 55 nothing happens, at 18 she
    // strikes. Two children may come to blows, and so may a child and a grown player.
    for (const Case& it : {Case{5, 30, false}, {17, 55, false}, {18, 55, true}, {10, 12, true}, {30, 12, true}}) {
        SetAges(it.Mine, it.Hers);
        Again(20);
        MumEntity.Put(CommunicationCounter{CommunicationType::Insult, 3, false});
        Set(*Me, Health, 50);
        std::string line = LastDiaryLine(), bubble = Screen()->Bubble();
        ASSERT_TRUE(Do(InsultInteraction));
        Draws({0, 0});
        for (ecs::Entity suit : Model.GetEntities<CivilProcedureComponents>()) suit.Destroy();
        Answer(1);
        EXPECT_EQ(Get(*Me, Health) < 50, it.Beaten) << it.Mine << " and " << it.Hers;
        EXPECT_EQ(Model.GetEntities<CivilProcedureComponents>().size(), it.Beaten);
        // The insult itself costs its 10 points whether or not a blow follows.
        EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 10);
        EXPECT_NE(Screen()->Bubble(), bubble);
        // Both sides are flags: the last diary line changes exactly when she did not strike.
        EXPECT_EQ(LastDiaryLine() != line, !it.Beaten) << "it is told that one is grounded";
    }
}

TEST_F(EveryCommunication, OthersInsultWithoutAWord) {
    Set(*Me, Karma, 0);
    Draws({0});
    // Sent as a request, the insult needs neither a button nor an answer. A draw of 0 takes 30
    // from the initial 70.
    Model.Send(NpcRequests::InsultRequest{Mum, Me});
    Game.Settle();
    EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 40);
    Model.Send(SpreadRumorsInsult{});
    Game.Settle();
    EXPECT_LT(Get(*Mum, Relationship), 40);
    // Karma is read after both messages, so -2 is their sum. Neither of them may start a counter,
    // since the player pressed nothing.
    EXPECT_FLOAT_EQ(Get(*Me, Karma), -2);
    EXPECT_FALSE(MumEntity.Has<CommunicationCounter>());
}

TEST_F(EveryCommunication, Gift) {
    struct Case {
        float Effect;
        const char* Reaction;
        float Karma;
    };
    for (const Case& it :
         {Case{-3, "Negative", 1}, {0, "Negative", 1}, {5, "Neutral", 1}, {12, "Positive", 1}, {15, "Positive", 1}}) {
        Again(50);
        Wallet(MyEntity, 100);
        Set(*Me, Karma, 0);
        Set(*Mum, Sympathy, 50);
        ASSERT_TRUE(Do(GiftInteraction));
        // Turns the wanted effect back into a draw over the range from -3 to 15: for 5 it is 8 /
        // 18, about 0.444. It is set after the press because the roll comes with the choice of a
        // gift.
        Draws({(it.Effect + 3) / 18});
        Answer(0);
        // Sympathy takes the whole effect and the relationship half of it: 12 leads to 62 and 56.
        EXPECT_NEAR(Get(*Mum, Sympathy), 50 + it.Effect, 0.001);
        EXPECT_NEAR(Get(*Mum, Relationship), 50 + it.Effect / 2, 0.001);
        EXPECT_EQ(Tracked(TrackPairKey::Reaction), it.Reaction) << it.Effect;
        EXPECT_FLOAT_EQ(Get(*Me, Karma), it.Karma);
        EXPECT_LT(Money(MyEntity), 100);
        // The tracker keeps the key of the gift, so it is translated before it is looked for in
        // the diary.
        std::string gift = LocalizationProvider::GetRandom({"social/Gift"}, Tracked(TrackPairKey::Gift));
        EXPECT_FALSE(gift.empty());
        EXPECT_TRUE(LastDiaryLine().find(gift) != std::string::npos) << LastDiaryLine();
        Answer(0);
        EXPECT_TRUE(IsAtList());
    }
    // The counter was cleared before every case, so this lock rests on gifts remembered elsewhere.
    EXPECT_FALSE(IsOpen(GiftInteraction)) << "five a year are enough";
}

TEST_F(EveryCommunication, GiftThatCannotBePaid) {
    Wallet(MyEntity, 0.5f);
    ASSERT_TRUE(Do(GiftInteraction));
    // The gift is chosen but costs more than there is: money, relationship and counter stay as
    // they were, and a page still has to be closed.
    Answer(0);
    EXPECT_FLOAT_EQ(Money(MyEntity), 0.5f);
    EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 70);
    EXPECT_FALSE(MumEntity.Has<CommunicationCounter>());
    Answer(0);
    EXPECT_TRUE(IsAtList());
    SetAges(7, 30);
    EXPECT_FALSE(IsOpen(GiftInteraction));
}

TEST_F(EveryCommunication, SpendTime) {
    struct Case {
        float Mine, Hers;
        float MyHappiness, MyStress, HerHappiness, HerRelationship;
        const char* Reaction;
    };
    // A draw of 0 takes the lower of two neighbouring numbers.
    for (const Case& it : {Case{0.2f, 0.2f, -2, 1, -2, -2, "Negative"},
                           {0.5f, 0.5f, 0, 0, 0, 0, "Negative"},
                           {0.61f, 0.61f, 1, -1, 1, 1, "Neutral"},
                           {0.81f, 0.81f, 2, -2, 2, 2, "Positive"},
                           {0.96f, 0.5f, 5, -5, 0, 0, "Negative"},
                           {0.5f, 0.96f, 0, 0, 5, 5, "Positive"}}) {
        Again(50);
        for (ParameterType type : {Happiness, Stress}) {
            // A multiplier of 1 lets the changes arrive in full, so they can be compared with the
            // table.
            Me->Parameters->Get(type)->Multiplier = 1;
            Set(*Me, type, 50);
        }
        Set(*Mum, Happiness, 50);
        // Inverts enjoyment = 0.1 + 0.9 * draw: for 0.2 the draw is 0.1 / 0.9, about 0.111.
        auto base = [](float enjoyment) { return (enjoyment - 0.1f) / 0.9f; };
        // The order is fixed: base and three parameters for the player, the same for her, and then
        // four zeros for the changes. They are set before the press, which here does everything at
        // once.
        std::vector<float> draws{base(it.Mine), 0, 0, 0, base(it.Hers), 0, 0, 0};
        draws.insert(draws.end(), 4, 0.f);
        Draws(draws);
        ASSERT_TRUE(Do(SpendTimeInteraction));
        EXPECT_FLOAT_EQ(Get(*Me, Happiness), 50 + it.MyHappiness) << it.Mine;
        EXPECT_FLOAT_EQ(Get(*Me, Stress), 50 + it.MyStress) << it.Mine;
        EXPECT_FLOAT_EQ(Get(*Mum, Happiness), 50 + it.HerHappiness) << it.Hers;
        EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 50 + it.HerRelationship) << it.Hers;
        EXPECT_EQ(Tracked(TrackPairKey::Reaction), it.Reaction) << it.Hers;
        Answer(0);
    }
}

TEST_F(EveryCommunication, AskForMoney) {
    struct Case {
        const char* Who;
        float Kindness, Generosity, Balance;
        std::vector<float> Draws; // a roll, a mood, how much
        float Gift;
    };
    // The untouched slider asks for 10. Generosity shapes the sum: 20 gives 5 and 90 gives 29. At
    // 100 the gift ends at the 20 she owns, while at 50 the same balance makes her refuse.
    for (const Case& it : {Case{"gives what is asked", 50, 50, 10000, {0, 0.5f}, 10},
                           {"loses the roll", 50, 50, 10000, {0.6f, 0.5f}, 0},
                           {"cannot afford it", 50, 50, 20, {0, 0.5f}, 0},
                           {"gives half", 50, 20, 10000, {0, 0, 0}, 5},
                           {"gives nearly three times as much", 50, 90, 10000, {0, 0.5f, 1}, 29},
                           {"gives what there is", 50, 100, 20, {0, 0.5f, 1}, 20}}) {
        // Asking again within the year is refused, and that is read from the tracker, which Again
        // leaves alone.
        Model.GetTracker()->Reset();
        Again(70);
        Set(*Mum, Kindness, it.Kindness);
        Set(*Mum, Generosity, it.Generosity);
        Wallet(MumEntity, it.Balance);
        Wallet(MyEntity, 0);
        ASSERT_TRUE(Do(AskMoneyInteraction)) << it.Who;
        Draws(it.Draws);
        Answer(0); // the slider was not touched
        EXPECT_FLOAT_EQ(Money(MyEntity), it.Gift) << it.Who;
        EXPECT_FLOAT_EQ(Money(MumEntity), it.Balance - it.Gift) << it.Who;
        EXPECT_EQ(Tracked(TrackPairKey::IsSuccessful), it.Gift > 0 ? "True" : "False");
        EXPECT_EQ(LastDiaryLine().ends_with(" " + std::to_string(static_cast<int>(it.Gift))), it.Gift > 0);
        Answer(0);
    }
    // Once a year is enough.
    Wallet(MumEntity, 10000);
    Again(70);
    ASSERT_TRUE(Do(AskMoneyInteraction));
    Draws({0, 0.5f});
    Answer(0);
    // The 20 is still what the last case left in the wallet: the same lucky roll brings nothing a
    // second time.
    EXPECT_FLOAT_EQ(Money(MyEntity), 20);
    Answer(0);
    // And then it is too much.
    MumEntity.Put(CommunicationCounter{CommunicationType::AskMoney, 2, false});
    ASSERT_TRUE(Do(AskMoneyInteraction));
    EXPECT_TRUE(IsAtList());
    EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 60);
    EXPECT_FALSE(Press(AskMoneyInteraction));
    EXPECT_TRUE(Model.GetEntities<NpcCommunication>().empty());
}

TEST_F(EveryCommunication, LoseTouch) {
    EXPECT_FALSE(Lists(RemoveContactInteraction));
    Become(FamilyRelationshipType::None, PersonalRelationshipType::Enemy);
    ASSERT_TRUE(Do(RemoveContactInteraction));
    // The first answer keeps the contact, the second one ends it. The old relationship is
    // remembered and the points stay as they are.
    Answer(0);
    EXPECT_EQ(Mum->PersonalRelationship(), PersonalRelationshipType::Enemy);
    ASSERT_TRUE(Do(RemoveContactInteraction));
    Answer(1);
    EXPECT_EQ(Mum->PersonalRelationship(), PersonalRelationshipType::None);
    EXPECT_EQ(Mum->PreviousPersonalRelationship, PersonalRelationshipType::Enemy);
    EXPECT_FLOAT_EQ(Get(*Mum, Relationship), 70);

    // Not with whom one has a child.
    Become(FamilyRelationshipType::None, PersonalRelationshipType::Enemy);
    // Everybody else becomes a child of the player with her as second parent, which has to take
    // the button away although she is still an enemy.
    for (ecs::Entity entity : Model.GetNpcEntities())
        if (auto npc = entity.At<NpcComponent>().Npc; npc != Mum) {
            npc->FamilyRelationship = FamilyRelationshipType::Kid;
            npc->ParentSecondId = Mum->Id;
        }
    Refresh();
    EXPECT_FALSE(Lists(RemoveContactInteraction));
}

// ---------------------------------------------------------------- fights

struct Fights : EveryCommunication {
    void SetUp() override {
        EveryCommunication::SetUp();
        SetAges(30, 32);
        Become(FamilyRelationshipType::None, PersonalRelationshipType::Friend);
        // Both get the same health and skill, so that the draws make the difference. The casts
        // give the two pointers one common type for the list.
        for (auto person : {std::static_pointer_cast<Person>(Me), std::static_pointer_cast<Person>(Mum)}) {
            Set(*person, Health, 90);
            person->Skills->Get(SkillType::Physical)->Set(100);
        }
    }
    /// One roll, then chance and damage of both: an attack, how well, a target.
    void DrawBout(float roll, float chance, float damage, float npcChance, float npcDamage) {
        // The last target is the throat: half as easy to hit, and more than twice as bad.
        std::vector<float> draws{roll};
        // Three draws for each number make 13 with the roll: 0 takes the first attack, the middle
        // one is the value given, and 0.99 takes the last target.
        for (float how : {chance, damage, npcChance, npcDamage}) draws.insert(draws.end(), {0, how, 0.99f});
        Draws(draws);
    }
    /// Chooses what comes first everywhere and hits.
    void Hit() {
        ASSERT_TRUE(PopupViewManager::Instance().HasOpened());
        PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
        popup->Each<ui::Dropdown>([](ui::Dropdown& dropdown) { dropdown.Choose(0); });
    }
};

TEST_F(Fights, AreForPeopleOfOneAge) {
    // Children may fight from 12 to 17 among themselves and adults with anyone from 18 on, however
    // far apart; 17 and 18 never meet, whoever is the player.
    for (auto [mine, theirs, open] : {std::tuple{12, 17, true},
                                      {12, 18, false},
                                      {10, 16, false},
                                      {4, 5, false},
                                      {17, 18, false},
                                      {18, 17, false},
                                      {18, 90, true}}) {
        SetAges(mine, theirs);
        EXPECT_EQ(IsOpen(FightInteraction), open) << mine << " and " << theirs;
    }
    // The same count of 2 locks the button for children but leaves it open for adults, who meet
    // the consequences when they press.
    MumEntity.Put(CommunicationCounter{CommunicationType::Fight, 2, false});
    SetAges(30, 30);
    EXPECT_TRUE(IsOpen(FightInteraction)) << "adults find out";
    SetAges(12, 12);
    EXPECT_FALSE(IsOpen(FightInteraction));
}

TEST_F(Fights, AreChosenAndThenDecidedByStrengthAndLuck) {
    struct Case {
        float Roll, Chance, Damage, NpcChance, NpcDamage;
        const char* Key;
        bool IAmHurt, TheyAreHurt;
    };
    // A low roll ends the fight with one blow: 0 knocks her down and 0.38 the player, and the
    // other stays unhurt. A roll of 1 leads to an exchange in which both are hurt and the damage
    // decides: 0.9 to 0 wins, 0 to 0.9 loses, and equal damage is a "Pat".
    for (const Case& it : {Case{0, 1, 1, 0, 0, "Knock", false, true},
                           {0.38f, 0, 0, 1, 1, "Knocked", true, false},
                           {1, 0, 0.9f, 0, 0, "Win", true, true},
                           {1, 0, 0, 0, 0.9f, "Lose", true, true},
                           {1, 0, 0.5f, 0, 0.5f, "Pat", true, true}}) {
        Become(FamilyRelationshipType::None, PersonalRelationshipType::Friend);
        Again(70);
        Set(*Me, Health, 90);
        Set(*Mum, Health, 90);
        ASSERT_TRUE(Do(FightInteraction));
        Answer(1);
        EXPECT_TRUE(IsAtList());
        Hit();
        // The bout is rolled when "OK" is pressed, so the draws go in after the choices and right
        // before it.
        DrawBout(it.Roll, it.Chance, it.Damage, it.NpcChance, it.NpcDamage);
        ASSERT_TRUE(Game.Press("OK")) << it.Key;
        Game.Settle();
        EXPECT_EQ(Get(*Me, Health) < 90, it.IAmHurt) << it.Key;
        EXPECT_EQ(Get(*Mum, Health) < 90, it.TheyAreHurt) << it.Key;
        const auto& lines = LocalizationProvider::GetAll("activity_fight_attack_" + std::string(it.Key) + "_log");
        // An outcome has several possible lines, so any of them will do once the names are filled
        // in.
        bool told = std::ranges::any_of(lines, [&](const std::string& line) {
            return TextEnriching::EnrichText(line, *Me, *Mum) == LastDiaryLine();
        });
        EXPECT_TRUE(told) << it.Key << ": " << LastDiaryLine();
        EXPECT_EQ(Mum->PersonalRelationship(), PersonalRelationshipType::Enemy);
        EXPECT_LT(Get(*Mum, Relationship), 70);
        if (it.IAmHurt) {
            // The cause is noted with the wound, even though nobody has died.
            EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, DeathType::Fight);
        }
        ClosePopups();
        EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    }
}

TEST_F(Fights, BegunTooOftenEndBadly) {
    // The draw picks the consequence: 0.2 costs 10 health, 0.7 brings the police and takes 1000,
    // which may push 500 down to -500. The fight itself does not take place, so she stays a
    // friend.
    for (auto [draw, police] : {std::pair{0.2f, false}, {0.7f, true}}) {
        Become(FamilyRelationshipType::None, PersonalRelationshipType::Friend);
        Again(70);
        MumEntity.Put(CommunicationCounter{CommunicationType::Fight, 2, false});
        Set(*Me, Health, 90);
        Wallet(MyEntity, 500);
        Draws({draw, 0});
        ASSERT_TRUE(Do(FightInteraction));
        EXPECT_TRUE(IsAtList());
        EXPECT_FLOAT_EQ(Money(MyEntity), police ? -500 : 500);
        EXPECT_FLOAT_EQ(Get(*Me, Health), police ? 90 : 80);
        EXPECT_TRUE(Mum->IsFriend());
    }
}

TEST_F(Fights, BegunByOthers) {
    Model.Send(FightRequestFromNpc{.Npc = Mum, .FightId = "bar"});
    Game.Settle();
    EXPECT_EQ(Mum->PersonalRelationship(), PersonalRelationshipType::Enemy);
    DeathPopup lastPage;
    // The last page is filled by hand with the tracker, so that the enemy made just now can be
    // counted.
    lastPage.Tracker = Model.GetTracker();
    EXPECT_EQ(DeathScreenSystem::EnemiesCounter(lastPage), "1");
    EXPECT_EQ(Model.GetEntities<CivilProcedureComponents>().size(), 1u);
    ClosePopups();

    // The first fight may have cost health, so it is set again to show that the controlled one
    // does nothing before the player has chosen.
    Set(*Me, Health, 90);
    Model.Send(FightRequestFromNpc{.Npc = Mum, .Controlled = true, .FreeText = "She has seen the scratch."});
    Game.Settle();
    EXPECT_FLOAT_EQ(Get(*Me, Health), 90) << "the player has not answered yet";
    EXPECT_EQ(Model.GetEntities<CivilProcedureComponents>().size(), 1u) << "one matter for each opponent and date";
    EXPECT_TRUE(PopupViewManager::Instance().HasOpened());
}

TEST_F(Fights, ToDeathAreToldOnce) {
    Set(*Me, Health, 100);
    MyEntity.At<HealthComponent>().CauseDeathText = "Somebody had paid for it.";
    MyEntity.At<HealthComponent>().UseDeathText = true;
    // Counted before the fight, so that a death told again on every step would show as more than
    // two new lines.
    std::size_t lines = Me->AgeLog.Log().Last().second.Records.size();
    Model.Send(FightToDeath{Mum, "hired"});
    Game.Pass(3);
    EXPECT_LE(Get(*Me, Health), 0);
    EXPECT_GT(Get(*Mum, Health), 10);
    EXPECT_TRUE(Model.GetEntities<FightToDeath>().empty());
    // The cause of death was written beforehand, and the fight must not put its own in its place.
    EXPECT_TRUE(MyEntity.At<HealthComponent>().UseDeathText);
    EXPECT_LE(Me->AgeLog.Log().Last().second.Records.size(), lines + 2);
}

TEST_F(Fights, NeverComeAboutBetweenAnAdultAndAChild) {
    std::vector<std::string> finished;
    // The listener notes each finish by its id. It is kept in a variable so that it goes on
    // listening through all the cases.
    auto heard = ecs::Query<ecs::Inc<FightFinishEvent>>(*Model.World())
                     .Listen([&](ecs::Entity event) { finished.push_back(event.At<FightFinishEvent>().FightId); }, {});
    auto& queues = PopupQueueManager::Instance();
    for (auto [mine, hers] : {std::pair{17, 18}, {40, 12}})
        for (const std::string way : {"at once", "controlled", "to death"}) {
            SetAges(mine, hers);
            Set(*Me, Health, 90);
            Set(*Mum, Health, 90);
            finished.clear();
            // The request carries the name of an open queue. Even a fight that is called off has
            // to report its end exactly once and close that queue, or whatever waits behind it
            // would be stuck.
            queues.CreateQueueIfNotExist(way);
            (way == "to death" ? Model.World()->Post(FightToDeath{Mum, way})
                               : Model.World()->Post(FightRequestFromNpc{
                                     .Npc = Mum, .Controlled = way == "controlled", .FightId = way}))
                .Put(PopupQueueComponent{way});
            Game.Pass(0.2);
            EXPECT_EQ(finished, std::vector{way});
            EXPECT_FALSE(queues.IsOpen(way)) << way;
            EXPECT_FALSE(PopupViewManager::Instance().HasOpened()) << way;
            // Both started at 90, so a sum of 180 means that nobody was hurt.
            EXPECT_EQ(Get(*Me, Health) + Get(*Mum, Health), 180) << way;
            EXPECT_TRUE(Model.GetEntities<CivilProcedureComponents>().empty()) << way;
        }
}

} // namespace
