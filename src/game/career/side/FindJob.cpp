/*
 * Offers part-time work, a way to leave it, and further studies. CanDisplay decides which of the
 * three doors are there, going by age, finished schooling, gang membership and whether a part-time
 * job is held. Of their taps only quitting is handled here: Run opens a question, and the job is
 * given up when its button is pressed.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/jobs/JobSettings.h"
#include "game/core/text/StringUtils.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace {

/// The doors to further studies and to part-time work, and the way out of it. A gang leaves no time for any of them.
class FindJob : public NavigationDoor {
    using Type = NavigationElementType;
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};

public:
    FindJob()
        : NavigationDoor(NavigationBlockType::Main,
                         {Type::FindPartTimeJob, Type::QuitPartTimeJob, Type::ContinueEducation}) {}

    // Taps are matched by type alone; those on the two other doors are passed over.
    void Run() override {
        for (ecs::Entity tap : _taps)
            if (tap.At<NavElementInteraction>().Type == Type::QuitPartTimeJob) AskToQuit();
    }

    // The checks run from the general to the particular. Without a character no door shows, and
    // the null test must stay first, since the entity is asked about the gang only after it.
    bool CanDisplay(Type type) override {
        auto me = Me();
        // A gang looks for no other work; what one has can always be given up.
        if (!me || (type != Type::QuitPartTimeJob && _characters.First().Has<GangMemberComponent>())) return false;
        // Answered before part-time work is looked at, so holding such a job does not hide further
        // studies. A finished high school is what counts.
        if (type == Type::ContinueEducation)
            return me->FindCompletedEducationByType(EducationType::HighSchool) != nullptr;
        // Finding and quitting exclude each other: who has a job sees only the way out, who has
        // none only the search, and that from the least age on.
        if (me->CurrentPartTimeOccupations) return type == Type::QuitPartTimeJob;
        return type == Type::FindPartTimeJob &&
               me->AgeInYears() >= SettingsProvider::Get<PartTimePositionSettings>().MinAge;
    }

    // Only the quit entry is reworded, with the name of the job as its description. Without a
    // character or a job the plain data goes back.
    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = NavigationDoor::GetButtonData(type);
        auto me = Me();
        const PartTimeServices* job = me ? PartTimeServices::Of(*me) : nullptr;
        if (type != Type::QuitPartTimeJob || !job) return data;
        data->Title = CommonText("part_time_quit");
        data->Description = job->PartTimePositionConfiguration->NameDefault();
        return data;
    }

private:
    std::shared_ptr<Character> Me() const {
        const auto* component = _characters.First().TryGet<CharacterComponent>();
        return component ? component->Character : nullptr;
    }

    void AskToQuit() {
        auto me = Me();
        // Asked again here, because the tap is matched by type without going through CanDisplay.
        if (!me || !me->CurrentPartTimeOccupations) return;
        // Holds the character by shared pointer, so that they are still there when the button is
        // pressed, however long the popup stays open.
        auto quit = [this, me] {
            HapticProvider::Haptic(HapticPattern::MediumImpact);
            Home().Post(HideCurrentPopup{});
            Home().Post(NavigationHome{});
            // Null clears the part-time job. From then on CanDisplay offers the search again in
            // place of the way out.
            SetPartTimeOccupation(*me, nullptr);
            me->AgeLog.AddRecord(SettingsProvider::Get<JobSettings>()._text.EndPartTimeSelf());
        };
        Home().Post(ShowPopup(
            DefaultPopup{.HeaderText = CommonText("part_time_quit"),
                         .ContentText = CommonText("part_time_try_quit"),
                         .Icon = SettingsProvider::Get<Icons>().IconOf(Type::QuitPartTimeJob),
                         .ActionsSettings = {{.Title = CommonText("part_time_quit_button"),
                                              .Action = quit,
                                              .ActionButtonSoundType = ActionButtonSoundType::QuitPartTime}}}));
    }
};
REGISTER_SYSTEM(FindJob);

} // namespace
