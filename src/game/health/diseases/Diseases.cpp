/*
 * Serves requests to cure or infect people as they arrive, and lets illnesses act on the character
 * and the npcs when a year passes. A case is a shared `Disease` object on a person's list: its
 * fixed numbers are looked up by id through `KindOf`, and what has happened so far is kept on the
 * case. `Infect` and `Cure` merely leave request components, which `DiseasesSystem::Run` serves.
 * Cures come first, then infections, then the yearly part, in which a character may lose the job
 * or die, and may catch something new.
 */
#include "game/health/diseases/Diseases.h"

#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/QueueAlone.h"

#include <cmath>

using namespace Components;

// `Run` reads these two without removing them, unlike the infection requests, which it takes off
// itself.
REGISTER_ONE_FRAME(HealingRequest);
REGISTER_ONE_FRAME(MultiHealingRequest);

namespace Diseases {

// Throws on an unknown id, so callers may use the result unchecked. Saved cases of unknown kinds
// are already dropped in `DiseasesSettings::FindDiseaseSettings`.
const DiseaseSettings& KindOf(const Disease& disease) {
    const DiseaseSettings* kind = DiseasesSettings::Get().Find(disease.SettingsId);
    if (!kind) throw std::logic_error("somebody has an illness of no known kind: " + disease.SettingsId);
    return *kind;
}

std::shared_ptr<Disease> CaseOf(const DiseaseSettings& kind) {
    return std::make_shared<Disease>(BaseObject::NewId(), kind.Id);
}

List Held(const Person& person, DiseaseSettings::DiseasesType type) {
    List held;
    for (const auto& disease : person.CurrentDiseases)
        if (KindOf(*disease).Is(type)) held.push_back(disease);
    return held;
}

// Adds up the kind's fixed chance and the case's own growth without a cap, so many illnesses can
// pass 100. A kind with a chance of 5 that grows by 2 a year counts 5 + 6 = 11 after three years.
float DeathChanceFromDisease(const Character& character) {
    int sum = 0;
    for (const auto& disease : character.CurrentDiseases)
        sum += KindOf(*disease).DeathChance + disease->DeathChanceGrowth;
    return static_cast<float>(sum);
}

void Infect(ecs::Entity person, std::string_view kindId) {
    if (const DiseaseSettings* kind = DiseasesSettings::Get().Find(kindId))
        person.Put(DiseaseFromSettingRequest{*kind});
}

void Cure(ecs::Entity character, const List& diseases) {
    for (const auto& disease : diseases)
        if (!IsBeingCured(character, disease)) character.GetOrAdd<MultiHealingRequest>().Diseases.push_back(disease);
}

// Compares pointers, not kinds: the question is about this very case, so callers must pass the
// object from the person's list.
bool IsBeingCured(ecs::Entity character, const std::shared_ptr<Disease>& disease) {
    const auto* one = character.TryGet<HealingRequest>();
    const auto* many = character.TryGet<MultiHealingRequest>();
    return (one && one->Disease == disease) || (many && std::ranges::count(many->Diseases, disease) > 0);
}

void RemoveAll(Person& person) { person.CurrentDiseases.clear(); }

void Reorder(Person& person) {
    List& list = person.CurrentDiseases;
    int count = static_cast<int>(list.size());
    // Takes the first entry out and puts it back further down, once per entry. With A, B, C and a
    // draw of 1 the first two are rotated, which gives B, A, C. The test for more than one entry
    // also keeps `begin() + 1` valid on an empty list.
    for (int turn = 0; count > 1 && turn < count; ++turn)
        std::rotate(list.begin(), list.begin() + 1, list.begin() + 1 + Chance().Whole(count - 1));
}

} // namespace Diseases

namespace {

using DiseaseClass = DiseaseSettings::DiseasesType;

/// A chance of 0 draws nothing and never happens.
bool Befalls(float percent) { return percent > 0 && Chance().Real(0, 100) <= percent; }

// Goes by the id of the kind, so a second case of the same illness counts as held although it is
// another object.
bool Holds(const Person& person, const DiseaseSettings& kind) {
    return std::ranges::any_of(person.CurrentDiseases, [&](const auto& held) { return held->SettingsId == kind.Id; });
}

// The common gate for the character and the npcs. It keeps a person at one case per kind as long
// as new cases pass through here.
bool CanCatch(const Person& person, const DiseaseSettings& kind) {
    return !Holds(person, kind) && (!kind.Is(DiseaseClass::STD) || Adults(person));
}

// `set` replaces the value, otherwise `value` is added, so a negative one lowers it. A parameter
// that the person lacks is skipped.
void ApplyEffect(Person& person, ParameterType type, float value, bool set) {
    Parameter* parameter = person.Parameters->Get(type);
    if (parameter) set ? parameter->Set(value) : parameter->Inc(value);
}

/// The case's own copy of its kind's effects: what it took, and which of those that strike once have struck.
std::vector<DiseaseEffects>& LedgerOf(Disease& disease) {
    const auto& effects = Diseases::KindOf(disease).EffectsList;
    // A fresh case has an empty ledger and gets its copy here. A saved one of the same length is
    // kept with its `used` marks; a different length, after the kind's effects were changed,
    // starts the ledger anew.
    if (disease.LostEffects.size() != effects.size()) disease.LostEffects = effects;
    return disease.LostEffects;
}

void ApplyEffects(Person& person, Disease& disease) {
    const auto& effects = Diseases::KindOf(disease).EffectsList;
    auto& ledger = LedgerOf(disease);
    for (std::size_t i = 0; i < effects.size(); ++i) {
        const DiseaseEffects& effect = effects[i];
        // The order of the test matters: a yearly effect strikes at each call and leaves its mark
        // alone, while another one sets the mark and strikes just the first time. An effect of -10
        // takes 30 in three calls if it is yearly, and 10 if it is not. `Static` sets the value
        // instead of adding to it, but not for yearly effects.
        if (effect.PerYear || !std::exchange(ledger[i].used, true))
            ApplyEffect(person, effect.Parameter, effect.Value, effect.Static && !effect.PerYear);
    }
}

void LostParameters(Disease& disease) {
    for (const DiseaseEffects& effect : Diseases::KindOf(disease).EffectsList)
        for (DiseaseEffects& lost : LedgerOf(disease))
            if (lost.Parameter == effect.Parameter && lost.Static == effect.Static && lost.PerYear == effect.PerYear)
                lost.Value = effect.PerYear ? lost.Value + effect.Value : effect.Value;
}

/// The risks of a year, in percent. Health of exactly 25 or 50 lies in no band.
float RiskByHealth(float health, float good, float middling, float poor) {
    if (health > 50) return good;
    if (health > 25 && health < 50) return middling;
    return health < 25 ? poor : 0;
}
// Unlike the bands above, these have no gaps: an edge belongs to the worse side, so health of
// exactly 75 gives 2, 50 gives 4 and 25 gives 8.
float RiskOfStress(float health) { return health > 75 ? 1.f : health > 50 ? 2.f : health > 25 ? 4.f : 8.f; }

/// Who falls ill, what it does to them year by year, and how it ends.
class DiseasesSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent, HealthComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<CharacterComponent, HealingRequest>> _healings{this};
    ecs::Filter<ecs::Inc<CharacterComponent, MultiHealingRequest>> _multiHealings{this};
    ecs::Filter<ecs::Inc<PersonComponent, DiseaseFromSettingRequest>> _infectionsByKind{this};
    ecs::Filter<ecs::Inc<PersonComponent, DiseaseRequest>> _infections{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        // Cures are served before infections, so somebody cured and infected with the same kind in
        // one frame can catch it: `Holds` no longer finds the old case.
        for (ecs::Entity entity : _healings) Healing(CharacterOn(entity), entity.At<HealingRequest>().Disease);
        for (ecs::Entity entity : _multiHealings)
            for (const auto& disease : entity.At<MultiHealingRequest>().Diseases) Healing(CharacterOn(entity), disease);
        for (ecs::Entity entity : _infectionsByKind) {
            // The id is passed by reference out of the request, so the request may be removed only
            // after the call.
            Serve(entity, entity.At<DiseaseFromSettingRequest>().DiseaseSettings.Id);
            entity.Remove<DiseaseFromSettingRequest>();
        }
        for (ecs::Entity entity : _infections) {
            // Just the kind is taken over. `Serve` makes a new case, so two people never share one
            // object with its ledger and years.
            if (const auto& disease = entity.At<DiseaseRequest>().Disease) Serve(entity, disease->SettingsId);
            entity.Remove<DiseaseRequest>();
        }
        // The requests above are served on every run; what follows needs the mark of a new year.
        if (_years.Empty()) return;
        for (ecs::Entity entity : _characters)
            if (!Death::IsDying(entity)) CharacterYear(entity);
        // New illnesses come before the effects, so what an npc catches now already strikes in
        // this year.
        NpcDiseases();
        NpcApplyEffects();
    }

private:
    static float ValueOf(const Person& person, ParameterType type) { return person.Parameters->Get(type)->Value(); }

    // ---- falling ill

    void Serve(ecs::Entity entity, const std::string& kindId) {
        const DiseaseSettings* kind = DiseasesSettings::Get().Find(kindId);
        if (!kind) return;
        // Characters carry a `PersonComponent` too, so this test decides who gets the popup, the
        // diary entry and the effects at once.
        if (entity.Has<CharacterComponent>())
            DiseaseToCharacter(CharacterOn(entity), *kind);
        else
            DiseaseToNpc(*entity.At<PersonComponent>().Person, *kind);
    }

    // Silent, and without effect for now: the effects follow in `NpcApplyEffects`.
    static void DiseaseToNpc(Person& npc, const DiseaseSettings& kind) {
        if (CanCatch(npc, kind)) npc.CurrentDiseases.push_back(Diseases::CaseOf(kind));
    }

    void DiseaseToCharacter(Character& character, const DiseaseSettings& kind) {
        if (!CanCatch(character, kind)) return;
        Tell(character, kind, "disease_get");
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::DiseaseGot}});
        auto disease = Diseases::CaseOf(kind);
        // Must stand before `TakeEffect`, which may take the case off the list again. Added
        // afterwards, an illness that is over at once would stay.
        character.CurrentDiseases.push_back(disease);
        TakeEffect(character, disease);
        LoseRelationship(kind);
    }

    /// In a popup that is not lost behind others, and in the diary.
    void Tell(Character& character, const DiseaseSettings& kind, const std::string& news) {
        // `news` is the start of a key: "disease_back" leads to "disease_back_text" and
        // "disease_back_agelog". The header is the same for both kinds of news.
        auto words = [&](const std::string& key) {
            return StringUtils::Format(LocalizationProvider::GetRandom(key), {kind.GetName()});
        };
        DefaultPopup popup;
        popup.HeaderText = words("disease_get_header");
        popup.ContentText = words(news + "_text");
        if (kind.Is(DiseaseClass::B)) popup.ContentText += "\n\n" + words("disease_get_help");
        popup.Icon = DiseasesSettings::Get().Icon();
        popup.Accent = "coral";
        popup.CloseButtonActive = false;
        popup.HapticType = HapticPattern::Warning;
        popup.ActionsSettings = {{.Title = words("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }}};

        QueueAlone(ShowPopup(std::move(popup)));
        character.AgeLog.AddRecord(words(news + "_agelog"));
    }

    // Losses add up: if an npc's relationship type stands in two entries of 10 and 5, the npc
    // loses 15. It happens once, when the illness is caught, and not again each year.
    void LoseRelationship(const DiseaseSettings& kind) {
        for (ecs::Entity entity : _npcs) {
            Npc& npc = *entity.At<NpcComponent>().Npc;
            for (const auto& loss : kind.DiseaseLossRelationships)
                for (PersonalRelationshipType type : loss.RelationshipType)
                    if (type == npc.PersonalRelationship())
                        npc.Parameters->Get(ParameterType::Relationship)->Dec(loss.Value);
        }
    }

    /// When it comes, and each year after. It may be over at once.
    static void TakeEffect(Character& character, const std::shared_ptr<Disease>& disease) {
        LostParameters(*disease);
        ApplyEffects(character, *disease);
        // `disease` must not refer to an element of `CurrentDiseases` itself, since erasing moves
        // the elements while they are compared with it. Callers pass a local pointer or one from a
        // copy of the list.
        if (Befalls(Diseases::KindOf(*disease).ChanceToGetWell)) std::erase(character.CurrentDiseases, disease);
    }

    // ---- a cure

    void Healing(Character& character, const std::shared_ptr<Disease>& disease) {
        if (!disease) return;
        const DiseaseSettings& kind = Diseases::KindOf(*disease);
        if (kind.ReturnHalfParameters)
            for (const DiseaseEffects& lost : disease->LostEffects) GiveHalfBack(character, lost);
        for (const DiseaseEffects& effect : kind.PostEffectsList)
            ApplyEffect(character, effect.Parameter, effect.Value, effect.Static);
        bool returns = Befalls(kind.ChanceGetDiseaseAgain);
        // A case that was no longer on the list is not put back, whatever the draw said.
        if (std::erase(character.CurrentDiseases, disease) == 0 || !returns) return;
        // The same object returns, at the end of the list, with its growth, its remaining years
        // and its `used` marks. Effects that strike once therefore do not strike again.
        character.CurrentDiseases.push_back(disease);
        Tell(character, kind, "disease_back");
    }

    static void GiveHalfBack(Character& character, const DiseaseEffects& lost) {
        Parameter* parameter = character.Parameters->Get(lost.Parameter);
        // The sign is dropped, and the parameter decides the direction: a loss of 10 health gives
        // 5 back, and 20 points of added stress are eased by 10.
        float half = std::abs(lost.Value / 2);
        if (parameter) lost.Parameter == ParameterType::Stress ? parameter->Dec(half) : parameter->Inc(half);
    }

    // ---- a year

    void CharacterYear(ecs::Entity entity) {
        Character& character = CharacterOn(entity);
        // A copy, because `TakeEffect` erases from the real list during the loop. `GetInfected`
        // also needs the list as it stood when the year began.
        const Diseases::List held = character.CurrentDiseases;
        bool fired = false;
        for (const auto& disease : held) {
            const DiseaseSettings& kind = Diseases::KindOf(*disease);
            disease->DeathChanceGrowth += std::max(0, kind.DeathChancePerYears);
            // `|=` still evaluates the right side when `fired` is true, so each illness gets its
            // own draw, yet the job is lost once at most.
            fired |= Befalls(kind.ChanceBeFired);
            if (RunsOut(*disease)) Death::Kill(entity, DeathType::Disease);
            TakeEffect(character, disease);
        }
        // Whoever dies in this loop loses no job and catches nothing new.
        if (Death::IsDying(entity)) return;
        if (fired) LoseJob(entity);
        GetInfected(character, held);
    }

    /// Takes a year off a deadly illness.
    static bool RunsOut(Disease& disease) {
        const auto& years = Diseases::KindOf(disease).YearsToDeath;
        if (years.size() != 2) return false;
        // Holds the years still left, and 0 means that no term was drawn yet. If 4 is drawn, this
        // call leaves 3, and the fourth call reaches 0 and reports the end.
        std::int32_t& left = disease.YearsToDeathSkipped;
        if (left == 0) left = Range(years[0], years[1]).GetRandom();
        if (left >= 1) --left;
        return left == 0;
    }

    /// School and prison are not got rid of by being ill.
    static void LoseJob(ecs::Entity entity) {
        Character& character = CharacterOn(entity);
        // The cast also gives null without an occupation. A change that is already requested is
        // left as it is.
        if (!dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get()) ||
            entity.Has<ChangeOccupationRequest>())
            return;
        // The diary mentions the loss only if the change was accepted.
        if (Occupations::Change(entity))
            character.AgeLog.AddRecord(LocalizationProvider::GetRandom("disease_job_lost_agelog"));
    }

    /// What the year began with is not caught in it.
    void GetInfected(Character& character, const Diseases::List& held) {
        // Makes one independent draw per class, so a bad year can bring several illnesses. Class
        // STD is not drawn here; the character gets it through a request.
        auto risk = [&](DiseaseClass type, float percent) {
            if (!Befalls(percent)) return;
            auto kinds = DiseasesSettings::Get().KindsOf(type);
            // Comparing addresses works because `KindsOf` and `KindOf` both point into
            // `Configurations`. A case that ended earlier in this year is still in `held`, so it
            // is excluded too.
            for (const auto& disease : held) std::erase(kinds, &Diseases::KindOf(*disease));
            if (!kinds.empty()) DiseaseToCharacter(character, *Extensions::GetRandomElement(kinds));
        };
        // Both are read before the first draw, so an illness caught here does not change the odds
        // of the next class.
        float health = ValueOf(character, ParameterType::Health), stress = ValueOf(character, ParameterType::Stress);
        auto* education = dynamic_cast<const EducationService*>(character.CurrentOccupation.get());
        // At school, health of 60 means a risk of 2 percent, 40 means 3 and 10 means 6.
        if (education && education->IsSchool()) risk(DiseaseClass::A, RiskByHealth(health, 2, 3, 6));
        if (IsAdult(character)) risk(DiseaseClass::C, RiskByHealth(health, 0.5f, 2, 4));
        if (stress > 80) risk(DiseaseClass::B, RiskOfStress(health));
    }

    void NpcDiseases() {
        const auto& kinds = DiseasesSettings::Get().Configurations;
        // An npc gets at most one kind a year, picked from all classes. If `CanCatch` refuses it,
        // there is no second pick.
        for (ecs::Entity entity : _npcs)
            if (Chance().Whole(100) < 2 && !kinds.empty())
                DiseaseToNpc(*entity.At<NpcComponent>().Npc, Extensions::GetRandomElement(kinds));
    }

    // Npcs get just the effects: their cases do not grow deadlier here, run out of years or end by
    // themselves.
    void NpcApplyEffects() {
        for (ecs::Entity entity : _npcs) {
            Npc& npc = *entity.At<NpcComponent>().Npc;
            for (const auto& disease : npc.CurrentDiseases) ApplyEffects(npc, *disease);
        }
    }
};
REGISTER_SYSTEM_AS(DiseasesSystem, "Diseases");

} // namespace
