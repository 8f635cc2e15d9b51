/*
 * Keeps the game's records in memory, writes them to files and reads them back, turning to a
 * second copy or an earlier year when a file is damaged. The records are made once from the
 * SaveCatalog, wrapped as state holders and sorted into groups, whose SaveDataType decides the
 * root folder and the moment of saving. Saves collect the captured states and leave through Send
 * as one request; loads call Settle first, so that no pending save is in their way. Groups have to
 * be registered before either, since both walk the same list of groups.
 */
#include "game/save/SaveDataManager.h"

#include "engine/Log.h"
#include "engine/platform/Reporting.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/CommonUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/save/LifeSaveData.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveCatalog.h"

#include <algorithm>
#include <charconv>
#include <set>

namespace {

// These names are hashed into folder names. Changing one points to another folder, and what was
// stored under the old name is no longer found.
constexpr const char* IterationsSubPath = "Iterations";
constexpr const char* PermanentTrackerGroupName = "PermanentTrackerGroup";
constexpr const char* LifeGroupName = "LifeGroup";
constexpr const char* GlobalGroupName = "Global";
constexpr const char* LifeIterationGroupName = "LifeIterationGroup";
constexpr const char* AdventureGroupName = "AdventureGroup";

// Files and folders are named by the MD5 of an id, so the id itself has to stay the same for as
// long as its files are to be found.
std::string Hash(const std::string& text) { return engine::Md5(text); }
/// Lies beside the folders it serves; nothing that lists lives or dates takes it for one.
std::string WorkFolder(const std::string& root) { return root + "/" + Hash("Staging"); }

/// What has no earlier year to go back to has a second copy of each file: all that outlives a life, and the first year
/// of one.
std::string SpareFolder(const std::string& root) { return root + "/" + Hash("Spare"); }

/// Puts the second copy of a life's first year in its place. False when there is none.
bool TakeSpare(engine::Disk& disk, const std::string& spares, const std::string& year) {
    // Keeps the last part of the year's path with its slash: for a year ending in "/252" the copy
    // is looked for in "/252" below the spares.
    const std::string spare = spares + year.substr(engine::ParentOf(year).size());
    if (!disk.HasFolder(spare)) return false;
    disk.Move(spare, year);
    // The move changes two folders, the one it leaves and the one it enters, so both are synced.
    disk.Sync({spares, engine::ParentOf(year)});
    return true;
}

/// No version of the game has stored a year without these.
bool IsInEveryYear(const std::string& holderId) {
    // Adding an id here makes a stored year without that file count as damaged, and
    // TryLoadLifeData then puts the year aside.
    static const std::set<std::string> ids{"Npc", "Wallets", "Health", "Locations", "Organizations", "Services"};
    return ids.contains(holderId);
}

// The whole name has to be a number: "252" is a date of 252 months, while "252.damaged" stops at
// the dot and gives nothing. An empty name or a number too large for 32 bits gives nothing either.
std::optional<WorldDate> DateOf(const std::string& folderName) {
    std::int32_t months = 0;
    const char* end = folderName.data() + folderName.size();
    auto [stopped, error] = std::from_chars(folderName.data(), end, months);
    return error == std::errc() && stopped == end ? std::optional(WorldDate::FromMonths(months)) : std::nullopt;
}

} // namespace

SaveDataManager::SaveDataManager() : _disk(engine::Single<engine::Disk>()), _saver(engine::Single<FileSaver>()) {
    const std::string& folder = engine::Single<engine::UserFolder>().Path;
    const SaveSettings& settings = SettingsProvider::Get<SaveSettings>();
    _commonPath = folder + "/" + settings._commonSubDirectory;
    _livesPath = folder + "/" + settings._lifesSubDirectory;
    _configPath = folder + "/" + settings._configSubDirectory;
    _adventurePath = folder + "/" + settings._adventureSubDirectory;

    // The same shared object goes into the list and the map, so a record found by its type is the
    // one that is saved.
    for (const auto& [type, make] : SaveCatalog::Instance().Records) _records.push_back(_byType[type] = make());
    // The catalog is ordered by type_index, whose order the language leaves open; sorting by id
    // gives the groups a fixed order of holders.
    std::sort(_records.begin(), _records.end(), [](const auto& a, const auto& b) { return a->Id() < b->Id(); });
}

// ---------------------------------------------------------------- records and groups

SaveDataContainer& SaveDataManager::Record(std::type_index type) const {
    auto found = _byType.find(type);
    if (found == _byType.end()) throw std::logic_error(std::string("no such save record: ") + type.name());
    return *found->second;
}

Components::SaveDataLoaded SaveDataManager::Loaded() const {
    for (const auto& record : _records) record->TakeBack();
    return {_byType};
}

// A group with a known id takes the old one's place, so registering again neither doubles its
// files nor changes the order of the groups.
void SaveDataManager::RegisterStateHoldersGroup(StateHoldersGroup group) {
    for (StateHoldersGroup& known : _groups)
        if (known.Id == group.Id) {
            known = std::move(group);
            return;
        }
    _groups.push_back(std::move(group));
}

void SaveDataManager::RegisterStateHoldersGroups(const HolderGroupsRegisterData& data) {
    StateHoldersGroup permanent(PermanentTrackerGroupName, SaveDataType::Common);
    StateHoldersGroup life(LifeGroupName, SaveDataType::Life);
    StateHoldersGroup global(GlobalGroupName, SaveDataType::Common);
    StateHoldersGroup iteration(LifeIterationGroupName, SaveDataType::LifeIteration);
    permanent.Add(data.PermanentTracker);

    // Whoever is not named here belongs to the world of the life.
    std::map<std::string, std::shared_ptr<IStateHolder>> named;
    // Each id gets an empty slot that its record fills below. "Adventure" is listed only to keep
    // it out of the iteration group; RegisterAdventureGroup picks it up.
    for (const char* id : {"Life", "Global", "AdventureState", "WeeklyEvent", "DailyRewards",
                           "JobRequirementsDisablingForOneLife", "Adventure"})
        named[id];
    for (const auto& record : _records) {
        auto holder = std::make_shared<SaveDataContainerWrapper>(record);
        if (auto place = named.find(record->Id()); place != named.end())
            place->second = std::move(holder);
        else
            iteration.Add(std::move(holder));
    }
    iteration.Add(data.Tracker);
    life.Add(named["Life"]);
    for (const auto& holder :
         {named["Global"], named["AdventureState"], named["WeeklyEvent"], data.EnergySaveData, data.AnalyticsManager,
          named["DailyRewards"], named["JobRequirementsDisablingForOneLife"]})
        if (holder) global.Add(holder);

    for (StateHoldersGroup* group : {&permanent, &life, &global, &iteration}) RegisterStateHoldersGroup(*group);
}

// The global state may be null and is then left out, so that the group holds just the record.
void SaveDataManager::RegisterAdventureGroup(std::shared_ptr<IStateHolder> adventureGlobalState) {
    StateHoldersGroup group(AdventureGroupName, SaveDataType::Adventure);
    for (const auto& record : _records)
        if (record->Id() == "Adventure") group.Add(std::make_shared<SaveDataContainerWrapper>(record));
    if (adventureGlobalState) group.Add(std::move(adventureGlobalState));
    RegisterStateHoldersGroup(std::move(group));
}

void SaveDataManager::ResetSaveData(SaveDataType type) {
    for (StateHoldersGroup& group : _groups)
        if (group.SaveDataType == type) group.ResetState();
}

// Config and adventure groups are left as they are.
void SaveDataManager::ResetGameStateData() {
    for (SaveDataType type : {SaveDataType::Common, SaveDataType::Life, SaveDataType::LifeIteration})
        ResetSaveData(type);
}

// ---------------------------------------------------------------- saving

std::string SaveDataManager::FilePath(const std::string& folder, const IStateHolder& holder) const {
    // With the prefix "a" and the extension "b" a file is called "a_", the hash and ".b"; with an
    // empty prefix the underscore goes too.
    const SaveSettings& settings = SettingsProvider::Get<SaveSettings>();
    std::string prefix = settings._filePrefix.empty() ? "" : settings._filePrefix + "_";
    return folder + "/" + prefix + Hash(holder.Id()) + "." + settings._fileExtention;
}

std::string SaveDataManager::IterationsPath(const std::string& lifeId) const {
    return LifePath(lifeId) + "/" + Hash(IterationsSubPath);
}

// Appends to the list and leaves what is already in it, which SaveYear uses to gather several
// folders into one request. The states are captured here, before the request is sent.
void SaveDataManager::Collect(Files& files, const std::string& path, SaveDataType type) const {
    for (const StateHoldersGroup& group : _groups)
        if (group.SaveDataType == type)
            for (const auto& holder : group.StateHolders)
                files.push_back({FilePath(path + "/" + Hash(group.Id), *holder), holder->Capture()});
}

void SaveDataManager::Send(Files files, const std::string& root, bool async,
                           std::function<void(engine::Disk&, engine::Changes&)> prepare, std::function<void()> saved) {
    // A request without files still goes out when it has a prepare step, because that step may
    // have something to remove.
    if (files.empty() && !prepare) return;
    auto request = std::make_shared<Messages::FilesSavingRequested>();
    request->Files = std::move(files);
    request->Async = async;
    // The work folder follows from the root, and Settle looks only into those of the roots it
    // names. A save under a new root needs its root added there.
    request->WorkFolder = WorkFolder(root);
    request->Prepare = std::move(prepare);
    request->Saved = std::move(saved);
    EventSystem::Send(request);
}

void SaveDataManager::SaveGroups(const std::string& path, SaveDataType type, bool async) {
    Files files;
    Collect(files, path, type);
    // The common files get theirs once a year, when nobody waits for the disk.
    if (type == SaveDataType::Adventure || (type == SaveDataType::Common && async))
        for (DataToSave file : Files(files)) {
            // The loop runs over a copy, since adding to the list it walks would invalidate its
            // iterators. Only the root at the front of the path changes, so a copy keeps its group
            // folder and file name below the spare folder.
            file.TargetFileFullPath.replace(0, path.size(), SpareFolder(path));
            files.push_back(std::move(file));
        }
    Send(std::move(files), path, async);
}

void SaveDataManager::SaveCommonData(bool async) {
    engine::Single<engine::AnalyticsService>().Flush();
    SaveGroups(_commonPath, SaveDataType::Common, async);
}
void SaveDataManager::SaveGameConfig() { SaveGroups(_configPath, SaveDataType::Config, false); }
void SaveDataManager::SaveAdventureData(bool async) { SaveGroups(_adventurePath, SaveDataType::Adventure, async); }
void SaveDataManager::SaveLifeData(const std::string& lifeId, bool async) {
    SaveGroups(LifePath(lifeId), SaveDataType::Life, async);
}

// The life's own files and the year go out in one request, so the date in the one and the folder
// of the other are written together.
void SaveDataManager::SaveAllLifeData(const std::string& lifeId, WorldDate date, bool async) {
    Files files;
    Collect(files, LifePath(lifeId), SaveDataType::Life);
    SaveYear(std::move(files), lifeId, date, async);
}

void SaveDataManager::SaveYear(Files files, const std::string& lifeId, WorldDate date, bool async) {
    if (*_replacesLife) _saver.Flush(); // the new life may have its first year by now
    std::string iterations = IterationsPath(lifeId);
    std::string folder = iterations + "/" + std::to_string(date.TotalMonths());
    Collect(files, folder, SaveDataType::LifeIteration);
    const std::string spares = SpareFolder(LifePath(lifeId));
    // True when no earlier year is stored to go back to, and then the year also gets a spare copy.
    // With 240 and 252 stored, saving 252 gives false and saving 240 gives true. If the disk
    // cannot be listed it stays true, which costs one more copy.
    bool begins = true;
    try {
        const std::vector<WorldDate> dates = DatesOf(lifeId);
        begins = *_replacesLife || std::ranges::none_of(dates, [&](WorldDate other) { return other < date; });
    } catch (const engine::DiskError&) { // the save itself will tell
    }
    if (begins) Collect(files, spares + "/" + std::to_string(date.TotalMonths()), SaveDataType::LifeIteration);
    // The paths of this save, by which the prepare step tells its own files from what an earlier
    // life left in the same folder.
    std::set<std::string> kept;
    for (const DataToSave& file : files) kept.insert(file.TargetFileFullPath);

    // What is no longer true goes in the same moment in which the new year comes.
    auto prepare = [=, replaces = *_replacesLife,
                    ownName = std::to_string(date.TotalMonths())](engine::Disk& disk, engine::Changes& changes) {
        // A replacing life removes each folder but its own, also those put aside as damaged.
        // Otherwise only later dates go: saving 240 with 252 stored removes 252, while
        // "240.damaged" has no date and stays.
        for (const engine::Disk::Entry& entry : disk.List(iterations)) {
            std::optional<WorldDate> other = DateOf(entry.Name);
            if (replaces ? entry.Name != ownName : other && *other > date)
                changes.Remove(iterations + "/" + entry.Name);
        }
        // Once a year has an earlier one behind it, the spare has served its purpose and goes;
        // otherwise only the copy for this very date stays.
        for (const engine::Disk::Entry& copy : disk.List(spares))
            if (!begins || copy.Name != ownName) changes.Remove(spares + "/" + copy.Name);
        if (!replaces) return;
        // The old life may have had a year with the same number of months. A file of it that this
        // save does not write would otherwise be loaded as part of the new life.
        for (const engine::Disk::Entry& group : disk.List(folder))
            for (const engine::Disk::Entry& file : disk.List(folder + "/" + group.Name))
                if (std::string path = folder + "/" + group.Name + "/" + file.Name; !kept.contains(path))
                    changes.Remove(path);
    };
    // The callback shares the flag that was current when the save was made. If ReplaceLife has put
    // a new flag in its place by then, that one stays set.
    Send(std::move(files), LifePath(lifeId), async, prepare, [flag = _replacesLife] { *flag = false; });
}

// ---------------------------------------------------------------- loading

void SaveDataManager::Settle() {
    // The flush has to come first: a save still waiting would otherwise write after the work
    // folders were dealt with, and readers would see an older state.
    _saver.Flush();
    // What else lies beside the life is the player's, and may not even be readable.
    for (const std::string& root : {_commonPath, _configPath, _adventurePath, LifePath(DEFAULT_CHARACTER_ID)})
        engine::Changes::Finish(_disk, WorkFolder(root));
}

/// `None` when the file was there and could be read. Without a file the holder decides what "{}" means to it.
LoadingFailReason SaveDataManager::LoadHolder(const std::string& folder, IStateHolder& holder) {
    std::string text;
    LoadingFailReason result = _provider.TryLoadFile(FilePath(folder, holder), text);
    if (result == LoadingFailReason::Exception) return result;
    try {
        // A holder may refuse "{}" by throwing, and then a missing file is reported as Exception
        // and not as NotFound.
        holder.RestoreState(result == LoadingFailReason::NotFound ? "{}" : text);
        return result;
    } catch (const std::exception& error) {
        // Without a file there was nothing to go wrong: a first start looks like this.
        if (result == LoadingFailReason::None) engine::LogError(error.what());
        return LoadingFailReason::Exception;
    }
}

// Stops at the first holder that fails, so later ones are not loaded. A missing file is no failure
// as long as the holder accepts "{}".
bool SaveDataManager::LoadGroup(const std::string& path, StateHoldersGroup& group) {
    for (const auto& holder : group.StateHolders)
        if (LoadHolder(path + "/" + Hash(group.Id), *holder) == LoadingFailReason::Exception) return false;
    return true;
}

// Loads each holder by itself, so one damaged file does not touch the others. What could not be
// read from its place comes from the spare copy or starts over, and is then written back in one
// request at the end.
void SaveDataManager::LoadEach(const std::string& path, SaveDataType type, bool async) {
    Settle();
    Files mended;
    for (StateHoldersGroup& group : _groups) {
        if (group.SaveDataType != type) continue;
        std::string folder = path + "/" + Hash(group.Id), spare = SpareFolder(path) + "/" + Hash(group.Id);
        for (const auto& holder : group.StateHolders) {
            const LoadingFailReason failure = LoadHolder(folder, *holder);
            if (failure == LoadingFailReason::None) continue;
            const bool hasSpare = _disk.Read(FilePath(spare, *holder)).has_value();
            // Neither a file nor a copy: the holder keeps what it made of "{}", and nothing is
            // written.
            if (failure == LoadingFailReason::NotFound && !hasSpare) continue;
            std::string file = FilePath(folder, *holder);
            // A failed restore may have filled the holder halfway, so it is emptied before the
            // copy is read into it, and again if the copy fails too.
            holder->ResetState();
            if (!hasSpare || LoadHolder(spare, *holder) != LoadingFailReason::None) {
                // Counts as a loss only when something was on the disk, and does not replace a
                // loss noted before.
                if (Lost == DataLoss::None && (hasSpare || _disk.Read(file))) Lost = DataLoss::Record;
                holder->ResetState();
            }
            mended.push_back({file, holder->Capture()});
        }
    }
    Send(std::move(mended), path, async);
}

void SaveDataManager::LoadCommonData() { LoadEach(_commonPath, SaveDataType::Common, false); }
void SaveDataManager::LoadAdventureData() { LoadEach(_adventurePath, SaveDataType::Adventure, true); }

// Only the first config group is loaded; without one the answer is false.
bool SaveDataManager::TryLoadGameConfig() {
    Settle();
    for (StateHoldersGroup& group : _groups)
        if (group.SaveDataType == SaveDataType::Config) return LoadGroup(_configPath, group);
    return false;
}

std::vector<std::string> SaveDataManager::GetLifeDataList() {
    Settle();
    std::vector<std::string> lives;
    for (const engine::Disk::Entry& entry : _disk.List(_livesPath))
        if (entry.IsFolder) lives.push_back(LifePath(entry.Name));
    return lives;
}

/// Oldest first.
std::vector<WorldDate> SaveDataManager::DatesOf(const std::string& lifeId) const {
    // Sorted as numbers, because by name "99" would come after "100". Callers rely on this order
    // to find the newest or the nearest earlier year.
    std::vector<WorldDate> dates;
    for (const engine::Disk::Entry& entry : _disk.List(IterationsPath(lifeId)))
        if (std::optional<WorldDate> date = DateOf(entry.Name); date && entry.IsFolder) dates.push_back(*date);
    std::sort(dates.begin(), dates.end());
    return dates;
}

std::vector<WorldDate> SaveDataManager::GetAvailableIterations() {
    Settle();
    return DatesOf(DEFAULT_CHARACTER_ID);
}

// Tries the years from the newest back. With 240, 252 and 264 stored and 264 damaged, 252 is
// loaded and Lost says Year; if none loads, Lost says Life. Without a stored life it returns false
// with the reason None, which tells a fresh start from a failure.
bool SaveDataManager::TryLoadAnyLifeData(LoadingFailReason& failReason) {
    failReason = LoadingFailReason::None;
    std::vector<std::string> lives = GetLifeDataList();
    if (lives.empty()) return false;
    // Somebody may have put a copy beside it.
    const std::string lifeId = std::ranges::count(lives, LifePath(DEFAULT_CHARACTER_ID))
                                   ? DEFAULT_CHARACTER_ID
                                   : lives[0].substr(_livesPath.size() + 1);
    if (!_disk.HasFolder(IterationsPath(lifeId))) {
        engine::LogError("Directory not found \"" + IterationsPath(lifeId) + "\"");
        failReason = LoadingFailReason::NotFound;
        return false;
    }
    std::vector<WorldDate> dates = DatesOf(lifeId);
    for (auto date = dates.rbegin(); date != dates.rend(); ++date) {
        if (TryLoadLifeData(lifeId, *date, failReason)) return true;
        Lost = DataLoss::Year;
    }
    if (!dates.empty()) Lost = DataLoss::Life;
    failReason = LoadingFailReason::Exception;
    return false;
}

bool SaveDataManager::TryLoadLifeData(const std::string& lifeId, WorldDate date, LoadingFailReason& failReason) {
    Settle();
    failReason = LoadingFailReason::None;
    std::string folder = IterationsPath(lifeId) + "/" + std::to_string(date.TotalMonths());
    if (!_disk.HasFolder(folder)) {
        failReason = LoadingFailReason::NotFound;
        return false;
    }
    ResetSaveData(SaveDataType::Life);
    ResetSaveData(SaveDataType::LifeIteration);
    // A reference into the record, so it shows the loaded character once loadsWhole has run;
    // before that it is the reset one.
    const Save::CharacterSave& character = GetSaveData<Save::CharacterSaveData>().Character;
    // A year of an older version lacks the files of later features, but never one that the year before it has.
    std::string yearBefore;
    // The dates come oldest first, so the last match is the nearest earlier year: for 264 with 240
    // and 252 stored it is 252.
    for (WorldDate stored : DatesOf(lifeId))
        if (stored < date) yearBefore = IterationsPath(lifeId) + "/" + std::to_string(stored.TotalMonths());
    // A missing file is accepted only if its holder is not one of those in every year and the year
    // before lacks the file too. If 252 has it and 264 does not, 264 is damaged.
    auto loadsWhole = [&](StateHoldersGroup& group) {
        const std::string name = "/" + Hash(group.Id);
        return std::ranges::all_of(group.StateHolders, [&](const auto& holder) {
            const LoadingFailReason failure = LoadHolder(folder + name, *holder);
            if (failure != LoadingFailReason::NotFound) return failure == LoadingFailReason::None;
            return !IsInEveryYear(holder->Id()) &&
                   (yearBefore.empty() || !_disk.Read(FilePath(yearBefore + name, *holder)));
        });
    };
    for (StateHoldersGroup& group : _groups) {
        if (group.SaveDataType == SaveDataType::LifeIteration &&
            (!loadsWhole(group) || (!character.Id.empty() && character.SaveDate != date))) {
            PutAside(folder);
            CommonUtils::SendHandledError("SaveDate iteration corrupted Character years: " +
                                          std::to_string(date.TotalYears()) + ". Try load backup.");
            // The copy is moved and not duplicated, so the second attempt finds no spare any more
            // and the recursion ends there.
            if (TakeSpare(_disk, SpareFolder(LifePath(lifeId)), folder))
                return TryLoadLifeData(lifeId, date, failReason);
            failReason = LoadingFailReason::Exception;
            return false;
        }
        if (group.SaveDataType != SaveDataType::Life) continue;
        for (const auto& holder : group.StateHolders)
            if (LoadHolder(LifePath(lifeId) + "/" + Hash(group.Id), *holder) != LoadingFailReason::None) {
                // Three small numbers are no reason to lose a life: the year tells its date, the rest starts over.
                holder->ResetState();
                // Also reached when the file is merely missing, since only None counts as read.
                // The date has to be set after the reset, which would wipe it.
                GetSaveData<Save::LifeSaveData>().CurrentDate = date;
            }
    }
    return true;
}

/// Dates are found by their folders' names, so one with another name is out of the way and can still be looked into.
void SaveDataManager::PutAside(const std::string& folder) {
    std::string aside = folder + ".damaged";
    // Only the latest damaged folder of a date is kept; an earlier one of the same name has to go
    // before the move can take its name.
    _disk.Remove(aside);
    _disk.Move(folder, aside);
    _disk.Sync({engine::ParentOf(folder)});
}

// ---------------------------------------------------------------- going back

void SaveDataManager::ActualiseLifeDate(const std::string& lifeId, WorldDate date) {
    Settle();
    // The removals are gathered and committed together, so the later years go as one step. The
    // given date itself stays.
    engine::Changes changes(_disk, WorkFolder(LifePath(lifeId)));
    for (WorldDate stored : DatesOf(lifeId))
        if (stored > date) changes.Remove(IterationsPath(lifeId) + "/" + std::to_string(stored.TotalMonths()));
    changes.Commit();
}

void SaveDataManager::LoadBackup(int years) {
    Settle();
    // In year 30 with 2 years to go back this is 28. If that year was stored under several dates,
    // the loop below ends on the latest of them.
    int year = WorldDateModule::CurrentDate().TotalYears() - years;
    WorldDate date = WorldDate::FromYears(year);
    for (WorldDate stored : DatesOf(DEFAULT_CHARACTER_ID)) // a life may stand in the middle of a year
        if (stored.TotalYears() == year) date = stored;
    GetSaveData<Save::LifeSaveData>().CurrentDate = date;
    // The older date is stored first; ActualiseLifeDate flushes this save before it removes the
    // later years. Apart from the date, the records in memory still hold the later state here.
    SaveLifeData(DEFAULT_CHARACTER_ID);
    ActualiseLifeDate(DEFAULT_CHARACTER_ID, date);
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::SaveDataLoaded);
    engine::Single<ui::Stage>().Load("LoadingScene");
}

void SaveDataManager::ClearLife() {
    *_replacesLife = false;
    ResetSaveData(SaveDataType::Life);
    ResetSaveData(SaveDataType::LifeIteration);
    // GetLifeDataList settles first, so a save still waiting cannot bring files back after they
    // are removed.
    for (const std::string& life : GetLifeDataList()) {
        engine::Changes changes(_disk, WorkFolder(life));
        // The work folder is left out because the change works from it; it goes with the whole
        // lives folder at the end.
        for (const engine::Disk::Entry& entry : _disk.List(life))
            if (life + "/" + entry.Name != WorkFolder(life)) changes.Remove(life + "/" + entry.Name);
        changes.Commit();
    }
    _disk.Remove(_livesPath);
}

// Leaves the files on the disk alone. The old life stays there until SaveYear stores the first
// year of the new one and removes the rest in the same request.
void SaveDataManager::ReplaceLife() {
    ResetSaveData(SaveDataType::Life);
    ResetSaveData(SaveDataType::LifeIteration);
    _replacesLife = std::make_shared<bool>(true); // a save still under way answers for the life before
}

std::size_t SaveDataManager::LifeSize() {
    Settle();
    std::size_t size = 0;
    // Adds up the contents of the files and therefore reads them in full; spare copies and years
    // put aside count as well.
    for (const auto& [path, bytes] : _disk.ReadAll(_livesPath)) size += bytes.size();
    return size;
}
