#pragma once

#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/crime/Detention.h"

struct GiftPreset;

/// An entry of the crime menu: a popup, a roll, and what comes of it.
class Deed : public Activity {
public:
    using Activity::Activity;

    /// Somebody who was not there before attacks. With a text the player chooses how to hit back.
    static Step StrangersFight(VisitWords why = {});

protected:
    using Arguments = std::vector<StringUtils::Argument>;

    static ActivityAbout ForAnybodyFrom(float age, const LocalizedText& words);
    static ActivityAbout ForAdultsFrom(float age, const LocalizedText& words);

    /// One more than `count` fits into a date.
    static Step PerYear(float count);
    /// Counts the visit, and tells the medals.
    static void CountVisit(Visit& visit) { Visits::TrackWithEvent(visit.Id()); }
    static void LoseKarma(Visit& visit);
    static void Earn(Visit& visit, float money);

    /// Enters the crime into the history.
    static Crime& Commit(Visit& visit, CrimeType type, std::shared_ptr<CrimeInfo> info = {}) {
        return *Crimes::Commit(visit.Me(), type, std::move(info));
    }
    /// The arrest follows when the visit is over.
    static void Caught(Visit& visit, Crime& crime, const Crimes::Arrest& arrest = {}) {
        Crimes::Caught(visit.World, visit.Me(), crime, arrest);
    }
    /// Shows the text of `key`, and writes that of `key` + `diary` into the diary.
    static void Tell(Visit& visit, const std::string& key, std::optional<HapticPattern> haptic,
                     const Arguments& arguments = {}, const char* diary = "_log");

    /// The small things that somebody of my age may have.
    static std::vector<GiftPreset> Goods(Visit& visit);
    /// The living adults whom I know.
    std::vector<ecs::Entity> AdultContacts() const;
};
