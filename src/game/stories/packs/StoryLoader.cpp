/*
 * Turns the text of story files into packs of headers and bodies, and gathers a line for each
 * mistake on the way. The constructor does all the work in passes: stories first, then
 * translations laid over them, then a check across all stories of the names by which people are
 * known. The passes share one list of entries, found by id, in which a story with a mistake stays
 * but has no copies. Finish then moves the copies into packs, one for each file that gave an
 * entry.
 */
#include "game/stories/packs/StoryLoader.h"

#include "engine/Content.h"
#include "engine/Runtime.h"
#include "game/stories/packs/StoryBuilder.h"

#include <algorithm>
#include <set>

namespace {

class StoryLoader {
public:
    // The order matters: a translation finds its story by id, so every story must be read before
    // the first translation, wherever they stand in the list.
    explicit StoryLoader(const std::vector<StoryFile>& files) {
        for (const StoryFile& file : files)
            if (!file.IsTranslation) ForEachStory(file, &StoryLoader::Read);
        for (const StoryFile& file : files)
            if (file.IsTranslation) ForEachStory(file, &StoryLoader::Translate);
        // Comes after all files, because the person a story asks for may be brought by a story in
        // a later file.
        CheckWhoIsKnown();
    }

    // Moves the copies and the result out, so it can be called only once.
    LoadedStories Finish() {
        const StoryFile* file = nullptr;
        for (Entry& entry : _entries) {
            // Entries of one file stand together, since files are read one after another. A change
            // of file therefore opens the next pack: entries from files A, A, B give two packs.
            if (std::exchange(file, entry.File) != entry.File) _loaded.Packs.push_back({file->StoryType});
            for (BuiltStory::Copy& copy : entry.Copies) {
                StoriesPack& pack = _loaded.Packs.back();
                // The key is read from the header here, before the next statement moves the header
                // away.
                pack.Bodies[copy.Header.StoryBodyContentKey] = std::make_shared<StoryBody>(std::move(copy.Body));
                pack.Headers.push_back(std::make_shared<StoryHeader>(std::move(copy.Header)));
            }
        }
        return std::move(_loaded);
    }

private:
    struct Entry {
        // Points into the caller's list, which must outlive the loader.
        const StoryFile* File;
        int Line;
        // Stays in English, so each translation is laid over the original words and not over
        // another translation.
        Written::Story Story;
        std::vector<BuiltStory::Copy> Copies; ///< none for a story with a mistake
    };

    void Report(const StoryFile& file, int line, const std::string& id, const std::string& what) {
        _loaded.Mistakes.push_back(file.Name + ":" + std::to_string(line) + ": " + id + ": " + what);
    }

    // Text that cannot be parsed costs the whole file; an error thrown by `take` costs only the
    // story at hand, and the loop goes on.
    void ForEachStory(const StoryFile& file, void (StoryLoader::*take)(const StoryFile&, json::Value&)) {
        json::Value pack;
        try {
            pack = json::Parse(file.Text, file.Name);
        } catch (const json::Error& error) {
            return _loaded.Mistakes.push_back(error.what());
        }
        json::Value* stories = pack.Find("stories");
        if (!stories || stories->What != json::Value::Kind::List)
            return _loaded.Mistakes.push_back(file.Name + R"(:1: a pack is {"stories": [...]})");
        for (json::Value& story : stories->Items) {
            // Copied before the call, since Read moves the story away and the id is still needed
            // for the message.
            std::string id = story.Find("id") ? story.Find("id")->Text : "";
            try {
                (this->*take)(file, story);
            } catch (const json::Error& error) {
                std::string what = error.what(); // "file:line: what"
                // Puts the id after the line number: "a.json:7: wrong" with the id "x" becomes
                // "a.json:7: x: wrong". The search starts behind the file name, so a colon inside
                // the name is not taken for the end of the place.
                _loaded.Mistakes.push_back(what.insert(what.find(": ", file.Name.size()), ": " + id));
            }
        }
    }

    /// With a mistake the entry stays as it was.
    void Build(Entry& entry, const Written::Story& story, const StoryFile& file, int line) {
        // The type comes from the English file even for a translation, while mistakes are reported
        // against the file that is being read.
        BuiltStory built = BuildStory(story, entry.File->StoryType, file.IsTranslation);
        for (const std::string& mistake : built.Mistakes) Report(file, line, story.id, mistake);
        if (built.Mistakes.empty()) entry.Copies = std::move(built.Copies);
    }

    void Read(const StoryFile& file, json::Value& value) {
        // Taken before the value is moved from.
        int line = value.Line;
        Written::Story story = Written::ReadStory(std::move(value), file.Name);
        // The first story keeps the id, and a second one adds no entry. The stored number is the
        // place that the new entry is about to get. A story that fails in Build still holds its
        // id.
        if (auto [first, isNew] = _places.emplace(story.id, _entries.size()); !isNew)
            return Report(file, line, story.id, "this id is taken in " + _entries[first->second].File->Name);
        Entry& entry = _entries.emplace_back(Entry{&file, line, std::move(story)});
        Build(entry, entry.Story, file, line);
    }

    /// Words with a mistake leave the story in English.
    void Translate(const StoryFile& file, json::Value& value) {
        Written::Words words = Written::ReadWords(value, file.Name);
        auto place = _places.find(words.id);
        if (place == _places.end()) return Report(file, value.Line, words.id, "no English story has this id");
        Entry& entry = _entries[place->second];
        // Fewer answers are fine, as the rest stay in English; more would have nowhere to go.
        if (words.answers.size() > entry.Story.answers.size())
            return Report(file, value.Line, words.id, "the English story has fewer answers");
        // A story without copies was already reported, so its translation is passed over.
        if (!entry.Copies.empty()) Build(entry, words.LaidOver(entry.Story), file, value.Line);
    }

    void CheckWhoIsKnown() {
        auto refuse = [&](Entry& entry, const std::string& what) {
            Report(*entry.File, entry.Line, entry.Story.id, what);
            entry.Copies.clear();
        };
        // From the number that GenerosityOfKnown gives for a name to the first name that had it.
        // Two names with one number could not be told apart.
        std::map<float, std::string> brought;
        for (Entry& entry : _entries)
            for (const Written::Answer& answer : entry.Story.answers)
                for (const Written::Newcomer& newcomer : answer.newcomers) {
                    if (newcomer.known.empty()) continue;
                    const std::string& first =
                        brought.emplace(GenerosityOfKnown(newcomer.known), newcomer.known).first->second;
                    if (first != newcomer.known)
                        refuse(entry,
                               "\"" + newcomer.known + "\" would be taken for \"" + first + "\": use another name");
                }
        // Needs the finished map. Names brought by refused stories count here too, since refusing
        // clears only the copies.
        for (Entry& entry : _entries)
            for (const Written::Slot& slot : entry.Story.npcs)
                if (auto found = brought.find(GenerosityOfKnown(slot.known));
                    !slot.known.empty() && (found == brought.end() || found->second != slot.known))
                    refuse(entry, "no story brings somebody known as \"" + slot.known + "\"");
    }

    std::vector<Entry> _entries;
    std::map<std::string, std::size_t> _places; ///< by id
    LoadedStories _loaded;
};

} // namespace

LoadedStories LoadStories(const std::vector<StoryFile>& files) { return StoryLoader(files).Finish(); }

std::vector<StoryFile> StoryFile::Of(const std::string& language) {
    const auto& content = engine::Single<engine::Content>();
    std::vector<StoryFile> files;
    // A set, so that "en" as the language is visited once and not twice.
    for (const std::string& folder : std::set<std::string>{"en", language})
        for (::StoryType type : reflect::ValuesOf<::StoryType>())
            for (const std::string& name : content.List("stories/" + folder + "/" + reflect::NameOf(type)))
                files.push_back({name, type, content.Read(name), folder != "en"});
    return files;
}
