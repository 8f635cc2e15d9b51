/*
 * Generates people with chosen or random traits, draws their heads and lays the pictures out in a
 * grid. PaintHeadSheet prepares a fresh runtime and passes an empty HeadSheet to one of the
 * functions in HeadSheets, which sets the grid and adds sitters; Paint then joins the pictures.
 * Size has to be set before the first Add, because each head is drawn at that size at once.
 */
#pragma once

// Sheets to judge modelled heads by.

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/model/person/Character.h"
#include "game/ui/appearance3d/Appearance3DGenerator.h"
#include "game/ui/facade/LaunchSettings.h"
#include "window/heads/HeadStudio.h"

#include <QPainter>

class HeadSheet {
public:
    // Look is a shared pointer, so copies of a sitter share one appearance and a change through
    // Wear shows in them all.
    struct Sitter {
        int Age;
        Genders Gender;
        ::Race Race;
        std::shared_ptr<Appearance3DState> Look;

        // The new variant takes over the colours of the one it replaces, so the slot must already
        // have a state. Returning the sitter lets several slots be set in a row.
        Sitter& Wear(AppearanceSlot slot, int index) {
            const auto& variant = heads::AppearanceSettingsPack::Current().GetVariant(slot, index);
            AppearanceSlotState state = Appearance3DGenerator::CreateSlotState(slot, variant);
            state.TakeColors(Look->TryGetSlotState(slot)->Colors());
            Look->SetSlotState(std::move(state));
            return *this;
        }
    };
    static int Any(int below) { return engine::Single<engine::Random>().Whole(below); }
    // The defaults are drawn anew at each call. `family` holds the appearances that the new one
    // should resemble.
    static Sitter Somebody(int age, Genders gender = Genders(Any(2)), Race race = Race(Any(3)),
                           const AppearanceGenerationOption& options = AppearanceGenerationOption::Default(),
                           const AppearanceStates& family = {}) {
        return {age, gender, race,
                std::static_pointer_cast<Appearance3DState>(AppearanceGenerator().GenerateSimilarAppearance(
                    age, gender, race, {}, {}, SpecialRelationshipTypeTag::None, {}, options, family))};
    }
    // Passes empty options where Somebody would use the default ones.
    static Sitter Plain(int age, Genders gender) { return Somebody(age, gender, Race(Any(3)), {}); }

    // The head is drawn right away, so a look that changes later leaves the picture as it is.
    // Jumpers go round by the number of pictures so far.
    void Add(const Sitter& who, const std::string& clip = {}) {
        const heads::Colors& jumpers = heads::HeadBook::Current().Jumpers;
        _pictures.push_back(heads::DrawHead(
            heads::Visualize(*who.Look, who.Age, who.Gender, jumpers[_pictures.size() % jumpers.size()]),
            heads::StillPose(clip), Size, false));
    }
    QImage Paint() const {
        // The number of rows is rounded up: 23 pictures in 11 columns give (23 + 10) / 11 = 3
        // rows.
        const int count = static_cast<int>(_pictures.size());
        QImage sheet(Columns * Size, (count + Columns - 1) / Columns * Size, QImage::Format_RGB32);
        sheet.fill(QColor("#DCEDFA"));
        QPainter painter(&sheet);
        for (int i = 0; i < count; ++i)
            painter.drawImage(i % Columns * Size, i / Columns * Size, _pictures[std::size_t(i)]);
        return sheet;
    }

    int Columns = 11, Size = 170;

private:
    std::vector<QImage> _pictures;
};

inline const std::map<QString, void (*)(HeadSheet&)> HeadSheets = {
    {"people",
     [](HeadSheet& sheet) {
         sheet.Columns = 20, sheet.Size = 100;
         // Ages run from 0 to 94, and 200 heads in 20 columns make ten rows.
         for (int i = 0; i < 200; ++i) sheet.Add(sheet.Somebody(sheet.Any(95)));
     }},
    {"ages",
     [](HeadSheet& sheet) {
         // Six columns match the six ages picked below, so each gender fills one row.
         sheet.Columns = 6, sheet.Size = 260;
         for (Genders gender : {Genders::Female, Genders::Male}) {
             HeadSheet::Sitter chosen = sheet.Plain(18, gender);
             chosen.Look->SetPredefinedAppearance(18, chosen.Look->Clone(false));
             Character me{Person("me")};
             me.SetAppearanceState(chosen.Look);
             // Every year is applied in turn, though only six are drawn, because the changes build
             // up on the same appearance. The birth date goes back a year at each step to keep
             // pace with the age.
             for (int age = 0; age <= 90; ++age, me.BirthDate -= WorldDate::FromYears(1)) {
                 me.AppearanceState()->ApplyAgeRelatedChanges({gender, chosen.Race, false, &me}, age);
                 if (std::set{0, 5, 15, 30, 65, 90}.contains(age))
                     sheet.Add(
                         {age, gender, chosen.Race, std::static_pointer_cast<Appearance3DState>(me.AppearanceState())});
             }
         }
     }},
    {"families",
     [](HeadSheet& sheet) {
         // A family is two parents and three children, so ten columns hold two families to a row.
         sheet.Columns = 10;
         for (int family = 0; family < 10; ++family) {
             const auto race = Race(family % 3);
             auto mother = sheet.Somebody(38, Genders::Female, race), father = sheet.Somebody(41, Genders::Male, race);
             sheet.Add(mother), sheet.Add(father);
             for (int age : {16, 8, 1})
                 sheet.Add(
                     sheet.Somebody(age, Genders(sheet.Any(2)), race, {}, {mother.Look.get(), father.Look.get()}));
         }
     }},
    {"variants",
     [](HeadSheet& sheet) {
         sheet.Columns = 14, sheet.Size = 140;
         for (const auto& pack : heads::AppearanceSettingsPack::Current().SettingsPack()) {
             const bool inTheMouth =
                 pack._slot == AppearanceSlot::Teeth || pack._slot == AppearanceSlot::TonguePiercing;
             for (const heads::AppearanceVariant& variant : pack._variants) {
                 // A man sits only for variants that are not offered to women.
                 const bool forWomen = pack.Offers(variant, {{Genders::Female}});
                 sheet.Add(sheet.Plain(30, forWomen ? Genders::Female : Genders::Male)
                               .Wear(pack._slot, pack.IndexOf(variant)),
                           inTheMouth ? "14_Delight" : "");
             }
         }
     }},
    {"hats",
     [](HeadSheet& sheet) {
         sheet.Columns = 18, sheet.Size = 110;
         const auto& packs = heads::AppearanceSettingsPack::Current();
         // Each haircut is paired with each hat except index 0, which is left out.
         for (int hair = 0; hair < std::ssize(packs.Of(AppearanceSlot::HairCuts)._variants); ++hair)
             for (int hat = 1; hat < std::ssize(packs.Of(AppearanceSlot::Hat)._variants); ++hat)
                 sheet.Add(sheet.Plain(16, Genders::Female)
                               .Wear(AppearanceSlot::HairCuts, hair)
                               .Wear(AppearanceSlot::Hat, hat));
     }},
    {"moods", [](HeadSheet& sheet) {
         for (auto who :
              {sheet.Plain(30, Genders::Female), sheet.Plain(40, Genders::Male).Wear(AppearanceSlot::Beard, 3)})
             for (const auto& [name, clip] : heads::HeadBook::Current().Clips) sheet.Add(who, name);
     }}};

// The seed is set just before the sheet is filled, so the random draws repeat from call to call
// and two runs can be compared.
inline QImage PaintHeadSheet(void (*fill)(HeadSheet&)) {
    engine::Runtime fresh;
    engine::Single<LaunchSettings>().ChooseSecondGame();
    engine::Single<engine::Random>().Seed(7);
    HeadSheet sheet;
    fill(sheet);
    return sheet.Paint();
}
