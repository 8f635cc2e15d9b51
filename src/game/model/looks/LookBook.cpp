/*
 * Loads drawings, colours, head proportions, part variants and expressions through a reader into
 * tables, which are then only queried through const methods. The constructor fills the drawings
 * and face forms first, because building the part variants checks names against them. Sets are
 * resolved at load time into one face entry per age, gender and race, and one accessory entry per
 * age and gender. Clips are likewise merged with their poses while loading, so lookups need no
 * further work. Unknown names and duplicate drawings throw during loading.
 */
#include "game/model/looks/LookBook.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"

#include <algorithm>

namespace appearance {

namespace {

const char* const DrawingFiles[] = {"hair",    "eyes",        "brows", "features", "mouths", "beards",
                                    "clothes", "accessories", "hats",  "prizes",   "extras"};

// The path is prefixed with "looks/" only for the source name given to the parser; the reader
// itself gets the path below that folder.
template<class T> T ReadFile(const LookBook::Reader& read, const std::string& file) {
    return json::Read<T>(read(file), json::Form::Authored, "looks/" + file);
}

/// The layers that a part may fill.
std::vector<std::string> LayersOf(AppearancePartType part) {
    using enum AppearancePartType;
    // A part not listed here fills a single layer with the name of its enum value. Where there are
    // several, `Variant` names the last one in its error, such as "FrontHair" for hair.
    switch (part) {
    case Hair:
    case PrisonerHair:
        return {"BackHair", "FrontHair"};
    case Lips:
        return {"Mouth"};
    case Other:
        return {"Clothes", "Collar"};
    case PrisonerHat:
    case EventHats:
        return {"Hat"};
    case EventScarf:
        return {"Scarf"};
    case EventGlass:
        return {"Glasses"};
    default:
        return {reflect::NameOf(part)};
    }
}

// Settles the parts for which `GetColorGroupTypeForEditing` gives no usable answer: it throws for
// the three event parts and returns `Default` for freckles and wrinkles, which here take the
// skin's colour.
ColorGroupType ColorOf(AppearancePartType part) {
    using enum AppearancePartType;
    switch (part) {
    case Freckles:
    case Wrinkles:
        return ColorGroupType::Skin;
    case EventHats:
        return ColorGroupType::Hat;
    case EventScarf:
        return ColorGroupType::Scarf;
    case EventGlass:
        return ColorGroupType::Glasses;
    default:
        return GetColorGroupTypeForEditing(part);
    }
}

/// One paragraph of sets.json: which groups people of these kinds choose from. Later paragraphs win.
struct SetRule {
    FIELDS(SetRule, AgeStage, Gender, Race, Groups)
    std::vector<::AgeStage> AgeStage;
    std::vector<Genders> Gender;
    std::vector<::Race> Race;
    engine::OrderedMap<AppearancePartType, std::string> Groups;

    // An empty list places no condition, so a rule without races fits every race.
    template<class T> static bool Fits(const std::vector<T>& wanted, T value) {
        return wanted.empty() || std::ranges::find(wanted, value) != wanted.end();
    }
};

struct NameRule {
    FIELDS(NameRule, AgeStage, Names)
    std::vector<::AgeStage> AgeStage;
    engine::OrderedMap<AnimationType, std::string> Names;
};

// Heads, sets and clip names are built for these ages. Any other stage gets no entries and depends
// on the fallbacks of the lookups; `ClipName` has none and throws.
constexpr AgeStage Stages[] = {AgeStage::Baby, AgeStage::Child, AgeStage::Teenager, AgeStage::Adult, AgeStage::Old};

} // namespace

LookBook::LookBook(const Reader& read) {
    for (const char* file : DrawingFiles)
        for (auto& [name, drawing] : ReadFile<appearance::Drawings>(read, std::string("drawings/") + file + ".json")) {
            // Names must be unique across all drawing files, not just within one, since they share
            // one map.
            if (_drawings.Has(name)) throw std::invalid_argument("two drawings are called " + name);
            _drawings[name] = drawing;
        }
    _colors = AppearanceColorSettings(ReadFile<std::vector<TypedColors>>(read, "colours.json"));
    _forms = ReadFile<engine::OrderedMap<std::string, FaceForm>>(read, "faces.json");

    json::Value templates = json::Parse(read("templates.json"), "looks/templates.json");
    for (AgeStage stage : Stages)
        for (Genders gender : {Genders::Male, Genders::Female}) {
            // Starts from the defaults of `HeadShape`, then reads "Both" and after it the gender's
            // own numbers, so the latter win. If "Both" gives a Chin of 150 and "Male" one of 155,
            // the man gets 155 and the woman 150.
            HeadShape& head = _heads[{stage, gender}];
            for (const std::string& part : {std::string("Both"), reflect::NameOf(gender)})
                if (const json::Value* numbers = templates.Member(reflect::NameOf(stage)).Find(part))
                    json::ReadInto(*numbers, reflect::TypeOf<HeadShape>(), &head, json::Form::Authored,
                                   "looks/templates.json");
        }
    _tattooChances = ReadFile<engine::OrderedMap<Race, float>>(read, "prisoners.json");
    // Must come after the drawings and forms are loaded: `Variant` looks names up in both and
    // would reject them all while the maps are empty.
    ReadGroups(read);
    ReadExpressions(read);
}

LookBook::LookBook()
    : LookBook([](const std::string& file) { return engine::Single<engine::Content>().Read("looks/" + file); }) {}

const LookBook& LookBook::Current() { return engine::Single<LookBook>(); }

// Turns a short name from groups.json into slots, one per layer that has a drawing. For hair,
// "bob" looks for "bob/BackHair" and "bob/FrontHair" and takes whichever exist.
SkeletonSlotList LookBook::Variant(AppearancePartType part, const std::string& name) const {
    SkeletonSlotList variant;
    ColorGroupType color = ColorOf(part);
    auto add = [&](const std::string& layer, const std::string& drawing) {
        SkeletonSlot& slot = variant.Slots.emplace_back();
        slot.Attachment = layer;
        slot.Region = drawing;
        slot.ColorGroupType = color;
    };
    // Gives a variant without slots instead of an error, so that "nothing worn" can hold a
    // position in the list.
    if (name == "none") return variant;
    // A face is named by its form, not by a drawing: the name goes to the head slot, the nose
    // comes from the form, and neck and ears are the same for all forms.
    if (part == AppearancePartType::Face) {
        const FaceForm* form = _forms.Find(name);
        if (!form) throw std::invalid_argument("no face form is called " + name);
        add("Neck", "plain");
        add("Ears", "plain");
        add("Head", name);
        add("Nose", form->Nose);
        return variant;
    }
    // The "Clothes" layer is added without a lookup, so the check for an empty result below never
    // fires for `Other`.
    for (const std::string& layer : LayersOf(part))
        if (layer == "Clothes" || _drawings.Has(name + "/" + layer)) add(layer, name);
    if (variant.Slots.empty())
        throw std::invalid_argument("no drawing is called " + name + "/" + LayersOf(part).back());
    return variant;
}

void LookBook::ReadGroups(const Reader& read) {
    // A variant is the name of a drawing, or a full record where it needs more.
    json::Value texts = json::Parse(read("groups.json"), "looks/groups.json");
    auto build = [&](AppearancePartType part, const std::string& name) {
        const json::Value* list = texts.Find(name);
        if (!list) throw std::invalid_argument("groups.json has no group " + name);
        // The group is named after its part and not after its key in groups.json, because
        // `GroupList::Find` is asked by part name.
        AppearanceGroup group{reflect::NameOf(part), part, {}};
        for (const json::Value& item : list->Items) {
            if (item.What == json::Value::Kind::Text) {
                group.SlotList.push_back(Variant(part, item.Text));
            } else {
                // Filled in place in the list. A full record brings its own layers and colours,
                // and its drawing names are not checked here.
                json::ReadInto(item, reflect::TypeOf<SkeletonSlotList>(), &group.SlotList.emplace_back(),
                               json::Form::Authored, "looks/groups.json");
            }
        }
        return group;
    };

    auto rules = ReadFile<std::vector<SetRule>>(read, "sets.json");
    for (AgeStage stage : Stages)
        for (Genders gender : {Genders::Male, Genders::Female}) {
            // Declared outside the race loop because accessory entries have no race: what the
            // passes for all races collect ends up in one entry.
            engine::OrderedMap<AppearancePartType, std::string> worn;
            for (Race race : reflect::ValuesOf<Race>()) {
                engine::OrderedMap<AppearancePartType, std::string> chosen;
                // Rules overwrite each other part by part. If a rule for everybody sets Hair and
                // Brows and a later one for one race sets only Hair, that race keeps the common
                // Brows.
                for (const SetRule& rule : rules)
                    if (SetRule::Fits(rule.AgeStage, stage) && SetRule::Fits(rule.Gender, gender) &&
                        SetRule::Fits(rule.Race, race))
                        for (const auto& [part, group] : rule.Groups) (IsAccessory(part) ? worn : chosen)[part] = group;
                // Entries are added by stage, then gender, then race. `Nearest` takes the first
                // match, so this order decides who serves as the fallback: for an age alone it is
                // the male entry of the first race.
                AppearanceSettings& entry = _faces.Entries.emplace_back();
                entry.Stage = stage;
                entry.Gender = gender;
                entry.Race = race;
                for (const auto& [part, group] : chosen) entry.AppearanceGroups.push_back(build(part, group));
            }
            AccessorySettings& entry = _accessories.Entries.emplace_back();
            entry.Stage = stage;
            entry.Gender = gender;
            for (const auto& [part, group] : worn) entry.AppearanceGroups.push_back(build(part, group));
        }
}

// Splits each clip's keys in two: "Seconds" and "Motion" belong to `FaceClip`, everything else to
// its `FacePose`.
void LookBook::ReadExpressions(const Reader& read) {
    const std::string source = "looks/expressions.json";
    json::Value texts = json::Parse(read("expressions.json"), source);
    _idle = json::Read<IdleAnimationSettings>(read("idle.json"), json::Form::Authored, "looks/idle.json");

    // A clip starts from a pose and changes parts of it.
    const json::Value& poses = texts.Member("Poses");
    json::Value& clips = texts.Member("Clips");
    for (std::size_t i = 0; i < clips.Items.size(); ++i) {
        FaceClip& clip = _clips[clips.Names[i]];
        // A copy, since keys are removed from it below while `clips` is still being walked.
        json::Value own = clips.Items[i], changes;
        changes.What = json::Value::Kind::Object;
        // The index advances only past keys that stay; erasing moves the next key into place. With
        // Seconds, Pose and Lid, Seconds stays at 0, Pose is read and erased at 1, then Lid
        // arrives at 1 and moves to `changes`.
        for (std::size_t k = 0; k < own.Names.size();) {
            const std::string name = own.Names[k];
            if (name == "Seconds" || name == "Motion") {
                ++k;
                continue;
            }
            if (name == "Pose") {
                const json::Value* pose = poses.Find(own.Items[k].Text);
                if (!pose) throw std::invalid_argument(source + ": no pose is called " + own.Items[k].Text);
                json::ReadInto(*pose, reflect::TypeOf<FacePose>(), &clip.Pose, json::Form::Authored, source);
            } else {
                changes.Member(name) = own.Items[k];
            }
            // Names and items are parallel lists, so both must lose the same position.
            own.Names.erase(own.Names.begin() + static_cast<std::ptrdiff_t>(k));
            own.Items.erase(own.Items.begin() + static_cast<std::ptrdiff_t>(k));
        }
        // Applied after the loop, so a clip's own values win over the named pose even when they
        // are written before "Pose".
        json::ReadInto(changes, reflect::TypeOf<FacePose>(), &clip.Pose, json::Form::Authored, source);
        json::ReadInto(own, reflect::TypeOf<FaceClip>(), &clip, json::Form::Authored, source);
    }

    std::vector<NameRule> rules;
    json::ReadInto(texts.Member("Names"), reflect::TypeOf<std::vector<NameRule>>(), &rules, json::Form::Authored,
                   source);
    for (const NameRule& rule : rules)
        for (AgeStage stage : Stages)
            if (SetRule::Fits(rule.AgeStage, stage))
                for (const auto& [type, name] : rule.Names) _clipNames[{stage, type}] = name;
}

// Every gender but `Male` uses the female head, and a stage without heads uses that of an adult
// woman. The form's numbers are added to a copy: a Chin of 159 with a form's -4 becomes 155. An
// unknown form leaves the head as it is.
HeadShape LookBook::Head(AgeStage ageStage, Genders gender, const std::string& form) const {
    auto found = _heads.find({ageStage, gender == Genders::Male ? gender : Genders::Female});
    HeadShape head = found == _heads.end() ? _heads.at({AgeStage::Adult, Genders::Female}) : found->second;
    if (const FaceForm* change = _forms.Find(form)) {
        head.HalfWidth += change->HalfWidth;
        head.Crown += change->Crown;
        head.Middle += change->Middle;
        head.Chin += change->Chin;
        head.Jaw += change->Jaw;
        head.EyeX += change->EyeX;
        head.EyeY += change->EyeY;
        head.MouthY += change->MouthY;
    }
    return head;
}

std::string LookBook::Wrinkles(AgeStage ageStage, const std::string& form) const {
    const FaceForm* known = _forms.Find(form);
    // An old face takes its form's own wrinkles; a form that is unknown or names none falls back
    // to "lines".
    return ageStage != AgeStage::Old ? "" : known && !known->Wrinkles.empty() ? known->Wrinkles : "lines";
}

const std::string& LookBook::ClipName(AnimationType animation, AgeStage ageStage) const {
    auto found = _clipNames.find({ageStage, animation});
    if (found == _clipNames.end())
        throw std::out_of_range("no clip for " + reflect::NameOf(animation) + " at the age " +
                                reflect::NameOf(ageStage));
    return found->second;
}

// The pointer leads into a `std::map`, whose elements stay in place when others are added.
const FaceClip* LookBook::FindClip(const std::string& name) const {
    auto found = _clips.find(name);
    return found == _clips.end() ? nullptr : &found->second;
}

const FaceClip& LookBook::Clip(const std::string& name) const {
    if (const FaceClip* found = FindClip(name)) return *found;
    throw std::out_of_range("no clip is called " + name);
}

} // namespace appearance
