/*
 * Plays a number of bot lives and sums up how they went. main turns the command line into an
 * Order; LiveAll shares the lives among forked processes, or keeps them in this one when there is
 * a single job. Each process runs LiveShare and hands its report back as JSON. A life's seed and
 * habit follow from its number alone, so the number of jobs does not change which lives are
 * played. The merged report sets the exit code: 0 without failures, 1 with some, 2 for wrong words
 * or an exception.
 */
#include "engine/Json.h"
#include "support/ToolLanguage.h"
#include "support/bot/Player.h"

#include <cmath>
#include <fstream>
#include <iostream>
#include <malloc.h>
#include <ranges>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

struct Order {
    int Lives = 10;
    std::uint64_t Seed = 1;
    // May be 0 where the number of cores is unknown; the clamp in ReadOrder lifts it to 1.
    int Jobs = static_cast<int>(std::thread::hardware_concurrency());
    /// Taken in turn, by the seed.
    std::vector<std::string> Habits{"plain"};
    std::vector<std::string> Switches;
    std::string Language;
    bool Report = false, Read = false, List = false, Memory = false;
};

std::optional<Order> ReadOrder(std::vector<std::string> words) {
    Order order;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        const std::string next = i + 1 < words.size() ? words[i + 1] : "";
        // The order of the tests matters: the index moves on only when the name fits and a value
        // follows. For `--lives 5` it steps onto the 5, and the loop then steps past it. Without a
        // value the word falls through to the last branch and the whole order is refused.
        auto takes = [&](const char* name) { return word == name && !next.empty() && ++i; };
        if (takes("--lives"))
            order.Lives = std::atoi(next.c_str());
        else if (takes("--seed"))
            order.Seed = std::strtoull(next.c_str(), nullptr, 10);
        else if (takes("--jobs"))
            order.Jobs = std::atoi(next.c_str());
        else if (takes("--language"))
            order.Language = next;
        else if (takes("--habit"))
            order.Habits = {next};
        else if (word == "--report" || word == "--read" || word == "--habits")
            (word == "--report" ? order.Report : word == "--read" ? order.Read : order.List) = true;
        else if (word == "--memory")
            order.Memory = true;
        else if (word.starts_with("--") && bot::Switches().contains(word.substr(2)))
            order.Switches.push_back(word.substr(2));
        else
            return std::nullopt;
    }
    if (order.Habits[0] == "all") {
        auto names = std::views::keys(bot::Habits());
        order.Habits.assign(names.begin(), names.end());
    }
    // A life that is read aloud or measured must stay in one process. Otherwise there is at most
    // one process a life: 3 lives on 8 cores make 3 jobs. The inner max keeps the upper bound at 1
    // for no lives, as clamp needs.
    order.Jobs = order.Read || order.Memory ? 1 : std::clamp(order.Jobs, 1, std::max(order.Lives, 1));
    return bot::Habits().contains(order.Habits[0]) ? std::optional(order) : std::nullopt;
}

/// Between two lives: what the process holds on to, not what the allocator has yet to give back.
double ResidentMegabytes() {
    malloc_trim(0);
    double size = 0, pages = 0;
    std::ifstream("/proc/self/statm") >> size >> pages;
    return pages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

/// Tells the memory after every tenth life. Gives a failure when it has grown by more than a tenth since the first.
std::optional<std::string> WatchMemory(int lives) {
    // Kept between calls, as the measure for all later ones; it relies on the lives being counted
    // 1, 2, 3 in one process.
    static double afterTen = 0;
    if (lives % 10 != 0) return std::nullopt;
    const double now = ResidentMegabytes();
    if (lives == 10) afterTen = now;
    std::cout << "memory_mb after " << lives << " lives " << std::round(now * 10) / 10 << ", of it heap "
              << std::round(static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e5) / 10 << std::endl;
    // Growth is judged only at every hundredth life: from 200 MB after ten lives, 219 passes and
    // 221 fails.
    if (lives % 100 != 0 || now <= afterTen * 1.1) return std::nullopt;
    return "the memory has grown by more than a tenth since the tenth life";
}

/// Every `order.Jobs`-th life from `first` on. Failures are told at once.
bot::Report LiveShare(const Order& order, int first) {
    bot::Report all;
    for (int life = first; life < order.Lives; life += order.Jobs) {
        const std::uint64_t seed = order.Seed + static_cast<std::uint64_t>(life);
        // Seed 5 makes life 2 run with seed 7, which among three habits takes number 1. Starting
        // at seed 7 with the same habits therefore begins with that very life.
        const std::string& name = order.Habits[seed % order.Habits.size()];
        bot::Habit habit = bot::Habit::Plain();
        bot::Habits().at(name).Apply(habit);
        for (const std::string& twist : order.Switches) bot::Switches().at(twist).Apply(habit);
        bot::Report report = bot::Player(seed, habit, order.Read ? &std::cout : nullptr).Live();
        if (order.Memory) {
            report.Figures.clear(); // the bot's own notes would grow with every life
            report.Reached.clear();
            report.Words.clear();
            if (auto grown = WatchMemory(life + 1)) report.Failures.push_back(*grown);
        }
        // Flushed at once because a child process leaves through _exit, which would drop what is
        // still buffered.
        for (const std::string& failure : report.Failures) std::cout << name + ", " + failure + "\n" << std::flush;
        all.Add(report);
    }
    return all;
}

/// The game has one runtime a process, so each core gets a process, which leaves its report in a file.
bot::Report LiveAll(const Order& order) {
    if (order.Jobs == 1) return LiveShare(order, 0);
    std::vector<std::pair<pid_t, std::FILE*>> jobs;
    for (int job = 0; job < order.Jobs; ++job) {
        // Opened before the fork, so that parent and child hold the same open file and need no
        // name for it.
        std::FILE* file = std::tmpfile();
        pid_t process = file ? fork() : -1;
        if (process < 0) throw std::runtime_error("no process can be started");
        if (process == 0) {
            std::fputs(json::Write(LiveShare(order, job)).c_str(), file);
            // _exit keeps the child from running the parent's exit handlers. A failed fclose gives
            // a status other than 0, which LiveAll takes for a crash, as it does an exception that
            // ends the child in main's catch.
            _exit(std::fclose(file));
        }
        jobs.emplace_back(process, file);
    }
    bot::Report all;
    for (auto [process, file] : jobs) {
        int status = 0;
        waitpid(process, &status, 0);
        std::string text;
        // The position in the file is shared with the child and stands where its writing ended.
        std::rewind(file);
        for (int letter; (letter = std::fgetc(file)) != EOF;) text += static_cast<char>(letter);
        std::fclose(file);
        bot::Report report;
        if (status == 0) {
            json::Read(text, report);
        } else {
            report.Failures = {"a process crashed; --jobs 1 in a debugger shows where"};
            std::cout << report.Failures[0] << '\n';
        }
        all.Add(report);
    }
    return all;
}

void Explain(std::ostream& out) {
    out << "use: bot [--lives N] [--seed S] [--jobs N] [--habit NAME|all] [--language CODE] [--report] [--read]\n"
           "  --memory: lives in one process, tells its memory every ten lives, and fails when that grows\n";
    for (const auto& [name, habit] : bot::Habits()) out << "  --habit " << name << ": " << habit.About << '\n';
    for (const auto& [name, twist] : bot::Switches()) out << "  --" << name << ": " << twist.About << '\n';
}

} // namespace

int main(int argc, char** argv) try {
    std::optional<Order> order = ReadOrder({argv + 1, argv + argc});
    if (!order || order->List) {
        Explain(order ? std::cout : std::cerr);
        return order ? 0 : 2;
    }
    if (!order->Language.empty()) ToolLanguage::Choose(order->Language);
    bot::Report report = LiveAll(*order);
    if (order->Report) report.Print(std::cout);
    if (auto& ages = report.AgesAtDeath; !ages.empty()) {
        // Sorted for the line below: of 60, 70, 80 and 90 the middle one told is 80.
        std::ranges::sort(ages);
        std::cout << "died at " << ages.front() << " to " << ages.back() << ", half of them before "
                  << ages[ages.size() / 2] << '\n';
    }
    std::cout << "lives=" << report.Lives << " years=" << report.Years << " presses=" << report.Presses
              << " failures=" << report.Failures.size() << '\n';
    return report.Failures.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 2;
}
