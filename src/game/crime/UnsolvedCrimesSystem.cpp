/*
 * Goes through the open crimes of all persons when a new date iteration begins and draws for each
 * whether the police solve it. Crimes that have grown too old are closed first. Of those solved,
 * the mildest is charged and the rest are dropped with it. For the character a popup opens the
 * queue in which the arrest then follows.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/CrimeSettings.h"
#include "game/crime/Detention.h"
#include "game/crime/prison/Sentence.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

/// Each year the police take up their old files, with less and less hope.
class UnsolvedCrimesSystem : public ecs::System {
    static constexpr int YearsUntilClosed = 15;

    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _persons) {
            // Only the character can be held. While they are, their old crimes are neither drawn
            // for nor closed.
            const bool isHeld = entity.Has<CharacterComponent>() && Crimes::IsTaken(Home());
            if (!Death::IsDying(entity) && !isHeld) Investigate(entity, *entity.At<PersonComponent>().Person);
        }
    }

private:
    static int YearsSince(const Crime& crime) {
        return WorldDateModule::CurrentDate().TotalYears() - crime.WorldDate.TotalYears();
    }

    static bool IsSolvedNow(const Crime& crime) {
        // A crime of this year is left alone, except street gang involvement, which is drawn for
        // at its full base chance.
        int years = YearsSince(crime);
        // With half-year steps a crime of the running year is not old yet.
        if (crime.Resolved() || (years <= 0 && crime.CrimeType != CrimeType::StreetGangInvolvement)) return false;
        // A chance of 20 solves the crime when the draw is 20 or lower, and a negative chance
        // never does.
        return CrimeListSettings::Of(crime.CrimeType).ChanceAt(years) >= Chance().Real(0, 100);
    }

    void Investigate(ecs::Entity entity, const Person& person) {
        std::vector<Crime*> solved;
        for (const auto& crime : person.CrimeHistoryList) {
            // Closing comes before the draw, which passes over resolved crimes. The last draw is
            // therefore made at an age of 14 years.
            if (YearsSince(*crime) >= YearsUntilClosed) crime->Resolve();
            if (IsSolvedNow(*crime)) solved.push_back(crime.get());
        }
        if (solved.empty()) return;

        // Mildest means the lowest upper end of the term for this person's age; with 3, 8 and 3
        // years the first crime is taken. The list must not be empty here, which the return above
        // ensures.
        Crime& mildest = **std::ranges::min_element(solved, {}, [&](const Crime* crime) {
            return CrimeActivitiesSettings::Of(crime->CrimeType).GetTerm(person).Max;
        });
        // For anybody but the character the queue stays empty and the request leads to no arrest,
        // so their solved crimes are simply closed.
        Crimes::Caught(Home(), person, mildest,
                       {.Queue = entity.Has<CharacterComponent>() ? Knock(mildest, person) : ""});
        // The crimes not charged are closed too, so one year brings at most one arrest per person
        // and they do not come up again.
        for (Crime* crime : solved) crime->Resolve();
    }

    /// Whose time is up leaves in this very run.
    static bool StaysInside(const Person& culprit) {
        const Prison* cell = PrisonOf(culprit);
        return cell && (cell->LifeSentence() || cell->TimeLeft() > WorldDate{});
    }

    /// Gives the queue in which the arrest follows.
    std::string Knock(const Crime& crime, const Person& culprit) {
        auto text = [](std::string_view key) {
            return LocalizationProvider::GetRandom(SettingsProvider::Get<CrimeListSettings>().LocalizedText, key);
        };
        // The button holds a pointer to this system, which therefore has to outlive the popup.
        DefaultPopup popup{
            .HeaderText = text("title"),
            .ContentText = text(StaysInside(culprit) ? "content/prison" : "content"),
            .Icon = "🚪",
            .ActionsSettings = {{.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }}},
            .InfoTextSettings = {{.Title = text("crime"),
                                  .Value = Extensions::Capitalize(Crimes::NameOf(crime.CrimeType))},
                                 {.Title = text("years"), .Value = std::to_string(YearsSince(crime))}},
            .CloseButtonActive = false,
            .Accent = "coral"};
        // The queue is not completed here, because the arrest adds its own popups to it.
        std::string queue = Chance().Guid();
        PopupQueueManager::Instance().CreateQueueIfNotExist(queue);
        PopupQueueManager::Instance().AddPopup(queue, ShowPopup(std::move(popup)));
        return queue;
    }
};
REGISTER_SYSTEM(UnsolvedCrimesSystem);

} // namespace
