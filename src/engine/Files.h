#pragma once
#include <optional>
#include <string>
#include <vector>

// Files are named by paths such as "sound/bg1.mp3" and looked up in an ordered list of folders.
class Files {
public:
    static void searchFirst(const std::string& folder);                // goes before all folders named so far
    static std::string find(const std::string& name);                  // the full path, or empty
    static std::vector<std::string> findAll(const std::string& name);  // in every folder that has it
    static void purge();                                               // forgets where files were found
    static void forgetFolders();

    // Where the files that came with the program lie; ends in a slash.
    static const std::string& shipped();
    static void setShipped(std::string folder);

    // Where the program may write; ends in a slash.
    static const std::string& writable();
    static void setWritable(std::string folder);

    static std::optional<std::string> read(const std::string& name);
    static std::optional<std::string> readFrom(const std::string& fullPath);  // in any thread
    // Atomic: if the program is killed, there is either the whole old file or the whole new one.
    static bool write(const std::string& path, const std::string& content);
    static bool exists(const std::string& path);
    static bool copy(const std::string& from, const std::string& to);
    static bool makeFolder(const std::string& path);
    static void remove(const std::string& path);  // a file, or a folder with all in it
};
