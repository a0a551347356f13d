/*
 * Joins a relative path to a root that is a string literal.
 */
#include "folders.h"

std::string InSource(const std::string& path) { return SOURCE "/" + path; }
std::string InBuild(const std::string& path) { return BUILD "/" + path; }
std::string InArt(const std::string& path) { return ART "/" + path; }
