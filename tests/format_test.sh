#!/usr/bin/env bash
# Every *.h and *.cpp is laid out as .clang-format says.
cd "$1" || exit
wrong=$(find ./* -path ./build -prune -o \( -name '*.h' -o -name '*.cpp' \) -print0 | xargs -0 clang-format-19 --dry-run -Werror 2>&1) && exit 0
files=$(grep -oP '^\./\S+?(?=:\d+:\d+: error: code should be clang-formatted)' <<<"$wrong" | sort -u | paste -sd ' ')
echo "${files:+Not laid out as .clang-format says. This mends it: clang-format-19 -i }${files:-$wrong}"
exit 1
