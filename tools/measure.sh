#!/bin/sh
# Measures what a player would notice: the start, frames while cards fly, the cost of a waiting table, and the rules.
# Off-screen, without a graphics card. Only a quiet machine tells the truth.
set -e
cd "$(dirname "$(readlink -f "$0")")/.."
. tools/setup.sh
benches=$(cd tests/bench && ls *.cpp | sed 's/\.cpp$//')
setup spider data $benches
cd build
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
for bench in $benches; do
  printf '\n%s\n' "$bench"
  "./$bench" --benchmark_format=console 2>/dev/null
done
printf '\nThe game itself\n'
folder=$(mktemp -d)
./spider --script ../tests/play/measure.txt --times --seed 1 --data "$folder"
printf '\nKlondike\n'
./spider --scene klondike --script ../tests/play/measure_klondike.txt --times --seed 1 --data "$folder"
rm -r "$folder"
