#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/dating/model/Profile.h"

class ContentFaults;

namespace DatingSim {

/// A character of the stand-in. The description is the text "description/<FirstName>".
struct Townsperson {
    FIELDS(Townsperson, FirstName, LastName, Sex, Race, Age, Temper, Tags, Job, Car, Home, Level, Seed)
    std::string FirstName, LastName; ///< no two share a first name, and saves know them by it
    DatingSim::Sex Sex = DatingSim::Sex::Female;
    ::Race Race = ::Race::European;
    std::int32_t Age = 0;
    std::string Temper; ///< whose lines they speak
    std::vector<std::string> Tags;
    std::string Job, Car, Home; ///< a position and two presets; empty for none
    std::int32_t Level = 0;
    std::int32_t Seed = 0; ///< of the face, the background, the colours of their things and their savings

    std::string SearchId() const { return "townsfolk-" + FirstName; }
};

/// Waits are in seconds.
struct TownsfolkSettings : Settings::Base {
    FIELDS(TownsfolkSettings, Texts, LikeBackChance, FirstMatchByLike, FirstAdmirers, NextAdmirer, WritesFirstChance,
           Reading, Answering, HeartChance, FlowerChance, LinesADay, MostUnanswered, InTheRoom, NextRoomLine, People)
    LocalizedText Texts{"dating/Townsfolk"};
    float LikeBackChance = 0.35f;
    std::int32_t FirstMatchByLike = 3, FirstAdmirers = 3;
    Range NextAdmirer{180, 360};
    float WritesFirstChance = 0.5f;
    Range Reading{2, 5}, Answering{4, 15};
    float HeartChance = 0.2f, FlowerChance = 0.1f;
    std::int32_t LinesADay = 10, MostUnanswered = 2;
    std::int32_t InTheRoom = 8; ///< the first so many
    Range NextRoomLine{20, 60};
    std::vector<Townsperson> People;

    static const TownsfolkSettings& Get() { return SettingsProvider::Get<TownsfolkSettings>(); }
    /// None for a player, or for who has left the content.
    const Townsperson* Find(const std::string& searchId) const;
    void Check(ContentFaults& faults) const;
};

/// Without tags and fame, in the language that is spoken. `face` is drawn when it is empty.
ProfileSave ProfileOf(const Townsperson& person, std::string face);

} // namespace DatingSim
