// Pictures to judge faces by: `faces FOLDER [SEED]` writes contact sheets there and tells what painting costs.
// `faces FOLDER looks` writes 3000 looks as text instead.

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/ui/appearance/AnimatedFace.h"
#include "game/ui/appearance/Appearance2DGenerator.h"
#include "game/ui/appearance/RandomAppearance.h"
#include "window/faces/FacePainter.h"

#include <QGuiApplication>
#include <QImage>
#include <QPainter>
#include <chrono>
#include <cstdio>
#include <fstream>

namespace {

// Sheet::Add takes these in turn by cell number modulo 6, so the list and that 6 must change
// together. On a sheet of 20 columns each row starts two colours further on; on one of 12 the
// columns keep their colour.
const QColor Backs[] = {QColor("#DCF2DF"), QColor("#FDE1EB"), QColor("#ECE2FA"),
                        QColor("#FFEBBB"), QColor("#DCEDFA"), QColor("#FFE1D8")};

// Copies share one Look through the pointer. A change made to it through one copy shows in the
// others, and in the Town that made it.
struct Somebody {
    int Age;
    Genders Gender;
    ::Race Race;
    Appearance2DGenerator::State2D Look;

    // Put together anew on each call, so a changed Age or Look shows in the next face that is
    // drawn.
    FaceOwner Owner() const { return {Age, Gender, Race, false, Look->CurrentSet()}; }
};

// Draws from the one shared generator that main seeds. A draw added anywhere shifts what later
// calls get, and with it the sheets that follow.
int Any(int from, int to) { return engine::Single<engine::Random>().Whole(from, to); }
Appearance2DGenerator& Generator() { return static_cast<Appearance2DGenerator&>(AppearanceGenerator()); }

/// Nobody gets the face of somebody who is there already.
class Town {
public:
    // Without a family the look is free; with one it is made as that of a kid of the family given.
    // Either way the generator is handed the looks in _all, the ones already in this town.
    Somebody Add(int age, Genders gender, Race race, const AppearanceStates& family = {}) {
        auto options = AppearanceGenerationOption::Default();
        auto look = std::dynamic_pointer_cast<AppearanceState2D>(
            family.empty() ? Generator().GenerateRandomAppearance(age, gender, race, _all, options, false)
                           : Generator().GenerateSimilarAppearance(age, gender, race, FamilyRelationshipType::Kid, {},
                                                                   {}, _all, options, family));
        // _all holds bare pointers for the generator, and _kept owns what they point to. Both must
        // grow together, or a pointer could outlive its look.
        _kept.push_back(look);
        _all.push_back(look.get());
        return {age, gender, race, look};
    }

private:
    std::vector<Appearance2DGenerator::State2D> _kept;
    AppearanceStates _all;
};

// A grid of square cells, filled row by row in the order of Add. The number of rows only sets the
// height of the image: a face beyond the last cell lands outside it and is not seen.
class Sheet {
public:
    Sheet(int columns, int rows, int size)
        : _columns(columns), _size(size), _image(columns * size, rows * size, QImage::Format_ARGB32_Premultiplied) {
        _image.fill(QColor("#FFF4E0"));
    }

    void Add(const FaceOwner& person, const appearance::FacePose& pose = {}, bool round = false,
             const QString& title = {}) {
        // Made at the first Add and then shared by all sheets.
        static const FacePainter painter(appearance::LookBook::Current().Drawings());
        QPainter on(&_image);
        on.setRenderHint(QPainter::Antialiasing);
        // With 8 columns of 200 pixels, face number 10 goes to column 2 of row 1, at (400, 200).
        on.translate(_next % _columns * _size, _next / _columns * _size);
        // From here on a cell measures 200 by 200 units, whatever its size in pixels. In a cell of
        // 100 pixels the round back of 184 units is 92 pixels wide.
        on.scale(_size / 200.0, _size / 200.0);
        QPainterPath back;
        if (round)
            back.addEllipse(8, 8, 184, 184);
        else
            back.addRoundedRect(6, 6, 188, 188, 26, 26);
        on.fillPath(back, Backs[_next % 6]);
        // The clip keeps the face inside its back. It has to be lifted again before the title,
        // which reaches down to 198 while the back ends at 194.
        on.save();
        on.setClipPath(back);
        painter.Paint(on, painter.Prepare(appearance::Draw(person)), pose, !round);
        on.restore();
        if (!title.isEmpty()) {
            QFont font = on.font();
            font.setPixelSize(15);
            on.setFont(font);
            on.setPen(QColor("#34264B"));
            on.drawText(QRectF(0, 180, 200, 18), Qt::AlignCenter, title);
        }
        ++_next;
    }
    void Save(const QString& path) const { _image.save(path); }

private:
    int _columns, _size, _next = 0;
    QImage _image;
};

// The mean for one call, the loop itself included. Work gets the number of the call, so that it
// can take another face each time.
template<class Work> double Microseconds(int times, Work work) {
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i) work(i);
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count() / times;
}

} // namespace

int main(int argc, char** argv) {
    // Qt reads this variable when the application is made, so it must be set before. A platform
    // chosen outside is left as it is.
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    const QString folder = argc > 1 ? argv[1] : ".";
    if (argc > 2 && std::string_view(argv[2]) == "looks") {
        for (auto [gender, name] : {std::pair(Genders::Male, "male"), {Genders::Female, "female"}})
            std::ofstream(folder.toStdString() + "/generated_appearance_" + name + ".json")
                << appearance::RandomAppearance::Export(gender);
        return 0;
    }
    // The same seed gives the same draws in the same order. Without one it is 7, and a word that
    // is no number counts as 0.
    engine::Single<engine::Random>().Seed(argc > 2 ? static_cast<std::uint64_t>(atoll(argv[2])) : 7);
    const std::vector<Race> races = reflect::ValuesOf<Race>();
    auto anyRace = [&] { return races[static_cast<std::size_t>(Any(0, 3))]; };
    auto anyGender = [] { return Any(0, 2) ? Genders::Female : Genders::Male; };

    {
        // 20 by 10 cells, just enough for the 200 people.
        Sheet sheet(20, 10, 100);
        Town town;
        for (int i = 0; i < 200; ++i) sheet.Add(town.Add(Any(0, 95), anyGender(), anyRace()).Owner());
        sheet.Save(folder + "/people.png");
    }
    {
        // Genders alternate and the race changes after every two people, so each six in a row show
        // three races in both genders.
        Sheet sheet(8, 5, 200);
        Town town;
        for (int i = 0; i < 40; ++i)
            sheet.Add(town.Add(Any(13, 80), i % 2 ? Genders::Female : Genders::Male,
                               races[static_cast<std::size_t>(i / 2 % 3)])
                          .Owner());
        sheet.Save(folder + "/close.png");
    }
    {
        // One family fills one row of ten: six children, mother, father and two elders. Another
        // age in the list needs another column.
        Sheet sheet(10, 10, 130);
        Town town;
        for (int i = 0; i < 10; ++i) {
            Race race = anyRace();
            Somebody mother = town.Add(Any(30, 45), Genders::Female, race),
                     father = town.Add(Any(30, 48), Genders::Male, race);
            AppearanceStates parents{mother.Look.get(), father.Look.get()};
            for (int age : {1, 5, 9, 12, 16, 19}) sheet.Add(town.Add(age, anyGender(), race, parents).Owner());
            sheet.Add(mother.Owner());
            sheet.Add(father.Owner());
            // The elders come from the same call as the children, each with just one parent's look
            // as the family. Only their age makes them the older ones.
            sheet.Add(town.Add(Any(62, 70), Genders::Female, race, {mother.Look.get()}).Owner());
            sheet.Add(town.Add(Any(72, 90), Genders::Male, race, {father.Look.get()}).Owner());
        }
        sheet.Save(folder + "/families.png");
    }
    {
        // A row for each gender of three races, a column for each age.
        Sheet sheet(10, 6, 150);
        Town town;
        for (int i = 0; i < 6; ++i) {
            Somebody somebody =
                town.Add(1, i % 2 ? Genders::Male : Genders::Female, races[static_cast<std::size_t>(i / 2)]);
            for (int age : {1, 4, 10, 15, 20, 35, 50, 62, 72, 88}) {
                // The same look goes through all ten ages and is never generated anew. The new age
                // is stored in the same step, because Owner reads it on the next line.
                somebody.Look->ApplyAgeRelatedChanges({somebody.Gender, somebody.Race}, somebody.Age = age);
                sheet.Add(somebody.Owner(), {}, false, QString::number(age));
            }
        }
        sheet.Save(folder + "/ages.png");
    }
    {
        // There is room for 60 faces. How many are needed depends on the look book, so the rows
        // must grow with it.
        Sheet sheet(12, 5, 130);
        Town town;
        for (Genders gender : {Genders::Female, Genders::Male})
            for (const auto& group :
                 appearance::LookBook::Current().Accessories().Get(AgeStage::Adult, gender)->AllGroups())
                for (std::size_t variant = 0; variant < group.SlotList.size(); ++variant) {
                    // An empty variant is passed over but still counted, since the index is what
                    // SetAppearancePart gets below.
                    if (group.SlotList[variant].Slots.empty()) continue;
                    Somebody somebody = town.Add(30, gender, anyRace());
                    // Must come before Owner, which reads the current set.
                    somebody.Look->CurrentSet().SetAppearancePart(group.AppearancePartType, static_cast<int>(variant));
                    FaceOwner owner = somebody.Owner();
                    owner.InPrison = group.AppearancePartType == AppearancePartType::PrisonerHat;
                    sheet.Add(owner);
                }
        sheet.Save(folder + "/accessories.png");
    }
    // Small round faces without words, then large ones with the name of the animation. Three
    // people follow one another without a new row: a woman, a man and a child of 8.
    for (int size : {60, 150}) {
        Sheet sheet(11, 9, size);
        Town town;
        for (int k = 0; k < 3; ++k) {
            Somebody somebody =
                town.Add(k == 2 ? 8 : 27, k == 1 ? Genders::Male : Genders::Female, races[static_cast<std::size_t>(k)]);
            for (AnimationType type : reflect::ValuesOf<AnimationType>()) {
                const appearance::FaceClip& clip = appearance::LookBook::Current().Clip(
                    AnimationUtils::GetAnimationName(type, AppearanceStageOf(somebody.Age)));
                appearance::FacePose pose = appearance::PoseAt(clip, 0.5);
                // The clip's own lid replaces the one found at 0.5, so the picture does not depend
                // on how the lid stands at that moment.
                pose.Lid = clip.Pose.Lid;
                sheet.Add(somebody.Owner(), pose, size == 60,
                          size == 60 ? QString() : QString::fromStdString(reflect::NameOf(type)));
            }
        }
        sheet.Save(folder + QString("/moods%1.png").arg(size));
    }

    Town town;
    FacePainter painter(appearance::LookBook::Current().Drawings());
    // Prepared before the clock starts, so that the first figure holds painting alone. Fifty
    // people even out costly and cheap faces.
    std::vector<ReadyFace> faces;
    for (int i = 0; i < 50; ++i)
        faces.push_back(painter.Prepare(appearance::Draw(town.Add(Any(0, 95), anyGender(), anyRace()).Owner())));
    QImage image(60, 60, QImage::Format_ARGB32_Premultiplied);
    // The 200 units of a face times 0.3 fill the 60 pixels. Clearing the image and opening the
    // painter are part of the time; each face is painted 100 times.
    double paint = Microseconds(5000, [&](int i) {
        image.fill(Qt::transparent);
        QPainter on(&image);
        on.scale(0.3, 0.3);
        painter.Paint(on, faces[static_cast<std::size_t>(i % 50)], {}, false);
    });
    // Starts from the Picture that a ready face keeps, so appearance::Draw is not in this figure.
    double prepare =
        Microseconds(500, [&](int i) { painter.Prepare(faces[static_cast<std::size_t>(i % 50)].Picture); });
    std::printf("face_us %.0f\nprepare_us %.0f\n", paint, prepare);
}
