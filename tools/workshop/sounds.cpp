#include "sections.h"
#include "sounds/mp3.h"
#include "sounds/namedLines.h"
#include "sounds/perform.h"

// Effects are lines of sounds/effects.txt, music is a score a track; both are played by the instruments beside them.
Jobs sounds(const std::filesystem::path& assets) {
    const auto folder = assets / "sounds";
    const auto instruments = textOf(folder / "instruments.txt");
    const auto orchestra = std::make_shared<const Orchestra>(orchestraOf(instruments));
    const auto path = [](const std::string& name) { return "res/sound/" + name + ".mp3"; };
    Jobs jobs;

    for (const auto& [name, notes] : namedLines(textOf(folder / "effects.txt")))
        jobs.push_back({path(name), notes + instruments, [notes = notes, orchestra](const auto& to) {
                            writeMp3(to, playEffect(effectOf(notes), *orchestra), 80);
                        }});

    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().extension() != ".abc") continue;
        const auto score = textOf(file.path());
        jobs.push_back({path(file.path().stem()), score + instruments,
                        [=](const auto& to) { writeMp3(to, playMusic(scoreOf(score), *orchestra), 104); }});
    }
    return jobs;
}
