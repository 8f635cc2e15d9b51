/*
 * Plays the answers of every story in the packs, each in a simulated life bent until the story
 * accepts it. For one answer, Fit reshapes the character, the job, the people met, the belongings
 * and the past, and PlayAnswer then sends the story by id, presses the answer and checks the
 * reply. The helpers work on the one current game that Teller and the settings reach, so only one
 * life is in use at a time. A life is reused from answer to answer, so each fitting step first
 * clears what an earlier story left behind. Requests put on entities take effect only as frames
 * pass, hence the waits between steps.
 */
#include "Teller.h"
#include "engine/time/Loop.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/money/WealthSettings.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/Marriage.h"

using namespace Components;

namespace {

/// Bends one life until it fits a story, without asking the story engine how.
class FittingLife {
public:
    // The death chance is turned off before the life starts, and the opening popups are closed so
    // that the first story does not queue behind them.
    FittingLife() {
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        _game.NewLife();
        ClosePopups();
    }

    static bool IsOver() { return Teller::MyEntity().Has<DeathProcess>(); }
    const HeadlessGame& Game() const { return _game; }
    /// Long enough for a popup to go and the next one to come.
    static void Wait(int frames = 8) {
        while (frames--) engine::Single<engine::Loop>().Advance(0.1);
    }
    // Each round picks the first choice of every dropdown, answers, and then waits so that a
    // following popup is seen by the loop condition. The limit of 200 keeps a chain of popups that
    // never ends from hanging the test.
    static void ClosePopups() {
        for (int i = 0; i < 200 && !IsOver() && PopupViewManager::Instance().HasOpened(); ++i) {
            // A quarrel may become a fight, whose every bout asks how.
            PopupViewManager::Instance().CurrentPopup()->Each<ui::Dropdown>([](ui::Dropdown& list) { list.Choose(0); });
            HeadlessGame::AnswerPopup();
            Wait();
        }
    }

    /// The ids of the people made for it.
    std::vector<std::string> Fit(const StoryHeader& story) {
        // The order matters. Age comes before the occupation, which depends on being adult, and
        // before the people, who are made at the character's age. The occupation comes before the
        // values, because productivity and popularity are set on it. The flag comes last, so its 0
        // or 100 wins over a value set from a range.
        const CharacterConditionsSettings& asked = story.CharacterConditionsSettings;
        Character& me = Teller::Me();
        // The same story is fitted once for each of its answers, so the record of the earlier
        // rounds has to go.
        me.StoriesHistory.Clear();
        if (asked.GenderCheckSettings.HasValue()) me.Gender = asked.GenderCheckSettings.Genders[0];
        if (asked.SexualityCheckSettings.HasValue()) me.Sexuality = asked.SexualityCheckSettings.Sexualities[0];
        Teller::SetAge(me, AgeFor(asked.AgeCheckSettings, story.Adult));
        FitOccupation(story);
        for (ecs::Entity npc : Teller::Model().GetEntities<NpcComponent, ServiceNpcComponent>())
            npc.Put(ToDestroyRequest{});
        // One frame lets the requests to remove the former people be handled before Meet adds new
        // ones.
        Wait(1);
        std::vector<std::string> ids;
        // A slot that demands that nobody exists gets no one. The other ids keep the order of the
        // story's slots.
        for (const NpcConditionsSettings& slot : story.NpcsConditionsSettings)
            if (!slot.UnexistenceRequired) ids.push_back(Meet(slot, story.Adult));
        FitBelongings(asked);
        FitValues(Teller::MyEntity(), asked.ParametersCheckSettings, asked.CustomParametersCheckSettings);
        FitFlag(asked.StoryFlagCheckSettings.StoryFlag);
        return ids;
    }

private:
    static ecs::World& World() { return *Teller::Model().World(); }
    // Takes the last range and looks at no more than its first 20 years: 20 to 60 is cut to 20 to
    // 40 and gives 30. Adult stories lift the result to at least AdultAge, and without ranges the
    // age is 30.
    static int AgeFor(const Stories::AgeCheckSettings& ages, bool adult) {
        if (!ages.HasValue()) return 30;
        const Range& range = ages.AgeRanges.back();
        return std::max((range.Min + std::min(range.Max, range.Min + 20)) / 2, adult ? AdultAge : 0);
    }

    // Picks the first position whose career type matches. Rank counts only when top ranks are
    // asked for, and a vacancy type of None accepts any vacancy, so empty settings give the first
    // position with the default career type.
    static std::shared_ptr<MainOccupation> Job(const Stories::AbsoluteOccupationCheckSettings& asked) {
        const auto& all = SettingsProvider::Get<PositionsSettings>().Configurations;
        auto position = std::ranges::find_if(all, [&](const auto& position) {
            return position->VipCareerType == asked.VipCareerType &&
                   (asked.VipCareerTier != VipCareerTierForStory::TopRanks || position->HighRank) &&
                   (asked.VacancyType == VacancyTypeForStory::None || position->typeForStory == asked.VacancyType);
        });
        return JobPositionFactory::CreateMany(Teller::Me().CurrentLocation(), {*position}).at(0);
    }

    // Registers the new place with the first organization that teaches this type. The break keeps
    // it from being added to several of them.
    static std::shared_ptr<MainOccupation> School(EducationType type) {
        auto place = std::make_shared<EducationService>(BaseObject::NewId(), type, 0.f);
        place->Productivity = std::make_shared<Productivity>(50.f);
        for (ecs::Entity entity : Teller::Model().GetEntities<OrganizationComponent>())
            if (const auto& school = entity.At<OrganizationComponent>().Organization; school->Teaches(type)) {
                school->AddService(place);
                break;
            }
        return place;
    }

    // Goes from the most exact demand to the vaguest: a named vacancy or career, then a school
    // type, then a full-time job. A null result means that the character should have no
    // occupation.
    static std::shared_ptr<MainOccupation> OccupationFor(const StoryHeader& story) {
        const auto& [work, study] = story.CharacterConditionsSettings.OccupationCheckSettings;
        const auto& absolute = story.CharacterConditionsSettings.AbsoluteOccupationCheckSettings;
        bool needsOne = false, atSchool = !IsAdult(Teller::Me());
        // Productivity and popularity are set through the occupation, so a story that asks for
        // either needs one even if it names none.
        for (const auto& check : story.CharacterConditionsSettings.CustomParametersCheckSettings)
            needsOne |= check.ParameterType == CustomParameterType::Productivity ||
                        check.ParameterType == CustomParameterType::Popularity;
        for (const NpcConditionsSettings& slot : story.NpcsConditionsSettings)
            if (const auto& roles = slot.RelativeOccupationCheckSettings; roles.HasValue()) {
                // A person tied to the character through work or school needs a place to share. A
                // classmate makes that a school even for an adult.
                needsOne = true;
                atSchool |= roles.OccupationTypes[0] == RelativeOccupationType::Classmate;
            }
        if (absolute.VacancyType != VacancyTypeForStory::None || absolute.VipCareerType != VipCareerType::None)
            return Job(absolute);
        if (!study.empty()) return School(study[0]);
        if (std::ranges::count(work, Stories::OccupationType::FullTimeJob)) return Job(absolute);
        // Absolute demands that get this far name neither vacancy nor career. FitOccupation deals
        // with prison and gangs itself, so no job is made up for them.
        if (!needsOne || absolute.HasValue()) return nullptr;
        return atSchool ? School(EducationType::HighSchool) : Job(absolute);
    }

    static void FitOccupation(const StoryHeader& story) {
        const auto& asked = story.CharacterConditionsSettings.AbsoluteOccupationCheckSettings;
        Character& me = Teller::Me();
        ecs::Entity entity = Teller::MyEntity();
        // A cell left from an earlier story is dropped directly, without a request to change
        // occupation.
        if (me.IsPrisoner()) me.CurrentOccupation.reset();
        // A null occupation is still sent when there is an old one to leave. Only when both are
        // missing is there nothing to do.
        if (auto occupation = OccupationFor(story); occupation || me.CurrentOccupation) {
            entity.Put(ChangeOccupationRequest{occupation, WorldDateModule::CurrentDate()});
            Wait();
            ClosePopups();
        }
        // Comes after the change of occupation has been handled, so that the cell replaces the job
        // and not the other way round.
        if (asked.PrisonType != PrisonType::None) {
            auto cell = IsAdult(me) ? std::shared_ptr<Prison>(std::make_shared<AdultPrison>(BaseObject::NewId()))
                                    : std::make_shared<TeenPrison>(BaseObject::NewId());
            // The longest possible term keeps the sentence from running out while the story is
            // played.
            cell->SetSentenceTerm(WorldDate::MaxValue);
            SettingsProvider::Get<PrisonSettings>().PrisonersCount = 0; // only those whom the story asks for
            AnyOrganization().AddService(me.CurrentOccupation = cell);
        }
        // Membership from the story before is removed first, since most stories ask for none and
        // would otherwise meet a gang member.
        entity.Remove<GangMemberComponent>();
        entity.Remove<StreetGangMemberComponent>();
        if (asked.StreetGangHasValue) entity.Put(StreetGangMemberComponent{});
        // An ordinary gang wins over a moto gang if both are asked for. Meet copies the id and
        // type from here, which puts the people it makes into the same gang.
        if (!asked.GangRanks.empty())
            entity.Put(GangMemberComponent{._rank = static_cast<int>(asked.GangRanks[0]), .GangId = "gang"});
        else if (!asked.MotoGangRanks.empty())
            entity.Put(GangMemberComponent{
                ._rank = static_cast<int>(asked.MotoGangRanks[0]), .GangId = "gang", .GangType = GangType::MotoGang});
    }
    static Organization& AnyOrganization() {
        return *Teller::Model().GetFirst<OrganizationComponent>().At<OrganizationComponent>().Organization;
    }

    // Makes one person and bends them to the slot. The person is found as the last entity in the
    // list, so nothing else may add people between the request and the lookup.
    static std::string Meet(const NpcConditionsSettings& slot, bool adult) {
        const Character& me = Teller::Me();
        const auto& roles = slot.RelativeOccupationCheckSettings.OccupationTypes;
        const auto& genders = slot.GenderCheckSettings.Genders;
        const auto* myGang = Teller::MyEntity().TryGet<GangMemberComponent>();
        // The person starts at the character's age and, unless the slot names a gender, with the
        // same one. A shared occupation is not requested for a prisoner, whose companion is put
        // beside them further down.
        World().Post(GenerateNpcRequest{Teller::MyEntity().At<CharacterComponent>().WorldId,
                                        {.Age = me.Age(),
                                         .Gender = genders.empty() ? me.Gender : genders[0],
                                         .InCharacterOccupation = !roles.empty() && !me.IsPrisoner()}});
        Wait(3);
        ecs::Entity entity = Teller::Model().GetEntities<NpcComponent, ServiceNpcComponent>().back();
        Npc& npc = *entity.At<NpcComponent>().Npc;
        Teller::SetAge(npc, AgeFor(slot.AgeCheckSettings, adult));
        if (slot.Couple) npc.Sexuality = me.Sexuality;
        // Both settings go through the same function, and one without ties changes nothing. If
        // both name a personal tie, the second stays.
        FitTie(npc, slot.RelativeCheckSettings);
        FitTie(npc, slot.RelationshipTypeCheckSettings);
        if (slot.AbsoluteOccupationCheckSettings.HasValue())
            npc.CurrentOccupation = Job(slot.AbsoluteOccupationCheckSettings);
        // Only the first role counts. A shared gang is looked at first, with rank 7 for someone
        // above and 0 for anyone else. Outside a gang a superior becomes a boss, and a fellow
        // prisoner gets a place in the same prison.
        bool above = !roles.empty() && roles[0] == RelativeOccupationType::HigherInPosition;
        if (!roles.empty() && myGang)
            entity.Put(
                GangMemberComponent{._rank = above ? 7 : 0, .GangId = myGang->GangId, .GangType = myGang->GangType});
        else if (above)
            entity.Put(BossComponent{});
        else if (!roles.empty() && me.IsPrisoner())
            npc.CurrentOccupation = PlaceBeside(*PrisonOf(me), {}, true);
        Teller::Of(npc, ParameterType::Kindness).Set(31); // too kind to become an enemy before the story begins
        // Runs after kindness is set, so a slot that asks for its own kindness has the last word.
        FitValues(entity, slot.ParametersCheckSettings, slot.CustomParametersCheckSettings);
        return npc.Id;
    }

    // Uses the first entry of the first list that is filled: family, then personal, then story
    // ties. A crush is no stored tie but a tracked flirt with this person.
    static void FitTie(Npc& npc, const Stories::RelationshipTypeCheckSettings& ties) {
        using Tie = PersonalRelationshipType;
        using enum StoryRelationshipType;
        // Turns a former tie into the one it used to be: ExSpouse is stored as a previous Partner,
        // and the current relationship stays untouched. A story tie that is neither here nor Crush
        // makes the lookup throw.
        static const std::map<StoryRelationshipType, Tie> before{{ExSignificantOther, Tie::SignificantOther},
                                                                 {ExSpouse, Tie::Partner},
                                                                 {ExLovers, Tie::Lover},
                                                                 {ExFriend, Tie::Friend},
                                                                 {ExEngaged, Tie::Engaged}};
        if (!ties.FamilyRelationshipTypes.empty())
            npc.FamilyRelationship = ties.FamilyRelationshipTypes[0];
        else if (!ties.PersonalRelationshipTypes.empty())
            npc.SetPersonalRelationship(ties.PersonalRelationshipTypes[0]);
        else if (ties.HasValue() && ties.StoryRelationshipTypes[0] != Crush)
            npc.PreviousPersonalRelationship = before.at(ties.StoryRelationshipTypes[0]);
        else if (ties.HasValue())
            Happened({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                      {TrackPairKey::NpcId, npc.Id},
                      {TrackPairKey::ActivityType, "FlirtInteraction"}});
    }

    static void FitValues(ecs::Entity entity, const std::vector<Stories::ParameterSettings>& parameters,
                          const std::vector<Stories::CustomParameterSettings>& custom) {
        Person& person = *entity.At<PersonComponent>().Person;
        // Health starts full, so a range for it can only pull it down from 100.
        Teller::Of(person, ParameterType::Health).Set(100);
        for (const auto& [type, range] : parameters) {
            // The character's value is moved just as far as each range needs. Health asked for as
            // 0 to 50 and then 30 to 100 goes from 100 to 50 and stays, while middles would give
            // 25 and then 65, outside the first range.
            Parameter& parameter = Teller::Of(person, type);
            if (entity.Has<NpcComponent>())
                parameter.SetValueNormalized((range.Min + range.Max) / 2);
            else // health may be asked for twice
                parameter.Set(std::clamp(parameter.Value(), range.Min, range.Max));
        }
        float money = 0;
        for (const auto& [type, range] : custom) {
            float middle = (range.Min + range.Max) / 2;
            // Starting from 0, a range of 500 to 1000 gives 500, and a range that includes 0
            // leaves nothing in the account.
            if (type == CustomParameterType::Money) money = std::clamp(money, range.Min, range.Max);
            if (type == CustomParameterType::Productivity)
                WorldGenerator::ProductivityOf(person.CurrentOccupation.get())->Set(middle);
            // Popularity is read back from the provider and only its base can be set here, so the
            // base climbs from -200 one by one until the total reaches the middle.
            if (type == CustomParameterType::Popularity)
                for (auto& base = person.CurrentOccupation->BasePopularity = -200;
                     Teller::Provider().Popularity() < middle;)
                    ++base;
            // Tries growing sums: 0, 100, 205, 315.25 and so on. The added 100 gets it off zero,
            // and the small steps keep it from running far past the lower end, the only one
            // tested.
            if (type == CustomParameterType::Wealth)
                while (SettingsProvider::Get<WealthSettings>().Wealth(money) < range.Min) money = money * 1.05f + 100;
        }
        // The wallet is replaced every time, so money from an earlier story never carries over.
        entity.Put(Wallet{std::make_shared<BankAccount>(money, 0)});
    }

    // Gives up everything owned, then hands over at most one asset. A car is preferred when homes
    // are listed too.
    static void FitBelongings(const CharacterConditionsSettings& asked) {
        for (const auto& asset : Belongings::Of(World(), Teller::Me().Id)) Ownership::Release(World(), asset);
        const auto& [cars, homes] = asked.AssetsCheckSettings;
        std::shared_ptr<AssetItem> asset;
        if (!cars.empty())
            asset =
                std::make_shared<CarAsset>(AssetBasics{}, cars[0], appearance::Color(), 1, VehiclePerformance(), 1.f);
        else if (!homes.empty())
            asset = std::make_shared<RealEstateAsset>(AssetBasics{}, homes[0], appearance::Color(), 1);
        if (asset) Ownership::HandOver(World(), asset, &Teller::Me());
        // PlayAnswer sends these ids as the dogs taking part, so dogs from an earlier story must
        // not stay among them.
        Teller::Me().AnimalsIds.clear();
        for (AnimalSize size : asked.DogsCheckSettings.Sizes) Teller::GetDog(size);
    }

    // Feeds the tracker as if the events had taken place, without playing them.
    static void Happened(const std::vector<TrackPair>& pairs) { Teller::Model().GetTracker()->TrackMany(pairs); }
    static void Ended(NpcCommunicationType how, Initiator by) {
        Happened({{TrackPairKey::NpcCommunicationType, how}, {TrackPairKey::InitiatorCommunication, by}});
    }

    // Some flags are recognised by name: one containing Respect75 sets Authority to 100, and one
    // with Respect but no 75 right after it sets 0. The others need an event in the past.
    static void FitFlag(StoryFlag flag) {
        Character& me = Teller::Me();
        const std::string name = reflect::NameOf(flag);
        for (auto [word, type] : {std::pair<std::string, ParameterType>{"Respect", ParameterType::Authority},
                                  {"Danger", ParameterType::Dangerous},
                                  {"Diligence", ParameterType::Diligence}})
            if (name.find(word) != name.npos) Teller::Of(me, type).Set(name.find(word + "75") != name.npos ? 100 : 0);
        if (flag == StoryFlag::BreakUp) Ended(NpcCommunicationType::BreakLove, Initiator::Npc);
        if (flag == StoryFlag::Divorce) Ended(NpcCommunicationType::BreakMarriage, Initiator::Npc);
        if (flag == StoryFlag::LostAFriend) Ended(NpcCommunicationType::Unfriend, Initiator::Character);
        if (flag == StoryFlag::GotUnfriended) Ended(NpcCommunicationType::Unfriend, Initiator::Npc);
        // A promotion needs a job to happen in. Its popups are cleared before the event is
        // tracked, so that none stands before the story.
        if (flag == StoryFlag::Promotion) {
            if (!me.CurrentOccupation)
                Teller::MyEntity().Put(ChangeOccupationRequest{Job({}), WorldDateModule::CurrentDate()});
            Wait();
            ClosePopups();
            Happened({{TrackPairKey::LifeEventType, LifeEventType::Promotion}});
        }
        // Cheating needs somebody to be cheated on. A partner made here is not among the ids that
        // Fit returns, so the story does not receive them as a participant.
        if (flag == StoryFlag::Cheater) {
            NpcConditionsSettings spouse{
                .RelativeCheckSettings = {.PersonalRelationshipTypes = {PersonalRelationshipType::Partner}}};
            const ecs::Entity mine = RelationshipUtils::HasRelationship();
            std::string partner = mine ? mine.At<NpcComponent>().Npc->Id : Meet(spouse, true);
            me.CheatingHistory[std::make_shared<Cheating>(partner)] = WorldDateModule::CurrentDate();
        }
        if (flag == StoryFlag::ChangedGender) {
            Teller::Model().GetTracker()->Track(ActivityVisit{"GenderReassignment"});
            // Moving the date after the visit was tracked puts the visit one year into the past.
            WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
        }
    }

    HeadlessGame _game;
};

// A percent sign left in a shown text means that a placeholder was not filled in.
void ExpectNoRawTag(const std::string& text) { EXPECT_EQ(text.find('%'), text.npos) << text; }

// Follows one answer from question to reply to the end. A failed ASSERT leaves only this function,
// and the test goes on with the next answer.
void PlayAnswer(FittingLife& life, const StoryHeader& story, std::size_t answer) {
    std::vector<std::string> npcs = life.Fit(story);
    Teller::Model().Send(StoryByIdRequest{.StoryId = story.StoryId,
                                          .NpcIdList = npcs,
                                          .ParticipantsIds = {{ParticipantsType::Dogs, Teller::Me().AnimalsIds}}});
    life.Wait(6);
    auto question = ShownStory::Now();
    ASSERT_TRUE(question && question->Id == story.StoryId) << "no life fits it; " << life.Game().Standing();
    ExpectNoRawTag(question->Text + *question->Buttons.at(answer)->Text);
    ASSERT_TRUE(question->Buttons[answer]->Press());
    life.Wait();
    auto reply = ShownStory::Now();
    ASSERT_TRUE(reply);
    ExpectNoRawTag(reply->Text + Teller::Me().AgeLog.LastRecord().Text);
    ASSERT_TRUE(reply->Buttons.at(0)->Press());
    life.Wait();
    life.ClosePopups();
    // The character's death ends the story as well as its normal close does.
    EXPECT_TRUE(life.IsOver() || Teller::IsOver()) << life.Game().Standing();
    EXPECT_EQ(life.Game().Faults(), std::vector<std::string>());
}

/// The packs are dealt out to several tests, which run side by side.
constexpr std::size_t StoryShares = 16;
using EveryStory = testing::TestWithParam<std::size_t>;

// Each share takes every sixteenth pack: with 40 packs, share 3 plays packs 3, 19 and 35. Each
// pack starts with a fresh life.
TEST_P(EveryStory, PlaysEachAnswerInALifeThatFitsIt) {
    std::optional<FittingLife> life(std::in_place);
    // A copy, so the loop does not walk a list held by the singleton while lives are replaced.
    const std::vector<StoriesPack> packs = engine::Single<StoryPacks>().Stories.Packs;
    for (std::size_t place = GetParam(); place < packs.size(); place += StoryShares) {
        life.emplace();
        for (const auto& story : packs[place].Headers)
            for (std::size_t answer = 0; answer < packs[place].Bodies.at(story->StoryId)->Answers.size(); ++answer) {
                SCOPED_TRACE(story->StoryId + ", answer " + std::to_string(answer + 1));
                // Errors that the game only reports to analytics become test failures here, and
                // the trace above names the story and answer.
                engine::Single<engine::Analytics>().OnEvent = [](const std::string& event, const auto& parameters) {
                    if (event == "HandleError") ADD_FAILURE() << parameters.at("Message").Text();
                };
                PlayAnswer(*life, *story, answer);
                // A dead character or a recorded fault would spoil the following answers, so the
                // life is replaced. Otherwise it is kept.
                if (life->IsOver() || !life->Game().Faults().empty()) life.emplace();
            }
    }
}
INSTANTIATE_TEST_SUITE_P(Packs, EveryStory, testing::Range<std::size_t>(0, StoryShares));

} // namespace
