/*
 * Turns taps and invitations into visits and keeps these running until they are over. `Run` first
 * advances the visits in `_visits`, then reads the frame's invitations, taps and started
 * communications, which end in `Start`. There the visit is filled in, stored and begun with the
 * given steps or those of `Flow`. The other half answers the menu: age, lock reason and button
 * text all come from `About` and the current character.
 */
#include "game/activities/common/Activity.h"

#include "engine/ecs/Catalog.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/navigation/NavigationSettings.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

REGISTER_ONE_FRAME(StartCommunicationEvent);
REGISTER_ONE_FRAME(CooperativeFromNpcEvent);

namespace {
// The activity's own words win if they have the key; otherwise the key is looked up with a default
// `LocalizedText`.
std::string WordsOf(const ActivityAbout& about, const std::string& key) {
    return LocalizationProvider::GetRandom(LocalizationProvider::Has(about.Words, key) ? about.Words : LocalizedText{},
                                           key);
}
} // namespace

std::string LockedUntil(int age) {
    return StringUtils::Format(LocalizationProvider::GetRandom("activity_from_age"), {age});
}

Activity::Activity(std::set<Type> types, NavigationBlockType block) : _types(std::move(types)), _block(block) {}
Activity::Activity(Type type, NavigationBlockType block) : Activity(std::set{type}, block) {}
Activity::~Activity() = default;

std::set<Activity::Type> Activity::Types() { return _types; }

void Activity::Init() { NavigationUtils::RegisterElement(Blocks, _block, this); }

void Activity::Run() {
    if (!_visits.empty()) {
        // Goes through a copy, so a visit that starts another one while running cannot invalidate
        // the loop. Finished visits are dropped only afterwards, and before new ones can begin.
        for (const auto& visit : std::vector(_visits)) visit->Run();
        std::erase_if(_visits, [](const auto& visit) { return visit->_over; });
    }
    for (ecs::Entity invitation : _activityInvitations) OnInvitation(invitation);
    for (ecs::Entity tap : _activityTaps) OnTap(tap.At<NavElementInteraction>().Type);
    for (ecs::Entity start : _activityStarts) OnTap(start.At<StartCommunicationEvent>().CommunicationType);
}

void Activity::Destroy() { _visits.clear(); }

// A visit that holds an open queue makes the tap count for nothing. Otherwise all earlier visits
// are ended and a new one starts, with the person on the way to this screen as companion.
void Activity::OnTap(Type kind) {
    if (!_types.contains(kind) || !StartsVisit(kind)) return;
    if (std::ranges::any_of(_visits, [](const auto& visit) { return visit->HoldsOpenQueue(); })) return;
    // Whatever these wait for has been overtaken by the player.
    for (const auto& visit : _visits) visit->End();
    Start(kind, {.Companion = NpcInChain()});
}

void Activity::OnInvitation(ecs::Entity invitation) {
    CooperativeFromNpcEvent event = invitation.At<CooperativeFromNpcEvent>();
    if (!_types.contains(event.Type)) return;
    Occasion occasion{.Invited = true};
    occasion.Companion = CommunicationUtils::FindNpc(ecs::Query<ecs::Inc<NpcComponent>>(Home()), event.NpcId);
    Extensions::TryGetPopupQueueId(invitation, occasion.Queue);
    // Empty steps are not the same as none: with them `Start` skips `Flow`, so the visit only
    // takes over the queue and has nothing to play without the companion.
    if (!occasion.Companion) occasion.Steps = Steps{};
    Start(event.Type, std::move(occasion));
}

void Activity::Start(Type kind, Occasion occasion) {
    if (_activityCharacters.Empty()) return;
    auto visit = std::make_shared<Visit>(*this, Home(), kind, About(kind));
    NavigationButtonData button = GetButtonData(kind).value_or(NavigationButtonData{});
    visit->Icon = button.Icon;
    visit->Accent = SettingsProvider::Get<Icons>().AccentOf(kind);
    visit->Title = button.Title;
    visit->Companion = occasion.Companion;
    visit->Invited = occasion.Invited;
    // Stored before it begins, and with icon, title and companion already set, since `Flow` and
    // the first steps may read them.
    _visits.push_back(visit);
    visit->Begin(occasion.Steps ? *occasion.Steps : Flow(*visit), std::move(occasion.Queue));
}

std::shared_ptr<Character> Activity::CurrentCharacter() const {
    const auto* character = _activityCharacters.First().TryGet<CharacterComponent>();
    return character ? character->Character : nullptr;
}

ecs::Entity Activity::NpcInChain() const {
    return NavigationUtils::GetLastEntityInChain<NpcComponent>(ActiveBlocks, NavigationBlockType::Main);
}

// For adults-only entries the higher of the two ages counts, so a minimum of 16 cannot promise a
// date before `AdultAge`. Without a character it returns 0, which means nothing to wait for.
int Activity::AwaitedAge(Type type) const {
    auto me = CurrentCharacter();
    if (!me) return 0;
    ActivityAbout about = About(type);
    if (about.ForAdults && !Adults(*me)) return std::max(about.MinAge, AdultAge);
    return me->AgeInYears() < about.MinAge ? about.MinAge : 0;
}

// The first reason wins: age, then the activity's own lock, then the daily limit. With
// `LocksAfter` at 1, one visit today is enough to lock it.
std::string Activity::WhyLocked(Type type) const {
    if (!CurrentCharacter()) return {};
    if (int age = AwaitedAge(type)) return LockedUntil(age);
    ActivityAbout about = About(type);
    if (!about.Locked.empty()) return WordsOf(about, about.Locked);
    if (about.LocksAfter && Visits::Today(reflect::NameOf(type)) >= *about.LocksAfter)
        return WordsOf(about, "activity_used_up");
    return {};
}

std::optional<NavigationButtonData> Activity::GetButtonData(Type type) {
    NavigationButtonData data = NavigationUtils::GetElementButtonData(Blocks, _block, type, this);
    if (!CurrentCharacter()) return data;
    ActivityAbout about = About(type);
    if (std::string own = LocalizationProvider::TryGetRandom(about.Words, about.Title); !own.empty()) data.Title = own;
    if (std::string own = LocalizationProvider::TryGetRandom(about.Words, about.Description); !own.empty())
        data.Description = StringUtils::Format(own, {text::Lower(data.Title)});
    // The title has to be settled before the description is formatted with it, and the lock reason
    // comes last because it replaces either description.
    if (std::string reason = data.DisableState ? WhyLocked(type) : ""; !reason.empty()) data.Description = reason;
    data.CanTransition = !StartsVisit(type);
    return data;
}
