#!/bin/bash
# Shares a picture from a real window and pastes it, and its text, as other programs do: paste.sh FOLDER COMMAND... Tells what is wrong,
# and fails then.
set -u
cd "$1"
shift
export HOME=$PWD XDG_PICTURES_DIR=$PWD/Pictures
paste() { timeout 5 xclip -selection clipboard -o "$@" 2>/dev/null; }
timeout 200 "$@" >game.txt 2>&1 &
game=$!
trap 'kill $game 2>/dev/null' EXIT
at() { timeout 5 xdotool mousemove --window "$(timeout 5 xdotool search --onlyvisible --name '^Penalty' | tail -1)" "$@"; sleep "$wait"; }
# A match is paused, its picture is looked at and sent. As long as the game is not ready, all of it is done again.
for wait in 1 1 2 2 3 3 4 4 5 5; do
    sleep 3
    kill -0 $game 2>/dev/null || break
    at 640 100 key Escape
    at 1088 654 click 1
    at 237 650 click 1
    paste -t TARGETS | grep -q image/png && break
done
sleep 1
paste -t image/png >pasted.png
paste -t image/bmp >pasted.bmp
for file in Pictures/Penalty/*.png; do cmp -s "$file" pasted.png && same=$file; done
[ -n "${same-}" ] || { echo "The pasted picture is not the one that was saved"; exit 1; }
[ "$(head -c 2 pasted.bmp)" = BM ] || { echo "There is no BMP to paste"; exit 1; }
paste | grep -q . || { echo "There is no text to paste"; exit 1; }
