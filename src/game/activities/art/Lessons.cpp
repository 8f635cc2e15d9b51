/*
 * Sells lessons in drawing, instruments, dance and singing, which raise the art skill. The shared
 * class takes a visit through offer, payment, limit, video and result, while its subclasses supply
 * the kinds, the manner of the words and, through Now, the terms from their settings. The group's
 * name is the key for the limit, the count and the shrinking gain, so lessons of different kinds
 * add up. Singing has steps of its own and counts under its own id.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Offers.h"
#include "game/model/CommonSettings.h"
#include "game/model/person/PersonEvents.h"

// The two ages split the pupils. With 8 and 18, a child of 7 is too young, one of 12 has the
// parents pay, and from 18 on one pays alone.
struct DrawSettings : Settings::Base {
    FIELDS(DrawSettings, _drawAgeMin, _drawAgePayable, _drawCountPerIteration, _drawSkillReward, _drawPrice, _text)
    int _drawAgeMin = 8, _drawAgePayable = 18, _drawCountPerIteration = 4;
    FloatRange _drawSkillReward{1, 6};
    Range _drawPrice{400, 1001};
    LocalizedText _text{"activities/Draw"};
};
REGISTER_SETTINGS(DrawSettings);

struct MusicalInstrumentsSettings : Settings::Base {
    FIELDS(MusicalInstrumentsSettings, _ageMin, _agePayable, _countPerIteration, _skillReward, _price, _text)
    int _ageMin = 8, _agePayable = 18, _countPerIteration = 4;
    FloatRange _skillReward{1, 6};
    Range _price{400, 1001};
    LocalizedText _text{"activities/MusicalInstruments"};
};
REGISTER_SETTINGS(MusicalInstrumentsSettings);

// Has no age for paying, unlike the others: DanceActivitySystem takes adulthood from the common
// settings instead.
struct DanceSettings : Settings::Base {
    FIELDS(DanceSettings, _ageMin, _countPerIteration, _skillReward, _price, _text)
    int _ageMin = 8, _countPerIteration = 4;
    FloatRange _skillReward{1, 6};
    Range _price{400, 1001};
    LocalizedText _text{"activities/Dance"};
};
REGISTER_SETTINGS(DanceSettings);

struct VocalSettings : Settings::Base {
    FIELDS(VocalSettings, _age, _paymentAge, _countPerIteration, _price, _skillArtReward, _text)
    int _age = 8, _paymentAge = 18, _countPerIteration = 4;
    Range _price{150, 351};
    FloatRange _skillArtReward{1, 5};
    LocalizedText _text{"activities/Vocal"};
};
REGISTER_SETTINGS(VocalSettings);

namespace {

/// Lessons of one group share a limit, and each gives less than the one before. The limit is only told after paying.
class ArtLesson : public Activity {
protected:
    // Subclasses fill this by position. The three ints in front would swap places without an
    // error, so a new or moved field means going through every Now.
    struct Terms {
        int MinAge, PayableAge, Count;
        FloatRange SkillReward;
        Range Price;
        LocalizedText Words;
    };
    /// What differs in the words. Small popups are headed by the kind, or by the group's title where that is named.
    struct Manner {
        // Names the whole group, not a kind that can be visited; Group turns it into the key for
        // counting.
        Type Group;
        VisitWords NoMoneyHeader, ParentsHeader, NoVideoHeader, BrokenOffHeader;
        bool Capitalises = false; ///< its texts may begin with the kind
        bool TracksKind = false;  ///< some jobs ask for lessons on one instrument
    };

    ArtLesson(std::set<Type> kinds, Manner manner) : Activity(std::move(kinds)), _manner(std::move(manner)) {}
    // Asked anew at each use, so the terms always come from the current settings. It must not be
    // called from the constructor, where the subclass does not exist yet.
    virtual Terms Now() const = 0;

    // Each kind has its own title, such as "title/Waltz", but the description is one for the
    // group. The three adult kinds are all dances, so the test is false for drawing and
    // instruments.
    ActivityAbout About(Type kind) const override {
        Terms terms = Now();
        return {.MinAge = terms.MinAge,
                .Words = terms.Words,
                .Title = "title/" + reflect::NameOf(kind),
                .Description = "description",
                .ParentsPayBelow = terms.PayableAge,
                .ForAdults = kind == Type::GoGo || kind == Type::Twerk || kind == Type::BellyDance};
    }

    // The limit is given the group as its id, the same key under which Learn counts. With the
    // kind's id instead, a pupil could start afresh by moving from piano to harp.
    Steps Flow(Visit&) override {
        return {Ask(&ArtLesson::Offer),
                Pay({.NoMoney = {AboutKind("not_enough_money"), _manner.NoMoneyHeader},
                     .ParentsHeader = _manner.ParentsHeader}),
                Limit(Now().Count, {.TooMuch = AboutKind("toomuch"), .GoAgain = "go_again", .Id = Group()}),
                Video({.NoVideo = {"ad_not_load", _manner.NoVideoHeader},
                       .BrokenOff = {AboutKind("ad_not_watched"), _manner.BrokenOffHeader}}),
                Result(&ArtLesson::Learn)};
    }

private:
    std::string Group() const { return reflect::NameOf(_manner.Group); }
    // Returns a function, so the words are looked up when a step needs them and the visit is
    // known. The title goes in with small letters, "Drawing" as "drawing", and gets its capital
    // back where the manner asks for it. The function keeps the bare pointer to the key, so pass
    // literals only.
    VisitWords AboutKind(const char* key) const {
        return [key, capital = _manner.Capitalises](Visit& visit) {
            std::string words = visit.Text(key, {text::Lower(visit.Title)});
            return capital ? Extensions::Capitalize(words) : words;
        };
    }

    DefaultPopup Offer(Visit& visit) {
        // Drawn again for each offer, so asking twice may show two prices.
        auto price = static_cast<float>(Now().Price.GetRandom());
        return {.ContentText = AboutKind("text")(visit),
                .ActionsSettings = {visit.PayButton(AboutKind("btn"), true)},
                .InfoPriceSettings = {visit.PriceLine("price", price)}};
    }

    ResultPopup Learn(Visit& visit) {
        // The share is read before Track counts this lesson; the other way round, even the first
        // one would be reduced by itself.
        auto bar = visit.GainBar("skill_art", visit.My(SkillType::Art),
                                 Now().SkillReward.GetRandom() * Visits::Diminishing(Group()));
        Visits::Track(Group());
        // Comes on top of the group's count: a piano lesson is noted once for Instruments and once
        // for the piano.
        if (_manner.TracksKind) Visits::Track(visit.Id());
        // Written straight to the log because the record needs the kind filled in by AboutKind.
        visit.Me().AgeLog.AddRecord(AboutKind("agelog")(visit));
        return {
            .ContentText = AboutKind("done")(visit), .InfoBarSettings = {bar}, .HapticType = HapticPattern::Success};
    }

    Manner _manner;
};

struct DrawActivities : ArtLesson {
    DrawActivities()
        : ArtLesson({Type::Painting, Type::Drawing, Type::Composition, Type::Sculpture},
                    {.Group = Type::Draw, .BrokenOffHeader = "draw_pp_title", .Capitalises = true}) {}
    Terms Now() const override {
        const auto& s = ActivitiesSettings::Get<DrawSettings>();
        return {s._drawAgeMin, s._drawAgePayable, s._drawCountPerIteration, s._drawSkillReward, s._drawPrice, s._text};
    }
    // Keeps the shared steps and puts one behind them, so the event goes out only after the result
    // step. Anything added after this one would run once the activity has been announced as
    // finished.
    Steps Flow(Visit& visit) override {
        Steps steps = ArtLesson::Flow(visit);
        steps.push_back([](Visit& done) {
            done.World.Post(Components::ActivityFinished{done.Kind, {}, std::make_shared<DrawingActivityResult>()});
        });
        return steps;
    }
};
REGISTER_SYSTEM(DrawActivities);

struct MusicalInstruments : ArtLesson {
    // One key heads all four small popups, since their texts are not headed by the single
    // instrument.
    static constexpr const char* Header = "instruments_pp_title";
    MusicalInstruments()
        : ArtLesson({Type::Banjo, Type::BassGuitar, Type::Cello, Type::Piano, Type::Drums, Type::Flute, Type::Guitar,
                     Type::Harmonica, Type::GrandPiano, Type::Harp},
                    {.Group = Type::Instruments,
                     .NoMoneyHeader = Header,
                     .ParentsHeader = Header,
                     .NoVideoHeader = Header,
                     .BrokenOffHeader = Header,
                     .TracksKind = true}) {}
    Terms Now() const override {
        const auto& s = ActivitiesSettings::Get<MusicalInstrumentsSettings>();
        return {s._ageMin, s._agePayable, s._countPerIteration, s._skillReward, s._price, s._text};
    }
};
REGISTER_SYSTEM(MusicalInstruments);

struct DanceActivitySystem : ArtLesson {
    DanceActivitySystem()
        : ArtLesson({Type::GoGo, Type::ClubDance, Type::BreakDance, Type::Dubstep, Type::Tectonic, Type::BellyDance,
                     Type::Twerk, Type::JazzFunk, Type::Dancehall, Type::Waltz, Type::Salsa},
                    {.Group = Type::Dance, .NoMoneyHeader = "dance_pp_title", .BrokenOffHeader = "dance_pp_title"}) {}
    // Only the age for paying comes from elsewhere, so a change to the game's adulthood moves it
    // for dancers too.
    Terms Now() const override {
        const auto& s = ActivitiesSettings::Get<DanceSettings>();
        return {s._ageMin,
                SettingsProvider::Get<CommonSettings>().Adulthood(),
                s._countPerIteration,
                s._skillReward,
                s._price,
                s._text};
    }
};
REGISTER_SYSTEM(DanceActivitySystem);

/// Singing has no kinds, keeps its price for a year, and gives it back when the video is broken off.
class VocalActivitySystem : public Activity {
public:
    VocalActivitySystem() : Activity(Type::Vocal) {}

private:
    static const VocalSettings& S() { return ActivitiesSettings::Get<VocalSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._age, .Words = S()._text, .Header = "title", .ParentsPayBelow = S()._paymentAge};
    }

    // The limit is given no group here, and Sing counts under the visit's own id. The refund goes
    // with a video that was broken off, as payment comes before it.
    Steps Flow(Visit&) override {
        return {Ask(&VocalActivitySystem::Offer), Pay({.NoMoney = "notmoney"}),
                Limit(S()._countPerIteration, {.GoAgain = "go_again"}),
                Video({.NoVideo = "notinternet", .BrokenOff = "dismiss", .Refunds = true}),
                Result(&VocalActivitySystem::Sing)};
    }

    // The price is fetched by the visit's id, not drawn on the spot as in ArtLesson::Offer, so a
    // second look in the same year shows the same sum.
    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.PayButton("btn", true)},
                .InfoPriceSettings = {visit.PriceLine("price", YearlyPrice(visit.Id(), S()._price))}};
    }

    ResultPopup Sing(Visit& visit) {
        // As in ArtLesson::Learn, the share has to be read before this visit is tracked.
        auto bar = visit.GainBar("skill_art", visit.My(SkillType::Art),
                                 S()._skillArtReward.GetRandom() * Visits::Diminishing(visit.Id()));
        Visits::Track(visit.Id());
        visit.Diary("agelog");
        // The text names the skill by the bar's title, so the bar has to be made first.
        return {.ContentText = visit.Text("result", {bar.Title}),
                .InfoBarSettings = {bar},
                .HapticType = HapticPattern::Success};
    }
};
REGISTER_SYSTEM(VocalActivitySystem);

} // namespace
