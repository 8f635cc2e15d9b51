#pragma once

#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/crime/prison/Sentence.h"

struct Drug;

/// What is visited from a cell. Without an entry it is something that comes by itself, through `Happen`.
class PrisonActivity : public Activity {
public:
    explicit PrisonActivity(Type entry) : Activity(entry) {}
    PrisonActivity() : Activity(std::set<Type>()) {}

    bool CanDisplay(Type entry) override;

protected:
    using Value = ParameterType;

    virtual Steps Inside(Visit&) { return {}; }
    void Happen(Steps steps, ecs::Entity participant = {}, std::string openQueue = {});

    /// `Bars` count from here; at first from the start of the visit.
    static void Remember(Visit& visit);
    static std::vector<InfoBarSettings> Bars(Visit& visit, std::initializer_list<Value> values);
    static ResultPopup Outcome(std::string text, std::vector<InfoBarSettings> bars = {},
                               std::optional<HapticPattern> haptic = HapticPattern::MediumImpact);

    /// A cellmate on my side of eighteen, so that whatever comes of it may happen. None where there is none.
    static ecs::Entity AnyPeer(ecs::World& world, const Person& me);
    /// With the companion's name filled in, where there is one.
    static std::string Told(const Visit& visit, std::string_view key);
    static void Note(const Visit& visit, std::string_view key);
    /// A step that only writes the diary.
    static Step Noted(std::string key);

    /// The fight takes the visit's queue over. Gives its id.
    static std::string StartFight(Visit& visit, std::shared_ptr<Npc> attacker, bool controlled = true);
    /// A night with the companion. The visit goes on when it is over; `NightBars` then tell how it was.
    static Step Night();
    static std::vector<InfoBarSettings> NightBars(Visit& visit);
    /// One of these, in a dose below `maxDoseIndex`.
    static void TakeDrug(Visit& visit, const std::vector<Drug>& drugs, int maxDoseIndex);

    /// A draw from 0 to 100, as a real and as a whole number.
    static int WholePercent();

private:
    Steps Flow(Visit& visit) final;
};

/// "parameter_authority"; for a bar of a prisoner's value.
std::string PrisonBarTitle(ParameterType value);
/// From where to where such a value goes, both from 0 to 1.
InfoBarSettings PrisonBar(ParameterType value, float before, float after);
