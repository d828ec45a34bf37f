#include "roads.h"

#include <algorithm>
#include <complex>
#include <limits>
#include <map>
#include <sstream>
#include <stdexcept>

#include "core/strings.h"
#include "core/values.h"
#include "tools/workshop/XmlText.h"

namespace {
using Point = std::complex<double>;  // to the right and down

constexpr double patch = 10;  // the land is looked at in squares of this size

// How much stands on each patch of the land, and around it.
class Ground {
public:
    explicit Ground(double width = patch, double height = patch)
        : columns(1 + int(width / patch)), rows(1 + int(height / patch)), patches(size_t(columns) * rows) {}

    double& at(Point place) {
        const int column = std::clamp(int(place.real() / patch), 0, columns - 1);
        const int row = std::clamp(int(place.imag() / patch), 0, rows - 1);
        return patches[size_t(row) * columns + column];
    }

private:
    int columns, rows;
    std::vector<double> patches;
};

// What stands on the land: it takes the ground on both sides of its foot and above it.
struct Thing {
    Point foot;
    double width, height;

    std::vector<Point> places() const {
        std::vector<Point> places;
        for (double up = 0; up <= height; up += patch)
            for (double right = -width / 2; right <= width / 2; right += patch)
                places.push_back(foot + Point(right, -up));
        return places;
    }
};

// A curve with its two handles, along which feet have worn a winding way.
struct Road {
    Point from, leaving, arriving, to;

    std::vector<Point> places() const {
        std::vector<Point> places;
        const Point way = to - from, aside = way * Point(0, 1);
        const int steps = 1 + int(std::abs(way) / patch);
        for (int step = 0; step <= steps; ++step) {
            const double done = double(step) / steps, left = 1 - done;
            const double winding = 0.04 * done * left * std::sin(step / 4.0 + from.real());
            places.push_back(left * left * left * from + 3 * left * left * done * leaving +
                             3 * left * done * done * arriving + done * done * done * to + winding * aside);
        }
        return places;
    }
};

std::vector<Point> cornersOf(const pugi::xml_node& line) {
    std::vector<Point> corners;
    std::istringstream path(line.attribute("d").value());
    path.ignore();  // M
    for (double x, y; path >> x >> y;) corners.emplace_back(x, y);
    return corners;
}

std::string through(const std::vector<Point>& corners) {
    std::ostringstream path;
    path.precision(5);
    for (const auto corner : corners) path << (path.tellp() ? " " : "M") << corner.real() << " " << corner.imag();
    return path.str();
}

class Land {
public:
    explicit Land(const std::string& svg) {
        if (const auto read = drawing.load_string(svg.c_str(), pugi::parse_fragment); !read)
            throw std::runtime_error(read.description());
        const auto ground = drawing.select_node("//*[@id='ground']").node();
        height = ground.attribute("height").as_double();
        hindrances = taken = Ground(ground.attribute("width").as_double(), height);
        for (const auto& marker : drawing.select_nodes("//marker[@markerWidth]")) findMarks(marker.node());
    }

    void settle(const Values& city) {
        const Point place(tonum(city.at("x")), height - tonum(city.at("y")));
        cities[city.at("cid")] = place;
        const bool township = city.at("type") == "1";
        const Thing walls{place + Point(0, 40), township ? 100.0 : 150.0, township ? 70.0 : 100.0};
        for (const auto under : walls.places()) taken.at(under) = hindrances.at(under) = 1;
    }

    void connect(const std::string& city, const std::string& neighbour) {
        if (!cities.contains(neighbour)) throw std::runtime_error(city + " has a neighbour " + neighbour + " nowhere");
        const auto places = easiest(cities.at(city), cities.at(neighbour)).places();
        for (const auto place : places) {
            taken.at(place) = 1;
            hindrances.at(place) += 2;  // the next road keeps away from this one
        }
        roads += through(places);
    }

    std::string drawn() {
        drawing.select_node("//path[@id='roads']").node().append_attribute("d") = roads.c_str();
        for (auto& [line, mark] : marks) clear(line, mark);
        XmlText svg;
        drawing.save(svg, "", pugi::format_raw | pugi::format_no_declaration);
        return svg.text;
    }

private:
    void findMarks(const pugi::xml_node& marker) {
        Thing mark{{}, marker.attribute("markerWidth").as_double(), marker.attribute("markerHeight").as_double()};
        const auto lines = "//path[@class='" + std::string(marker.attribute("id").value()) + "']";
        for (const auto& line : drawing.select_nodes(lines.c_str())) {
            marks.emplace_back(line.node(), mark);
            for (const auto corner : cornersOf(line.node())) {
                mark.foot = corner;
                for (const auto under : mark.places()) hindrances.at(under) += 1;
            }
        }
    }

    Road easiest(Point from, Point to) {
        const Point way = to - from, aside = way * Point(0, 1);
        const double bends[] = {-0.16, -0.09, -0.03, 0.03, 0.09, 0.16};
        Road best;
        double least = std::numeric_limits<double>::max();
        for (const double first : bends)
            for (const double second : bends) {
                const Road road{from, from + way / 3.0 + first * aside, to - way / 3.0 + second * aside, to};
                double toil = 40 * (std::abs(first) + std::abs(second));
                for (const auto place : road.places()) toil += hindrances.at(place);
                if (toil < least) least = toil, best = road;
            }
        return best;
    }

    // Takes away the marks that stand on a road or in a city.
    void clear(pugi::xml_node line, Thing mark) {
        auto corners = cornersOf(line);
        std::erase_if(corners, [&](Point corner) {
            mark.foot = corner;
            return std::ranges::any_of(mark.places(), [&](Point under) { return taken.at(under) > 0; });
        });
        if (corners.empty())
            line.parent().remove_child(line);
        else
            line.attribute("d") = (through(corners) + "h0").c_str();  // the last corner bears no mark
    }

    pugi::xml_document drawing;
    double height;
    Ground hindrances, taken;
    std::vector<std::pair<pugi::xml_node, Thing>> marks;  // the lines on whose corners they stand
    std::map<std::string, Point> cities;
    std::string roads;
};
}  // namespace

std::string withRoads(const std::string& svg, const std::vector<Values>& cities) {
    Land land(svg);
    for (const auto& city : cities) land.settle(city);
    for (const auto& city : cities)
        for (const auto& neighbour : split(city.at("relation"), ","))
            if (neighbour > city.at("cid")) land.connect(city.at("cid"), neighbour);  // one road for both
    return land.drawn();
}
