#pragma once

#include "PaperInk.h"

#include <QImage>

/// content/looks/drawings/dogs/breeds.json
struct DogLooks {
    /// A base breed. Its drawings are "Beagle/skull", "Beagle/hangingEars" and so on.
    struct Base {
        FIELDS(Base, Coat, Second, HalfWidth, EyeX, EyeY, EyeSize, MouthY, Chest)
        std::string Coat, Second;
        float HalfWidth = 45, EyeX = 20, EyeY = 88, EyeSize = 1, MouthY = 132, Chest = 1;
    };
    struct Pose {
        FIELDS(Pose, Collar, Tilt, Shade, Tongue)
        std::string Collar;
        float Tilt = 0;
        std::int32_t Shade = 100; ///< above it the coat is darker
        bool Tongue = false;
    };

    FIELDS(DogLooks, Breeds, Mixes, Poses, Metals)
    std::map<std::string, Base> Breeds;
    /// Skull, muzzle and markings of the first; ears and coat of the second.
    std::map<std::string, std::vector<std::string>> Mixes;
    std::vector<Pose> Poses;
    std::map<std::string, std::string> Metals;
};

/// Paints "dog:Corgi/Adult/2" (also Puppy and Old) and "cup:gold/1" in a box of 200 x 200. Beside the colours of all
/// paper a dog's drawings know "second", that of its markings, and "edge".
class DogPainter {
public:
    static constexpr int Box = 200;

    DogPainter();
    bool Knows(const QString& sprite) const;
    /// Empty for what it does not know. With `headOnly` the head fills the picture.
    QImage Paint(const QString& sprite, QSize pixels, bool headOnly = false) const;

private:
    /// The two base breeds that it looks like; one of them twice for a base breed, none for an unknown one.
    std::vector<std::string> ParentsOf(const QString& breed) const;

    DogLooks _looks;
    PaperDrawings _drawings;
};
