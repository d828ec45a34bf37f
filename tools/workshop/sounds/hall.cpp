#include "hall.h"

#include "filters.h"

namespace {
// A delay line.
class Echo {
public:
    explicit Echo(size_t delay) : line(delay) {}
    double heard() const { return line[at]; }
    void say(double sound) {
        line[at] = static_cast<float>(sound);
        at = at + 1 == line.size() ? 0 : at + 1;
    }

private:
    Wave line;
    size_t at = 0;
};

// An all-pass filter: smears a sound over time without changing its colour.
class Smear {
public:
    explicit Smear(size_t delay) : echo(delay) {}
    double operator()(double in) {
        const double before = echo.heard(), now = in - .65 * before;
        echo.say(now);
        return before + .65 * now;
    }

private:
    Echo echo;
};

// The walls, as delay lines that feed each other: each echo comes back softer and duller.
class Walls {
public:
    explicit Walls(double ring) {
        for (const size_t delay : {1187, 1301, 1423, 1559, 1709, 1867, 2039, 2203, 2383, 2579, 2791, 3001}) {
            echoes.emplace_back(delay);
            keep.push_back(std::pow(.001, seconds(delay) / ring));
        }
        dull.resize(echoes.size());
    }
    std::pair<double, double> operator()(double left, double right) {
        double all = 0, heard[2] = {};
        for (size_t k = 0; k < echoes.size(); ++k) {
            dull[k] += .55 * (keep[k] * echoes[k].heard() - dull[k]);
            all += dull[k];
            heard[k % 2] += k % 4 < 2 ? dull[k] : -dull[k];
        }
        for (size_t k = 0; k < echoes.size(); ++k)
            echoes[k].say((k % 2 ? right : left) + dull[k] - 2 * all / static_cast<double>(echoes.size()));
        return {heard[0], heard[1]};
    }

private:
    std::vector<Echo> echoes;
    std::vector<double> keep, dull;
};
}  // namespace

Stereo hall(const Stereo& sound, double ring) {
    const auto size = sound.left.size();
    Stereo answer{Wave(size), Wave(size)};
    Walls walls(ring);
    Smear left[] = {Smear(113), Smear(199), Smear(337), Smear(571), Smear(941)};
    Smear right[] = {Smear(127), Smear(181), Smear(367), Smear(541), Smear(977)};
    Below bass[] = {Below(180), Below(180)};  // would only boom
    for (size_t n = 0; n < size; ++n) {
        double l = sound.left[n] - bass[0](sound.left[n]), r = sound.right[n] - bass[1](sound.right[n]);
        for (auto& smear : left) l = smear(l);
        for (auto& smear : right) r = smear(r);
        const auto [fromLeft, fromRight] = walls(l, r);
        answer.left[n] = static_cast<float>(fromLeft * .3);
        answer.right[n] = static_cast<float>(fromRight * .3);
    }
    return answer;
}
