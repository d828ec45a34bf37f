#pragma once
#include <gtest/gtest.h>

#include <fstream>

#include "engine/Files.h"
#include "tools/workshop/Job.h"

// A few sources of a designer's, written by each test, and what is built from them.
class Sources : public testing::Test {
protected:
    void write(const std::string& file, const std::string& text) {
        std::filesystem::create_directories((assets / file).parent_path());
        std::ofstream(assets / file) << text;
    }

    std::string built(const Jobs& jobs, const std::string& file) {
        carryOut(jobs, assets / "package");
        return Files::exists(assets / "package" / file) ? textOf(assets / "package" / file) : "";
    }

    std::string complaint(const std::function<void()>& build) {
        try {
            build();
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    }

    void TearDown() override { std::filesystem::remove_all(assets); }

    const std::filesystem::path assets = Files::writable() + "sources";
};
