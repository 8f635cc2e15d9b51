#pragma once

#include "engine/ecs/World.h"
#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

// Keys of texts, and numbers in saves. Players read other names.
ENUM(StreetGangType, Creepers, Toxin, Oldboys, Junkies, Supremes, Eastmob, Hotdogs, Vengeance, Nutters, Eightballs,
     GoodTimes, Codeines, SugarDaddies, Hotline, Leathermen, NiceGuys, Buzzards, SingleLadies, IceBlue, Razorbacks)
ENUM(StreetGangMemberRank, Rookie, Thug, Leader)

namespace Components {

/// A street gang is no more than this; only the character ever has it.
struct StreetGangMemberComponent {
    FIELDS(StreetGangMemberComponent, StreetGangType, Rank, AgeOfEntry)
    ::StreetGangType StreetGangType = ::StreetGangType::Creepers;
    StreetGangMemberRank Rank = StreetGangMemberRank::Rookie;
    std::int32_t AgeOfEntry = 0;
};

// ---- requests, on the member

struct StreetGangRankUpComponent {
    bool FromPrison = false;
};
struct StreetGangDeRankComponent {};

} // namespace Components

struct StreetGangsSettings : Settings::Base {
    FIELDS(StreetGangsSettings, Icon, GangsText, PoliceCaptureChance, RookieIncomePerHour, OfficerIncomePerHour,
           LeaderIncomePerHour)
    ui::Sprite Icon = "patch:coral:🧢";
    LocalizedText GangsText{"crime/gangs/StreetGangs"};
    float PoliceCaptureChance = 0.08f;
    /// Each is drawn once a year, whatever its name says.
    Range RookieIncomePerHour{200, 600}, OfficerIncomePerHour{600, 1500}, LeaderIncomePerHour{1500, 4000};

    static const StreetGangsSettings& Get() { return SettingsProvider::Get<StreetGangsSettings>(); }
    Range IncomeOf(StreetGangMemberRank rank) const;
};

namespace StreetGangsUtils {

inline std::string GetGangName(StreetGangType gang) { return CommonText(reflect::NameOf(gang)); }
/// Ends the character's membership, if there is one, with this line of the diary.
void Leave(ecs::Entity character, std::string_view diaryKey = "out_log");

} // namespace StreetGangsUtils
