#include "records.h"

std::vector<std::string> namesIn(const char* fieldList) {
    std::vector<std::string> names(1);
    for (const char* c = fieldList; *c; ++c)
        if (*c == ',')
            names.emplace_back();
        else if (*c != ' ' && !(*c == '_' && (c[1] == ',' || !c[1])))
            names.back() += *c;
    return names;
}

void read(const Json& value, std::string& field) {
    if (value.is_string())
        field = value.text();
    else if (value.is_number())
        field = value.dump();
}

void read(const Json& value, bool& field) {
    if (value.is_boolean()) field = value;
    if (value.is_number()) field = value != 0;
    if (value.is_string()) field = value != "" && value != "0";
}

template void read(const Json& value, int& field);
template void read(const Json& value, int64_t& field);
template void read(const Json& value, double& field);

void mergeFields(const std::vector<std::string>& names, std::span<const FieldToRead> fields, const Json& from) {
    for (size_t i = 0; i < fields.size(); ++i)
        if (const auto* found = from.find(names[i]); found && !found->is_null())
            fields[i].read(*found, fields[i].field);
}

void readPieces(const std::string& text, std::span<const FieldToRead> fields) {
    const auto pieces = split(text, ",");
    for (size_t i = 0; i < std::min(pieces.size(), fields.size()); ++i)
        fields[i].read(Json(pieces[i]), fields[i].field);
}

Json fieldsToJson(const std::vector<std::string>& names, std::span<const FieldToWrite> fields) {
    auto json = Json::object();
    for (size_t i = 0; i < fields.size(); ++i) json[names[i]] = fields[i].write(fields[i].field);
    return json;
}
