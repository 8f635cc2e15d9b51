/*
 * Lets a person read one of a few books on offer, for smarts and a random skill. A visit goes from
 * choosing on the shelf to a page about the book, then through the limit and the video to the
 * reward. The shelf is shared through YearlyOffer: Flow fills it up, Select shows it and Read
 * takes the finished book away. The settings supply the books and turn their ids into words, and
 * their check reports books that lack them.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Offers.h"
#include "game/core/ContentCheck.h"

// The names are also keys: NameOf turns a value into the key of its title, so a renamed value
// needs its text renamed as well. The same goes for the authors below.
ENUM(BookId, ThePilgrimsProgress, RobinsonCrusoe, GulliversTravels, Clarissa, TomJones, Gentleman, Emma, Frankenstein,
     NightmareAbbey, TheNarrativOfArthurGordon, Sybil, JaneEyre, WutheringHeights, VanityFair, DavidCopperfield,
     TheScarletLetter, MobyDick, AliceInWonderland, TheMoonstone, LittleWomen, Middlemarch, TheWayWeLiveNow,
     HuckleberryFinn, Kidnapped, ThreeMenInABoat, TheSignOfTheFour, ThePictureOfDoriaGray, NewGrubStreet,
     JudeTheObscure, TheRedBadgeOfCourage, Dracula, HeartOfDarkness, SisterCarrie, Kim, TheCallOfTheWild, TheGoldenBowl,
     HadrianTheSeventh, TheWindInTheWillows, TheHistoryOfMrPolly, ZuleikaDobson, TheGoodSoldier, TheThirtyNineSteps,
     TheRainbow, OfHumanBondage, TheAgeOfInnocence, Ulysses, Babbitt, APassageToIndia, GentlemenPreferBlondes,
     Housekeeping)
ENUM(BookAuthor, JohnBunyan, DanielDefoe, JonathanSwift, SamuelRichardson, HenryFielding, LaurenceSterne, JaneAusten,
     MaryShelley, ThomasLovePeacock, EdgarAllanPoe, BenjaminDisraeli, CharlotteBronte, EmilyBronte,
     WilliamMakepeaceThackeray, CharlesDickens, NathanielHawthorne, HermanMelville, LewisCarroll, WilkieCollins,
     LouisaMayAlcott, GeorgeEliot, AnthonyTrollope, MarkTwain, RobertLouisStevenson, JeromeKJerome, ArthurConanDoyle,
     OscarWilde, GeorgeGissing, ThomasHardy, StephenCrane, BramStoker, JosephConrad, TheodoreDreiser, RudyardKipling,
     JackLondon, HenryJames, FrederickRolfe, KennethGrahame, HGWells, MaxBeerbohm, FordMadoxFord, JohnBuchan,
     DHLawrence, WSomersetMaugham, EdithWharton, JamesJoyce, SinclairLewis, EMForster, AnitaLoos, MarilynneRobinson)

struct Book {
    FIELDS(Book, Id, Author)
    BookId Id{};
    BookAuthor Author{};
};

struct BookReadingSettings : Settings::Base {
    FIELDS(BookReadingSettings, _countPerIteration, _smartsIncreaseRange, _skillIncreaseRange, _adultAge, _text, _books,
           _localizedTextBooks, _localizedTextAuthors)
    int _countPerIteration = 4;
    // Points before the share for repeated reading is applied; Read multiplies a random value from
    // the range by it.
    FloatRange _smartsIncreaseRange{1, 3}, _skillIncreaseRange{1, 5};
    int _adultAge = 6; ///< from which one reads
    LocalizedText _text{"activities/BookReading"};
    std::vector<Book> _books;
    LocalizedText _localizedTextBooks{"activities/Books"}, _localizedTextAuthors{"activities/BookAuthors"};

    // Gives each id once, in the order of the settings. Emma, Kim, Emma becomes Emma, Kim, so a
    // book listed twice is neither likelier to be drawn nor checked twice.
    std::vector<BookId> BookIds() const {
        std::vector<BookId> ids;
        for (const Book& book : _books)
            if (!std::ranges::count(ids, book.Id)) ids.push_back(book.Id);
        return ids;
    }
    std::string GetBookName(BookId id) const {
        return LocalizationProvider::GetRandom(_localizedTextBooks, reflect::NameOf(id));
    }
    // Goes from the id to the first book that has it, and from there to the author's words. An id
    // that is not in the settings gives an empty string, which Check counts as a fault.
    std::string GetBookAuthorLocalized(BookId id) const {
        auto book = std::ranges::find(_books, id, &Book::Id);
        return book == _books.end()
                   ? ""
                   : LocalizationProvider::GetRandom(_localizedTextAuthors, reflect::NameOf(book->Author));
    }
    void Check(ContentFaults& faults) const {
        faults.Require(!_books.empty(), "_books", "there is none to read");
        for (BookId id : BookIds())
            faults.Require(!GetBookName(id).empty() && !GetBookAuthorLocalized(id).empty(), "_books",
                           reflect::NameOf(id) + " lacks the words for its title or author");
    }
};
REGISTER_SETTINGS(BookReadingSettings);
REGISTER_CONTENT_CHECK(BookReadingSettings);
REGISTER_TRACK(YearlyOffer<BookId>);

namespace {

class BookReading : public Activity {
public:
    BookReading() : Activity(Type::BookReading) {}

private:
    using Shelf = YearlyOffer<BookId>;
    // Both how many books are drawn and the size below which Flow draws again.
    static constexpr std::size_t OnOffer = 5;
    static const BookReadingSettings& S() { return ActivitiesSettings::Get<BookReadingSettings>(); }
    static std::vector<BookId> FreshBooks() { return DrawSome(S().BookIds(), OnOffer); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._adultAge, .Words = S()._text, .Header = "title"};
    }

    Steps Flow(Visit&) override {
        // One reading leaves 4 of 5 books, which is below the mark, so the next Flow draws a whole
        // new shelf. That draw is from all books and may bring back the one just read.
        if (Shelf::Get(FreshBooks).size() < OnOffer) Shelf::Set(FreshBooks());
        return {Ask(&BookReading::Select), Ask(&BookReading::Open),
                Limit(S()._countPerIteration, {.TooMuch = "too_much_interaction_pp/text", .GoAgain = "go_again"}),
                Video({.NoVideo = "check_connection_pp/text", .Otherwise = {Again()}}), Result(&BookReading::Read)};
    }

    // The dropdown lists ids under their titles. Open and Read get the picked id back through
    // Chosen, so the type asked for there has to stay the one offered here.
    DefaultPopup Select(Visit& visit) {
        return {.ContentText = visit.Text("select_book_pp/text"),
                .ActionsSettings = {visit.ChoiceButton("select_book_pp/accept")},
                .DropdownSettings = {DropdownOf(visit.Text("select_book_dropdown_title"), Shelf::Get(FreshBooks),
                                                [](BookId id) { return S().GetBookName(id); })}};
    }

    // Shows title and author before the video is watched; the second button leads back to the
    // choice.
    DefaultPopup Open(Visit& visit) {
        auto book = visit.Chosen<BookId>();
        return {.HeaderText = visit.Text("reading_pp/header"),
                .ContentText = visit.Text("reading_pp/text"),
                .ActionsSettings = {visit.ChoiceButton("reading_pp/watch_ads", true),
                                    visit.Button("reading_pp/go_back", {Back()})},
                .InfoTextSettings = {
                    {.Title = visit.Text("reading_pp/book"), .Value = S().GetBookName(book)},
                    {.Title = visit.Text("reading_pp/author"), .Value = S().GetBookAuthorLocalized(book)}}};
    }

    ResultPopup Read(Visit& visit) {
        auto book = visit.Chosen<BookId>();
        // Has to be read before TrackWithEvent below counts this visit, so that the share depends
        // on earlier readings alone.
        float share = Visits::Diminishing(visit.Id());
        Parameter& smarts = visit.My(ParameterType::Smarts);
        // With a share of 0.5 and a random value of 2 the gain is 1 point.
        float gain = share * S()._smartsIncreaseRange.GetRandom();
        InfoBarSettings bar = visit.GainBar("parameter_smarts", smarts, gain);
        // Points become a fraction of the bar: smarts at 100 and a gain of 2 let it start from
        // 0.98.
        bar.PreviousValue = (smarts.Value() - gain) * 0.01f; // also a full bar is seen to move
        float skillGain = share * S()._skillIncreaseRange.GetRandom();
        // The skill is picked from all values of the type, whatever the book. It rolls its own
        // amount and is not shown in the bar.
        visit.My(Extensions::GetRandomElement(reflect::ValuesOf<SkillType>())).Inc(skillGain);
        // The author goes first and the title second; the diary text has to number its gaps in
        // that order.
        visit.Diary("agelog", {S().GetBookAuthorLocalized(book), S().GetBookName(book)});

        // This is a copy of the shelf, so the removal counts only once Set has stored it.
        std::vector<BookId> unread = Shelf::Get(FreshBooks);
        std::erase(unread, book);
        Shelf::Set(unread);
        Visits::TrackWithEvent(visit.Id());
        return {.HeaderText = visit.Text("result_pp/header"),
                .ContentText = visit.Text("result_pp/text"),
                .InfoBarSettings = {bar},
                .HapticType = HapticPattern::Success};
    }
};
REGISTER_SYSTEM(BookReading);

} // namespace
