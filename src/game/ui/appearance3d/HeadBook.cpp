/*
 * Loads the shared book of head shapes from JSON and reads values off its age curves. The main
 * file comes first, because it names the mesh files that are then merged into it.
 */
#include "game/ui/appearance3d/HeadBook.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"

#include <cmath>

namespace heads {

namespace {

template<class T> T ReadFile(const std::string& name) {
    const std::string file = "looks3d/" + name + ".json";
    return json::Read<T>(engine::Single<engine::Content>().Read(file), json::Form::Authored, file);
}

struct LoadedHeadBook : HeadBook {
    LoadedHeadBook() : HeadBook(ReadFile<HeadBook>("head")) {
        // `merge` keeps what is already there, so of two meshes with one name the earlier file's
        // wins.
        for (const std::string& file : MeshFiles) Meshes.merge(ReadFile<std::map<std::string, Mesh>>("meshes/" + file));
    }
};

} // namespace

const HeadBook& HeadBook::Current() { return engine::Single<LoadedHeadBook>(); }

// The points must be in ascending order of age. Between (10, 0) and (20, 100), age 15 is halfway
// and gives 50. Two points at the same age cause no division by zero, as the earlier one has
// already answered for that age.
float AgeCurve::At(int age) const {
    const auto years = static_cast<float>(age);
    if (Points.empty()) return 0;
    if (years <= Points.front().X) return Points.front().Y;
    for (std::size_t i = 1; i < Points.size(); ++i)
        if (const auto& from = Points[i - 1], &to = Points[i]; years <= to.X)
            return std::lerp(from.Y, to.Y, (years - from.X) / (to.X - from.X));
    return Points.back().Y;
}

} // namespace heads
