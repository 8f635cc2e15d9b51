#pragma once

#include "game/crime/prison/PrisonActivity.h"
#include "game/crime/prison/situations/PrisonEventSettings.h"

/// A question that prison asks by itself. A situation holds only its table of answers; its companion is whoever asks.
class PrisonSituationBase : public PrisonActivity {
public:
    void Run() override;

protected:
    struct Answer {
        /// Keys "button_" and "result_" end in these; the diary's is the result's with "_agelog".
        std::string Button, Result;
        /// Added, in this order.
        std::vector<std::pair<Value, float>> Changes{};
        Steps Does{};
        /// Once the result has been read.
        Steps Afterwards{};
    };
    struct Manner {
        bool WithSomebody = false, ForAdults = false;
        /// The life remembers that it was answered.
        bool Tracked = false;
    };
    explicit PrisonSituationBase(Manner manner) : _manner(manner) {}

    /// None when the situation is not listed.
    virtual const PrisonEventSettings* Listed() const = 0;
    virtual std::vector<Answer> Answers() = 0;
    /// Without one a situation `WithSomebody` passes unnoticed.
    virtual ecs::Entity Participant(Character& me) { return AnyPeer(Home(), me); }
    void Begin(ecs::Entity participant, std::string openQueue = {});

    static Step Fight();
    /// One or the other, by a draw when its turn comes.
    static Step ByChance(float percent, Steps then, Steps otherwise = {});

private:
    ActivityAbout About(Type) const override;
    Steps StepsOf(const Answer& answer);

    ecs::Filter<ecs::Inc<Components::PrisonSituationRequest>> _situationRequests{this};
    Manner _manner;
};

template<class Kind> class PrisonSituationSystem : public PrisonSituationBase {
protected:
    using PrisonSituationBase::PrisonSituationBase;
    const PrisonEventSettings* Listed() const override {
        return SettingsProvider::Get<PrisonEventsSettings>().Get<Kind>();
    }
    static const Kind& S() { return *SettingsProvider::Get<PrisonEventsSettings>().Get<Kind>(); }
};
