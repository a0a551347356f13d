#pragma once
// Where the tests find things. Only folders.cpp knows the places themselves: all else is compiled once for every copy of the project.
#include <string>

std::string InSource(const std::string& path);
std::string InBuild(const std::string& path);
std::string InArt(const std::string& path = "");
