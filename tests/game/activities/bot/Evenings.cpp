/*
 * Teaches an automatic player two habits of going out and watches its lives for what came of the
 * evenings. Each habit wraps the yearly routine it finds and adds visits drawn from the entry
 * lists, with the habit's own answers damped wherever they would lead out again. The watch goes by
 * the same lists: it checks strangers' cards and the coming of age for minors, looks through the
 * people each year, and at death compares the recorded words and visit counters with the outcomes
 * it knows.
 */
#include "engine/Text.h"
#include "game/activities/common/Visits.h"
#include "game/activities/findlove/StrangerPopups.h"
#include "game/activities/night/Contest.h"
#include "game/activities/night/Racing.h"
#include "game/activities/outings/OutingSettings.h"
#include "game/health/HealthComponents.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Watch.h"

namespace {

using bot::Entry;

const std::vector<Entry> NightEntries{Entry::NightClub, Entry::NightBar, Entry::BeerMania,    Entry::StreetRacing,
                                      Entry::StripClub, Entry::Brothel,  Entry::ActivityParty};
const std::vector<Entry> SearchEntries{Entry::BlindDate,      Entry::LGBTDate, Entry::DattingApp,
                                       Entry::DatingRoulette, Entry::HookUp,   Entry::ThreesomeSexActivity,
                                       Entry::Masturbate};
const std::vector<Entry> OutingEntries{Entry::RooftopDate, Entry::HorseRiding, Entry::PotteryMasterClass,
                                       Entry::Picnic,      Entry::DanceParty,  Entry::MotorcycleRide,
                                       Entry::CarRide};

/// Having come so far, one seldom turns back at the door.
bot::AnswerTaste GoesIn(bot::AnswerTaste otherwise) {
    // The taste is copied into the returned function, which may therefore outlive this call.
    // Leaving keeps a weight of 0.05 instead of 0, so that the ways out are still tried now and
    // then.
    return [otherwise](const bot::Answer& answer) {
        const bool leaves = answer.Place < 0 || answer.Says({}, "cancel") ||
                            answer.Says({"activities/night/StripClub"}, "leave") ||
                            answer.Says({"activities/night/StreetRacing"}, "button_cancel") ||
                            answer.Says({"activities/RomanticButton"}, "change_plans_btn");
        return leaves ? 0.05f : otherwise(answer);
    };
}

void GoOut(bot::Player& player, const std::vector<Entry>& entries, double often, const bot::AnswerTaste& answers) {
    // The end is asked for before every entry, because the visit before it may have been the last
    // of this life. At 0.45, the seven night entries come to about three visits a year (7 x 0.45 =
    // 3.15).
    for (Entry entry : entries)
        if (!player.IsOver() && player.Sometimes(often)) player.Visit(entry, {}, GoesIn(answers));
}

/// The best kept of those that can be paid for; an old one is mended.
void KeepACar(bot::Player& player) {
    auto& model = Vitora::Model::Instance();
    if (player.IsOver() || !IsAdult(player.Me())) return;
    // Without a licence the call goes into getting one, and the car waits for a later year.
    if (!player.Me().HaveDrivingLicense) return void(player.Visit(Entry::DrivingLicense));
    const float money = model.GetFirst<Components::CharacterComponent>().At<Components::Wallet>().Money->Value();
    auto cars = Belongings::Of(*model.World(), player.Me().Id, AssetItemType::Car);
    // Only the front car counts. At a condition of exactly 85 it still goes to be mended; above
    // that nothing is done.
    if (!cars.empty() && cars.front()->Condition().Value() > 85) return;
    // Weights are 1 or 0. A row that stands for no belonging gets 1, so only belongings can be
    // ruled out: for somebody without a car those valued above the money at hand, otherwise
    // everything but the front car.
    auto rows = [&](const NavigationPoint& row) -> float {
        auto thing = Belongings::On(NavigationUtils::EntityOf(row));
        return !thing || (cars.empty() ? thing->EstimatedValue <= money : thing == cars.front());
    };
    player.Visit(cars.empty() ? Entry::CarDealer : Entry::Repair, rows,
                 [](const bot::Answer& answer) -> float { return answer.Place == 0; });
}

HABIT("night", "goes out several nights a year, and races") {
    // The earlier routine is copied into the capture before the assignment replaces it. Read from
    // the habit at call time, it would be this very function, calling itself without end.
    habit.EachYear = [plain = habit.EachYear, answers = habit.Answers](bot::Player& player) {
        plain(player);
        // Comes before the outings, so that the car has first call on the money and StreetRacing
        // finds it already bought or mended.
        KeepACar(player);
        GoOut(player, NightEntries, 0.45, answers);
    };
}

HABIT("dating", "looks for love in every way, and takes it on outings") {
    habit.EachYear = [plain = habit.EachYear, answers = habit.Answers](bot::Player& player) {
        plain(player);
        GoOut(player, SearchEntries, 0.3, answers);
        GoOut(player, OutingEntries, 0.2, answers);
    };
}

/// What the evenings reach, known by the words that tell of it, and that no minor has any part in them.
class EveningWatch : public bot::Watch {
    // Kind and Name are what gets noted; File and Key are the text by which the outcome is
    // recognised.
    struct Outcome {
        std::string Kind, Name, File, Key;
    };

    static std::vector<Outcome> Outcomes() {
        const std::string club = "activities/night/NightClub", bar = "activities/night/NightBar";
        std::vector<Outcome> all{{"club", "Fight", club, "fight_request"},
                                 {"club", "Hookup", club, "hookup_content"},
                                 {"club", "Drug", club, "content/Drug"},
                                 {"bar", "Fight", bar, "fight_request"},
                                 {"bar", "Hookup", bar, "hookup_content"},
                                 {"evening", "DancersOffer", "activities/night/StripClub", "sex_popup_content"},
                                 {"evening", "ActivityParty", "activities/night/Party", "content"}};
        // Taken from the enum itself, so a new result is watched without a change here, provided
        // its text key is its name followed by "_result".
        for (auto result : reflect::ValuesOf<BeerManiaResult>())
            all.push_back({"contest", reflect::NameOf(result), "activities/night/BeerMania",
                           reflect::NameOf(result) + "_result"});
        for (auto result : {RaceResult::Win, RaceResult::Lose, RaceResult::Crash})
            all.push_back({"race", reflect::NameOf(result), "activities/night/StreetRacing",
                           "result/" + reflect::NameOf(result)});
        // Generic because the two settings have types of their own; they need only share Tales and
        // Text. A tale counts as told once its opening was shown.
        auto addTales = [&](const auto& event) {
            for (const auto& tale : event.Tales)
                all.push_back({"outing-tale", reflect::NameOf(tale.Type), event.Text.File, tale.Opening});
        };
        addTales(SettingsProvider::Get<PotteryMasterClubEventSettings>());
        addTales(SettingsProvider::Get<DancePartyEventSettings>());
        return all;
    }
    static int VisitsTo(Entry entry) { return Visits::OfLife(reflect::NameOf(entry)); }
    static std::vector<Entry> Counted() {
        std::vector<Entry> all;
        for (const auto* entries : {&NightEntries, &SearchEntries, &OutingEntries})
            all.insert(all.end(), entries->begin(), entries->end());
        // The party is already among the outcomes as "evening", known by its text. Left in here,
        // it would be noted a second time under the same kind and name.
        std::erase(all, Entry::ActivityParty);
        return all;
    }

    void OnPopup(const PopupViewBase& popup) override {
        const auto* date = popup.Shows<FindLovePopup>();
        const auto* night = popup.Shows<HookUpPopup>();
        // At most the pointer that was found is followed, hence the same choice inside the call.
        if ((date || night) && !Adults(Me(), date ? *date->Npc : *night->Npc))
            Fail("a stranger's card concerns a minor");
    }

    void OnYear() override {
        // Visits of the current date were made at the adult age and are allowed. With 3 in the
        // whole life and 2 today, one must have been made earlier, as a minor.
        if (Me().AgeInYears() == AdultAge)
            for (Entry entry : Counted())
                if (VisitsTo(entry) > Visits::Today(reflect::NameOf(entry)))
                    Fail("a minor went to " + reflect::NameOf(entry));
        const auto people = Vitora::Model::Instance().GetAliveNpcEntities();
        for (ecs::Entity entity : people) {
            const Npc& npc = *entity.At<Components::NpcComponent>().Npc;
            // Once true it stays true. The previous relationship is looked at too, so that a
            // partner won and lost between two yearly looks still counts.
            _hadAPartner |=
                npc.IsClosePartner() || npc.PreviousPersonalRelationship == PersonalRelationshipType::SignificantOther;
        }
        // Noted at exactly this age, so lives that end sooner add nothing to the share.
        if (Me().AgeInYears() == 30) Notes().Share("had_a_partner_by_30", _hadAPartner);
        if (Me().AgeInYears() == 60) Notes().Figure("people_in_the_world_at_60", static_cast<double>(people.size()));
    }

    void OnDeath() override {
        auto note = [&](const std::string& kind, const std::string& name, bool reached) {
            reached ? Notes().Reach(kind, name) : Notes().Know(kind, name);
        };
        for (const Outcome& outcome : Outcomes()) {
            // A file may have shown no words at all, so its absence means not reached. The key is
            // lowered before the search, which relies on the recorded words being in lower case.
            auto file = Notes().Words.find(outcome.File);
            note(outcome.Kind, outcome.Name,
                 file != Notes().Words.end() && file->second.contains(text::Lower(outcome.Key)));
        }
        // The count turns into a yes or no here: one visit in the whole life is enough.
        for (Entry entry : Counted()) note("evening", reflect::NameOf(entry), VisitsTo(entry));
        const auto* health =
            Vitora::Model::Instance().GetFirst<Components::CharacterComponent>().TryGet<Components::HealthComponent>();
        const bool ofARace = health && health->DeathType == DeathType::StreetRacing;
        // One note for each race of this life, and only the last can be the deadly one. Three
        // races and a death in the third give no, no, yes: one in three.
        for (int race = VisitsTo(Entry::StreetRacing); race > 0; --race)
            Notes().Share("race_kills", ofARace && race == 1);
    }

    bool _hadAPartner = false;
};
REGISTER_WATCH(EveningWatch);

} // namespace
