#pragma once
#include "Listener.h"
#include "Node.h"

// How often a movement is played.
enum class Loop { asFile, once, forever };

struct Animation;

// A jointed figure or an effect that plays the movements of an animation file.
class Armature : public Cloned<Armature, Node> {
public:
    struct Movement;

    // A file may hold several animations. A missing or broken one is named in the log.
    static void loadFile(const std::string& file);
    static void unloadFile(const std::string& file);  // figures that still show it keep it
    static void purge();                              // frees the animations that no figure shows

    explicit Armature(const std::string& animation);

    void play(const std::string& movement, Loop loop = Loop::asFile, int fromFrame = 0);
    void play(int movement, Loop loop = Loop::asFile, int fromFrame = 0);
    void pause() { paused = true; }
    void setSpeed(float times) { speed = times; }
    // Moves only so many times a second, in the same frames as all other calm figures: many small ones cost less then.
    void setCalm(int timesPerSecond) { calm = timesPerSecond; }
    void goTo(int frame);

    // A whole troop: the figure is drawn at each of these places, in step, the first one behind the others.
    void setPlaces(std::vector<Vec> places);

    int movementCount() const;
    int frames() const;  // of the movement that plays
    const std::string& movement() const;

    // Called when a movement that doesn't loop has ended. A movement that doesn't exist ends on the next frame.
    void onEnd(std::function<void(const std::string& movement)> listener) { ended = std::move(listener); }

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;
    void advance(float elapsed) override;
    bool moves() const override { return playing || Node::moves(); }

private:
    void start(const Movement* next, Loop loop, int fromFrame);
    void show(float frame);
    void finish();

    std::shared_ptr<const Animation> animation;
    const Movement* current = nullptr;
    std::string wanted;  // the requested movement, even if it doesn't exist
    bool playing = false, paused = false, loops = false;
    float frame = 0, speed = 1;
    int calm = 0;  // 0 moves in every frame
    int64_t step = 0;
    float waited = 0;
    std::vector<Vec> places{{}};
    Listener<const std::string&> ended;
};
