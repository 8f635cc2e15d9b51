/*
 * Runs the screen of the character's main occupation: it words the entries, answers taps and shows
 * the popups that follow. Every subclass instance asks Me() whether the present occupation is its
 * own, and stays out of the way when it is not. Button and screen data start from what the menus
 * give and are then changed according to whether the occupation is a school or a job. Taps arrive
 * in Run, which opens the profile, passes on the wish to resign, or carries out working harder and
 * skipping, both limited by counters kept on the character's entity.
 */
#include "game/career/screens/OccupationScreen.h"

#include "game/career/OccupationEvents.h"
#include "game/career/jobs/Effort.h"
#include "game/career/jobs/ProductivitySettings.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/WorkComponents.h"
#include "game/model/person/CharacterUtils.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/ChangedFrom.h"

using namespace Components;
using Type = NavigationElementType;

namespace {

const EducationSettings& Schools() { return SettingsProvider::Get<EducationSettings>(); }

float StressOf(const Character& character) {
    return character.Parameters->Get(ParameterType::Stress)->NormalizedValue();
}

/// What only schools have pictures of their own for; the menus' picture serves where there is none.
ui::Sprite SchoolIcon(Type type, const EducationService& education) {
    switch (type) {
    case Type::ColleaguesDirectory:
        return Schools()._colleaguesSpriteSetting;
    case Type::CurrentOccupationProfile:
    case Type::CurrentOccupationScreen:
        return education.Settings()._educationIconSetting;
    case Type::OccupationWorkHarder:
        return Schools()._workHarderSpriteSetting;
    case Type::OccupationResign:
        return Schools()._resignSpriteSetting;
    case Type::OccupationSkip:
        return Schools()._skipSpriteSetting;
    case Type::OccupationProductivity:
        return Schools()._productivitySpriteSetting;
    default:
        return {};
    }
}

// Picks random words for classmates or colleagues; for an occupation that is neither a school nor
// a job, `otherwise` comes back unchanged.
std::string DirectoryDescription(const MainOccupation& occupation, std::string otherwise) {
    if (dynamic_cast<const EducationService*>(&occupation))
        return LocalizationProvider::GetRandom("occupation_classmates_descr");
    if (dynamic_cast<const SimpleWorkService*>(&occupation))
        return LocalizationProvider::GetRandom("occupation_colleagues_descr");
    return otherwise;
}

/// Empty while nothing bad will come of it.
std::string ProductivityWarning(const SimpleWorkService* job, const EducationService* education) {
    // The bound itself counts as low: 0.3 brings the warning, 0.31 does not.
    if (job && job->Productivity->NormalizedValue() <= 0.3f)
        return LocalizationProvider::GetRandom("occupation_productivity_low");
    // The grade is taken from the raw value, not from the normalized one used for jobs. Primary
    // school is left out, so a D there brings no warning.
    if (education && education->Type != EducationType::PrimarySchool &&
        Schools().GetGrade(education->Productivity->Value()) == EducationGrade::D)
        return LocalizationProvider::GetRandom("occupation_grades_low");
    return {};
}

/// "Sailor (rank 1)"
std::string Rank(const PositionConfiguration& position, const Character& character) {
    const auto& rungs = SettingsProvider::Get<PositionsSettings>().GetChain(position).Positions;
    // The index in the chain plus one: the first position is rank 1, and one at index 2 is rank 3.
    auto place = std::ranges::find(rungs, position.Id, &PositionRef::Name) - rungs.begin() + 1;
    return position.Name(&character) + " (" + CommonText("rank") + " " + std::to_string(place) + ")";
}

} // namespace

// Null when there is no character, when they have no main occupation, or when it belongs to
// another subclass. The other methods rely on this one test, so a non-null result also means that
// CurrentOccupation can be dereferenced.
std::shared_ptr<Character> OccupationScreen::Me() const {
    ecs::Entity entity = _characters.First();
    auto character = entity ? entity.At<CharacterComponent>().Character : nullptr;
    return character && character->CurrentOccupation && IsMine(*character->CurrentOccupation) ? character : nullptr;
}

// Taken from the subclass's Entries, which is pure virtual here, so this must not be called while
// the base is still being constructed.
std::set<Type> OccupationScreen::Types() {
    std::set<Type> types;
    for (const auto& [type, texts] : Entries()) types.insert(type);
    return types;
}

// An entry needs both: a place in the subclass's map and a character whose occupation is of this
// kind.
bool OccupationScreen::CanDisplay(Type type) { return Entries().contains(type) && Me(); }

// The same two types for which GetButtonData sets CanTransition. Work, skip, resign and profile
// taps are handled in Run instead.
bool OccupationScreen::OnClick(Type type) {
    return type == Type::CurrentOccupationScreen || type == Type::ColleaguesDirectory;
}

// Both ways out return filled data, which is why the popups below read the icon from the result
// without a check. When the occupation is not of this kind, the menus' data goes back untouched.
std::optional<NavigationButtonData> OccupationScreen::GetButtonData(Type type) {
    auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
    auto character = Me();
    if (!character) return data;
    const MainOccupation& occupation = *character->CurrentOccupation;
    auto* education = dynamic_cast<const EducationService*>(&occupation);
    auto* job = dynamic_cast<const SimpleWorkService*>(&occupation);

    // at() throws for a type that the subclass does not list, so ask only for entries found in
    // Entries(). Empty keys leave the menus' words in place.
    const EntryTexts& texts = Entries().at(type);
    if (!texts.ButtonTitle.empty()) data.Title = CommonText(texts.ButtonTitle);
    if (!texts.ButtonDescription.empty()) data.Description = CommonText(texts.ButtonDescription);
    // Comes before the switch, so that an icon chosen there for a job's position has the last
    // word.
    if (education)
        if (ui::Sprite icon = SchoolIcon(type, *education); !icon.empty()) data.Icon = icon;
    switch (type) {
    case Type::CurrentOccupationProfile:
        // Only careers marked as VIP show a rank; other jobs keep the description set above.
        if (job && job->PositionConfiguration->IsVipCareer())
            data.Description = Rank(*job->PositionConfiguration, *character);
        if (job && !job->PositionConfiguration->IconSetting.empty())
            data.Icon = job->PositionConfiguration->IconSetting;
        // The profile shares its title with the screen entry, but the comparison below lets only
        // the screen entry lead on to another page.
        [[fallthrough]];
    case Type::CurrentOccupationScreen:
        data.Title = education ? education->Name(nullptr) : occupation.Organization->Name();
        data.CanTransition = type == Type::CurrentOccupationScreen;
        break;
    case Type::ColleaguesDirectory:
        data.Title = occupation.ColleaguesDirectoryName();
        data.Description = DirectoryDescription(occupation, data.Description);
        data.CanTransition = true;
        break;
    // The slider takes the place of a description. Its colour is inverted because here a full bar
    // is the bad end.
    case Type::OccupationStress:
        data.Title = CommonText("occupation_stress");
        data.Description.clear();
        data.Progress = StressOf(*character);
        data.InvertSliderColor = true;
        break;
    case Type::OccupationProductivity:
        data.Description.clear();
        if (job) data.Progress = job->Productivity->NormalizedValue();
        if (education) data.Progress = education->Productivity->NormalizedValue();
        // The description is empty while all goes well, so the row then shows just its progress.
        data.Description = ProductivityWarning(job, education);
        break;
    default:
        break;
    }
    return data;
}

// The directory gets the same title and description rule as its button, so that the row and the
// page it opens agree. Types other than the directory and the occupation screen keep the menus'
// data.
std::optional<NavigationScreenData> OccupationScreen::GetScreenData(Type type) {
    auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
    auto character = Me();
    if (!character) return data;
    const MainOccupation& occupation = *character->CurrentOccupation;
    if (type == Type::ColleaguesDirectory) {
        data.Title = occupation.ColleaguesDirectoryName();
        data.Description = DirectoryDescription(occupation, data.Description);
    }
    if (type != Type::CurrentOccupationScreen) return data;
    // The cast serves as a yes or no: a student reads a fixed description, anybody else the name
    // of the organization.
    bool learns = dynamic_cast<const EducationService*>(&occupation);
    data.Title = occupation.Name(character.get());
    // Not every occupation need have a name of its own; the organization's name fills the gap.
    if (data.Title.empty()) data.Title = occupation.Organization->Name();
    data.Description = learns ? CommonText("occupation_student") : occupation.Organization->Name();
    if (const auto& icon = learns ? Schools()._educationSpriteSetting : Schools()._workSpriteSetting; !icon.empty())
        data.Icon = icon;
    return data;
}

// ---------------------------------------------------------------- taps

void OccupationScreen::Run() {
    // Each subclass instance goes through all taps, so the element is compared with `this` to keep
    // one tap from being answered by several screens. Me() is asked again for each tap, and the
    // handlers below count on its being non-null.
    for (ecs::Entity entity : _interactions) {
        const auto& tap = entity.At<NavElementInteraction>();
        auto character = Me();
        if (tap.NavElement.get() != this || !character) continue;
        if (tap.Type == Type::CurrentOccupationProfile)
            Home().Post(ShowPopup(Profile(*character)));
        else if (tap.Type == Type::OccupationWorkHarder)
            WorkHarder(_characters.First());
        else if (tap.Type == Type::OccupationSkip)
            Skip(_characters.First());
        else if (tap.Type == Type::OccupationResign)
            OnClickResign(*character);
    }
}

// Expects Me() to be non-null, as Run has made sure. Once the limit is reached, only the cooldown
// popup is shown: no effort is made, no visit tracked and nothing written in the diary.
void OccupationScreen::WorkHarder(ecs::Entity character) {
    ActionTexts texts = WorkHarderTexts();
    ActionButtonSettings ok = Ok();
    // The counter is only read here. With a limit of 3, counts of 0, 1 and 2 go through, and a
    // count of 3 meets the cooldown.
    if (character.GetOrAdd<WorkHarderComponent>().Count >=
        SettingsProvider::Get<ProductivitySettings>().WorkHarderCountPerIteration)
        return ShowActionPopup(Type::OccupationWorkHarder, std::move(texts.CooldownPopup), std::move(ok));

    HapticProvider::Haptic(HapticPattern::MediumImpact);
    // The old value must be read before Effort::WorkHarder runs, or the popup's bar would have
    // nothing to compare the new value with. Zero stands in where the occupation has no
    // productivity; ProductivityBar then shows no bar at all.
    const auto productivity = WorldGenerator::ProductivityOf(Me()->CurrentOccupation.get());
    const float before = productivity ? productivity->NormalizedValue() : 0;
    Effort::WorkHarder(Home(), character);
    // Each boss among the people with parameters gets an event of their own, with that boss as the
    // one concerned.
    for (ecs::Entity npc : _npcs)
        if (npc.At<NpcComponent>().Npc->IsBoss())
            Home().Post(
                ActivityFinished{Type::OccupationWorkHarder, {npc}, std::make_shared<WorkHarderActivityResult>()});
    Visit(Type::OccupationWorkHarder);
    // The diary entry and the popup's words come from the single draw at the top. Calling
    // WorkHarderTexts again could pair words that do not belong together.
    character.At<CharacterComponent>().Character->AgeLog.AddRecord(std::move(texts.DiaryEntry));
    ok.ActionButtonSoundType = ActionButtonSoundType::WorkHard;
    Home().Post(ShowPopup(ResultPopup{.HeaderText = CommonText(Entries().at(Type::OccupationWorkHarder).PopupHeader),
                                      .ContentText = std::move(texts.Popup),
                                      .Icon = GetButtonData(Type::OccupationWorkHarder)->Icon,
                                      .InfoBarSettings = ProductivityBar(before),
                                      .ActionsSettings = {Refreshing(std::move(ok))}}));
}

// Reads the productivity afresh and sets it against `before`. An occupation without productivity,
// or a subclass without an entry for it, as primary school is, gets an empty list, since the bar
// takes its title from that entry.
std::vector<InfoBarSettings> OccupationScreen::ProductivityBar(float before) const {
    const auto now = WorldGenerator::ProductivityOf(Me()->CurrentOccupation.get());
    const auto entry = Entries().find(Type::OccupationProductivity);
    if (!now || entry == Entries().end()) return {};
    return {{.Title = CommonText(entry->second.ButtonTitle),
             .Value = now->NormalizedValue(),
             .PreviousValue = ChangedFrom(before)}};
}

void OccupationScreen::Skip(ecs::Entity character) {
    Home().Post(ActivityFinished{Type::OccupationSkip, {}, std::make_shared<OccupationSkip>()});
    ActionTexts texts = SkipWorkTexts();
    ActionButtonSettings ok = Ok();
    // The same kind of limit as for working harder, but with its own counter and its own setting.
    if (character.GetOrAdd<SkipWorkComponent>().Count >=
        SettingsProvider::Get<ProductivitySettings>().SkipWorkCountPerIteration)
        return ShowActionPopup(Type::OccupationSkip, std::move(texts.CooldownPopup), std::move(ok));

    HapticProvider::Haptic(HapticPattern::MediumImpact);
    // The skipping itself is only requested here, by a component on the character's entity; this
    // method sees to the tracking, the diary and the popup.
    character.Put(SkipWorkRequestComponent{1});
    Visit(Type::OccupationSkip);
    _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::WorkSkipped}});
    character.At<CharacterComponent>().Character->AgeLog.AddRecord(std::move(texts.DiaryEntry));
    ok.ActionButtonSoundType = ActionButtonSoundType::SkipWork;
    ShowActionPopup(Type::OccupationSkip, std::move(texts.Popup), std::move(ok));
}

void OccupationScreen::Visit(Type type) { _tracker->Track(OccupationActivityVisit{reflect::NameOf(type), 1}); }

ActionButtonSettings OccupationScreen::Refreshing(ActionButtonSettings button) {
    // The old action moves into the new one before being replaced, so the popup is hidden first
    // and the buttons are refreshed after that. The old action is called without a check, so the
    // button must come with one, as those from Ok() do.
    button.Action = [this, hide = std::move(button.Action)] {
        hide();
        Home().Post(RefreshActionScreenButtons{});
    };
    return button;
}

// The type must be in Entries(), as its popup header is looked up with at(). The button is wrapped
// by Refreshing here, so callers pass it plain.
void OccupationScreen::ShowActionPopup(Type type, std::string content, ActionButtonSettings button) {
    Home().Post(ShowPopup(DefaultPopup{.HeaderText = CommonText(Entries().at(type).PopupHeader),
                                       .ContentText = std::move(content),
                                       .Icon = GetButtonData(type)->Icon,
                                       .ActionsSettings = {Refreshing(std::move(button))}}));
}

// Nothing is given up until the second button is pressed; staying only hides the popup. The three
// texts are moved in, and the diary's message waits inside the button's action.
void OccupationScreen::AskToResign(std::string popupTitle, std::string popupContent, std::string message) {
    auto hide = [this] { Home().Post(HideCurrentPopup{}); };
    Home().Post(
        ShowPopup(DefaultPopup{.HeaderText = std::move(popupTitle),
                               .ContentText = std::move(popupContent),
                               .Icon = GetButtonData(Type::OccupationResign)->Icon,
                               .ActionsSettings = {{.Title = CommonText("occupation_resign_stay"), .Action = hide},
                                                   {.Title = CommonText("occupation_resign_leave"),
                                                    .Action =
                                                        [this, hide, message = std::move(message)] {
                                                            // The order of events is to resign, to close the
                                                            // popup and then to go to the home page, as this
                                                            // screen is no longer the character's own after
                                                            // leaving. The message is copied, because the action
                                                            // holds it as const.
                                                            Home().Post(Resign{message});
                                                            hide();
                                                            Home().Post(NavigationHome{});
                                                        },
                                                    .ActionButtonSoundType = ActionButtonSoundType::QuitOccupation}}}));
}

// The action captures `this`, so the button must not outlive the system.
ActionButtonSettings OccupationScreen::Ok() {
    return {.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }};
}

// Needs a character with a main occupation, because its base popularity is read without a check.
InfoBarSettings OccupationScreen::PopularityBar(const Character& character) const {
    std::vector<std::shared_ptr<Npc>> npcs;
    for (ecs::Entity npc : _npcs) npcs.push_back(npc.At<NpcComponent>().Npc);
    float popularity =
        CharacterUtils::CalculateOccupationPopularity(npcs, character, character.CurrentOccupation->BasePopularity);
    // Popularity counts up to 100 while the bar wants a fraction: 65 becomes 0.65. The previous
    // value is the same, so the bar shows no change.
    return {.Title = CommonText("occupation_popularity"), .Value = popularity / 100, .PreviousValue = popularity / 100};
}
