#!/bin/sh
# Measures what a player would notice: the start, frames while cards fly, dialogs and wins, the cost of a waiting table,
# memory, and the rules.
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
printf '\nDialogs, another table and another language, each for the first time\n'
player="$folder/player"
./spider --script ../tests/play/measure_dialogs.txt --times --seed 1 --data "$player" --switch TestWin --switch Theme
printf '\nEach win animation\n'
./spider --script ../tests/play/measure_wins.txt --times --seed 1 --data "$player"
printf '\nMemory before and after dialogs were opened 200 times\n'
{
  echo wait 6
  for _ in $(seq 200); do cat ../tests/play/measure_openings.txt; done
} >"$folder/openings"
./spider --script "$folder/openings" --fast --times --seed 1 --data "$player" | grep -o '[0-9]* MB$' | sed -n '1p;$p'
rm -r "$folder"
