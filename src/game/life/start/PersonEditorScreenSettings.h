#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/looks/PartTypes.h"
#include "game/ui/appearance3d/AppearanceSlot.h"

/// What the editors call the groups of looks.
ENUM(AppearanceType, Type, Face, Eyes, Brows, Hair, PrisonerHair, Lips, Beard, Scar)

/// A tab of the page of looks.
struct EditorTab {
    FIELDS(EditorTab, Part, Icon)
    AppearancePartType Part = AppearancePartType::Face;
    ui::Sprite Icon;
};

/// A tab of the page of a modelled head.
struct HeadTab {
    FIELDS(HeadTab, Slot, Icon)
    AppearanceSlot Slot{};
    ui::Sprite Icon;
};

/// Words and pictures of the screens on which a person is made.
struct PersonEditorScreenSettings : Settings::Base {
    FIELDS(PersonEditorScreenSettings, _localizationFile, RaceIcon, Tabs, NpcTabs, HeadTabs, RandomIcon, AdvertIcon)
    LocalizedText _localizationFile{"ui/PersonEditorScreen"};
    ui::Sprite RaceIcon = "🌍";
    std::vector<EditorTab> Tabs, NpcTabs;
    std::vector<HeadTab> HeadTabs;
    ui::Sprite RandomIcon = "🎲", AdvertIcon = "🎬";

    std::string NewLifeTitle() const { return Get("new_life/title"); }
    std::string NpcEditorTitle() const { return Get("npc_editor/title"); }
    std::string Step() const { return Get("step"); }
    std::string ContinueBtn() const { return Get("btn/continue"); }
    std::string StartBtn() const { return Get("btn/start"); }
    /// With the name of whose life ends by it.
    std::string StartInsteadBtn() const { return Get("btn/start_instead"); }
    std::string ApplyBtn() const { return Get("btn/apply"); }
    std::string CloseBtn() const { return Get("btn/close"); }
    std::string HairColors(ColorGroupTag tag) const { return Get("hair_colors/" + reflect::NameOf(tag)); }
    std::string RandomBtn() const { return Get("btn/random"); }
    std::string ContentText() const { return LocalizationProvider::GetRandom(_localizationFile, "text"); }
    std::string NameScreen() const { return Get("scroll_title/name"); }
    std::string CharacteristicsScreen() const { return Get("scroll_title/characteristic"); }
    std::string AppearanceScreen() const { return Get("scroll_title/appearance"); }
    std::string Placeholder() const { return Get("input_field/placeholder"); }
    std::string Male() const { return Get("male"); }
    std::string Female() const { return Get("female"); }
    /// For every enumeration of things that an editor offers.
    template<class Type> std::string GetItemTitle(Type type) const { return Get("item/" + reflect::NameOf(type)); }

private:
    std::string Get(std::string_view key) const { return LocalizationProvider::GetRandom(_localizationFile, key); }
};
