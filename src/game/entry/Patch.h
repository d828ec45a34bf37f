#pragma once
#include <string>
#include <vector>

// A package of files that takes the client to a newer resource version.
//
// It begins with 64 bytes: the update service's signature of all that follows, which is the resource version and the
// files, each as its path and its content, led by their lengths. All numbers have 32 bits, the highest first.
struct Patch {
    struct File {
        std::string path, content;
    };
    int version = 0;
    std::vector<File> files;

    // Throws when it isn't whole, wasn't signed by the service, or names a path outside the patch folder.
    static Patch read(const std::string& package);
};

std::string downloadedPatch();  // where a package is downloaded to

// Installs the downloaded package: after a kill at any moment the old files are there or the new ones, never some of
// each once the client has started again. Throws, and changes nothing, when the package isn't the expected one.
void installPatch(int version);

// Finishes an interrupted installation, and removes a partial download. It has to run before anything reads the patch
// folder. If it fails, the client starts without patches, as if newly installed.
void finishInstallation();

// An app of another version, or one that is newer than its patches, starts with an empty patch folder.
void preparePatchFolder();
