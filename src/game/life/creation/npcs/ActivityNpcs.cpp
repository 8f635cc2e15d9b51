/*
 * Makes an NPC on request for a single activity and marks the entity for whoever asked. A request
 * is turned into a StrangerRow by its RowOf overload; DataOfStranger has the generator draw a
 * person from that row, and AddStranger overrides single values, adds the entity and gives it a
 * past or marks it as passing by. The marker of the activity is put on after that. Surrogates,
 * donors and surgeons don't use rows and are put together step by step. A new kind of stranger
 * takes a RowOf overload, a marker and a registration.
 */
#include "game/life/creation/npcs/ActivityNpcs.h"

#include "game/activities/findlove/BlindDateSettings.h"
#include "game/core/Chance.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/model/WorldDateModule.h"
#include "game/social/FightCommunicationSettings.h"

using namespace Components;

namespace {

/// One kind of stranger. Ranges include both ends; without one a value stays as the generator drew it.
struct StrangerRow {
    // Picks the generator call in DataOfStranger. Chosen needs Sexuality set as well, for it is
    // read there without a check.
    enum Source { Date, Chosen, DatingApp, Hitman, Opponent };

    int Years = AdultAge;
    Source Data = Date;
    std::optional<Genders> Gender{}; ///< else one that the character is drawn to
    std::optional<::Sexuality> Sexuality{};
    std::optional<float> Looks{};
    std::optional<Range> Sympathy{};
    bool Damped = false;  ///< likes the character half as much when not drawn to their gender
    bool Passing = false; ///< does one job and is gone: no past, and no life that goes on
    // Wins over Money: AddStranger reads that sum only when this is false.
    bool Wealthy = false; ///< has the money that people start with
    float Money = 0;
};

WorldDate BirthDateAt(int years) { return WorldDateModule::CurrentDate() - WorldDate::FromYears(years); }

/// An adult within ten years of the character.
int AgeNear(const Character& character) {
    // The end called beyond isn't drawn, so an age of 40 gives 30 to 49 where AdultAge is no more
    // than 30. A character ten or more years short of AdultAge would leave an empty range;
    // AdultAge is returned instead.
    int youngest = std::max(AdultAge, character.AgeInYears() - 10), beyond = character.AgeInYears() + 10;
    return youngest < beyond ? Chance().Whole(youngest, beyond) : AdultAge;
}

/// Nobody under age is made to fight an adult.
int AgeOfOpponent(const Character& character) {
    if (IsAdult(character)) return AgeNear(character);
    const auto& fights = SettingsProvider::Get<FightCommunicationSettings>();
    int age = character.AgeInYears();
    // The span around the character's age is cut at zero and at the last year under age. With an
    // age of 12, a difference of 3 and an AdultAge above 15 it runs from 9 to 15.
    Range ages(std::max(0, age - fights._ageDifference), std::min(AdultAge - 1, age + fights._ageDifference));
    for (const auto& band : fights._fightAges)
        if (band.AgeRange.Contains(static_cast<float>(age))) {
            // The first band that contains the age narrows the span further: 9 to 15 and a band of
            // 10 to 13 leave 10 to 13. Later bands aren't looked at.
            ages.Min = std::max(ages.Min, static_cast<int>(band.AgeRange.Min));
            ages.Max = std::min(ages.Max, static_cast<int>(band.AgeRange.Max));
            return ages.GetRandom();
        }
    return age;
}

float LooksFrom(int least) { return static_cast<float>(Range(least, 80).GetRandom()); }

std::shared_ptr<Npc> DataOfStranger(const StrangerRow& row, const Character& character) {
    WorldDate born = BirthDateAt(row.Years);
    const auto& here = character.CurrentLocation();
    // Called only for the sources that take a gender; the hitman and the fight opponent leave that
    // to their generator.
    auto gender = [&] { return row.Gender ? *row.Gender : character.PermissibleGender(); };
    switch (row.Data) {
    case StrangerRow::Chosen:
        return WorldGenerator::GenerateThreesomeSexNpc(born, gender(), *row.Sexuality, here);
    case StrangerRow::DatingApp:
        return WorldGenerator::GenerateDattingAppNpcData(born, gender(), here);
    case StrangerRow::Hitman:
        return WorldGenerator::GenerateHitmanNpcData(born, here);
    case StrangerRow::Opponent:
        return WorldGenerator::GenerateNpcForFightData(born, here);
    case StrangerRow::Date:
        break;
    }
    return WorldGenerator::GenerateDateNpcData(born, gender(), here);
}

ecs::Entity AddStranger(const NpcCreation& town, const CharacterComponent& me, const StrangerRow& row) {
    auto npc = DataOfStranger(row, *me.Character);
    npc->BirthLocation = me.Character->CurrentLocation(); // who stays looks for work there
    // The filters run before the row's own values are set, so a value fixed by the row stands over
    // what they leave.
    town.SetFiltersForNpc(*npc);
    if (row.Sexuality) npc->Sexuality = *row.Sexuality;
    if (row.Looks) npc->Parameters->Get(ParameterType::Looks)->Set(*row.Looks);
    if (row.Sympathy) npc->Parameters->Get(ParameterType::Sympathy)->Set(static_cast<float>(row.Sympathy->GetRandom()));
    // Stands after the row's sympathy, so it halves the value just drawn: a blind date at 60 ends
    // at 30, and one at 35 falls to 17.5, below the row's lower end.
    if (row.Damped) town.SetupSympathy(*npc);
    ecs::Entity entity = town.Add(me.WorldId, npc, row.Wealthy ? WorldGenerator::GenerateMoney(*npc) : row.Money);
    // A passer-by skips GivePast, and with it the education, the first job and
    // SimulatableNpcComponent.
    if (row.Passing)
        entity.Put(PasserBy{});
    else
        town.GivePast(entity);
    return entity;
}

// ---- the rows

StrangerRow RowOf(const GenerateNpcForBlindDate&, const Character& me) {
    // Fields not named keep the defaults of StrangerRow: here Data stays Date and Gender stays
    // empty, so the character's preference decides. The named ones must stand in the order of
    // declaration.
    return {.Years = SettingsProvider::Get<BlindDateSettings>().DrawAge(me.AgeInYears()),
            .Sexuality = me.Sexuality,
            .Sympathy = Range(35, 80),
            .Damped = true,
            .Wealthy = true};
}
StrangerRow RowOf(const GeneratePoliceNpc&, const Character& me) {
    return {.Years = Range(18, 44).GetRandom(), .Sexuality = me.Sexuality, .Damped = true, .Passing = true};
}
StrangerRow RowOf(const GenerateStripNpc& request, const Character&) {
    return {.Years = request.AgeRange.GetRandom(),
            .Sexuality = request.Sexuality,
            .Looks = request.LooksRange.GetRandom(),
            .Damped = true};
}
/// Whoever asks me home at night could love me.
StrangerRow RowOfTheNight(int years, const Character& me) {
    return {.Years = years, .Sexuality = me.Sexuality, .Damped = true};
}
StrangerRow RowOf(const GenerateBarNpc& request, const Character& me) { return RowOfTheNight(request.Years, me); }
StrangerRow RowOf(const GenerateClubNpc& request, const Character& me) { return RowOfTheNight(request.Years, me); }

StrangerRow RowAsChosen(const Range& ages, Genders gender, Sexuality sexuality) {
    return {.Years = ages.GetRandom(),
            .Data = StrangerRow::Chosen,
            .Gender = gender,
            .Sexuality = sexuality,
            .Sympathy = Range(35, 99)};
}
StrangerRow RowOf(const GenerateNpcForThreesomeSexRequest& request, const Character&) {
    return RowAsChosen(request.AgeRange, request.Gender, request.Sexuality);
}
StrangerRow RowOf(const GenerateNpcForLGBTDateRequest& request, const Character&) {
    return RowAsChosen(request.AgeRange, request.Gender, request.Sexuality);
}
StrangerRow RowOf(const GeneratedNpcForDattingAppComponent& request, const Character& me) {
    return {.Years = request.AgeRange.GetRandom(),
            .Data = StrangerRow::DatingApp,
            .Sexuality = me.Sexuality,
            .Sympathy = Range(35, 99),
            .Money = request.Money};
}

/// With looks and sympathy of at least so much.
StrangerRow RowByChance(const Character& me, int least) {
    // The same least bounds both draws: a hookup gives looks and sympathy of 35 to 80 each, a
    // roulette 30 to 80. Nothing is halved afterwards.
    return {.Years = AgeNear(me), .Sexuality = me.Sexuality, .Looks = LooksFrom(least), .Sympathy = Range(least, 80)};
}
StrangerRow RowOf(const GenerateNpcForHookUp&, const Character& me) { return RowByChance(me, 35); }
StrangerRow RowOf(const GenerateNpcForDatingRoulette&, const Character& me) { return RowByChance(me, 30); }
StrangerRow RowOf(const GenerateNpcForParty&, const Character& me) {
    StrangerRow row = RowOfTheNight(AgeNear(me), me);
    row.Wealthy = true;
    return row;
}
StrangerRow RowOf(const GenerateHitmanNpc&, const Character& me) {
    return {.Years = AgeNear(me), .Data = StrangerRow::Hitman, .Sexuality = me.Sexuality, .Passing = true};
}
StrangerRow RowOf(const GenerateNpcForFight&, const Character& me) {
    return {.Years = AgeOfOpponent(me), .Data = StrangerRow::Opponent, .Sexuality = me.Sexuality, .Passing = true};
}

// ---- who serves them

const CharacterComponent* CharacterOfWorld(const NpcCreation& town, const std::string& worldId) {
    for (ecs::Entity entity : town.Characters)
        if (const auto& character = entity.At<CharacterComponent>(); character.WorldId == worldId) return &character;
    return nullptr;
}

/// None in a world without a character.
template<class Request> ecs::Entity Summon(const NpcCreation& town, const Request& request) {
    const CharacterComponent* me = CharacterOfWorld(town, request.WorldId);
    // An empty entity tells the caller that nobody was made, so it must be tested before Put
    // unless the character was already found.
    return me ? AddStranger(town, *me, RowOf(request, *me->Character)) : ecs::Entity();
}

template<class Request, class Marker> void ServeAdult(const NpcCreation& town, const Request& request) {
    const CharacterComponent* me = CharacterOfWorld(town, request.WorldId);
    // Summon looks the character up again and finds the same one, so its entity is valid here and
    // needs no test.
    if (me && Adults(*me->Character)) Summon(town, request).Put(Marker{});
}
#define STRANGER_FOR_ADULTS(Request, Marker) SERVE_NPC_REQUEST(Request, &ServeAdult<Request, Marker>)
STRANGER_FOR_ADULTS(GenerateNpcForBlindDate, DateNpcComponent);
STRANGER_FOR_ADULTS(GenerateStripNpc, StripNpcComponent);
STRANGER_FOR_ADULTS(GenerateBarNpc, BarNpcComponent);
STRANGER_FOR_ADULTS(GenerateClubNpc, ClubNpcComponent);
STRANGER_FOR_ADULTS(GenerateNpcForThreesomeSexRequest, GeneratedForThreesomeSexNpcComponent);
STRANGER_FOR_ADULTS(GeneratedNpcForDattingAppComponent, NpcForDattingAppComponent);
STRANGER_FOR_ADULTS(GenerateNpcForLGBTDateRequest, LGTBNpcComponent);
STRANGER_FOR_ADULTS(GenerateNpcForHookUp, HookUpNpcComponent);
STRANGER_FOR_ADULTS(GenerateNpcForDatingRoulette, DatingRouletteNpcComponent);
STRANGER_FOR_ADULTS(GenerateNpcForParty, PartyNpcComponent);
#undef STRANGER_FOR_ADULTS

void ServePolice(const NpcCreation& town, const GeneratePoliceNpc& request) {
    // Age isn't asked, so an officer comes to a character under age too; the entity is empty only
    // when the world has no character.
    if (ecs::Entity officer = Summon(town, request)) officer.Put(PoliceNpcComponent{});
}
SERVE_NPC_REQUEST(GeneratePoliceNpc, &ServePolice);

void ServeHitman(const NpcCreation& town, const GenerateHitmanNpc& request) {
    ecs::Entity hitman = Summon(town, request);
    if (!hitman) return;
    hitman.At<NpcComponent>().Npc->Skills->Get(SkillType::Physical)->Set(static_cast<float>(Range(50, 99).GetRandom()));
    hitman.At<NpcComponent>().UnusedNpc = true; // each order calls for one
    hitman.Put(ServiceNpcComponent{});
    hitman.Put(HitmanComponent{});
}
SERVE_NPC_REQUEST(GenerateHitmanNpc, &ServeHitman);

void ServeOpponent(const NpcCreation& town, const GenerateNpcForFight& request) {
    ecs::Entity opponent = Summon(town, request);
    if (!opponent) return;
    // The unused are only cleared away with the year, and no challenge lasts that long: so none can be forgotten.
    opponent.At<NpcComponent>().UnusedNpc = true;
    opponent.Put(ServiceNpcComponent{});
    opponent.Put(NpcForFightComponent{request.FightId});
}
SERVE_NPC_REQUEST(GenerateNpcForFight, &ServeOpponent);

void ServeSurrogates(const NpcCreation& town, const GenerateSurrogatesRequest& request) {
    const CharacterComponent* me = CharacterOfWorld(town, request.WorldId);
    // The pointer is tested first, since the age test reads through it. Without an adult
    // character, or with a Count of zero or less, nobody is made.
    for (int made = 0; me && Adults(*me->Character) && made < request.Count; ++made) {
        // The upper end isn't drawn: a range of 20 to 30 gives ages of 20 to 29.
        WorldDate born = BirthDateAt(Chance().Whole(request.AgeRange.Min, request.AgeRange.Max));
        auto npc = WorldGenerator::GenerateSurrogateData(born, town.GetCurrentLocation());
        town.SetFiltersForNpc(*npc);
        npc->Infertile = false;
        npc->Parameters->Get(ParameterType::Fertility)->Set(100);
        // GivePast isn't called for surrogates, so the skills of their studies and jobs are added
        // here, ahead of the search for a job.
        town.ApplyDataOnPerson(*npc);
        ecs::Entity entity = town.Add(request.WorldId, npc, WorldGenerator::GenerateMoney(*npc));
        entity.Put(SurrogateComponent{});
        town.GiveFirstJob(entity, "Surrogates last completed education is not find");
    }
}
SERVE_NPC_REQUEST(GenerateSurrogatesRequest, &ServeSurrogates);

void ServeDonor(const NpcCreation& town, const GenerateSpermDonorRequest& request) {
    if (!CharacterOfWorld(town, request.WorldId)) return;
    auto npc =
        WorldGenerator::GenerateSpermDonorData(request.DonorRace, request.Smarts, request.Looks, request.Fertility);
    town.SetFiltersForNpc(*npc);
    // Add would bring health and a wallet, which a donor goes without, so the components are put
    // on one by one.
    ecs::Entity entity = town.World.Post(ServiceNpcComponent{});
    entity.Put(NpcComponent{request.WorldId, npc});
    entity.Put(ParametersComponent{npc});
    entity.Put(PersonComponent{request.WorldId, npc});
    entity.Put(SpermDonorComponent{});
}
SERVE_NPC_REQUEST(GenerateSpermDonorRequest, &ServeDonor);

void ServeSurgeon(const NpcCreation& town, const GeneratePlasticSurgeonRequest& request) {
    // The world is not searched for a character. The location comes from the first one there is,
    // and is null when there is none.
    if (request.WorldId.empty() || !request.Settings) return;
    WorldDate born = BirthDateAt(Range(35, 60).GetRandom());
    auto npc = std::make_shared<Npc>(*WorldGenerator::GeneratePlasticSurgeon(born, town.GetCurrentLocation()));
    WorldGenerator::SetupNpcParameters(*npc); // no rule changes them, but whoever walks all NPCs may look
    town.SetFiltersForNpc(*npc);
    // The + 1 brings Expert itself into the draw, since the upper end is left out.
    auto level = static_cast<SurgeonLevel>(Chance().Whole(static_cast<int>(SurgeonLevel::Expert) + 1));
    ecs::Entity entity = town.World.Post(ServiceNpcComponent{});
    entity.Put(NpcComponent{request.WorldId, npc});
    entity.Put(HealthComponent{});
    entity.Put(PlasticSurgeonComponent{
        .Level = level, .Type = request.Settings->_type, .DateCreated = WorldDateModule::CurrentDate()});
}
SERVE_NPC_REQUEST(GeneratePlasticSurgeonRequest, &ServeSurgeon);

} // namespace
