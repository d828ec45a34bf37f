#include "Job.h"

#include <atomic>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <thread>

namespace fs = std::filesystem;

namespace {
using Recipes = std::map<std::string, size_t>;  // a digest of each file's recipe

Recipes readRecipes(const fs::path& file) {
    Recipes recipes;
    std::ifstream from(file);
    for (std::string name, digest; std::getline(from, digest, ' ') && std::getline(from, name);)
        recipes[name] = std::stoull(digest);
    return recipes;
}

void writeRecipes(const fs::path& file, const Recipes& recipes) {
    std::string lines;
    for (const auto& [name, digest] : recipes) lines += std::to_string(digest) + ' ' + name + '\n';
    const auto half = file.string() + ".new";
    write(half, lines);
    fs::rename(half, file);
}

// Several threads take the jobs one after the other.
template <class Act>
void share(const std::vector<const Job*>& jobs, Act act) {
    std::atomic<size_t> next = 0;
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
        threads.emplace_back([&] {
            for (size_t mine; (mine = next++) < jobs.size();) act(*jobs[mine]);
        });
    for (auto& thread : threads) thread.join();
}
}  // namespace

std::string textOf(const fs::path& file) {
    std::ifstream from(file, std::ios::binary);
    if (!from) throw std::runtime_error("no file " + file.string());
    return {std::istreambuf_iterator<char>(from), {}};
}

void write(const fs::path& file, const std::string& text) {
    std::ofstream to(file, std::ios::binary);
    to << text;
    to.close();
    if (!to) throw std::runtime_error("can't be written");
}

bool carryOut(const Jobs& jobs, const fs::path& package) {
    fs::create_directories(package);
    const auto list = package / ".recipes";
    auto made = readRecipes(list);
    Recipes wanted;
    std::vector<const Job*> stale;
    for (const auto& job : jobs) {
        const auto digest = std::hash<std::string>()(job.recipe);
        if (!wanted.emplace(job.file, digest).second) throw std::runtime_error("two recipes for " + job.file);
        const auto before = made.find(job.file);
        if (before == made.end() || before->second != digest || !fs::exists(package / job.file)) stale.push_back(&job);
    }
    for (const auto& [file, digest] : made)
        if (!wanted.contains(file)) fs::remove(package / file);

    for (const auto* job : stale) made.erase(job->file);
    writeRecipes(list, made);  // after an interruption the stale ones are made again
    if (stale.size() > 20) std::cout << "drawing and composing " << stale.size() << " files" << std::endl;
    std::mutex one;
    bool whole = true;
    share(stale, [&](const Job& job) {
        try {
            fs::create_directories((package / job.file).parent_path());
            job.make(package / job.file);
        } catch (const std::exception& error) {
            const std::lock_guard lock(one);
            std::cerr << job.file << ": " << error.what() << '\n';
            wanted.erase(job.file);
            whole = false;
        }
    });
    writeRecipes(list, wanted);
    return whole;
}
