/*
 * Teaches a dog at most one command in a visit. The visit lists the commands and what the dog
 * knows of them, rolls once for the next one, shows the result and then counts the lesson. The
 * popup and the roll each look up the next command for themselves, so they agree only while the
 * dog's commands stay unchanged between them. Once nothing is left to learn, the only button ends
 * the visit before the roll.
 */
#include "game/core/Chance.h"
#include "game/pets/interactions/DogInteraction.h"

namespace {

/// The commands come in one order; a lesson tries the first that the dog does not know.
class DogCommunicationLearnCommands : public DogInteraction {
public:
    DogCommunicationLearnCommands() : DogInteraction(DogCommunicationType::LearnCommands) {}

private:
    using Self = DogCommunicationLearnCommands;
    using Command = LearnCommandsSettings::CommandSettings;
    static const LearnCommandsSettings& S() { return SettingsProvider::Get<LearnCommandsSettings>(); }
    LocalizedText Words() const override { return S().Localization; }
    // Record follows the result whether the lesson worked or not, so a failed one counts towards
    // the limit too.
    Steps Flow(Visit&) override { return {Ask(&Self::List), Result(&Self::Teach), &Self::Record, &Self::Finish}; }

    static bool Knows(const Dog& dog, const Command& command) {
        return std::ranges::count(dog.Commands, command.CommandType) > 0;
    }
    // Points into the settings and not to a copy, which lets List compare addresses. Null when the
    // dog knows every command.
    static const Command* NextOf(const Dog& dog) {
        for (const Command& command : S().Commands)
            if (!Knows(dog, command)) return &command;
        return nullptr;
    }
    static std::string NameOf(Visit& visit, const Command& command) {
        return visit.Text("command_type/" + reflect::NameOf(command.CommandType));
    }

    DefaultPopup List(Visit& visit) {
        using namespace StringExtensions;
        const Command* next = NextOf(DogOf(visit));
        DefaultPopup popup{.ContentText = Told(visit, next ? "main_description" : "nothing_left")};
        for (const Command& command : S().Commands) {
            const bool known = Knows(DogOf(visit), command);
            // With the first two of five commands known, those two are leaf, the third is ink and
            // the rest are mute.
            const char* colour = known ? "leaf" : &command == next ? "ink" : "mute";
            std::string state = visit.Text(known ? "command/learned" : "command/difficulty");
            if (!known) state += visit.Text("difficulty/" + reflect::NameOf(command.DifficultyType));
            popup.InfoTextSettings.push_back(
                {ColorTag(BoldTag(NameOf(visit, command)), colour), ColorTag(state, colour)});
        }
        auto praise = [](Visit& praising) { return Told(praising, "good_dog"); };
        popup.ActionsSettings = {next ? visit.Button("option") : visit.Button(praise, {End()})};
        return popup;
    }

    ResultPopup Teach(Visit& visit) {
        Dog& dog = DogOf(visit);
        // Not null here: with nothing left, List offers only a button that ends the visit.
        const Command& command = *NextOf(dog);
        // The roll may equal the chance: at 40, a roll of 40 succeeds and 41 fails.
        const bool learned = Chance().Whole(100) <= command.ChanceToLearn;
        const std::string name = NameOf(visit, command);
        visit.Me().AgeLog.AddRecord(Told(visit, learned ? "agelog/success" : "agelog/fail", {name}));
        if (!learned) return {.ContentText = Told(visit, "fail_result_pp/text", {name})};

        const Parameter &training = Dogs::Bar(dog, ParameterType::Training),
                        &happiness = Dogs::Bar(dog, ParameterType::Happiness);
        // Taken before the changes are applied; the references above are read again afterwards,
        // and the popup needs both values.
        const float trained = training.NormalizedValue(), happy = happiness.NormalizedValue();
        for (const DogChange& change : command.ParametersList) Dogs::Apply(dog, change);
        dog.LearnCommand(command.CommandType);
        return {
            .ContentText = Told(visit, "success_result_pp/text", {name}),
            .InfoBarSettings = {
                {.Title = visit.Text("dog/training"), .Value = training.NormalizedValue(), .PreviousValue = trained},
                {.Title = visit.Text("dog/happiness"), .Value = happiness.NormalizedValue(), .PreviousValue = happy}}};
    }
};
REGISTER_SYSTEM(DogCommunicationLearnCommands);

} // namespace
