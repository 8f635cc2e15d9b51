/*
 * Finds out where a main-screen button leads at the moment and dresses it to match. Setup turns
 * the fixed _buttonType into the type wanted now, looks for it among the child points of the main
 * screen and keeps the match in _point; UpdateState then sets text, icon and interactability from
 * _point and the character. The constructor subscribes Setup to screen changes, new years, the
 * character's own job changes and loaded worlds, so target and look are worked out again together.
 * A press ends in OnClick, which sends _point or, for a small child at the occupation door, opens
 * the profile.
 */
#include "game/life/main/MainScreenNavButton.h"

#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationSettings.h"

#include <algorithm>

using namespace Components;
using Nav = NavigationElementType;
using Vitora::Model;

REGISTER_SETTINGS(MainScreenNavButtonSettings);

namespace {

constexpr int SchoolAge = 5;

// A state past the end gets the last picture: with two pictures, state 3 gives index 1. Emptiness
// is tested first because size() - 1 would wrap around to a huge number. The result is a
// reference, so the empty sprite is static and outlives the call.
const ui::Sprite& Pick(const std::vector<ui::Sprite>& pictures, std::size_t state) {
    static const ui::Sprite none;
    return pictures.empty() ? none : pictures[std::min(state, pictures.size() - 1)];
}

/// Where the same button leads from a cell.
Nav DoorInPrison(Nav door) {
    switch (door) {
    case Nav::OccupationScreen:
        return Nav::PrisonScreen;
    case Nav::AssetsScreen:
        return Nav::PrisonAssetsScreen;
    case Nav::RelationshipsScreen:
        return Nav::PrisonRelationshipScreen;
    default:
        return Nav::PrisonActivitiesScreen;
    }
}

// Also false while there is no character, so it can be asked before anybody is there.
bool IsLockedUp() {
    auto character = Model::Instance().GetCharacter();
    return character && character->IsPrisoner();
}

/// A job comes before a gang, a gang before school.
void ShowGang(ui::Button& button, const Character& character) {
    // These keep what UpdateState has already put on the button. ShowGang only overwrites icon and
    // text, so it has to run after them.
    if (character.IsPrisoner() || dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get())) return;
    ecs::Entity me = Model::Instance().GetFirst<CharacterComponent>();
    if (const Membership member(me); member) {
        button.Icon = member.Gang().Icon();
        button.Text = member.Gang().Name();
    } else if (const auto* street = me.TryGet<StreetGangMemberComponent>()) {
        button.Icon = StreetGangsSettings::Get().Icon;
        button.Text = StreetGangsUtils::GetGangName(street->StreetGangType);
    }
}

} // namespace

MainScreenNavButton::MainScreenNavButton(ui::Element* parent, std::string name, NavigationElementType type)
    : Element(parent, std::move(name)), _buttonType(type) {
    _button.Tag = reflect::NameOf(type); // for the tutorial
    _button.OnClick = [this] { OnClick(); };
    _button.Color = SettingsProvider::Get<Icons>().AccentOf(type);
    EventSystem::Subscribe<UpdateCurrentScreen>(this, &MainScreenNavButton::Setup);
    EventSystem::Subscribe<NextWorldDateIteration>(this, &MainScreenNavButton::Setup);
    EventSystem::Subscribe<OccupationChanged>(this, [this](const OccupationChanged& change) {
        if (change.Sender == Model::Instance().GetCharacter()) Setup(); // a whole town changes jobs in a new year
    });
    EventSystem::Subscribe<WorldLoaded>(this, &MainScreenNavButton::Setup);
    Setup();
}

void MainScreenNavButton::Setup() {
    auto wanted = _buttonType;
    ecs::Entity character = Model::Instance().GetFirst<CharacterComponent>();
    if (wanted == Nav::OccupationScreen && character &&
        (character.At<CharacterComponent>().Character->CurrentOccupation || character.Has<GangMemberComponent>()))
        wanted = Nav::CurrentOccupationScreen;
    // Comes last and starts again from _buttonType, so it beats the occupation case above: a
    // prisoner who has an occupation gets PrisonScreen, not CurrentOccupationScreen.
    if (IsLockedUp()) wanted = DoorInPrison(_buttonType);
    _point.reset();
    // _point was emptied first, or the old target would survive when nothing matches. If several
    // children have the wanted type, the first one stays.
    for (const auto& point : Model::Instance().GetChildNavPointsOf(Nav::MainScreen))
        if (!_point && point->Type == wanted) _point = point;
    Active = _point != nullptr;
    UpdateState();
}

void MainScreenNavButton::UpdateState() {
    auto character = Model::Instance().GetCharacter();
    // Without a point the button is inactive, and its last text and icon are left as they were.
    if (!_point || !character) return;
    _button.Text = LocalizationProvider::GetRandom("nav_title_id_" + reflect::NameOf(_buttonType));
    if (IsLockedUp()) {
        _button.Text = CommonText("prison_door/" + reflect::NameOf(DoorInPrison(_buttonType)));
        _button.Icon = SettingsProvider::Get<Icons>().IconOf(_point->Type);
    } else if (_buttonType == Nav::RelationshipsScreen) {
        // Age 2 takes picture 0, age 4 picture 1, ages 5 to 17 picture 2, and from 18 on it is
        // picture 3.
        int age = character->AgeInYears();
        _button.Icon = Pick(SettingsProvider::Get<MainScreenNavButtonSettings>().Relationships, age < 3           ? 0
                                                                                                : age < SchoolAge ? 1
                                                                                                : age < 18        ? 2
                                                                                                                  : 3);
    } else if (_buttonType == Nav::OccupationScreen) {
        _button.Icon = OccupationIcon(*character);
        ShowGang(_button, *character);
    } else {
        _button.Icon = SettingsProvider::Get<Icons>().IconOf(_buttonType);
    }
    _button.Interactable = _point->Element->IsEnable(_point->Type);
}

// A job's own icon wins if it has one; otherwise the age decides. Under 18 counts as learning even
// with a job, and so does an older character in education: a student of 20 gets index 3 in
// Occupation or 2 in OccupationVT2, while a worker of 20 without a job icon gets 4 or 3. The lists
// differ by one because only Occupation splits babies by gender.
ui::Sprite MainScreenNavButton::OccupationIcon(const Character& character) const {
    const auto& settings = SettingsProvider::Get<MainScreenNavButtonSettings>();
    const auto* occupation = character.CurrentOccupation.get();
    if (auto* job = dynamic_cast<const SimpleWorkService*>(occupation))
        if (ui::Sprite icon = job->PositionConfiguration->IconSetting; !icon.empty()) return icon;
    int age = character.AgeInYears();
    bool learns = age < 18 || dynamic_cast<const EducationService*>(occupation);
    if (Vitora::Application::Part() == PartVT::VT2)
        return Pick(settings.OccupationVT2, age < 3 ? 0 : age < SchoolAge ? 1 : learns ? 2 : 3);
    return Pick(settings.Occupation, age < 3           ? (character.Gender == Genders::Male ? 0 : 1)
                                     : age < SchoolAge ? 2
                                     : learns          ? 3
                                                       : 4);
}

void MainScreenNavButton::OnClick() {
    auto character = Model::Instance().GetCharacter();
    // At 4 the occupation door falls through to the profile below; at 5 it sends its point like
    // the other doors.
    if (_buttonType != Nav::OccupationScreen || !character || character->AgeInYears() >= SchoolAge)
        return EventSystem::Send(Messages::NavigationPointClick{_point});
    // There is nothing to do yet but to look at oneself.
    if (auto current = Model::Instance().GetCurrentNavPoint())
        AnalyticsManager::Instance().RegisterNavigationClick(current->Type, _buttonType);
    Model::Instance().Send(NavigationInstantChangePoint{Nav::ProfileScreen});
}
